namespace engine;

/// <summary>The place of a node. x points right, y up and z into the picture; angles are in degrees.</summary>
public partial class Node
{
    const float degrees = MathF.PI / 180;

    Vector3 ownPosition, ownScale = Vector3.One;
    Quaternion ownTurn = Quaternion.Identity;
    Matrix4x4 world = Matrix4x4.Identity;
    bool worldIsOld = true;

    public virtual Vector3 localPosition
    {
        get => ownPosition;
        set { if (ownPosition != value) { ownPosition = value; moved(); } }
    }

    public Vector3 localScale
    {
        get => ownScale;
        set { if (ownScale != value) { ownScale = value; moved(); } }
    }

    public Quaternion localTurn
    {
        get => ownTurn;
        set { if (ownTurn != value) { ownTurn = value; moved(); } }
    }

    /// <summary>First around z, then x, then y; read back from 0 up to 360.</summary>
    public Vector3 localAngles { get => toAngles(ownTurn); set => localTurn = toTurn(value); }

    public Vector3 position
    {
        get => matrix.Translation;
        set => localPosition = parent != null && Matrix4x4.Invert(parent.matrix, out var back) ? Vector3.Transform(value, back) : value;
    }

    public Quaternion turn
    {
        get => parent == null ? ownTurn : parent.turn * ownTurn;
        set => localTurn = parent == null ? value : Quaternion.Inverse(parent.turn) * value;
    }

    public Vector3 angles { get => toAngles(turn); set => turn = toTurn(value); }

    /// <summary>Scales of all ancestors and its own, multiplied.</summary>
    public Vector3 treeScale => parent == null ? ownScale : parent.treeScale * ownScale;

    public Vector3 forward => Vector3.Transform(Vector3.UnitZ, turn);

    /// <summary>From this node's space to the world.</summary>
    public Matrix4x4 matrix
    {
        get
        {
            if (!worldIsOld) return world;
            var around = parent?.matrix ?? Matrix4x4.Identity;
            var place = localPosition;
            if (ownTurn.IsIdentity)
            {
                // So stand nearly all nodes of the interface, and this is several times quicker.
                (world.X, world.Y, world.Z) = (around.X * ownScale.X, around.Y * ownScale.Y, around.Z * ownScale.Z);
                world.W = around.X * place.X + around.Y * place.Y + around.Z * place.Z + around.W;
            }
            else
            {
                var local = Matrix4x4.CreateScale(ownScale) * Matrix4x4.CreateFromQuaternion(ownTurn);
                local.Translation = place;
                world = local * around;
            }
            worldIsOld = false;
            return world;
        }
        internal set
        {
            var local = parent != null && Matrix4x4.Invert(parent.matrix, out var back) ? value * back : value;
            if (!Matrix4x4.Decompose(local, out var scale, out var turn, out var place)) return;
            (ownScale, ownTurn) = (scale, turn);
            localPosition = place;
            moved();
        }
    }

    public void lookAt(Vector3 point)
    {
        var way = point - position;
        if (way.LengthSquared() < 1e-12f) return;
        float across = MathF.Sqrt(way.X * way.X + way.Z * way.Z);
        angles = new Vector3(-MathF.Atan2(way.Y, across), MathF.Atan2(way.X, way.Z), 0) / degrees;
    }

    /// <summary>The places of the whole branch are computed again when they are asked for.</summary>
    protected void moved()
    {
        if (worldIsOld) return;
        worldIsOld = true;
        foreach (var child in childList) child.moved();
    }

    static Quaternion toTurn(Vector3 angles) =>
        Quaternion.CreateFromYawPitchRoll(angles.Y * degrees, angles.X * degrees, angles.Z * degrees);

    static Vector3 toAngles(Quaternion q)
    {
        float sine = Math.Clamp(2 * (q.W * q.X - q.Y * q.Z), -1, 1);
        float pitch = MathF.Asin(sine), yaw, roll;
        if (MathF.Abs(sine) < 0.9999f)
        {
            yaw = MathF.Atan2(2 * (q.W * q.Y + q.X * q.Z), 1 - 2 * (q.X * q.X + q.Y * q.Y));
            roll = MathF.Atan2(2 * (q.W * q.Z + q.X * q.Y), 1 - 2 * (q.X * q.X + q.Z * q.Z));
        }
        else
        {
            // Looking straight up or down: yaw and roll turn around the same axis, so yaw takes it all.
            yaw = MathF.Atan2(-2 * (q.X * q.Z - q.W * q.Y), 1 - 2 * (q.Y * q.Y + q.Z * q.Z));
            roll = 0;
        }
        return new(wrap(pitch / degrees), wrap(yaw / degrees), wrap(roll / degrees));
    }

    static float wrap(float angle) => angle < -0.0001f ? angle + 360 : MathF.Max(0, angle);
}
