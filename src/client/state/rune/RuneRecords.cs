using commdef;
using dbc;

namespace runtime.rune;

/// <summary>One condition of the range filter: the attribute and its bounds. An upper bound of 0 forbids the attribute.</summary>
public sealed class RuneAttrRange
{
    /// <summary>In which order the player chose it, from 1; 0 if not.</summary>
    public int number;
    public RuneAttr min, max;

    public void reset() => number = min.value = max.value = 0;
    public RuneAttrRange clone() => new() { number = number, min = min.clone(), max = max.clone() };
    public static int compare(RuneAttrRange a, RuneAttrRange b) => a.number - b.number;
}

/// <summary>New attributes for a rune that the player may take or leave.</summary>
public sealed class PendingReforge
{
    public int runeId;
    public IReadOnlyList<pb_common.RuneBaseAttr> newAttrs;
    public Rune before, after;

    public PendingReforge(pb_rune.S_REFORGE message) => (runeId, newAttrs) = (message.RuneId, message.NewAttrList);
    public PendingReforge(pb_rune.ReforgeRecover message) => (runeId, newAttrs) = (message.RuneId, message.NewAttrList);

    /// <summary>Fills both sides of the comparison. The player must hold the rune.</summary>
    public void createRune()
    {
        before = Runtime.rune.all.get(runeId) ?? throw new InvalidOperationException($"The player has no rune {runeId} to reforge");
        after = before.clone();
        after.subAttrs = [.. newAttrs.Select(RuneAttr.fromProto)];
    }
}

/// <summary>A chip in the editor that rates attributes and slots. It stands for one or the other.</summary>
public sealed class RatingTag(int level)
{
    public RUNE_ATTR attr;
    public RUNE_SLOT slot;
    public int level = level;
    public bool isDragging;

    public bool equals(RatingTag other) => attr != 0 && attr == other.attr || slot != 0 && slot == other.slot;
}

/// <summary>A button of the bar that chooses a kind of rune.</summary>
public sealed class RuneBtnData
{
    public RUNE_BTN_TYPE type;
    public int runeType;
}

/// <summary>A rune, and the monster that a change of equipment concerns.</summary>
public sealed class RunemngOrder
{
    public int monsterId;
    public Rune rune;
}

/// <summary>A school to choose in a pack that brings an almighty rune, a kind of stone or essences.</summary>
public sealed class AlmightyItem
{
    public bool isRune;
    public STONE_TYPE stoneType;
    public int runeType;
}

public sealed class RuneCollection
{
    public RuneTemplate template;
    public Rune[] runes;
}

/// <summary>The kinds that a panel shows as chosen, and those that can't be.</summary>
public sealed class RuneTypeSelectData { public List<int> selectedTypes, disableTypes; }
