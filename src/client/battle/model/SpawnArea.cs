namespace runtime.battle;

/// <summary>The piece of ground on which a camp stands.</summary>
public sealed class SpawnArea
{
    public bool isAlly;
    /// <summary>Half of its width and depth.</summary>
    public Vector3 size;
    public Vector3 position, worldPosition;
    /// <summary>Where it faces, around the vertical axis.</summary>
    public float direction, directionRad;
    public List<FormationPreset> presets = [];
    public Vector2 scale;

    /// <summary>A formation made for so many fighters; at least one for so many in front.</summary>
    public FormationPreset? tryGetPreset(int count, int frontLineCount, bool isLed = false) =>
        (isLed ? presets.Find(preset => preset.type == FORMPRESET_TYPE.LED && preset.positions.Length == count) : null) ?? presets.Find(preset => preset.type switch
        {
            FORMPRESET_TYPE.LED => false,
            FORMPRESET_TYPE.NORMAL => preset.positions.Length >= count,
            FORMPRESET_TYPE.TOW_LINE => preset.frontlineCount == frontLineCount && preset.positions.Length == count,
            _ => preset.positions.Length == count,
        }) ?? presets.Find(preset => preset.type == FORMPRESET_TYPE.TOW_LINE && preset.frontlineCount == frontLineCount);

    public Vector3 getRandomPosition()
    {
        static float side() => Random.Shared.NextSingle() * 2 - 1;
        return worldPosition + new Vector3(side() * size.X, 0, side() * size.Z);
    }
}

/// <summary>
/// How a formation is chosen: for any number up to its own, for two rows, for exactly its number, or for that and a great one, who has the first place.
/// </summary>
public enum FORMPRESET_TYPE { NORMAL, TOW_LINE, COUNT_SPECIFIED, LED }

/// <summary>A formation that was made by hand for its area: the nodes below it are the places.</summary>
[Templated]
public sealed class FormationPreset : Component
{
    public FORMPRESET_TYPE type;
    public int frontlineCount;
    /// <summary>Points of the world, and as fourth value where the fighter faces.</summary>
    public Vector4[] positions = [];

    protected override void onAwake() => collectPoints();

    public void collectPoints() => positions = [.. node.children.Select(static place => new Vector4(place.position, place.angles.Y))];
}
