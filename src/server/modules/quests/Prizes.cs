using pb_common;
using runtime.common;
using server.game;
using server.modules.gear;

namespace server.modules.quests;

/// <summary>Rewards of any list. The client has a note for most of them; gear and boxes are shown in a chest of their own.</summary>
static class Prizes
{
    public const int forgottenText = 6;

    /// <returns>Somebody new, whom the answer introduces.</returns>
    public static MonsterBase? give(Player player, params IEnumerable<object> rows) => give(player, read(rows));

    /// <summary>What somebody has earned, when he can't ask for it any more. It comes by mail, but for the few things that no letter holds.</summary>
    public static void forward(Player player, params IEnumerable<object> rows)
    {
        var all = read(rows);
        MailModule.send(player, forgottenText, all.Where(static reward => MailModule.carries(reward.kind))
            .Select(static reward => MailModule.item(reward.kind, reward.param, reward.count)));
        give(player, all.FindAll(static reward => !MailModule.carries(reward.kind)), isAsked: false);
    }

    static List<Reward> read(IEnumerable<object> rows) => [.. rows.Select(Reward.of).OfType<Reward>().Where(static reward => Convert.ToInt32(reward.kind) != 0)];

    /// <param name="isAsked">The player has just taken them, so his client says what he got; else all of it is shown in the chest.</param>
    static MonsterBase? give(Player player, List<Reward> rewards, bool isAsked = true)
    {
        var goods = new Goods(player);
        foreach (var reward in rewards) goods.add(reward.kind, reward.param, reward.count);
        var shown = !isAsked ? goods.loot.Build()
            : Loot.CreateBuilder().AddRangeRuneId(goods.loot.RuneIdList).AddRangeStone(goods.loot.StoneList).AddRangePickId(goods.loot.PickIdList).Build();
        if (!shown.Equals(Loot.DefaultInstance)) player.tell(LootModule.pack(player, shown));
        return goods.monster;
    }
}
