/*
 * Works out the gold that a planned change costs and has the change done. refreshRemovalCost
 * compares newRunes and newRelics with what curMonster wears, keeps the sum in curCost, and sets
 * the label and the apply button from it. onApplyClick asks the player, doApply checks the gold
 * and sends one request for runes and one for relics. The two complete methods then drop their
 * plan and set the monster again.
 */
using runtime.common;

/// <summary>What the change would cost, and having it done.</summary>
public partial class WindowManage
{
    /// <summary>Whatever has to come off costs gold: what this monster wears now, and what others wear that it is to have.</summary>
    public void refreshRemovalCost()
    {
        // Reset before the early return, so no cost of an earlier plan stays behind. Free
        // unequipping leaves it at 0 as well.
        curCost = 0;
        if (curMonster is not { } monster || newRunes == null || newRelics == null) return;
        if (!Runtime.user.buffCenter.isFreeUnequip())
        {
            foreach (var (slot, rune) in newRunes)
                curCost += costOf(monster.runes.GetValueOrDefault(slot), rune, static one => one.equipMonster,
                    static one => DBC.runeStars.GetValueOrDefault(one.star)?.unequipPrice ?? 0);
            foreach (var (slot, relic) in newRelics)
                curCost += costOf(monster.relics.GetValueOrDefault(slot), relic, static one => one.equipMonster, static _ => DBC.relicConstants.unequipGold);
        }
        costLabel.text = strutil.grouped(curCost);
        costLabel.color = Runtime.user.gold < curCost ? Config.color.red : Config.color.white;
        applyBtn.disabled = !runeChanged() && !relicChanged();
    }

    /// <summary>
    /// Adds the price of a worn piece that is replaced or dropped to that of a planned piece
    /// another monster wears. With 100 for the worn one and 300 for the planned one the slot costs
    /// 400; a planned piece nobody wears leaves 100, and an unchanged slot costs 0.
    /// </summary>
    int costOf<T>(T? worn, T? planned, Func<T, int> wearer, Func<T, int> price) where T : class
    {
        int cost = worn != null && worn != planned ? price(worn) : 0;
        return planned != null && wearer(planned) >= 1 && wearer(planned) != curMonster!.id ? cost + price(planned) : cost;
    }

    /// <summary>
    /// Goes by the slots of the plan: a slot without a key there counts as unchanged. If either
    /// side is null the answer is false.
    /// </summary>
    static bool differ<TSlot, T>(Dictionary<TSlot, T?>? worn, OrderedDictionary<TSlot, T?>? planned) where TSlot : notnull where T : class =>
        worn != null && planned?.Any(one => worn.GetValueOrDefault(one.Key) != one.Value) == true;

    bool runeChanged() => differ(curMonster?.runes, newRunes);
    bool relicChanged() => differ(curMonster?.relics, newRelics);

    void onApplyClick()
    {
        if (!runeChanged() && !relicChanged()) return;
        View.open(WINDOW_ID.CONFIRM, new ConfirmData
        {
            content = curCost < 1 ? DBC.text.runemng_apply_confirm_no_cost : strutil.param(DBC.text.runemng_apply_confirm, strutil.grouped(curCost)),
            onYes = Handler.make(doApply),
        });
    }

    void doApply()
    {
        if (Runtime.user.gold < curCost)
        {
            sys.dispatch(UserEvent.INSUFFICIENT_GOLD);
            return;
        }
        // An answer may come before the second request has been put together.
        var (runes, relics) = (runeChanged() ? newRunes!.Values.OfType<runtime.rune.Rune>().Select(static rune => rune.id).ToArray() : null,
            relicChanged() ? newRelics!.Values.OfType<runtime.relic.Relic>().Select(static relic => relic.id).ToArray() : null);
        // The ids are those of the whole planned set, not just of changed slots, and empty slots
        // are left out.
        if (runes != null) sys.dispatch(RuneEvent.MANAGE, curMonster!.id, runes);
        if (relics != null) sys.dispatch(RelicEvent.MANAGE, curMonster!.id, relics);
    }

    public void onApplyRuneComplete()
    {
        // Has to come before newRunes is dropped, since it finds the runes whose tempEquiped mark
        // must be cleared through that plan.
        removeAllTempRunes();
        newRunes = null;
        recollectRunes();
        hidePanels();
        if (curMonster != null) setMonster(curMonster);
    }

    public void onApplyRelicComplete()
    {
        removeAllTempRelics();
        newRelics = null;
        recollectRelics();
        hidePanels();
        if (curMonster != null) setMonster(curMonster);
    }
}
