using System.Xml.Linq;

namespace engine;

/// <summary>Everything that a clip does to a <see cref="Figure"/>. When a clip takes over, the figure glides from one pose to the other.</summary>
sealed class PoseTrack(float length, PoseTrack.Lead[] leads) : Track
{
    readonly float length = length;

    /// <summary>Seconds from one clip to the next.</summary>
    const float blending = 0.1f;

    enum Part { x, y, z, pitch, yaw, roll, squash, size, blink, light }

    /// <summary>One value of a bone; the times are parts of the clip.</summary>
    internal sealed record Lead(int bone, int part, float[] times, float[] keys)
    {
        public float at(float phase)
        {
            int next = 0;
            while (next < times.Length && times[next] < phase) next++;
            if (next == 0) return keys[0];
            if (next == times.Length) return keys[^1];
            return float.Lerp(keys[next - 1], keys[next], Pace.smooth.at((phase - times[next - 1]) / (times[next] - times[next - 1])));
        }
    }

    /// <summary>One track for all elements <c>pose</c> of a state, if there are any.</summary>
    public static PoseTrack[] read(string file, XElement state, float length)
    {
        var leads = state.Elements("pose").SelectMany(e => FileLine.of(file, e).tell(() => leadsOf(e, length))).ToArray();
        return leads.Length == 0 ? [] : [new(length, leads)];
    }

    static List<Lead> leadsOf(XElement e, float length)
    {
        string name = e.Attribute("bone")?.Value ?? nameof(Bone.root);
        if (!Enum.TryParse(name, out Bone bone)) throw new FormatException($"there is no bone '{name}'{Guess.among(name, Enum.GetNames<Bone>())}");
        float[] times = [.. (e.numbers("at") ?? throw new FormatException("<pose> needs 'at'")).Select(t => t / length)];
        var found = new List<Lead>();
        foreach (string part in e.Attributes().Select(a => a.Name.LocalName).Where(n => n is not ("bone" or "at")))
        {
            if (!Enum.TryParse(part, out Part which)) throw new FormatException($"a pose has no '{part}'{Guess.among(part, Enum.GetNames<Part>())}");
            float[] keys = e.numbers(part)!;
            if (keys.Length != times.Length) throw new FormatException($"'{part}' needs a value for each time in 'at'");
            found.Add(new((int)bone, (int)which, times, keys));
        }
        return found;
    }

    public override Moving? bind(Animator animator)
    {
        if (animator.node.get<Figure>() is { } figure) return new Playing(this, figure.pose);
        Log.warning($"{animator.node.path}: only a figure can take poses");
        return null;
    }

    public void apply(Pose pose, float phase)
    {
        pose.reset();
        foreach (var lead in leads)
        {
            float value = lead.at(phase);
            ref var bone = ref pose.bones[lead.bone];
            switch ((Part)lead.part)
            {
                case Part.x: bone.offset.X += value; break;
                case Part.y: bone.offset.Y += value; break;
                case Part.z: bone.offset.Z += value; break;
                case Part.pitch: bone.angles.X += value; break;
                case Part.yaw: bone.angles.Y += value; break;
                case Part.roll: bone.angles.Z += value; break;
                case Part.size: bone.scale *= value; break;
                case Part.blink: pose.blink = value; break;
                case Part.light: pose.light = value; break;
                case Part.squash:
                    // What grows taller gets thinner.
                    float thin = 1 / MathF.Sqrt(1 + value);
                    bone.scale *= new Vector3(thin, 1 + value, thin);
                    break;
            }
        }
    }

    sealed class Playing(PoseTrack track, Pose pose) : Moving
    {
        readonly Pose before = new();
        bool blends;

        public override void begin()
        {
            before.copy(pose);
            // Nobody has seen yet how somebody stood who has only just come.
            blends = pose.debut != Time.frame;
        }

        public override void show(float phase)
        {
            track.apply(pose, phase);
            float left = 1 - phase * track.length / blending;
            blends &= left > 0;
            if (blends) pose.mix(before, Pace.smooth.at(left));
        }
    }
}
