using commdef;

namespace server.battle;

/// <summary>What runes and relics do while their wearer fights. What only raises its strengths is in those already.</summary>
sealed class GearEffects
{
    public static readonly GearEffects none = new([], []);

    readonly Dictionary<RELIC_AFFIX_TYPE, int> affixes = [];
    readonly Dictionary<RUNE_SET_ATTR, int> sets = [];

    public GearEffects(IEnumerable<(RELIC_AFFIX_TYPE type, int value)> affixes, IEnumerable<(RUNE_SET_ATTR type, int value)> sets)
    {
        foreach (var (type, value) in affixes) this.affixes[type] = this[type] + value;
        foreach (var (type, value) in sets) this.sets[type] = this[type] + value;
    }

    /// <summary>How long the shield of a set lasts.</summary>
    public int shieldTurns { get; init; }
    /// <summary>What relics teach for as long as they are worn, and talents for good.</summary>
    public IReadOnlyList<int> skills { get; init; } = [];

    public int this[RELIC_AFFIX_TYPE type] => affixes.GetValueOrDefault(type);
    public int this[RUNE_SET_ATTR type] => sets.GetValueOrDefault(type);

    /// <summary>By how many percent it hits that school harder.</summary>
    public int against(SCHOOL school) => this[RELIC_AFFIX_TYPE.RAT_DAMAGE_INCREASE_TO_WATER + (school - SCHOOL.SCH_WATER)];
    /// <summary>By how many percent that school hits it less.</summary>
    public int coverFrom(SCHOOL school) => this[RELIC_AFFIX_TYPE.RAT_DAMAGE_DECREASE_FROM_WATER + (school - SCHOOL.SCH_WATER)];
}
