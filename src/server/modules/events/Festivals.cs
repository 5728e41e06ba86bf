using commdef;
using dbc;
using pb_common;
using pb_festival;
using protocol;
using server.game;
using server.modules.gear;
using server.modules.quests;

namespace server.modules.events;

/// <summary>How a player stands in each festival. Whatever changes there reaches his client before the answer to what he has asked for.</summary>
static class Festivals
{
    public static FestivalDate? dateOf(int festival) =>
        Calendar.festivals(Now.day).Where(date => date.row.id == festival).Select(static date => (FestivalDate?)date).FirstOrDefault();

    /// <summary>That to which a battle belongs.</summary>
    public static FestivalDate? dateOfBattle(int battle) =>
        Calendar.festivals(Now.day).Where(date => date.row.otherBattle == battle || date.row.linearBattles.Contains(battle))
            .Select(static date => (FestivalDate?)date).FirstOrDefault();

    public static FestivalInfo of(Player player, FestivalDate date) => FestivalDays.at(player.all<FestivalInfo>().find(date.row.id), date, player.user.Level);

    public static S_INIT told(Player player) => S_INIT.CreateBuilder().AddRangeFestival(Calendar.festivals(Now.day).Select(date => of(player, date))).Build();

    public static void tell(Player player) => player.follow(told(player), changes);

    /// <summary>Writes down what time has brought, and hands out what would be lost with it.</summary>
    public static void renew(Player player)
    {
        foreach (var date in Calendar.festivals(Now.day))
        {
            var (kept, now) = (player.all<FestivalInfo>().find(date.row.id), of(player, date));
            if (now.Equals(kept)) continue;
            player.all<FestivalInfo>().put(now.Id, now);
            if (kept != null && kept.RewardUtc != now.RewardUtc) FestivalShop.beginAnew(player, now.Id);
            if (kept == null) continue;
            var (rewards, stages) = FestivalDays.lost(kept, now);
            forward(player, now.Id, rewards);
            foreach (var stage in stages) give(player, stage);
        }
    }

    public static void change(Player player, int festival, Action<FestivalInfo.Builder> change)
    {
        renew(player);
        var info = player.all<FestivalInfo>().find(festival)!.ToBuilder();
        change(info);
        player.all<FestivalInfo>().put(festival, info.Build());
    }

    /// <param name="battle">In which it was done; 0 if that does not matter.</param>
    public static void count(FestivalInfo.Builder info, FESTIVAL_QUEST_CONDITION done, int battle = 0, int times = 1)
    {
        if (times <= 0) return;
        for (int i = 0; i < info.QuestCount; i++)
        {
            var (quest, row) = (info.GetQuest(i), DBC.festivalQuests[info.GetQuest(i).Id]);
            if (row.conditionType == done && (row.conditionParam1 == 0 || row.conditionParam1 == battle))
                info.SetQuest(i, quest.ToBuilder().SetCurValue(quest.CurValue + times));
        }
    }

    /// <summary>What nobody has come for. No letter holds keys and chests.</summary>
    static void forward(Player player, int festival, IEnumerable<FestivalReward> rewards)
    {
        var all = rewards.ToLookup(static reward => reward.type is FESTIVAL_REWARD_TYPE.FRT_FESTIVAL_KEY or FESTIVAL_REWARD_TYPE.FRT_FESTIVAL_CHEST);
        Prizes.forward(player, all[false]);
        give(player, festival, all[true]);
    }

    public static void give(Player player, int festival, params IEnumerable<FestivalReward> rewards)
    {
        foreach (var reward in rewards)
            switch (reward.type)
            {
                case FESTIVAL_REWARD_TYPE.FRT_FESTIVAL_KEY: change(player, festival, info => info.SetKey(info.Key + reward.count)); break;
                case FESTIVAL_REWARD_TYPE.FRT_FESTIVAL_CHEST:
                    for (int i = 0; i < reward.count; i++) player.thenTell(LootModule.pack(player, Loot.CreateBuilder().SetChest(open(player, reward.param, player.random)).Build()));
                    break;
                default: Prizes.give(player, reward); break;
            }
    }

    /// <summary>A box with runes to choose from. The client has no note for it, so it is shown as it is.</summary>
    public static void give(Player player, FestivalTagteamReward row)
    {
        var goods = new Goods(player, LOOT_FROM.LF_BATTLE);
        goods.addRuneBox(row.rewardRuneType, row.rewardRuneQuality, row.rewardPickCount);
        player.thenTell(LootModule.pack(player, goods.loot.Build()));
    }

    /// <summary>One of the things that may be in such a chest.</summary>
    public static Chest open(Player player, int chest, Random random)
    {
        var items = DBC.festivalChests[chest].items;
        // A row has more places for prizes than most chests need.
        int[] filled = [.. Enumerable.Range(0, items.Length).Where(place => items[place].type != FESTIVAL_CHEST_REWARD_TYPE.FCRT_NONE)];
        int drawn = filled[random.Next(filled.Length)];
        var item = Goods.unpack(player, drawn, items[drawn].type, items[drawn].param, items[drawn].count);
        return Chest.CreateBuilder().SetType(CHEST_TYPE.CHEST_FESTIVAL).SetChestId(chest).AddItem(item).Build();
    }

    static IEnumerable<Message> changes(S_INIT before, S_INIT now)
    {
        // There is always one. Who knows of none has not logged in.
        if (before.FestivalCount == 0) yield break;
        foreach (var info in now.FestivalList)
        {
            if (before.FestivalList.FirstOrDefault(other => other.Id == info.Id) is not { } old || old.RewardUtc != info.RewardUtc)
                yield return S_START.CreateBuilder().SetFestival(info).Build();
            else
                foreach (var update in changes(old, info)) yield return update;
        }
    }

    static IEnumerable<Message> changes(FestivalInfo before, FestivalInfo now)
    {
        S_UPDATE.Builder update() => S_UPDATE.CreateBuilder().SetId(now.Id);
        var single = Difference.fill(update(), before, now).Build();
        if (!single.Equals(update().Build())) yield return single;
        foreach (var quest in now.QuestList.Except(before.QuestList)) yield return update().SetQuest(quest).Build();
        foreach (var battle in now.LinearBattleList.Except(before.LinearBattleList)) yield return update().SetLinearBattle(battle).Build();
    }
}
