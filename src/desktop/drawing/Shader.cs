using Silk.NET.OpenGL;

namespace desktop;

/// <summary>A program made from the files in "shaders".</summary>
sealed unsafe class Shader
{
    /// <summary>A value that materials may set: a "vec4" whose name begins with "_". The shader itself says what it is otherwise.</summary>
    public readonly record struct Property(string name, int place, Vector4 otherwise);

    readonly GL gl;
    readonly uint program;
    readonly Dictionary<string, int> places = [];

    public Shader(GL gl, string vertexFile, params string[] pixelFiles)
    {
        this.gl = gl;
        program = gl.CreateProgram();
        attach(ShaderType.VertexShader, vertexFile);
        attach(ShaderType.FragmentShader, pixelFiles);
        gl.LinkProgram(program);
        if (gl.GetProgram(program, ProgramPropertyARB.LinkStatus) == 0)
            throw new InvalidOperationException($"{vertexFile} and {pixelFiles[^1]} do not fit together: {gl.GetProgramInfoLog(program)}");
        properties = findProperties();
    }

    public Property[] properties { get; }

    public void use() => gl.UseProgram(program);

    /// <summary>Values that the shader does not have are ignored.</summary>
    public void set(string name, Vector3 value) => gl.Uniform3(find(name), value);
    public void set(string name, Color value) => set(name, new Vector3(value.r, value.g, value.b));
    public void set(string name, float value) => gl.Uniform1(find(name), value);
    public void set(string name, Vector4 value) => gl.Uniform4(find(name), value);
    public void set(in Property property, Vector4 value) => gl.Uniform4(property.place, value);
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

    Property[] findProperties()
    {
        var found = new List<Property>();
        for (uint i = 0; i < gl.GetProgram(program, ProgramPropertyARB.ActiveUniforms); i++)
        {
            string name = gl.GetActiveUniform(program, i, out _, out _);
            if (name[0] != '_') continue;
            Vector4 otherwise;
            gl.GetUniform(program, find(name), (float*)&otherwise);
            found.Add(new(name, find(name), otherwise));
        }
        return [.. found];
    }

    void attach(ShaderType type, params string[] files)
    {
        uint shader = gl.CreateShader(type);
        gl.ShaderSource(shader, "#version 330 core\n" + string.Concat(files.Select(read)));
        gl.CompileShader(shader);
        if (gl.GetShader(shader, ShaderParameterName.CompileStatus) == 0)
            throw new InvalidOperationException($"{files[^1]}: {gl.GetShaderInfoLog(shader)}");
        gl.AttachShader(program, shader);
        gl.DeleteShader(shader);
    }

    static string read(string file)
    {
        using var reader = new StreamReader(typeof(Shader).Assembly.GetManifestResourceStream(file)!);
        return "#line 1\n" + reader.ReadToEnd();
    }
}
