using Silk.NET.OpenGL;

namespace desktop;

/// <summary>A program made from two of the files in "shaders".</summary>
sealed class Shader
{
    readonly GL gl;
    readonly uint program;

    public Shader(GL gl, string vertexFile, string pixelFile)
    {
        this.gl = gl;
        program = gl.CreateProgram();
        attach(ShaderType.VertexShader, vertexFile);
        attach(ShaderType.FragmentShader, pixelFile);
        gl.LinkProgram(program);
        if (gl.GetProgram(program, ProgramPropertyARB.LinkStatus) == 0)
            throw new InvalidOperationException($"{vertexFile} and {pixelFile} do not fit together: {gl.GetProgramInfoLog(program)}");
    }

    public void use() => gl.UseProgram(program);

    void attach(ShaderType type, string file)
    {
        using var reader = new StreamReader(typeof(Shader).Assembly.GetManifestResourceStream(file)!);
        uint shader = gl.CreateShader(type);
        gl.ShaderSource(shader, "#version 330 core\n#line 1\n" + reader.ReadToEnd());
        gl.CompileShader(shader);
        if (gl.GetShader(shader, ShaderParameterName.CompileStatus) == 0)
            throw new InvalidOperationException($"{file}: {gl.GetShaderInfoLog(shader)}");
        gl.AttachShader(program, shader);
        gl.DeleteShader(shader);
    }
}
