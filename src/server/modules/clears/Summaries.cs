/*
 * Builds the messages that show clears to clients, from short list entries to the full detail of
 * one. TowerSummary is the common core: basis fills it with the player and his first team, like
 * carries it over into the summary type of the place, and each method then adds the figures of
 * that place. Teams are read by their index from 0, so the clear must hold the team that is asked
 * for.
 */
using pb_kept;
using pb_walkthr;
using static server.modules.battles.Venue;

namespace server.modules.clears;

/// <summary>Tells clients of clears. Each kind of place has its own words for the same.</summary>
static class Summaries
{
    /// <summary>What all of them begin with.</summary>
    static TowerSummary basis(Listed listed) => TowerSummary.CreateBuilder().SetId(listed.id).SetUserId(listed.clear.UserId).SetUserName(listed.clear.Name)
        .SetUserLevel(listed.clear.Level)
        .AddRangeMonsterList(brief(listed.clear, 0)).Build();

    static IEnumerable<MonsterSimple> brief(Clear clear, int team) => clear.GetOwn(team).MemberList.Select(static member => MonsterSimple.CreateBuilder()
        .SetPosition(member.Position)
        .SetMonsterBase(member.Monster.Base).SetStar(member.Monster.Star).SetLevel(member.Monster.Level).SetTalentStar(member.Monster.TalentStar).Build());

    /// <summary>
    /// This is already the type that basis builds, so it needs no like.
    /// </summary>
    public static TowerSummary tower(Listed listed) => basis(listed).ToBuilder().SetReplayId(listed.replay).SetClearUtc(listed.clear.At).Build();

    public static FestbattleSummary festival(Listed listed) =>
        like(FestbattleSummary.DefaultInstance, basis(listed)).ToBuilder().AddRangeLinearSupportIndex(listed.clear.OptionList).SetReplayId(listed.replay)
            .SetClearUtc(listed.clear.At).Build();

    /// <summary>
    /// The heroic options are empty for a normal floor, since ClearModule.note keeps options only
    /// for heroic and festival clears.
    /// </summary>
    public static DungeonSummary dungeon(Listed listed) => like(DungeonSummary.DefaultInstance, basis(listed)).ToBuilder().SetReplayId(listed.replay)
        .SetBestClearMs(listed.clear.ClearMs).SetTotalMf(listed.clear.Luck).AddRangeHeroicOption(listed.clear.OptionList).SetUtc(listed.clear.At).Build();

    public static AttrgeonSummary attrgeon(Listed listed) => like(AttrgeonSummary.DefaultInstance, basis(listed)).ToBuilder().SetReplayId(listed.replay)
        .SetBestClearMs(listed.clear.ClearMs).SetUtc(listed.clear.At).Build();

    public static ReligeonSummary religeon(Listed listed) => like(ReligeonSummary.DefaultInstance, basis(listed)).ToBuilder().SetReplayId(listed.replay)
        .SetBestClearMs(listed.clear.ClearMs).SetTotalMf(listed.clear.Luck).SetUtc(listed.clear.At).Build();

    /// <summary>
    /// Score goes out as the damage, by which rifts are ranked instead of by time.
    /// </summary>
    public static RiftSummary rift(Listed listed) => like(RiftSummary.DefaultInstance, basis(listed)).ToBuilder().SetReplayId(listed.replay)
        .SetLeaderSlot(listed.clear.GetOwn(0).Leader).SetBestDamage(listed.clear.Score).SetTotalMf(listed.clear.Luck).SetUtc(listed.clear.At).Build();

    /// <summary>
    /// A raid clear has to hold two own teams: basis has put in the monsters of the first, and the
    /// second is read here for its monsters and its leader.
    /// </summary>
    public static RaidSummary raid(Listed listed) => like(RaidSummary.DefaultInstance, basis(listed)).ToBuilder().SetReplayId(listed.replay)
        .AddRangeMonsterList2(brief(listed.clear, 1))
        .SetLeaderSlot1(listed.clear.GetOwn(0).Leader).SetLeaderSlot2(listed.clear.GetOwn(1).Leader).SetBestClearMs(listed.clear.ClearMs)
        .SetTotalMf(listed.clear.Luck).SetUtc(listed.clear.At).Build();

    /// <summary>
    /// The techs are those of the first team. The second team is touched only if there is one, so
    /// the clear of a single team sends an empty second list instead of failing on the index.
    /// </summary>
    public static SummaryDetail detail(long id, Clear clear) => SummaryDetail.CreateBuilder().SetId(id).AddRangeArenatech(clear.GetOwn(0).ArenatechList)
        .AddRangeGuildtech(clear.GetOwn(0).GuildtechList)
        .AddRangeMonsterList1(whole(clear, 0)).AddRangeMonsterList2(clear.OwnCount > 1 ? whole(clear, 1) : []).Build();

    static IEnumerable<Monster> whole(Clear clear, int team) => clear.GetOwn(team).MemberList.Select(static member =>
    {
        var monster = member.Monster;
        // AiActive depends on the spells of the member, while the spells sent are those of his
        // monster: a member without any shows false even if the monster's list is full. Talent
        // levels have a type of their own in this message, so each goes through like.
        return Monster.CreateBuilder().SetPosition(member.Position).SetMonsterBase(monster.Base).SetStar(monster.Star).SetLevel(monster.Level)
            .SetSoulLevel(monster.SoulLevel)
            .SetAiActive(member.SpellCount > 0).AddRangeSpell(monster.SpellList).AddRangeRune(monster.RuneList).SetTalentStar(monster.TalentStar)
            .AddRangeTalentLevel(monster.TalentLevelList.Select(static talent => like(Monster.Types.TalentLevelEntry.DefaultInstance, talent)))
            .AddRangeRelic(monster.RelicList).Build();
    });
}
