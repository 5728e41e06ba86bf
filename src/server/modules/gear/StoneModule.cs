/*
 * Lets the player use up stones to amplify, convert, reset or reforge a rune, and sell stones for
 * gold. Each use finds the rune, checks the request against it and the tables, takes one stone,
 * takes the gold, and only then rolls and stores the new rune data. Three use the stone's own rune
 * type, checked by RuneRules.fits, as does the fourth; growth and birth also come from RuneRules.
 * Reforging takes two requests: the proposal is kept in the player's S_INIT until confirmReforge
 * applies or drops it.
 */
using commdef;
using pb_rune;
using server.game;
using Rune = pb_common.Rune;
using Stone = pb_common.Stone;

namespace server.modules.gear;

/// <summary>Stones change what runes are born with. Each use takes one stone and some gold.</summary>
sealed class StoneModule(Random random) : IServerModule
{
    public void register(Router router)
    {
        // When the last stone of a kind is gone there is no after, so the old one is sent with a
        // count of 0.
        router.tell<Stone>(static (_, before, after) => S_STONE_UPDATE.CreateBuilder().AddStone(after ?? before!.ToBuilder().SetCount(0).Build()).Build());
        router.on<C_AMPLIFY>(amplify);
        router.on<C_CONVERT>(convert);
        router.on<C_RESET>(reset);
        router.on<C_REFORGE>(reforge);
        router.on<C_REFORGE_CONFIRM>(confirmReforge);
        router.on<C_SELL_STONE>(static (player, request) =>
        {
            if (!sell(player, request.Stone)) throw new Refused(S_SELL_STONE.Types.ERROR_CODE.NOT_ENOUGH_STONE);
            var answer = S_SELL_STONE.CreateBuilder();
            // Without a place it was none of the things that were just found.
            return (request.HasIndex ? answer.SetIndex(request.Index) : answer).Build();
        });
        router.on<C_BATCH_SELL_STONE>(static (player, request) =>
        {
            if (!request.StoneList.All(stone => sell(player, stone))) throw new Refused(S_BATCH_SELL_STONE.Types.ERROR_CODE.INVALID_STONE);
            return S_BATCH_SELL_STONE.CreateBuilder().AddRangeIndex(request.IndexList).Build();
        });
    }

    /// <summary>One stone of each kind that the tables give away.</summary>
    public void welcome(Player player)
    {
        foreach (var gift in DBC.fixedStones.Values)
            player.obtain(Stone.CreateBuilder().SetType(gift.stoneType).SetRuneType(gift.runeType).SetQuality(gift.quality).SetAttr(gift.mainAttr).SetCount(1).Build());
    }

    /// <summary>
    /// The order matters: the count must be positive before anything is spent, and gold comes only
    /// after the stones are taken. The var pattern always matches and merely names the table row.
    /// The product is a long, as 50,000 gold times 100,000 stones would overflow an int.
    /// </summary>
    static bool sell(Player player, Stone stone) =>
        stone.Count > 0 && player.spend(stone) && DBC.stoneGolds[stone.Type][stone.Quality] is var row && gain(player, (long)row.sellPrice * stone.Count);

    /// <summary>
    /// Cuts the sum off at the largest int. It returns true only so that it can end the chain of
    /// conditions in sell.
    /// </summary>
    static bool gain(Player player, long gold)
    {
        player.gain(gold: (int)Math.Min(gold, int.MaxValue));
        return true;
    }

    static Rune find(Player player, int id) => player.all<Rune>().find(id) ?? throw new Refused(S_RESET.Types.ERROR_CODE.NO_RUNE);

    /// <summary>
    /// Puts a new rune under the same id. The caller's rune is left as it was, which reset uses to
    /// show before and after.
    /// </summary>
    static void change(Player player, Rune rune, pb_common.RuneData.Builder data) => player.all<Rune>().put(rune.Id, rune.ToBuilder().SetData(data).Build());

