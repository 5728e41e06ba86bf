using dbc;

namespace runtime.siege;

/// <summary>Where the guild's defences will stand when a war begins.</summary>
public sealed class PresetList
{
    public List<PresetKeep> keeps = [];

    public void init(IReadOnlyList<pb_siege.Preset> presets) => keeps = [.. presets.Select(static preset => new PresetKeep(preset))];

    public void update(IReadOnlyList<pb_siege.Preset> presets)
    {
        foreach (var preset in presets)
        {
            if (get(preset.Number) is not { } keep) continue;
            keep.update(preset);
            sys.dispatch(SiegeNotification.PRESET_UPDATE, keep);
        }
    }

    public PresetKeep? get(int keepNumber) => keeps.Find(keep => keep.number == keepNumber);
}

public sealed class PresetKeep
{
    public int number;
    public List<PresetSlot> slots;
    /// <summary>How many defences it has.</summary>
    public int hp;
    /// <summary>Null for a keep that the tables don't know.</summary>
    public PresetTemplate? template;

    public PresetKeep(pb_siege.Preset message) => update(message);

    public void update(pb_siege.Preset message)
    {
        number = message.Number;
        template = DBC.siegePresets.GetValueOrDefault(number);
        slots = [.. message.SlotList.Select(slot => new PresetSlot(slot, number))];
        hp = slots.Count;
    }
}

/// <summary>A defence in a preset keep.</summary>
public sealed class PresetSlot(pb_siege.PresetSlot message, int number)
{
    public long userId = message.UserId;
    public int formationId = message.FormationId;
    /// <summary>The number of the keep.</summary>
    public int number = number;
    public Countdown? queryDelay;

    public void setQueryResult() => queryDelay = new(10);
    public bool canQuery() => queryDelay is null or { expired: true };
}
