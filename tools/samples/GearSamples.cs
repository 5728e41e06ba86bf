/*
 * Makes bags of runes and relics out of chance with a fixed seed, and opens the windows that sort,
 * sell, filter or show them. own() replaces the shared collections in Runtime, and anyRune and
 * anyRelic draw one piece of gear each. bag() opens the inventory, turns to a tab and then runs a
 * last step, with a delay before each, because lists and buttons can be reached only in a standing
 * window. Samples that need another bag or other settings change them before they open anything.
 */
using commdef;
using pb_common;
using runtime.rune;
using Relic = runtime.relic.Relic;
using Rune = runtime.rune.Rune;

namespace samples;

/// <summary>The bag and all that sorts it: for somebody with 2,000 runes, for a beginner, and for somebody who has nothing yet.</summary>
sealed class GearSamples : Samples
{
    protected internal override void prepare() => own(2000, 300);

    /// <summary>Always the same.</summary>
    internal static void own(int runes, int relics)
    {
        // One generator serves all draws in turn. A draw added or dropped in anyRune therefore
        // changes the gear after it, relics included, and so does another number of runes.
        var random = new Random(11);
        (Runtime.rune.all, Runtime.rune.bag, Runtime.relic.all, Runtime.relic.bag) = (new(), new(), new(), new());
        for (int id = 1; id <= runes; id++)
        {
            // Ids walk through the six slots, starting with the second: id 1 goes to slot 2, id 5
            // to slot 6, id 6 to slot 1.
            var rune = Rune.fromProto(pb_common.Rune.CreateBuilder().SetId(id).SetData(anyRune(random, (RUNE_SLOT)(id % 6 + 1))).Build());
            // The same object goes into both collections, so a change through one is seen in the
            // other.
            Runtime.rune.all.add(rune);
            Runtime.rune.bag.add(rune);
        }
        for (int id = 1; id <= relics; id++)
        {
            var relic = Relic.fromProto(pb_common.Relic.CreateBuilder().SetId(id).SetData(anyRelic(random)).Build());
            Runtime.relic.all.add(relic);
            Runtime.relic.bag.add(relic);
        }
    }

    /// <summary>
    /// Walks the values twice, once to count and once to pick. An empty sequence makes ElementAt
    /// throw.
    /// </summary>
    static T any<T>(Random random, IEnumerable<T> values) => values.ElementAt(random.Next(values.Count()));

    /// <summary>Good ones are rare, and most have not been strengthened.</summary>
    static RuneData anyRune(Random random, RUNE_SLOT slot)
    {
        // The sum of the two draws runs from 0 to 5, and each end comes up once in twelve. Three
        // runes in four stay at level 0 outright, the rest get 0 to 15.
        int quality = Math.Min(5, random.Next(3) + random.Next(4)), level = random.Next(4) == 0 ? random.Next(16) : 0;
        var main = any(random, DBC.runeMainAttrs[slot].attrs.Where(static attr => attr != 0));
        // Better quality raises the lowest star: quality 0 allows 1 to 6, quality 2 and above 3 to
        // 6. One rune in nine gets a mark from 1 to 10.
        var data = RuneData.CreateBuilder().SetType(any(random, DBC.runes.Keys)).SetPosition(slot).SetStar(random.Next(Math.Min(3, 1 + quality), 7))
            .SetLevel(level).SetMainAttr(main)
            .SetMark(random.Next(9) == 0 ? random.Next(1, 11) : 0);
        // Shuffles the types without the main one, so none comes twice. There is one attribute per
        // quality step or per three levels, whichever is more: quality 1 at level 12 gives four.
        foreach (var type in DBC.runeAttrs.Keys.Where(type => type != main).OrderBy(_ => random.Next()).Take(Math.Max(quality, level / 3)))
        {
            var row = DBC.runeAttrs[type];
            // The base lies between the row's limits, both included, and is multiplied by up to 1
            // + level / 3: by 1 to 5 at level 12, by 1 below level 3.
            int value = random.Next(row.minValue, row.maxValue + 1) * (1 + random.Next(1 + level / 3));
            // Just the first ones, as many as the quality, count as original. With quality 1 and
            // level 12 that is one of four.
            if (data.OriginalAttrCount < quality) data.AddOriginalAttr(RuneBaseAttr.CreateBuilder().SetAttrType(type).SetValue(value));
            data.AddExtraAttr(pb_common.RuneAttr.CreateBuilder().SetAttrType(type).SetValue(value));
        }
        // One in five of the runes from quality 2 up gets a prefix. Its type must differ from the
        // main and extra ones, and First throws if the table has no other left. Below quality 2
        // the second draw is skipped, which matters for the order of chance.
        if (quality > 1 && random.Next(5) == 0)
            data.SetPrefixAttr(RuneBaseAttr.CreateBuilder().SetAttrType(DBC.runeAttrs.Keys.First(type => type != main && data.ExtraAttrList.All(attr => attr.AttrType != type))).SetValue(5));
        return data.Build();
    }