    /// <summary>
    /// Describes the one stone to be spent, built from what the player says he uses. Amplifying and
    /// converting name an attribute, resetting and reforging a slot; what is not named stays NONE.
    /// </summary>
    static Stone named(STONE_TYPE type, int runeType, RUNE_QUALITY quality, RUNE_ATTR attr = RUNE_ATTR.RA_NONE, RUNE_SLOT slot = RUNE_SLOT.RS_NONE) =>
        Stone.CreateBuilder().SetType(type).SetRuneType(runeType).SetQuality(quality).SetAttr(attr).SetPosition(slot).SetCount(1).Build();

    /// <summary>
    /// Both bounds can come up: 3 to 5 gives 3, 4 or 5, because Next leaves out its upper limit.
    /// </summary>
    static int roll(Random random, dbc.StoneStat range) => random.Next(range.lowerBound, range.upperBound + 1);

    /// <summary>The new bonus takes the place of the old one, be it better or not.</summary>
    S_AMPLIFY amplify(Player player, C_AMPLIFY request)
    {
        var rune = find(player, request.RuneId);
        // The place in the list is needed later to put the changed attribute back where it was.
        int place = rune.Data.ExtraAttrList.ToList().FindIndex(attr => attr.AttrType == request.Attr);
        if (place < 0) throw new Refused(S_AMPLIFY.Types.ERROR_CODE.NO_ATTR);
        if (!RuneRules.fits(request.RuneType, rune.Data.Type)) throw new Refused(S_AMPLIFY.Types.ERROR_CODE.WRONG_TYPE);
        if (!player.spend(named(STONE_TYPE.STONE_AMPLIFIER, request.RuneType, request.Quality, request.Attr))) throw new Refused(S_AMPLIFY.Types.ERROR_CODE.NO_STONE);
        if (!player.pay(gold: DBC.stoneGolds[STONE_TYPE.STONE_AMPLIFIER][request.Quality].useCost)) throw new Refused(S_AMPLIFY.Types.ERROR_CODE.NOT_ENOUGH_GOLD);
        var attr = rune.Data.GetExtraAttr(place);
        int bonus = roll(random, DBC.amplifierStats[request.Attr][request.Quality]);
        change(player, rune, rune.Data.ToBuilder().SetExtraAttr(place, attr.ToBuilder().SetAmplifyValue(bonus)));
        // attr was read before the change, so its AmplifyValue is the old bonus, sent next to the
        // new one.
        return S_AMPLIFY.CreateBuilder().SetAttr(request.Attr).SetAttrBaseValue(attr.Value).SetAttrAmplifyValue(attr.AmplifyValue).SetAmplifyValueThisTime(bonus).Build();
    }

