using Silk.NET.OpenGL;

namespace desktop;

/// <summary>A program made from two of the files in "shaders".</summary>
sealed unsafe class Shader
{
    readonly GL gl;
    readonly uint program;
    readonly Dictionary<string, int> places = [];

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

    /// <summary>Values that the shader does not have are ignored.</summary>
    public void set(string name, Vector3 value) => gl.Uniform3(find(name), value);
    public void set(string name, Vector4 value) => gl.Uniform4(find(name), value);
    public void set(string name, in Matrix4x4 value) => set(name, new ReadOnlySpan<Matrix4x4>(in value));

    public void set(string name, ReadOnlySpan<Matrix4x4> values)
    {
        fixed (Matrix4x4* first = values) gl.UniformMatrix4(find(name), (uint)values.Length, false, (float*)first);
    }

    int find(string name)
    {
        if (!places.TryGetValue(name, out int place)) places[name] = place = gl.GetUniformLocation(program, name);
        return place;
    }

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
