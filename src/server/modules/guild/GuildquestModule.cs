/*
 * Shows a guild's weekly errands to its members and hands out the rewards for single errands and
 * the chests for the guild's points. The counting itself is done by Errands; requests and states
 * here first go through Errands.settle, which gives the guild whose week applies to the player.
 * That guild, called home, can differ from the one he is in now, called own, and several rules
 * below depend on whether they are the same. Follow compares whole states, and difference turns
 * them into the few messages a client needs.
 */
using commdef;
using pb_guildquest;
using pb_kept;
using protocol;
using server.game;
using server.modules.events;
using server.modules.gear;
using static commdef.GUILDQUEST_CONDITION_TYPE;
using Chest = pb_guildquest.S_GET_PROGRESS_REWARD.Types.ERROR_CODE;
using Guild = server.game.Guild;
using Reward = pb_guildquest.S_GET_QUEST_REWARD.Types.ERROR_CODE;

namespace server.modules.guild;

/// <summary>The errands of a guild: small things to do each week, alone and together.</summary>
sealed class GuildquestModule(Guilds guilds) : IServerModule
{
    public void register(Router router)
    {
        // An errand with no earlier record is compared with an empty one; a record that is removed
        // is not told.
        router.tell<GuildQuestData>(static (_, before, after) => after == null ? null
            : Difference.fill(S_QUEST_UPDATE.CreateBuilder().SetQuestId(after.QuestId), before ?? GuildQuestData.DefaultInstance, after,
                nameof(GuildQuestData.IsRare)).Build());
        router.on<C_GET_QUEST_REWARD>(takeReward);
        router.on<C_GET_PROGRESS_REWARD>(openChest);
        router.on<C_QUERY_CONTRIBUTION>(rank);
    }

    public void arrive(Player player) => Errands.settle(player, guilds, guilds.of(player.id));

    public IEnumerable<Message> initial(Player player)
    {
        yield return state(player);
    }

    /// <summary>The player's own progress is told as it happens.</summary>
    public void follow(Player player) => player.follow(state(player), difference);

    S_INIT state(Player player)
    {
        var own = guilds.of(player.id);
        // Settle stands first in the condition, so it runs for players without a guild too. Points
        // and totals below are those of home, not of own.
        if (Errands.settle(player, guilds, own) is not { } home || own == null) return S_INIT.DefaultInstance;
        var week = Errands.of(home);
        // The end of the week is the beginning of the next one, and difference recognises a new
        // week by it.
        return S_INIT.CreateBuilder()
            .SetData(GuildData.CreateBuilder().SetGuildId(home.id).SetPoint(week.Point).SetEndUtc(Calendar.begin(week.Week + 1)).SetData(totals(week)))
            .AddRangeQuest(DBC.guildQuests.Values.Select(errand => Errands.of(player, errand).ToBuilder().SetIsRare(Errands.isRare(errand, Now.week))
                .SetCurrentValue(Errands.progress(player, week, errand)).Build()))
            .AddRangeCollectedProgressReward(player.get<ErrandWeek>().ChestList).Build();
    }

    static AccumulateData totals(ErrandWeek week)
    {
        int times(GUILDQUEST_CONDITION_TYPE kind) => Errands.times(week, kind);
        return AccumulateData.CreateBuilder()
            .SetGuildwarWin(times(GQCT_DATA_GUILD_GUILDWAR_WIN_N_TIMES)).SetSiegeResource(times(GQCT_DATA_GUILD_SIEGE_COLLECT_N_RESOURCE))
            .SetMemberArenaWin(times(GQCT_DATA_MEMBER_ARENA_WIN_N_TIMES)).SetMemberDungeonClear(times(GQCT_DATA_MEMBER_DUNGEON_CLEAR_N_TIMES))
            .SetMemberAttrgeonClear(times(GQCT_DATA_MEMBER_ATTRGEON_CLEAR_N_TIMES)).SetMemberReligeonClear(times(GQCT_DATA_MEMBER_RELIGEON_CLEAR_N_TIMES))
            .SetMemberRiftClear(times(GQCT_DATA_MEMBER_RIFT_CLEAR_N_TIMES)).SetMemberRaidClear(times(GQCT_DATA_MEMBER_RAID_CLEAR_N_TIMES))
            .SetMemberEvolveMax(times(GQCT_DATA_MEMBER_EVOLVE_MAX_STAR_N_TIMES)).SetMemberTalentMax(times(GQCT_DATA_MEMBER_TALENT_EVOLVE_MAX_STAR_N_TIMES))
            .SetMemberRuneMax(times(GQCT_DATA_MEMBER_RUNE_MAX_LEVEL_N_TIMES)).SetMemberSummon(times(GQCT_DATA_MEMBER_SUMMON_N_TIMES))
            .SetMemberGuildbossAttack(times(GQCT_DATA_MEMBER_ENTER_GUILDBOSS_N_TIMES)).Build();
    }