    /// <summary>Of each rune only one attribute can be exchanged, but that one again and again.</summary>
    S_CONVERT convert(Player player, C_CONVERT request)
    {
        var rune = find(player, request.RuneId);
        var attrs = rune.Data.ExtraAttrList.ToList();
        int place = attrs.FindIndex(attr => attr.AttrType == request.SrcAttr);
        if (place < 0) throw new Refused(S_CONVERT.Types.ERROR_CODE.NO_ATTR);
        if (rune.Data.Level < DBC.runeStars[rune.Data.Star].maxLevel) throw new Refused(S_CONVERT.Types.ERROR_CODE.NOT_MAX_LEVEL);
        // Once an attribute bears the Converted mark, only that one passes. Without any mark, each
        // is still open.
        if (attrs.Exists(static attr => attr.Converted) && !attrs[place].Converted) throw new Refused(S_CONVERT.Types.ERROR_CODE.OTHER_CONVERTED);
        // Source and target may be the same, which rolls a new value for the same attribute.
        // Otherwise the target must not be among the extra attributes; the prefix is ruled out in
        // both cases, so no type appears twice.
        if (request.DstAttr != request.SrcAttr && attrs.Exists(attr => attr.AttrType == request.DstAttr) || request.DstAttr == rune.Data.PrefixAttr.AttrType)
            throw new Refused(S_CONVERT.Types.ERROR_CODE.ALREADY_EXISTS_ATTR);
        // The table check also guards the lookup of the value range further down.
        if (request.DstAttr == rune.Data.MainAttr || !DBC.converterStats.ContainsKey(request.DstAttr)) throw new Refused(S_CONVERT.Types.ERROR_CODE.INVALID_DST_ATTR);
        if (!RuneRules.fits(request.RuneType, rune.Data.Type)) throw new Refused(S_CONVERT.Types.ERROR_CODE.WRONG_TYPE);
        if (!player.spend(named(STONE_TYPE.STONE_CONVERTER, request.RuneType, request.Quality, request.DstAttr))) throw new Refused(S_CONVERT.Types.ERROR_CODE.NO_STONE);
        if (!player.pay(gold: DBC.stoneGolds[STONE_TYPE.STONE_CONVERTER][request.Quality].useCost)) throw new Refused(S_CONVERT.Types.ERROR_CODE.NOT_ENOUGH_GOLD);
        var before = attrs[place];
        // The range depends on the target and the stone's quality alone; what the old attribute
        // had grown to does not count.
        int value = roll(random, DBC.converterStats[request.DstAttr][request.Quality]);
        var after = before.ToBuilder().SetAttrType(request.DstAttr).SetValue(value).SetConverted(true);
        // A bonus belongs to its attribute type, so it goes when the type changes and stays when
        // only the value is rolled anew.
        if (request.DstAttr != request.SrcAttr) after.ClearAmplifyValue();
        change(player, rune, rune.Data.ToBuilder().SetExtraAttr(place, after));
        return S_CONVERT.CreateBuilder().SetAttrBefore(request.SrcAttr).SetValueBefore(before.Value).SetAttrAfter(request.DstAttr).SetValueAfter(value)
            .SetAttrAmplifyValue(before.AmplifyValue).Build();
    }

    /// <summary>The rune is as it was born.</summary>
    static S_RESET reset(Player player, C_RESET request)
    {
        var rune = find(player, request.RuneId);
        // The number of original attributes serves as the rune's quality: one born with 4 has
        // quality 4, which picks the limit here and the price in useCost.
        if (rune.Data.ResetTimes >= DBC.runeQualities[(RUNE_QUALITY)rune.Data.OriginalAttrCount].resetLimit) throw new Refused(S_RESET.Types.ERROR_CODE.TIMES_LIMIT);
        // A better stone than needed will do: quality 4 takes a stone of 4 or above.
        if (request.StoneQuality < (RUNE_QUALITY)rune.Data.OriginalAttrCount) throw new Refused(S_RESET.Types.ERROR_CODE.WRONG_STONE_QUALITY);
        if (!RuneRules.fits(request.RuneType, rune.Data.Type)) throw new Refused(S_RESET.Types.ERROR_CODE.WRONG_TYPE);
        // A stone without a slot serves for runes of all slots.
        if (request.Slot != RUNE_SLOT.RS_NONE && request.Slot != rune.Data.Position) throw new Refused(S_RESET.Types.ERROR_CODE.WRONG_SLOT);
        if (!player.spend(named(STONE_TYPE.STONE_RESETER, request.RuneType, request.StoneQuality, slot: request.Slot)))
            throw new Refused(S_RESET.Types.ERROR_CODE.NO_STONE);
        if (!player.pay(gold: useCost(STONE_TYPE.STONE_RESETER, rune))) throw new Refused(S_RESET.Types.ERROR_CODE.NOT_ENOUGH_GOLD);
        // withBorn rebuilds the extra attributes from the original ones, so raises, added
        // attributes, bonuses and Converted marks vanish. An attribute born with 5 and raised to
        // 17 is at 5 again. Main and prefix attribute stay.
        var data = RuneRules.withBorn(rune.Data.ToBuilder().SetLevel(0).SetResetTimes(rune.Data.ResetTimes + 1), rune.Data.OriginalAttrList);
        change(player, rune, data);
        return S_RESET.CreateBuilder().SetRuneBefore(rune.Data).SetRuneAfter(data).Build();
    }

    /// <summary>
    /// The price follows the quality of the rune, not that of the stone.
    /// </summary>
    static int useCost(STONE_TYPE type, Rune rune) => DBC.stoneGolds[type][(RUNE_QUALITY)rune.Data.OriginalAttrCount].useCost;

