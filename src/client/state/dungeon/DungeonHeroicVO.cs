/*
 * Pairs each heroic option row of one dungeon with an on/off switch. The list is built once at
 * construction; after that the methods change only the enabled flags, and getDecreaseMF sums the
 * first parameter of the enabled drop options.
 */
using commdef;
using dbc;

namespace runtime.dungeon;

/// <summary>The last floor of a dungeon, made harder by options that the player chooses.</summary>
public sealed class DungeonHeroicVO(DUNGEON_TYPE type)
{
    public DUNGEON_TYPE type = type;
    public bool enable;
    public readonly List<DungeonHeroicOptionVO> options = [.. DBC.dungeonHeroicOptions[type].Values.Select(static row => new DungeonHeroicOptionVO(row))];

    public List<DungeonHeroicOptionVO> getByCategory(int category) => options.FindAll(option => option.template.category == category);

    /// <summary>
    /// Clears the options only; enable keeps its value.
    /// </summary>
    public void disableAll()
    {
        foreach (var option in options) option.enabled = false;
    }

    public void enableOption(int number)
    {
        // A number that isn't in this dungeon's list changes nothing, and the other options stay
        // as they are.
        if (options.Find(option => option.number == number) is { } option) option.enabled = true;
    }

    /// <summary>By how much the options lower drops.</summary>
    public int getDecreaseMF() =>
        options.Where(static option => option.enabled && option.template.optionType == DUNGEON_HEROIC_OPTION.DHO_MF_DECREASE)
            .Sum(static option => option.template.optionParam1);
}

public sealed class DungeonHeroicOptionVO(DungeonHeroicOption row)
{
    public int number = row.number;
    public DungeonHeroicOption template = row;
    public bool enabled;
}
