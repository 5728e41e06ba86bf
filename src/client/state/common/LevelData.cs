namespace runtime.common;

/// <summary>A scene to load.</summary>
public sealed class LevelData
{
    public string folder, name, path;
    public SCENE scene;
}

/// <summary>A request, kept until the server has told that it came.</summary>
public sealed class ClientMessageCache
{
    public op.OPCODE opcode;
    public protocol.Message message;
    public int number;
}

public sealed class Point3
{
    public float x, y, z;

    public Point3() { }
    public Point3(float x, float y, float z) => (this.x, this.y, this.z) = (x, y, z);

    public Vector3 toVector => new(x, y, z);
    public void reset() => x = y = z = 0;
}