    /// <summary>Proposes other attributes. They wait, also over a login, until the player has taken or left them.</summary>
    S_REFORGE reforge(Player player, C_REFORGE request)
    {
        var rune = find(player, request.RuneId);
        var quality = (RUNE_QUALITY)rune.Data.OriginalAttrCount;
        // What was rolled and paid for before would be lost.
        if (player.get<S_INIT>() is { HasReforge: true } state && player.all<Rune>().find(state.Reforge.RuneId) != null)
            throw new Refused(S_REFORGE.Types.ERROR_CODE.TIMES_LIMIT);
        if (rune.Data.Level > 0) throw new Refused(S_REFORGE.Types.ERROR_CODE.RUNE_MUST_BE_LEVEL_0);
        if (rune.Data.ReforgeTimes >= DBC.runeQualities[quality].reforgeLimit) throw new Refused(S_REFORGE.Types.ERROR_CODE.TIMES_LIMIT);
        if (request.StoneQuality < quality) throw new Refused(S_REFORGE.Types.ERROR_CODE.WRONG_STONE_QUALITY);
        if (!RuneRules.fits(request.RuneType, rune.Data.Type)) throw new Refused(S_REFORGE.Types.ERROR_CODE.WRONG_TYPE);
        if (request.Slot != RUNE_SLOT.RS_NONE && request.Slot != rune.Data.Position) throw new Refused(S_REFORGE.Types.ERROR_CODE.WRONG_SLOT);
        if (!player.spend(named(STONE_TYPE.STONE_REFORGER, request.RuneType, request.StoneQuality, slot: request.Slot)))
            throw new Refused(S_REFORGE.Types.ERROR_CODE.NO_STONE);
        if (!player.pay(gold: useCost(STONE_TYPE.STONE_REFORGER, rune))) throw new Refused(S_REFORGE.Types.ERROR_CODE.NOT_ENOUGH_GOLD);
        // The use counts from the proposal on, whether or not the player accepts it.
        change(player, rune, rune.Data.ToBuilder().SetReforgeTimes(rune.Data.ReforgeTimes + 1));
        // As many attributes are rolled as the rune was born with, so its quality is kept. Main
        // and prefix attribute are left out, but old extra ones may come up again.
        var proposed = RuneRules.born(random, rune.Data.Star, quality, rune.Data.MainAttr, rune.Data.PrefixAttr.AttrType);
        // A waiting proposal blocks the next one only while its rune is still there; if that is
        // gone, this replaces it.
        player.set(player.get<S_INIT>().ToBuilder().SetReforge(ReforgeRecover.CreateBuilder().SetRuneId(rune.Id).AddRangeNewAttr(proposed)).Build());
        return S_REFORGE.CreateBuilder().SetRuneId(rune.Id).AddRangeNewAttr(proposed).Build();
    }

    /// <summary>A rune that has grown while they waited grows again with the new ones.</summary>
    S_REFORGE_CONFIRM confirmReforge(Player player, C_REFORGE_CONFIRM request)
    {
        var state = player.get<S_INIT>();
        if (!state.HasReforge) throw new Refused(S_REFORGE_CONFIRM.Types.ERROR_CODE.NO_REFORGE);
        // If the player declines, or the rune is gone by now, the proposal is only cleared.
        if (request.Accept && player.all<Rune>().find(state.Reforge.RuneId) is { } rune)
        {
            // Starts from level 0 with the proposed attributes and then raises step by step to the
            // present level. A rune now at level 6 gets six raises with fresh rolls; one still at
            // 0 gets none.
            var data = RuneRules.withBorn(rune.Data.ToBuilder().SetLevel(0), state.Reforge.NewAttrList).Build();
            while (data.Level < rune.Data.Level) RuneRules.raise(random, ref data);
            change(player, rune, data.ToBuilder());
        }
        // Cleared after acceptance too, so that a proposal cannot be applied twice.
        player.set(state.ToBuilder().ClearReforge().Build());
        return S_REFORGE_CONFIRM.DefaultInstance;
    }
}
