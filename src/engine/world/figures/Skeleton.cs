namespace engine;

/// <summary>Where the joints of one family sit.</summary>
sealed class Skeleton
{
    public const int count = 11;
    const float degrees = MathF.PI / 180;

    static readonly Bone[] parents =
        [Bone.root, Bone.root, Bone.body, Bone.body, Bone.body, Bone.root, Bone.root, Bone.root, Bone.root, Bone.body, Bone.head];

    readonly Vector3[] joints = new Vector3[count];

    public ref Vector3 this[Bone bone] => ref joints[(int)bone];

    /// <summary>Turns a pose into places in the space that <paramref name="place"/> leads to.</summary>
    public void solve(Pose pose, in Matrix4x4 place, Span<Matrix4x4> result)
    {
        for (int i = 0; i < count; i++)
        {
            ref readonly var move = ref pose.bones[i];
            var turn = move.angles * degrees;
            var local = Matrix4x4.CreateTranslation(-joints[i]) * Matrix4x4.CreateScale(move.scale)
                * Matrix4x4.CreateFromYawPitchRoll(turn.Y, turn.X, turn.Z) * Matrix4x4.CreateTranslation(joints[i] + move.offset);
            result[i] = local * (i == 0 ? place : result[(int)parents[i]]);
        }
    }
}
