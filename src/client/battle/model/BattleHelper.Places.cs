using runtime.battle;

/// <summary>Where fighters stand.</summary>
public static partial class BattleHelper
{
    /// <summary>Wider areas take all in one row.</summary>
    const float twoRowMaxRatio = 3;
    const float radian = MathF.PI / 180;

    /// <summary>By stage, from 1 on.</summary>
    public static Rival<SpawnArea>[]? spawnAreas;

    public static Rival<SpawnArea>? getAreas(int stageId) => stageId >= 1 && stageId <= spawnAreas?.Length ? spawnAreas[stageId - 1] : null;

    /// <summary>A place and a direction for each of them.</summary>
    public static Vector4[] getSpawnSpots(SpawnArea area, int spawnCount, int frontLineCount)
    {
        if (area.tryGetPreset(spawnCount, frontLineCount) is { } preset) return preset.positions;
        var spots = new Vector4[spawnCount];
        for (int i = 0; i < spawnCount; i++)
        {
            var (x, z) = place(area.size.X, area.size.Z, spawnCount, i);
            spots[i] = new(toWorld(area, area.isAlly ? x : -x, z), area.direction);
        }
        return spots;
    }

    static (float x, float z) place(float wide, float deep, int count, int i) => count switch
    {
        1 => (0, 0),
        2 => (i == 0 ? -wide / 2 : wide / 2, 0),
        _ when wide / deep > twoRowMaxRatio => (2 * wide / (count - 1) * i - wide, bend(deep, count, i)),
        _ => twoRows(wide, deep, count, i),
    };

    /// <summary>One row, with its ends in front.</summary>
    static float bend(float deep, int count, int i)
    {
        int fromEnd = Math.Min(i, count - 1 - i), middle = (count - 1) / 2;
        return middle == 0 ? deep : deep - 2 * deep / middle * fromEnd;
    }

    /// <summary>The second row stands in the gaps of the first.</summary>
    static (float x, float z) twoRows(float wide, float deep, int count, int i)
    {
        int front = (count + 1) / 2, back = count / 2;
        float gap = 2 * wide / (front - 1);
        if (i < front) return (gap * i - wide, deep);
        if (count % 2 == 0) gap = 2 * wide / back;
        return (gap / 2 - wide + gap * (i - front), -deep);
    }

    static Vector3 toWorld(SpawnArea area, float x, float z)
    {
        var (sine, cosine) = MathF.SinCos(area.directionRad);
        return area.worldPosition + new Vector3(x * cosine + z * sine, 0, z * cosine - x * sine);
    }

    /// <summary>The front and the back line of a battle against a rift's boss.</summary>
    public static (Vector4[] front, Vector4[] back) getRiftSpawnSpots(SpawnArea area, int frontCount, int backCount, int lineMaxCount)
    {
        // Equal lines would hide each other.
        var (narrower, wider) = frontCount == backCount ? (0.9f, 1.1f) : (1, 1);
        return (line(area, frontCount, (float)frontCount / lineMaxCount * area.size.X * narrower, area.size.Z),
            line(area, backCount, (float)backCount / lineMaxCount * area.size.X * wider, -area.size.Z));
    }

    static Vector4[] line(SpawnArea area, int count, float wide, float z)
    {
        var spots = new Vector4[count];
        for (int i = 0; i < count; i++) spots[i] = new(toWorld(area, count == 1 ? 0 : 2 * wide / (count - 1) * i - wide, z), area.direction);
        return spots;
    }

    /// <summary>Fighters look ahead, and a little towards those on the other side.</summary>
    /// <param name="share">0 keeps the direction of the camp, 1 looks straight at them.</param>
    public static float getInitDirection(float campDirection, Vector3 initPosition, Vector3 oppositePosition, float share)
    {
        var way = oppositePosition - initPosition;
        float off = MathF.IEEERemainder(MathF.Atan2(way.X, way.Z) / radian - campDirection, 360);
        return campDirection + off * share;
    }

    /// <summary>Where somebody stops who runs at a target.</summary>
    public static Vector3 getMeleePosition(Vector3 start, Vector3 target, float distance)
    {
        var way = new Vector3(target.X - start.X, 0, target.Z - start.Z);
        float length = way.Length();
        return length == 0 ? start : new Vector3(target.X, start.Y, target.Z) - way * (distance / length);
    }
}