    static IEnumerable<Message> difference(S_INIT before, S_INIT now)
    {
        // One side has no data when the player joins or leaves a guild; then the whole state is
        // sent.
        if (!now.HasData || !before.HasData) return [now];
        bool isNewWeek = now.Data.EndUtc != before.Data.EndUtc;
        // A new week begins with nothing. What has been done in it already comes right behind.
        var known = isNewWeek ? GuildData.DefaultInstance : before.Data;
        var update = S_UPDATE.CreateBuilder();
        // With 120 points last week and 10 in the new one, the comparison is with 0, so 10 is
        // told. If the new week still has 0, only the start goes out.
        if (now.Data.Point != known.Point) update.SetPoint(now.Data.Point);
        var totals = Difference.fill(AccumulateUpdate.CreateBuilder(), known.Data, now.Data.Data).Build();
        if (!totals.Equals(AccumulateUpdate.DefaultInstance)) update.SetAccumulateUpdate(totals);
        Message start = S_START.CreateBuilder().SetGuildId(now.Data.GuildId).SetEndUtc(now.Data.EndUtc).AddRangeQuest(now.QuestList).Build();
        // The start must come before the update, whose values belong to the new week. An update in
        // which nothing is set is left out.
        return [.. isNewWeek ? [start] : Array.Empty<Message>(),
            .. update.Build() is var told && !told.Equals(S_UPDATE.DefaultInstance) ? [told] : Array.Empty<Message>()];
    }

    (Guild own, Guild home) homes(Player player)
    {
        // Refuses whoever is in no guild, for each of the three requests, with the fault of the
        // quest reward.
        var own = guilds.of(player.id) ?? throw new Refused(Reward.NOT_IN_GUILD);
        return (own, Errands.settle(player, guilds, own)!);
    }

    S_GET_QUEST_REWARD takeReward(Player player, C_GET_QUEST_REWARD asked)
    {
        var (own, home) = homes(player);
        if (!DBC.guildQuests.TryGetValue(asked.QuestId, out var errand)) throw new Refused(Reward.INVALID_QUEST);
        var state = Errands.of(player, errand);
        // The number this collection would have, counted from 1; it may equal maxCollectCount but
        // not exceed it.
        int times = state.CollectTimes + 1;
        if (times > errand.maxCollectCount) throw new Refused(Reward.ALREADY_COLLECTED);
        // Progress is not used up by collecting, so the demand grows: for a count of 5 with 2
        // rewards taken, the third needs 15.
        if (Errands.progress(player, Errands.of(home), errand) < errand.condition.count * times) throw new Refused(Reward.NOT_COMPLETED);
        player.all<GuildQuestData>().put(errand.id, state.ToBuilder().SetCollectTimes(times).Build());
        // An errand may have no reward for this week and time; the collection counts all the same.
        if (Errands.reward(errand, Now.week, times) is { } reward) Goods.give(player, reward.type, reward.param, reward.count);
        // If the player's week belongs to another guild, he still gets his goods, but the
        // collection is credited to no guild.
        if (home == own) Errands.collect(home, player.id, errand);
        return S_GET_QUEST_REWARD.CreateBuilder().SetQuestId(errand.id).Build();
    }

    S_GET_PROGRESS_REWARD openChest(Player player, C_GET_PROGRESS_REWARD asked)
    {
        var (own, home) = homes(player);
        var week = player.get<ErrandWeek>();
        var step = Array.Find(DBC.guildQuestProgresses, step => step.id == asked.Id) ?? throw new Refused(Chest.INVALID_ID);
        if (week.ChestList.Contains(step.id)) throw new Refused(Chest.ALREADY_COLLECTED);
        // Points are those of home and are tested before the guilds are compared, so with too few
        // points that refusal comes first, even if the guilds differ.
        if (Errands.of(home).Point < step.point) throw new Refused(Chest.NOT_ENOUGH_POINT);
        // Unlike the reward of an errand, a chest is refused altogether when home is not the
        // player's present guild.
        if (home != own) throw new Refused(Chest.GUILD_NOT_MATCH);
        player.set(week.ToBuilder().AddChest(step.id).Build());
        // The chest's list ends at its first entry of type NONE; anything after that is not
        // unpacked. The index passed to unpack is the item's place in the list, from 0.
        var chest = pb_common.Chest.CreateBuilder().SetType(CHEST_TYPE.CHEST_GUILD).SetChestId(step.chestId)
            .AddRangeItem(DBC.guildChests[step.chestId].items.TakeWhile(static item => item.type != GUILD_CHEST_ITEM_TYPE.GCIT_NONE)
                .Select((item, i) => Goods.unpack(player, i, item.type, item.param, item.count)));
        // The contents travel in this message; the reply carries only the id of the step.
        player.thenTell(LootModule.pack(player, pb_common.Loot.CreateBuilder().SetChest(chest).Build()));
        return S_GET_PROGRESS_REWARD.CreateBuilder().SetId(step.id).Build();
    }

    S_QUERY_CONTRIBUTION rank(Player player, C_QUERY_CONTRIBUTION asked)
    {
        // Contributions are read from the present guild, not from home, and go out in the order in
        // which they are stored.
        var (own, _) = homes(player);
        Errands.of(own);
        return S_QUERY_CONTRIBUTION.CreateBuilder().AddRangeContribution(own.all<MemberContribution>().Select(static member => member.Value)).Build();
    }
}