    /// <summary>
    /// Qualities 0 to 5 are equally likely, and the number of affixes is one more than the quality.
    /// Negative affixes are left out, and a value is at least 1.
    /// </summary>
    internal static RelicData anyRelic(Random random)
    {
        var quality = (RUNE_QUALITY)random.Next(6);
        var data = RelicData.CreateBuilder().SetTemplateId(any(random, DBC.relics.Keys)).SetQuality(quality).SetAttrValue(random.Next(40, 160));
        foreach (var affix in DBC.relicAffixes.Values.Where(static affix => !affix.isNegative).OrderBy(_ => random.Next()).Take(1 + (int)quality))
            data.AddAffix(RelicAffix.CreateBuilder().SetId(affix.id).SetValue(random.Next(Math.Max(1, affix.valueMin), affix.max + 1)));
        return data.Build();
    }

    /// <summary>
    /// The tab turns after 0.3 seconds and the last step follows 0.2 later. Tab 0 is not selected
    /// explicitly.
    /// </summary>
    static void bag(WindowInventory.TAB tab, Action? then = null)
    {
        open(WINDOW_ID.INVENTORY);
        later(0.3, () =>
        {
            if (tab != 0) select(WINDOW_ID.INVENTORY, (int)tab);
            if (then != null) later(0.2, then);
        });
    }

    static DataListVirtual list(string name, WINDOW_ID window = WINDOW_ID.INVENTORY) => part<DataListVirtual>(window, name);
    /// <summary>
    /// Calls the button's handler directly, with no pointer involved. It throws if the button has
    /// none yet.
    /// </summary>
    static void click(string button, WINDOW_ID window = WINDOW_ID.INVENTORY) => part<Button>(window, button).onClick!();

    public void inventory() => bag(WindowInventory.TAB.RUNE, static () => list("runeList").selectedIndex = 6);
    public void inventoryRelics() => bag(WindowInventory.TAB.RELIC, static () => list("relicList").selectedIndex = 3);

    /// <summary>
    /// Seven runes and no relics, in place of the full bag from prepare().
    /// </summary>
    public void inventoryNew()
    {
        own(7, 0);
        bag(WindowInventory.TAB.RUNE);
    }

    public void inventoryEmpty()
    {
        own(0, 0);
        bag(WindowInventory.TAB.RUNE);
    }

    /// <summary>Menus stand in the main canvas, which these views do without.</summary>
    public void inventoryTypes() => bag(WindowInventory.TAB.RUNE, static () =>
    {
        var menu = (Box)part<RuneTypeMenu>(WINDOW_ID.INVENTORY).node;
        // The menu is moved under the window and given a place and size of its own before the
        // button is clicked.
        menu.setParent(View.getOpenedWindow(WINDOW_ID.INVENTORY)!.node);
        (menu.wish, menu.active) = (Wish.none, true);
        menu.setSize(new(764, 400));
        click("typeBtn");
    });

    public void inventorySelling()
    {
        foreach (int star in new[] { 1, 2, 3, 4 }) Setting.batchsell.dict[star] = new() { quality = (int)RUNE_QUALITY.RQ_MAGIC };
        // The window opens sorted by RECENT, and the setting turns to LEVEL just before selling
        // starts, so the click meets another order than the one the window was opened with.
        Setting.gameplay.inventorySort = RUNE_SORTING_TYPE.RECENT;
        bag(WindowInventory.TAB.RUNE, static () =>
        {
            Setting.gameplay.inventorySort = RUNE_SORTING_TYPE.LEVEL;
            click("sellStartBtn");
            later(0.2, static () => list("runeList").onClick!(2));
        });
    }

    public void inventoryStones()
    {
        stones();
        bag(WindowInventory.TAB.STONE, static () => list("gemsList").selectedIndex = 0);
    }

    static void stones()
    {
        Runtime.stone = new();
        // The steps differ so that the stones mix: levels 1 to 8, six qualities, attributes 1 to
        // 12, counts 1 to 9. For i = 13 that is level 6, quality 1, attribute 8 and a count of 3.
        // Level, quality and attribute repeat together after 24 stones.
        for (int i = 0; i < 60; i++)
            Runtime.stone.addStone(new(STONE_TYPE.STONE_CONVERTER, 1 + i % 8, (RUNE_QUALITY)(i % 6)) { attr = (RUNE_ATTR)(1 + i * 7 % 12), count = 1 + i * 5 % 9 });
    }

