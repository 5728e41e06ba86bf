using commdef;
using runtime.rune;
using runtime.stone;
using static WindowReinforce.TAB_TYPE;

/// <summary>The pages for stones: which of the player's stones fit the rune, and which of its values they could change.</summary>
public partial class WindowReinforce
{
    [Part] Text grindNameLabel, grindQualityLabel, grindCostLabel;
    [Part] AttrDisplayRenderer grindMainAttr, grindPrefixAttr;
    [Part] DataListVirtual grindCheckAttrs, grindBeforeAttrs, grindAfterAttrs, gemsList;
    [Part] ScrollView gemsScroller;
    [Part] Node grindArrow, grindCostGroup, gemEmptyObj, resetLevelObj;
    [Part] Button operateBtn;

    bool isAmplify = true;

    void bindStones()
    {
        PrefabUtil.register<PanelReforge>(PREFAB_TYPE.PANEL, "panel_reforge");
        reforgePanel = PrefabUtil.get<PanelReforge>();
        reforgePanel!.setParent(node);
        reforgePanel.onPanelHide = backToInterrupted;
        grindCheckAttrs.registerDeco(["locked", "inactive", "dosth"]);
        gemsList.registerDeco(["locked", "checked"]);
        grindCheckAttrs.type = gemsList.type = LIST_SELECT_TYPE.ONE_CHECK;
        (grindCheckAttrs.onSelect, grindCheckAttrs.onUnselect) = (onInfuseAttrSelect, onInfuseAttrUnselect);
        (gemsList.onSelect, gemsList.onUnselect) = (onGemSelect, onGemUnselect);
        (operateBtn.onClick, operateBtn.onDisableClick) = (onOperateClick, onOperateDisable);
    }

    Stone? chosenStone => gemsList.selectedIndex is >= 0 and var row && row < gemsList.length ? gemsList.datas![row] as Stone : null;
    RuneAttr? chosenAttr => grindCheckAttrs.selectedIndex is >= 0 and var row && row < grindCheckAttrs.length ? grindCheckAttrs.datas![row] as RuneAttr : null;

    static void show(DataListVirtual list, IReadOnlyList<object?> rows)
    {
        list.fill(rows);
    }

    void showStoneTab()
    {
        if (curRune == null) return;
        refreshGrind();
        updateStoneCount();
        switch (curTab)
        {
            case CONVERT: showConvert(); break;
            case AMPLIFY: showAmplify(); break;
            case RESET: showReset(); break;
            case REFORGE: showReforge(); break;
        }
        updateCost();
    }

    void refreshGrind()
    {
        updateGrind();
        grindCheckAttrs.setSelectIndexMute(-1);
    }

    void updateGrind()
    {
        if (curRune is not { } rune) return;
        showRune(rune);
        grindNameLabel.text = rune.template.fullName;
        (grindQualityLabel.text, grindQualityLabel.color) = nameOf(rune.quality);
        show(grindMainAttr, rune.mainAttr);
        grindPrefixAttr.node.active = rune.prefixAttr != null;
        if (rune.prefixAttr != null) show(grindPrefixAttr, rune.prefixAttr);
        int chosen = grindCheckAttrs.selectedIndex;
        show(grindBeforeAttrs, [.. rune.subAttrs]);
        show(grindCheckAttrs, [.. rune.subAttrs]);
        grindCheckAttrs.setSelectIndexMute(chosen);
    }

    static void show(AttrDisplayRenderer row, object attr)
    {
        row.data = attr;
        row.refresh();
    }

    /// <summary>Prism Runes take all stones of their school; the others those of their kind and those for all.</summary>
    List<Stone> collectStones(Rune rune)
    {
        var (own, school, type) = (Runtime.stone, rune.school, rune.type);
        bool any = rune.template.isAlmighty;
        int prism = DBC.runeSchools[school].typeAlmighty;
        return curTab switch
        {
            CONVERT => any ? own.getConverters(school) : [.. own.getConverters(type), .. own.getConverters(prism)],
            AMPLIFY => any ? own.getAmplifiers(school) : [.. own.getAmplifiers(type), .. own.getAmplifiers(prism)],
            RESET => any ? own.getReseters(school, rune.slot, rune.quality)
                : [.. own.getReseters(type, rune.slot, rune.quality), .. own.getReseters(prism, rune.slot, rune.quality)],
            REFORGE => any ? own.getReforgers(school, rune.slot, rune.quality)
                : [.. own.getReforgers(type, rune.slot, rune.quality), .. own.getReforgers(prism, rune.slot, rune.quality)],
            _ => [],
        };
    }

