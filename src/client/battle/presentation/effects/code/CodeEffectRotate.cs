public enum spaceEnum { Local, World }

/// <summary>Turns its node without end.</summary>
[Templated]
public sealed class CodeEffectRotate : CodeEffect
{
    /// <summary>Degrees in a second around each axis.</summary>
    public Vector3 rotateVector;
    public spaceEnum rotateSpace;

    protected override void onFrame()
    {
        var angles = rotateVector * (Time.delta * fspd * MathF.PI / 180);
        var turn = Quaternion.CreateFromYawPitchRoll(angles.Y, angles.X, angles.Z);
        node.turn = rotateSpace == spaceEnum.Local ? node.turn * turn : turn * node.turn;
    }
}