    public void inventoryItems()
    {
        (Runtime.user.battery, Runtime.user.luckycharm, Runtime.user.renameCard) = (3, 12, 1);
        Runtime.summon = new();
        // As many scrolls as the id says, so the numbers differ from row to row.
        foreach (int scroll in DBC.scrolls.Keys) Runtime.summon.scrollCounts[scroll] = scroll;
        bag(WindowInventory.TAB.ITEM);
    }

    public void batchsetting() => open(WINDOW_ID.BATCHSETTING, BATCHSELL_TYPE.RUNE);
    public void batchsettingStones() => open(WINDOW_ID.BATCHSETTING, BATCHSELL_TYPE.STONE);

    public void batchexclusive()
    {
        exception();
        open(WINDOW_ID.BATCHEXCLUSIVE);
    }

    public void batchexclusivePanel()
    {
        exception();
        open(WINDOW_ID.BATCHEXCLUSIVE);
        later(0.3, static () => click("setBtn", WINDOW_ID.BATCHEXCLUSIVE));
    }

    /// <summary>
    /// Puts one rule under key 0 in a fresh set, dropping the rules held before, and saves it. Both
    /// samples call it before they open the window.
    /// </summary>
    static void exception()
    {
        var rule = new setting.game.SellExclusive { types = [4, 6], slots = [2, 4, 6], qualities = [3, 4, 5], subCount = 2 };
        (rule.subAttrs[(int)RUNE_ATTR.RA_SPEED_VALUE], rule.subAttrs[(int)RUNE_ATTR.RA_CRIT_RATE100]) = (10, 5);
        Setting.exclusivesell = new();
        Setting.exclusivesell.dict[0] = rule;
        Setting.exclusivesell.save();
    }

    public void buyback()
    {
        // Emptied first, so that just these 14 runes are listed.
        Runtime.rune.backpack.Clear();
        Runtime.rune.backpack.AddRange(Runtime.rune.all.dict.Values.Take(14));
        open(WINDOW_ID.BUYBACK, BUYBACK_TYPE.RUNE);
    }

    public void subrange()
    {
        // Both ends are attributes of the same type. The third range below runs from 0 to 0.
        static RuneAttrRange range(RUNE_ATTR type, int min, int max) => new() { min = new(type) { value = min }, max = new(type) { value = max } };
        open(WINDOW_ID.SUBRANGE, new List<RuneAttrRange> { range(RUNE_ATTR.RA_SPEED_VALUE, 10, 30), range(RUNE_ATTR.RA_HP_RATE100, 15, 40), range(RUNE_ATTR.RA_DEFENSE_VALUE, 0, 0) });
    }

    public void affixfilter() => open(WINDOW_ID.AFFIXFILTER, 2);

    /// <summary>
    /// Needs a rune with a prefix. About 15 in 100 get one, three quarters times one fifth, so the
    /// full bag from prepare() has plenty.
    /// </summary>
    public void rune() => open(WINDOW_ID.RUNE, Runtime.rune.all.dict.Values.First(static rune => rune.prefixAttr != null));
    public void relic() => open(WINDOW_ID.RELIC, Runtime.relic.all.dict.Values.First(static relic => relic.affixes.Exists(static affix => affix.type == RELIC_AFFIX_TYPE.RAT_SPELL)));

    public void runechoose()
    {
        var asked = new runtime.common.RuneChooseData();
        asked.setLevel(0, 15);
        asked.setStar(4, 6);
        asked.setQuality(RUNE_QUALITY.RQ_EPIC, RUNE_QUALITY.RQ_RADIANT);
        asked.setSchoolType(SCHOOL.SCH_FIRE);
        open(WINDOW_ID.RUNE_CHOOSE, asked);
    }

    /// <summary>Panels that the events will need.</summary>
    public void runeselect() => over(static window =>
    {
        // prepare() does not set this, so it is made before the panel is created.
        Runtime.loopevent = new();
        PanelBase.create<PanelRuneselect>("panel_runeselect", window).visible = true;
    });

    public void runeTypePanel() => over(static window =>
    {
        var panel = PanelBase.create<PanelRuneType>("panel_rune_type", window);
        panel.visible = true;
        panel.showData(new() { selectedTypes = [1, 4], disableTypes = [91, 92, 93, 94, 95] });
    });

    public void filterBuff() => over(static window => PanelBase.create<PanelFilterBuff>("panel_filter_buff", window).visible = true);
    public void filterSkill() => over(static window => PanelBase.create<PanelFilterSkill>("panel_filter_skill", window).visible = true);

    /// <summary>
    /// These panels need a parent, so the inventory is opened and lends its node once its tab has
    /// been turned.
    /// </summary>
    static void over(Action<Node> show) => bag(WindowInventory.TAB.RUNE, () => show(View.getOpenedWindow(WINDOW_ID.INVENTORY)!.node));
}
