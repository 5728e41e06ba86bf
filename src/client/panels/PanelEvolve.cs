/*
 * Lays out an evolve plan: the monster before and after, then one grid of foods, bottles and gold.
 * A row's object decides in explain which help is shown.
 */
using runtime.monster;
using runtime.user;

/// <summary>A material that does not exist yet: who would become it, and what that takes.</summary>
public sealed class PanelEvolve : PanelBase
{
    [Part] MonslotTarget beforeSlot, afterSlot;
    [Part] DataListVirtual grid;

    protected override void onAwake()
    {
        base.onAwake();
        grid.type = LIST_SELECT_TYPE.NO_SELECT;
        (grid.onClick, grid.onKeep) = (explain, explain);
    }

    public void showEvolve(EvolveMonster plan)
    {
        var monster = plan.getRealTarget()?.monster;
        beforeSlot.setMonster(monster);
        // The table starts at zero, so star 5 reads entry 4. The result is shown at the highest
        // level of its new star.
        if (monster != null) afterSlot.setMonster(new(monster.templateId, DBC.monsterStars[plan.star - 1].maxLevel, plan.star));
        var parts = new List<object?>(plan.getRealFoods());
        // Each bottle also costs gold to use: an evolve cost of 1000 with 3 bottles at 200 makes
        // 1600.
        int bottles = plan.needBottleTotal(), gold = plan.evolveCostTotal() + bottles * DBC.monsterConstants.monsterPowerupCost;
        if (bottles > 0) parts.Add(new UserItem { type = USER_ITEM_TYPE.EXP_BOTTLE, count = bottles });
        if (gold > 0) parts.Add(new UserCurrency { type = CURRENCY_TYPE.GOLD, count = gold });
        grid.fill(parts);
        grid.scrollTo(0);
    }

    void explain(int row)
    {
        // The narrower case comes first, since a material with a monster would also match the next
        // one.
        if (grid.datas?[row] is RealMaterial { monster: { } monster }) sys.dispatch(MonsterEvent.CHECK_MATERIAL, monster);
        else if (grid.datas?[row] is RealMaterial card) View.open(WINDOW_ID.ITEMHELP, new UserItem { type = USER_ITEM_TYPE.EVOLVEMON, count = 1, param = card.card });
        else if (grid.datas?[row] is { } thing) View.open(WINDOW_ID.ITEMHELP, thing);
    }
}
