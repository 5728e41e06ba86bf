using commdef;
using runtime.monster;
using runtime.rune;
using runtime.stone;
using static WindowReinforce.TAB_TYPE;

/// <summary>
/// Reseters take a rune back to its first level, and reforgers roll new values for one that is there. How often depends on its quality.
/// The old values stand beside what becomes of them.
/// </summary>
public sealed class RemakeWork : StoneWork
{
    const double reforgeTime = 1;

    [Part] DataListVirtual grindBeforeAttrs, grindAfterAttrs;
    [Part] Node grindArrow;

    bool isReforge => forge.curTab == REFORGE;
    bool isGrown => rune.level > 0;
    int limit => isReforge ? DBC.runeQualities[rune.quality].reforgeLimit : DBC.runeQualities[rune.quality].resetLimit;
    int left => limit - (isReforge ? rune.reforgeTimes : rune.resetTimes);

    public override void refresh() => grindBeforeAttrs.fill([.. rune.subAttrs]);

    public override void show()
    {
        grindArrow.active = grindAfterAttrs.node.active = isReforge || isGrown;
        page.setOperate(strutil.aside(isReforge ? texts.reforge : texts.reset, left), isClosed: isReforge == isGrown || left < 1);
        if (isReforge) grindAfterAttrs.fill(new object?[rune.originAttrs.Count]);
        else if (isGrown) showReset();
        arrangeStones();
    }

    void showReset()
    {
        var main = rune.mainAttr;
        page.showReset(new(DISPLAY_TYPE.ATTR) { attr = main.type, template = main.template, value = main.value, upgradeValue = DBC.runePowerups[0].getValue(main.type) });
        grindAfterAttrs.fill([.. rune.originAttrs]);
    }

    public override void arrangeStones() => shelf.lockMissing();

    /// <summary>A better stone than the rune needs costs no more gold.</summary>
    public override int cost(Stone stone) => DBC.stoneGolds[stone.type][rune.quality].useCost;

    public override void start(Stone? stone)
    {
        if (stone == null) View.prompt(texts.infuse_gem_unselect_dialog);
        else if (left < 1) View.prompt(texts.infuse_count_limit_dialog);
        else if (isReforge) ask(texts.reforge_confirm, GemEvent.REFORGE, stone);
        else ask(texts.reset_confirm, GemEvent.RESET, stone);
    }

    void ask(string question, string what, Stone stone)
    {
        if (canPay(cost(stone))) View.confirm(question, Handler.make(sys.dispatch, what, rune, stone));
    }

    public override string? whyNot() =>
        isReforge && isGrown ? texts.reforge_function_limit
        : !isReforge && !isGrown ? texts.reset_function_limit
        : limit == 0 ? strutil.param(texts.infuse_quality_limit, DBC.getDefname(DEFNAMES.RUNE_QUALITY, rune.quality))
        : left < 1 ? texts.infuse_count_limit_dialog : null;

    public override void showResult()
    {
        if (isReforge)
        {
            if (forge.choice.result is not { } result) return;
            grindAfterAttrs.fill([.. result.after.subAttrs]);
            UIClock.invoke(reforgeTime, forge.choice.popReforgeConfirm);
            return;
        }
        forge.updateTabs();
        // The button has to know that the rune is at the bottom now.
        page.showWork();
        forge.block(false);
    }
}
