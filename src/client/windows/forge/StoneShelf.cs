using commdef;
using runtime.rune;
using runtime.stone;
using static WindowReinforce.TAB_TYPE;

/// <summary>Those of the player's stones that fit the rune.</summary>
[Templated]
public sealed class StoneShelf : Component
{
    [Part] DataListVirtual gemsList;
    [Part] ScrollView gemsScroller;
    [Part] Node gemEmptyObj;

    /// <summary>Another one is chosen, or none.</summary>
    public Callback? onChoice;

    protected override void onAwake()
    {
        gemsList.registerDeco(["locked", "checked"]);
        gemsList.type = LIST_SELECT_TYPE.ONE_CHECK;
        gemsList.onSelect = gemsList.onUnselect = onGemSelect;
    }

    void onGemSelect(int row) => onChoice?.Invoke();

    public Stone? chosen => gemsList.selectedIndex is >= 0 and var row && row < gemsList.length ? gemsList.datas![row] as Stone : null;

    public void unselect()
    {
        gemsList.setSelectIndexMute(-1);
        onChoice?.Invoke();
    }

    /// <summary>Their numbers have changed, or others fit. The one that was chosen stays so if it still lies there.</summary>
    public void refresh(Rune rune, WindowReinforce.TAB_TYPE tab, Callback arrange)
    {
        int row = gemsList.selectedIndex;
        var before = chosen;
        var stones = collectStones(rune, tab);
        stones.Sort(Stone.comparer);
        // The player should see what is missing.
        if (tab is RESET or REFORGE && stones.Count == 0)
            stones.Add(new(tab == RESET ? STONE_TYPE.STONE_RESETER : STONE_TYPE.STONE_REFORGER, rune.type, rune.quality));
        show(stones);
        arrange();
        if (before != null && row < gemsList.length && ((Stone)gemsList.datas![row]!).isEqual(before)) gemsList.setSelectIndexMute(row);
        else unselect();
        reposition();
    }

    void show(List<Stone> stones)
    {
        gemsList.fill(stones);
        gemEmptyObj.active = stones.Count == 0;
    }

    /// <summary>Prism Runes take all stones of their school; the others those of their kind and those for all.</summary>
    static List<Stone> collectStones(Rune rune, WindowReinforce.TAB_TYPE tab)
    {
        var own = Runtime.stone;
        var school = rune.school;
        int type = rune.type, prism = DBC.runeSchools[school].typeAlmighty;
        bool any = rune.template.isAlmighty;
        return tab switch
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

    /// <summary>Those that can be used come first.</summary>
    public void arrange(Predicate<Stone> isLocked)
    {
        var stones = (gemsList.datas ?? []).Cast<Stone>().ToList();
        stones.Sort(Stone.comparer);
        var locked = stones.Where(stone => stone.count == 0 || isLocked(stone)).ToHashSet();
        show([.. stones.Where(stone => !locked.Contains(stone)), .. stones.Where(locked.Contains)]);
        foreach (var stone in stones) gemsList.decorate(stone, "locked", locked.Contains(stone));
    }

    /// <summary>Only those that the player has none of cannot be used.</summary>
    public void lockMissing()
    {
        foreach (var stone in gemsList.datas ?? []) gemsList.decorate(stone!, "locked", ((Stone)stone!).count == 0);
        int row = gemsList.selectedIndex;
        gemsScroller.position = new(0, row < 0 ? 1 : 1 - Math.Max(0, row - 3f) / Math.Max(1, gemsList.length - 6));
    }

    public void reposition()
    {
        if (gemsList.selectedIndex < 0) gemsScroller.position = Vector2.One;
        else gemsList.scrollTo(gemsList.selectedIndex);
    }
}
