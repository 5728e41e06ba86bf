/*
 * Tracks the guild's progress on a quest whose target grows with each collection, and gathers
 * quests into groups that add up their points. The constructor takes the counters from the
 * message, looks up the template and lets refresh derive maxValue. That target is stored, so
 * whoever changes collectTimes must call refresh before reading canClaim or description. A quest
 * without a template counts as ended and brings no points.
 */
using commdef;
using dbc;

namespace runtime.guildquest;

/// <summary>Its reward can be collected several times, each time for more.</summary>
public sealed class GuildQuestVO
{
    public int id;
    /// <summary>Rare ones bring more.</summary>
    public bool isRare;
    public int collectTimes;
    /// <summary>Null for a quest that the tables don't know.</summary>
    public GuildQuestTemplate? template;
    public int curValue, maxValue;

    public GuildQuestVO(pb_guildquest.GuildQuestData message)
    {
        id = message.QuestId;
        isRare = message.IsRare;
        collectTimes = message.CollectTimes;
        curValue = message.CurrentValue;
        template = DBC.guildQuests.GetValueOrDefault(id);
        // Needs collectTimes and template, so it comes last. With a count of 10, one collection
        // made and three allowed, nextTimes is 2 and maxValue 20.
        refresh();
    }

    /// <summary>After the reward was collected.</summary>
    public void refresh() => maxValue = template == null ? 1 : template.condition.count * nextTimes;

    /// <summary>Which collection comes next, from 1.</summary>
    public int nextTimes => template == null ? 1 : Math.Min(collectTimes + 1, template.maxCollectCount);
    public int rewardMaxTimes => (isRare ? template?.rareCollectCount : template?.normalCollectCount) ?? 0;
    public bool isEnd => collectTimes >= (template?.maxCollectCount ?? 0);
    /// <summary>
    /// Stays true after the last collection, because nextTimes stops at the maximum and the target
    /// no longer grows; callers check isEnd too.
    /// </summary>
    public bool canClaim => curValue >= maxValue;
    /// <summary>
    /// The template can't be null in the second branch, since nextTimes is 1 without one.
    /// </summary>
    public string name => nextTimes < 2 ? template?.name ?? "" : $"{template!.name} {strutil.roman(nextTimes)}";
    public int collectedPoint => (template?.point ?? 0) * collectTimes;

    public string description => template == null ? "" : strutil.param(
        DBC.getDefname(DEFNAMES.GUILD_QUEST_CONDITION_NAME, template.condition.type),
        yellow(strutil.grouped(maxValue)), getFirst(template.condition.type, template.condition.param1),
        yellow(template.condition.param2));

    /// <summary>
    /// The condition type decides whether p is a quality, an essence category or a monster id. A
    /// boss missing from the table fails the guard and falls through to the plain number.
    /// </summary>
    static string getFirst(GUILDQUEST_CONDITION_TYPE type, int p) => type switch
    {
        GUILDQUEST_CONDITION_TYPE.GQCT_DROP_X_QUALITY_RUNE_N_COUNT or GUILDQUEST_CONDITION_TYPE.GQCT_DROP_X_QUALITY_STONE_N_COUNT =>
            strutil.warp(DBC.getDefname(DEFNAMES.RUNE_QUALITY, p), Config.color.fontQualities.ElementAtOrDefault(p)),
        GUILDQUEST_CONDITION_TYPE.GQCT_DROP_X_CATEGORY_ESSENCE_N_COUNT => yellow(DBC.getDefname(DEFNAMES.ESSENCE_TYPE_NAME, p)),
        GUILDQUEST_CONDITION_TYPE.GQCT_RIFT_X_BOSS_DEAL_N_DAMAGE when DBC.monsters.TryGetValue(p, out var boss) =>
            strutil.warp(boss.name, Config.color.getSchoolTextColor(boss.school)),
        _ => yellow(p)
    };

    static string yellow(object text) => strutil.warp(text, Config.color.fontYellow);

    /// <summary>What can still be collected first.</summary>
    public static int compare(GuildQuestVO g1, GuildQuestVO g2) =>
        g1.isEnd != g2.isEnd ? (g1.isEnd ? 1 : -1)
        : g1.template?.group != g2.template?.group ? (g1.template?.group ?? 0) - (g2.template?.group ?? 0)
        : g1.id - g2.id;
}

public sealed class GuildQuestGroupVO(int groupId)
{
    public int id = groupId;
    /// <summary>
    /// Throws for a group that the table lacks.
    /// </summary>
    public GuildQuestGroup template = DBC.guildQuestGroups[groupId];
    public readonly List<GuildQuestVO> quests = [];

    public int point => Received.sum(quests.Select(static quest => quest.collectedPoint));

    public static int compare(GuildQuestGroupVO g1, GuildQuestGroupVO g2) => g1.template.id - g2.template.id;
}
