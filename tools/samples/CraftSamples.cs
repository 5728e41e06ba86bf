using runtime.common;

namespace samples;

/// <summary>The kettle and the essences.</summary>
sealed class CraftSamples : Samples
{
    protected internal override void prepare()
    {
        own(37);
        Runtime.shop = new();
    }

    static void own(int most)
    {
        Runtime.craft = new();
        foreach (int id in DBC.essences.Keys) Runtime.craft.essenceDict[id] = new() { id = id, count = most * (7 - id % 10) / 4 };
    }

    static void kettle(TAB_INDEX tab, Action? then = null)
    {
        open(WINDOW_ID.CRAFT);
        later(0.3, () =>
        {
            if (tab != 0) select(WINDOW_ID.CRAFT, (int)tab);
            if (then != null) later(0.2, then);
        });
    }

    static void click(string button, WINDOW_ID window = WINDOW_ID.CRAFT) => part<Button>(window, button).onClick!();

    /// <summary>A kind is chosen in the window that lies above.</summary>
    static void brew(int kind, int times) => kettle(TAB_INDEX.CRAFT, () =>
    {
        part<DataListVirtual>(WINDOW_ID.CRAFT, "choiceList").selectedIndex = 1;
        click("targetBtn");
        later(0.2, () =>
        {
            part<DataListVirtual>(WINDOW_ID.RUNETYPE, "runeGrid").selectedIndex = kind;
            click("selectBtn", WINDOW_ID.RUNETYPE);
            part<Slider>(WINDOW_ID.CRAFT).value = times;
        });
    });

    public void craft() => brew(0, 3);
    public void craftBeginner()
    {
        own(0);
        kettle(TAB_INDEX.CRAFT);
    }

    public void craftFuse() => kettle(TAB_INDEX.FUSE, static () => sys.dispatch(CraftEvent.SELECT_ESSENCE, 21));
    public void craftFarewell() => kettle(TAB_INDEX.DECOMPOSE);

    /// <summary>Two of those who may go are chosen in the window that lies above.</summary>
    public void craftPicking() => kettle(TAB_INDEX.DECOMPOSE, static () =>
    {
        part<DataListVirtual>(WINDOW_ID.CRAFT, "choiceList").selectedIndex = 2;
        part<Slider>(WINDOW_ID.CRAFT).value = 2;
        click("targetBtn");
        later(0.3, static () => part<DataListVirtual>(WINDOW_ID.MONSTER_CONTAINER, "bagList").onClick!(1));
    });

    public void craftPicked()
    {
        craftPicking();
        later(1.2, static () =>
        {
            part<DataListVirtual>(WINDOW_ID.MONSTER_CONTAINER, "bagList").onClick!(2);
            click("okBtn", WINDOW_ID.MONSTER_CONTAINER);
        });
    }

    public void craftBarter() => kettle(TAB_INDEX.SHOP);
    public void craftBarterCard() => kettle(TAB_INDEX.SHOP, static () => part<DataListVirtual>(WINDOW_ID.CRAFT, "goodslist").onItemClick!(DBC.essenceGoods.Values.First()));

    public void helix() => open(WINDOW_ID.HELIX, DBC.essenceFuseCategories[1]);
    public void essenceFuse() => open(WINDOW_ID.ESSENCE_FUSE, 12);
    public void runetype() => open(WINDOW_ID.RUNETYPE,
        new RuneSelectData { runeTypes = [.. DBC.runes.Values.Where(static kind => !kind.isAlmighty).Select(static kind => kind.type)], onSelect = static _ => { } });
    public void runetypeSchools() => open(WINDOW_ID.RUNETYPE, new RuneSelectData { runeSchools = [.. RelicHelper.schools], onSelectSchool = static _ => { } });
}
