namespace engine;

/// <summary>What a clip does to one bone at one moment. Angles in degrees.</summary>
struct BonePose
{
    public Vector3 offset, angles, scale;
}

/// <summary>How a figure stands at one moment.</summary>
sealed class Pose
{
    public readonly BonePose[] bones = new BonePose[Skeleton.count];

    /// <summary>The frame in which the figure came to be seen.</summary>
    public int debut = -1;

    /// <summary>0 = eyes open, 1 = shut.</summary>
    public float blink;

    /// <summary>0 = as usual, 1 = turned to light.</summary>
    public float light;

    public Pose() => reset();

    public void reset()
    {
        Array.Fill(bones, new() { scale = Vector3.One });
        blink = light = 0;
    }

    public void copy(Pose from)
    {
        from.bones.CopyTo(bones, 0);
        (blink, light) = (from.blink, from.light);
    }

    /// <summary>Goes back towards another pose by a part of the way.</summary>
    public void mix(Pose before, float part)
    {
        for (int i = 0; i < bones.Length; i++)
        {
            ref var bone = ref bones[i];
            ref readonly var old = ref before.bones[i];
            bone.offset = Vector3.Lerp(bone.offset, old.offset, part);
            bone.angles = Vector3.Lerp(bone.angles, old.angles, part);
            bone.scale = Vector3.Lerp(bone.scale, old.scale, part);
        }
        blink = float.Lerp(blink, before.blink, part);
        light = float.Lerp(light, before.light, part);
    }
}
