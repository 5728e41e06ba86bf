/*
 * Serves both the amplify and the convert tab of the forge; isAmplify decides which rules apply.
 * Choosing a value narrows the stones, choosing a stone narrows the values, and both then refresh
 * the preview, which is stored on the rune's own attributes. start checks the choice and opens the
 * stone window, and doAmplify or doConvert dispatches the request. Once a result is stored,
 * showResult plays the changed row and opens the result window after a delay.
 */
using commdef;
using pb_rune;
using runtime.rune;
using runtime.stone;
using static WindowReinforce.TAB_TYPE;

/// <summary>Converters and amplifiers change one value of the rune. The player chooses it, and sees what a chosen stone would do to it.</summary>
public sealed class InfuseWork : StoneWork
{
    /// <summary>
    /// The delay between starting the row's effect and opening the result window.
    /// </summary>
    const double rowTime = 0.5;

    [Part] DataListVirtual grindCheckAttrs;

    /// <summary>What has come of it, until it has been shown.</summary>
    public S_AMPLIFY? amplifyResult;
    /// <summary>
    /// showResult and showInfuseResult look at amplifyResult first, so one left over would hide a
    /// new conversion.
    /// </summary>
    public S_CONVERT? convertResult;

    bool isAmplify => forge.curTab == AMPLIFY;

    /// <summary>
    /// Null when nothing is selected or the index lies beyond the rows now listed.
    /// </summary>
    RuneAttr? chosen => grindCheckAttrs.selectedIndex is >= 0 and var row && row < grindCheckAttrs.length ? grindCheckAttrs.datas![row] as RuneAttr : null;

    protected override void onAwake()
    {
        // mark uses these names, so the spelling must match there.
        grindCheckAttrs.registerDeco(["locked", "inactive", "dosth"]);
        grindCheckAttrs.type = LIST_SELECT_TYPE.ONE_CHECK;
        grindCheckAttrs.onSelect = onInfuseAttrSelect;
        grindCheckAttrs.onUnselect = onInfuseAttrUnselect;
    }

    public override void refresh()
    {
        // The index is saved before the refill and set again after it, so the player's choice
        // survives a redraw.
        int row = grindCheckAttrs.selectedIndex;
        grindCheckAttrs.fill([.. rune.subAttrs]);
        grindCheckAttrs.setSelectIndexMute(row);
    }

    public override void show()
    {
        // Converting needs a rune at its maximum level, amplifying does not; whyNot tests the same
        // condition and must change with this one.
        page.setOperate(isAmplify ? texts.amplify : texts.convert, isClosed: !isAmplify && rune.level < rune.maxLevel);
        page.resetInfuse();
    }

    public void unselect()
    {
        // The preview must go first, because clearPreview finds its attribute through the
        // selection that the next line removes.
        clearPreview();
        grindCheckAttrs.setSelectIndexMute(-1);
    }

    void onInfuseAttrSelect(int row)
    {
        arrangeStones();
        shelf.reposition();
        checkInfusePreview();
    }

    void onInfuseAttrUnselect(int row)
    {
        if (grindCheckAttrs.datas?.ElementAtOrDefault(row) is RuneAttr attr)
        {
            // The attribute comes from the row passed in, as the selection may no longer point to
            // it.
            clearPreview(attr);
            grindCheckAttrs.update(attr);
        }
        page.resetInfuse();
    }

    public override void onStoneChoice()
    {
        arrangeValues();
        checkInfusePreview();
    }

    // What fits what.

    public override void arrangeStones()
    {
        if (isAmplify) redecoAmplifyList();
        else redecoConvertList();
    }

    void redecoAmplifyList()
    {
        // With no value chosen, a stone may fit any of the rune's sub-attributes.
        RUNE_ATTR[] kinds = chosen is { } attr ? [attr.type] : [.. rune.subAttrs.Select(static attr => attr.type)];
        // The test is true for stones that do not fit. Under an upper bound of 10, a kind
        // amplified by 8 still takes the stone, while one at 10 does not.
        shelf.arrange(stone => !kinds.Contains(stone.attr) || rune.getAmplifyValue(stone.attr) >= DBC.amplifierStats[stone.attr][stone.quality].upperBound);
    }