    void updateStoneCount()
    {
        if (curRune is not { } rune) return;
        var (row, before) = (gemsList.selectedIndex, chosenStone);
        var stones = collectStones(rune);
        stones.Sort(Stone.comparer);
        // The player should see what is missing.
        if (curTab is RESET or REFORGE && stones.Count == 0)
            stones.Add(new(curTab == RESET ? STONE_TYPE.STONE_RESETER : STONE_TYPE.STONE_REFORGER, rune.type, rune.quality));
        show(gemsList, stones);
        gemEmptyObj.active = stones.Count == 0;
        redecorateStones();
        if (before != null && row < gemsList.length && ((Stone)gemsList.datas![row]!).isEqual(before)) gemsList.setSelectIndexMute(row);
        else unselectStone();
        repositionStoneList();
    }

    void unselectStone()
    {
        gemsList.setSelectIndexMute(-1);
        onGemUnselect(-1);
    }

    void redecorateStones()
    {
        if (curTab == CONVERT) redecoConvertList();
        else if (curTab == AMPLIFY) redecoAmplifyList();
        else redecoResetReforgeList();
    }

    void redecoAmplifyList()
    {
        if (curRune is not { } rune) return;
        RUNE_ATTR[] kinds = chosenAttr is { } chosen ? [chosen.type] : [.. rune.subAttrs.Select(static attr => attr.type)];
        arrangeStones(stone => !kinds.Contains(stone.attr) || rune.getAmplifyValue(stone.attr) >= DBC.amplifierStats[stone.attr][stone.quality].upperBound);
    }

    /// <summary>No value may be there twice, and only one value of a rune can be converted, though again and again.</summary>
    void redecoConvertList()
    {
        if (curRune is not { } rune) return;
        var chosen = chosenAttr;
        var others = chosen != null ? rune.subAttrs.Where(attr => attr != chosen) : rune.isConverted ? rune.subAttrs.Where(static attr => !attr.isConverted) : [];
        HashSet<RUNE_ATTR> taken = [rune.mainAttr.type, .. others.Select(static attr => attr.type)];
        if (rune.prefixAttr != null) taken.Add(rune.prefixAttr.type);
        arrangeStones(stone => taken.Contains(stone.attr) || rune.getValue(stone.attr) >= DBC.converterStats[stone.attr][stone.quality].upperBound);
    }

    /// <summary>Those that can be used come first.</summary>
    void arrangeStones(Predicate<Stone> isLocked)
    {
        var stones = (gemsList.datas ?? []).Cast<Stone>().ToList();
        stones.Sort(Stone.comparer);
        var locked = stones.Where(stone => stone.count == 0 || isLocked(stone)).ToHashSet();
        show(gemsList, [.. stones.Where(stone => !locked.Contains(stone)), .. stones.Where(locked.Contains)]);
        foreach (var stone in stones) gemsList.decorate(stone, "locked", locked.Contains(stone));
        gemEmptyObj.active = stones.Count == 0;
    }

    void redecoResetReforgeList()
    {
        foreach (var stone in gemsList.datas ?? []) gemsList.decorate(stone!, "locked", ((Stone)stone!).count == 0);
        int row = gemsList.selectedIndex;
        gemsScroller.position = new(0, row < 0 ? 1 : 1 - Math.Max(0, row - 3f) / Math.Max(1, gemsList.length - 6));
    }

    void repositionStoneList()
    {
        if (gemsList.selectedIndex < 0) gemsScroller.position = Vector2.One;
        else gemsList.scrollTo(gemsList.selectedIndex);
    }

    void redecoAmplifyAttrList()
    {
        var stone = chosenStone;
        foreach (var attr in curRune!.subAttrs) mark(attr, isInactive: !DBC.amplifierStats.ContainsKey(attr.type), isLocked: stone != null && attr.type != stone.attr);
    }

    void redecoConvertAttrList()
    {
        var (rune, stone) = (curRune!, chosenStone);
        bool replacesItsKind = stone != null && rune.getSubAttr(stone.attr) is { } same && same.value < DBC.converterStats[stone.attr][stone.quality].upperBound;
        foreach (var attr in rune.subAttrs) mark(attr, isInactive: rune.isConverted && !attr.isConverted, isLocked: replacesItsKind && attr.type != stone!.attr);
    }

    void mark(RuneAttr attr, bool isInactive, bool isLocked)
    {
        grindCheckAttrs.decorate(attr, "inactive", isInactive);
        grindCheckAttrs.decorate(attr, "locked", isLocked);
    }

    void redecorateAttrs()
    {
        if (curTab == CONVERT) redecoConvertAttrList();
        else if (curTab == AMPLIFY) redecoAmplifyAttrList();
    }
}
