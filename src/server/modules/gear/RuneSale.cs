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

    public static void sell(Player player, Rune rune)
    {
        var (gold, essences) = price(player, rune);
        player.gain(gold: gold);
        foreach (var essence in essences) player.gainEssence(essence.id, essence.count);
        Feats.runeSold(player, gold);
    }

    /// <summary>Refuses whoever cannot pay. Else one rune, sold again and again, would do for all quests.</summary>
    public static void takeBack(Player player, Rune rune)
    {
        var (gold, essences) = price(player, rune);
        if (!player.giveBack(gold)) throw new Refused(pb_rune.S_BUYBACK_RUNE.Types.ERROR_CODE.NOT_ENOUGH_GOLD);
        if (!player.payEssences(essences)) throw new Refused(pb_rune.S_BUYBACK_RUNE.Types.ERROR_CODE.NOT_ENOUGH_ESSENCE);
        Feats.runeSold(player, -gold);
    }
}