    /// <summary>No value may be there twice, and only one value of a rune can be converted, though again and again.</summary>
    void redecoConvertList()
    {
        var attr = chosen;
        // With a value chosen, all others block their kinds. With none, a converted rune blocks
        // its unconverted kinds, as just the converted value can change again; an unconverted rune
        // blocks none here.
        var others = attr != null ? rune.subAttrs.Where(other => other != attr) : rune.isConverted ? rune.subAttrs.Where(static other => !other.isConverted) : [];
        HashSet<RUNE_ATTR> taken = [rune.mainAttr.type, .. others.Select(static other => other.type)];
        if (rune.prefixAttr != null) taken.Add(rune.prefixAttr.type);
        // Take main kind A and sub-attributes B, C and D with C chosen: A, B and D are taken,
        // while C itself stays possible as long as its value is below the stone's upper bound.
        shelf.arrange(stone => taken.Contains(stone.attr) || rune.getValue(stone.attr) >= DBC.converterStats[stone.attr][stone.quality].upperBound);
    }

    void arrangeValues()
    {
        if (isAmplify) redecoAmplifyAttrList();
        else redecoConvertAttrList();
    }

    void redecoAmplifyAttrList()
    {
        var stone = shelf.chosen;
        // A kind without amplifier stats can never be amplified and is inactive; a chosen stone
        // locks the values of other kinds.
        foreach (var attr in rune.subAttrs) mark(attr, isInactive: !DBC.amplifierStats.ContainsKey(attr.type), isLocked: stone != null && attr.type != stone.attr);
    }

    void redecoConvertAttrList()
    {
        var stone = shelf.chosen;
        // If the rune already has the stone's kind below the bound, that value alone may be
        // replaced; converting another would bring the kind in twice.
        bool replacesItsKind = stone != null && rune.getSubAttr(stone.attr) is { } same && same.value < DBC.converterStats[stone.attr][stone.quality].upperBound;
        foreach (var attr in rune.subAttrs) mark(attr, isInactive: rune.isConverted && !attr.isConverted, isLocked: replacesItsKind && attr.type != stone!.attr);
    }

    void mark(RuneAttr attr, bool isInactive, bool isLocked)
    {
        grindCheckAttrs.decorate(attr, "inactive", isInactive);
        grindCheckAttrs.decorate(attr, "locked", isLocked);
    }

    // A value and a stone: what would come of them.

    public void checkInfusePreview()
    {
        if (chosen is not { } attr) return;
        // Both previews are cleared before one is set, so a change of stone or tab leaves nothing
        // behind, and without a stone the row shows its plain value.
        clearPreview(attr);
        var stats = isAmplify ? DBC.amplifierStats : DBC.converterStats;
        if (shelf.chosen is { } stone && stats.TryGetValue(stone.attr, out var byQuality))
        {
            if (isAmplify) attr.amplifyStat = byQuality[stone.quality];
            else attr.convertStat = byQuality[stone.quality];
        }
        grindCheckAttrs.update(attr);
    }

    public void clearPreview()
    {
        if (chosen is { } attr) clearPreview(attr);
    }

    public static void clearPreview(RuneAttr attr) => attr.amplifyStat = attr.convertStat = null;

    public override void start(Stone? stone)
    {
        // The value is asked for before the stone, and payment is checked last, once there is a
        // stone with a cost.
        if (chosen == null) View.prompt(texts.infuse_attr_unselect_dialog);
        else if (stone == null) View.prompt(texts.infuse_gem_unselect_dialog);
        else if (canPay(stone.cost)) View.open(WINDOW_ID.USESTONE, new StoneUsage { rune = rune, stone = stone, attrIndex = grindCheckAttrs.selectedIndex });
    }

    public void doAmplify()
    {
        // The attribute is not sent, because an amplifier works on its own kind; doConvert has to
        // name the value that gives way.
        if (shelf.chosen is { } stone) sys.dispatch(GemEvent.AMPLIFY, rune, stone);
    }

    public void doConvert()
    {
        if (shelf.chosen is { } stone && chosen is { } attr) sys.dispatch(GemEvent.CONVERT, rune, attr.type, stone);
    }

    public override string? whyNot() => !isAmplify && rune.level < rune.maxLevel ? texts.convert_function_limit : null;

    public override void showResult()
    {
        grindCheckAttrs.fill([.. rune.subAttrs]);
        arrangeValues();
        // A conversion may change the kind, so the row is looked up by the kind it has afterwards.
        var kind = amplifyResult?.Attr ?? convertResult?.AttrAfter;
        if (rune.subAttrs.Find(attr => attr.type == kind) is { } changed) grindCheckAttrs.trigger(changed, Trigger.Play);
        UIClock.invoke(rowTime, showInfuseResult);
    }

    void showInfuseResult()
    {
        // The result is handed over before the fields are cleared, and the forge is unblocked
        // last.
        View.open(WINDOW_ID.USESTONE, (object?)amplifyResult ?? convertResult);
        amplifyResult = null;
        convertResult = null;
        forge.block(false);
    }
}
