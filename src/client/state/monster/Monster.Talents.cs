namespace runtime.monster;

/// <summary>Talents are built when they are first shown. The attributes follow the levels that the server has confirmed.</summary>
public sealed partial class Monster
{
    /// <summary>Each brings several points for talents.</summary>
    public int talentStar;
    public int talentForgetTimes;
    public Dictionary<int, int> talentLevelMap = [];

    Dictionary<int, TalentVO>? talents;
    OrderedDictionary<int, TalentGroup>? talentGroups;

    public List<TalentGroup> getTalentGroupList() => [.. getGroups().Values];
    public TalentGroup? getTalentGroup(int tagId) => getGroups().GetValueOrDefault(tagId);
    public TalentVO? getTalent(int talentId) => getTalents().GetValueOrDefault(talentId);

    /// <summary>Free points, counting what the player is trying out; and as the server sees it.</summary>
    public int talentPoint => allPoints - usedTalentPoint;
    public int talentPointServer => allPoints - talentLevelMap.Values.Sum();
    public int usedTalentPoint => getTalents().Values.Sum(static talent => talent.level);
    public int talentUsedInTag(int tagId) => getTalents().Values.Where(talent => talent.template.tag == tagId).Sum(static talent => talent.level);

    int allPoints => soulLevel + talentStar * DBC.talentConstants.talentPointPerStar;

    Dictionary<int, TalentVO> getTalents()
    {
        if (talents == null) createTalent();
        return talents!;
    }

    OrderedDictionary<int, TalentGroup> getGroups()
    {
        if (talentGroups == null) createTalent();
        return talentGroups!;
    }

    void createTalent()
    {
        (talents, talentGroups) = ([], []);
        foreach (int tag in template.tags)
        {
            if (!DBC.talentByTag.TryGetValue(tag, out var rows)) continue;
            var group = talentGroups[tag] = new(tag);
            foreach (var row in rows)
            {
                var talent = talents[row.id] = new(row.id);
                talent.setLevel(talentLevelMap.GetValueOrDefault(row.id));
                if (row.index >= 0 && row.index < group.tree.Length) group.tree[row.index] = talent;
            }
        }
        refreshTalent();
    }

    /// <summary>After every change of levels or stars.</summary>
    public void refreshTalent()
    {
        int points = talentPoint;
        foreach (var talent in getTalents().Values)
        {
            talent.remainPoint = points;
            talent.tagPoint = getTalentGroup(talent.template.tag)?.getTotalPoint() ?? 0;
            talent.prevLevel = getTalent(talent.template.requireTalent)?.level ?? 0;
        }
        stat.setDirty();
    }

    public void setTalentLevel(int talentId, int level)
    {
        if (getTalent(talentId) is not { } talent) return;
        talent.setLevel(level);
        talentLevelMap[talentId] = level;
        refreshTalent();
    }

    public void forgetAllTalents()
    {
        talentLevelMap.Clear();
        foreach (var talent in getTalents().Values) talent.setLevel(0);
        refreshTalent();
    }

    /// <summary>The player has tried out talents, and neither learned them nor taken them back.</summary>
    public bool isTryingTalents => talents?.Values.Any(static talent => talent.level != talent.serverLevel) == true;

    /// <summary>Takes back what the player has tried out. Refresh afterwards.</summary>
    public void revertTalent()
    {
        if (talents == null) return;
        foreach (var talent in talents.Values) talent.setLevel(talent.serverLevel);
    }
}
