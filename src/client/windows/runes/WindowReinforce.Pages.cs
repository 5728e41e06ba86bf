using runtime.monster;
using runtime.rune;

/// <summary>What each page for stones shows, and what a chosen stone would do to a chosen value.</summary>
public partial class WindowReinforce
{
    static (int reforge, int reset) limitsOf(Rune rune) => DBC.runeQualities[rune.quality] is var row ? (row.reforgeLimit, row.resetLimit) : default;

    void showAmplify()
    {
        isAmplify = true;
        showInfuse(DBC.text.amplify, isClosed: false);
    }

    void showConvert()
    {
        isAmplify = false;
        showInfuse(DBC.text.convert, isClosed: curRune!.level < curRune.maxLevel);
    }

    void showInfuse(string label, bool isClosed)
    {
        arrange(choosing: true, changing: false);
        (operateBtn.label, operateBtn.disabled) = (label, isClosed);
        gemsList.setSelectIndexMute(-1);
        redecorateStones();
        redecorateAttrs();
        repositionStoneList();
    }

    /// <param name="choosing">The player chooses one of the values; else the old ones stand there, with what they become if they change.</param>
    void arrange(bool choosing, bool changing)
    {
        grindCheckAttrs.node.active = choosing;
        grindBeforeAttrs.node.active = !choosing;
        grindArrow.active = grindAfterAttrs.node.active = changing;
        resetLevelObj.active = false;
    }

    void showReforge()
    {
        var rune = curRune!;
        arrange(choosing: false, changing: true);
        setOperate(DBC.text.reforge, limitsOf(rune).reforge - rune.reforgeTimes, rune.level == 0);
        show(grindAfterAttrs, new object?[rune.originAttrs.Count]);
        redecoResetReforgeList();
    }

    void showReset()
    {
        var rune = curRune!;
        bool grown = rune.level > 0;
        arrange(choosing: false, changing: grown);
        setOperate(DBC.text.reset, limitsOf(rune).reset - rune.resetTimes, grown);
        if (grown)
        {
            resetLevelObj.active = true;
            var main = rune.mainAttr;
            show(grindMainAttr, new DisplayAttr(DISPLAY_TYPE.ATTR) { attr = main.type, template = main.template, value = main.value, upgradeValue = DBC.runePowerups[0].getValue(main.type) });
            show(grindAfterAttrs, [.. rune.originAttrs]);
        }
        redecoResetReforgeList();
    }

    void setOperate(string label, int left, bool isPossible) => (operateBtn.label, operateBtn.disabled) = (strutil.aside(label, left), !isPossible || left < 1);

    // A value and a stone: what would come of them.

    void checkInfusePreview()
    {
        if (chosenAttr is not { } attr) return;
        clearPreview(attr);
        var stats = isAmplify ? DBC.amplifierStats : DBC.converterStats;
        if (chosenStone is { } stone && stats.TryGetValue(stone.attr, out var byQuality))
        {
            if (isAmplify) attr.amplifyStat = byQuality[stone.quality];
            else attr.convertStat = byQuality[stone.quality];
        }
        grindCheckAttrs.update(attr);
    }

    static void clearPreview(RuneAttr attr) => attr.amplifyStat = attr.convertStat = null;

    void onInfuseAttrSelect(int row)
    {
        redecorateStones();
        repositionStoneList();
        checkInfusePreview();
    }

    void onInfuseAttrUnselect(int row)
    {
        if (grindCheckAttrs.datas?.ElementAtOrDefault(row) is RuneAttr attr)
        {
            clearPreview(attr);
            grindCheckAttrs.update(attr);
        }
        unselectStone();
        redecorateStones();
        repositionStoneList();
        checkInfusePreview();
    }

    void onGemSelect(int row)
    {
        redecorateAttrs();
        checkInfusePreview();
        checkGrindCost();
    }

    void onGemUnselect(int row)
    {
        grindCheckAttrs.decorateAll("locked", 0);
        redecorateAttrs();
        checkInfusePreview();
        checkGrindCost();
    }

    void checkGrindCost()
    {
        grindCostGroup.active = chosenStone != null;
        if (chosenStone is { } stone) showCost(grindCostLabel, stone.cost);
    }

    public void resetInfuse()
    {
        unselectStone();
        redecorateStones();
        redecorateAttrs();
        repositionStoneList();
        checkInfusePreview();
    }

    public void onReforgeDisableClick() => promptQuality(DBC.text.reforge_disable_prompt);
    public void onReprefixDisableClick() => promptQuality(DBC.text.reprefix_disable_prompt);
    public void onResetDisableClick() => promptQuality(DBC.text.reset_disable_prompt);

    static void promptQuality(string text)
    {
        var least = DBC.runeConstants.gemQualityMin;
        View.prompt(strutil.param(text, strutil.warp(DBC.getDefname(DEFNAMES.RUNE_QUALITY, least), Config.color.qualities[(int)least])));
    }
}
