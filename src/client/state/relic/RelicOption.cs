using commdef;

/// <summary>Which relics a list shows. Each window keeps its own.</summary>
public sealed class RelicOption
{
    public List<int> tags, marks;
    public List<SCHOOL> schools;
    public RUNE_ATTR attr;
    /// <summary>A relic must have both affixes, and one of each group.</summary>
    public RELIC_AFFIX_TYPE affix1, affix2;
    public int group1, group2;

    public RelicOption() => reset();

    /// <summary>Lets every relic pass.</summary>
    public void reset()
    {
        marks = [.. Enumerable.Range(0, (int)GAME_MARK.CRIT + 1)];
        (schools, tags) = ([.. RelicHelper.schools], [.. RelicHelper.tags]);
        attr = RUNE_ATTR.RA_NONE;
        affix1 = affix2 = RELIC_AFFIX_TYPE.RAT_NONE;
        group1 = group2 = 0;
    }

    public void removeAffix(RELIC_AFFIX_TYPE type)
    {
        if (affix1 == type) affix1 = RELIC_AFFIX_TYPE.RAT_NONE;
        if (affix2 == type) affix2 = RELIC_AFFIX_TYPE.RAT_NONE;
    }
}
