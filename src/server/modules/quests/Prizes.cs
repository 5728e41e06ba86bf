using pb_common;
using runtime.common;
using server.game;

namespace server.modules.quests;

/// <summary>Rewards of any list. The client has a note for most of them; gear and boxes are shown in a chest of their own.</summary>
static class Prizes
{
    /// <returns>Somebody new, whom the answer introduces.</returns>
    public static MonsterBase? give(Player player, params IEnumerable<object> rows)
    {
        var goods = new Goods(player);
        foreach (var reward in rows.Select(Reward.of).OfType<Reward>()) goods.add(reward.kind, reward.param, reward.count);
        var gear = Loot.CreateBuilder().AddRangeRuneId(goods.loot.RuneIdList).AddRangeStone(goods.loot.StoneList).AddRangePickId(goods.loot.PickIdList).Build();
        if (!gear.Equals(Loot.DefaultInstance)) player.tell(pb_loot.S_PACK.CreateBuilder().SetLoot(gear).Build());
        return goods.monster;
    }
}
