using commdef;
using pb_common;
using server.game;
using server.modules.quests;

namespace server.modules.gear;

/// <summary>What a rune brings, wherever it is sold, and what it costs to have it back.</summary>
static class RuneSale
{
    static (int gold, dbc.EssenceEntity[] essences) price(Player player, Rune rune)
    {
        var data = rune.Data;
        long gold = runtime.rune.Rune.fromProto(rune).basePrice * (100L + player.bonus(USERBUFF_TYPE.UBT_RUNE_PRICE_INCREASE)) / 100;
        return ((int)gold, DBC.getRuneEssence(data.Type, data.Star, (RUNE_QUALITY)data.OriginalAttrCount)?.essences ?? []);
    }

    /// <returns>The rune as the list of those remembers it that can be had back.</returns>
    public static Rune sell(Player player, Rune rune)
    {
        var (gold, essences) = price(player, rune);
        player.gain(gold: gold);
        foreach (var essence in essences) player.gainEssence(essence.id, essence.count);
        Feats.runeSold(player, gold);
        return rune.ToBuilder().SetSoldFor(gold).Build();
    }

    /// <summary>For what it has brought, whatever runes bring by now. Refuses whoever cannot pay. One rune, sold again and again, does for no quest.</summary>
    public static Rune takeBack(Player player, Rune rune)
    {
        var (gold, essences) = price(player, rune);
        if (rune.HasSoldFor) gold = rune.SoldFor;
        if (!player.giveBack(gold)) throw new Refused(pb_rune.S_BUYBACK_RUNE.Types.ERROR_CODE.NOT_ENOUGH_GOLD);
        if (!player.payEssences(essences)) throw new Refused(pb_rune.S_BUYBACK_RUNE.Types.ERROR_CODE.NOT_ENOUGH_ESSENCE);
        Feats.runeSold(player, -gold);
        return rune.ToBuilder().ClearSoldFor().Build();
    }
}
