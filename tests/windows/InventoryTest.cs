using commdef;
using runtime.relic;
using runtime.rune;
using server.modules.gear;

namespace tests.windows;

/// <summary>A bag of six runes for the first slot. The rules sell all up to rare ones that have not been strengthened.</summary>
public sealed class InventoryTest : WindowClient
{
    const int marked = 3, strengthened = 4, excepted = 5, legendary = 6;

    readonly List<string> asked = [];

    public InventoryTest()
    {
        (Runtime.user, Runtime.newbie, Runtime.stone) = (new() { level = 47, gold = 1_000_000 }, new(), new());
        (Runtime.rune, Runtime.relic) = (new() { all = new(), bag = new() }, new() { all = new(), bag = new() });
        for (int id = 1; id <= legendary; id++)
        {
            var quality = id == legendary ? RUNE_QUALITY.RQ_LEGEND : RUNE_QUALITY.RQ_RARE;
            var rune = Rune.fromProto(pb_common.Rune.CreateBuilder().SetId(id)
                .SetData(RuneRules.create(new(id), type: id == excepted ? 2 : 1, star: 3, quality, RUNE_SLOT.RS_1)).Build());
            Runtime.rune.all.add(rune);
            Runtime.rune.bag.add(rune);
        }
        (rune(marked).mark, rune(strengthened).level) = (2, 3);
        Setting.batchsell = new();
        Setting.batchsell.dict[3] = new() { quality = (int)RUNE_QUALITY.RQ_RARE };
        Setting.exclusivesell = new();
        Setting.exclusivesell.dict[0] = new() { types = [2] };
        sys.listen(RuneEvent.SELL_ALL, onSell);
        View.open(WINDOW_ID.INVENTORY);
        t.run(0.6);
    }

    static Rune rune(int id) => Runtime.rune.all.get(id)!;
    void onSell(int[] ids) => asked.Add(string.Join(" ", ids.Order()));
    DataListVirtual list => t.find("runeList").get<DataListVirtual>()!;
    IEnumerable<int> shown => list.datas!.OfType<Rune>().Select(static rune => rune.id).Order();

    void touch(int id)
    {
        list.findItem(rune(id))!.button!.onClick!();
        t.run(0.1);
    }

    [Fact]
    public void only_what_the_rules_name_or_the_player_touches_is_sold()
    {
        t.tap("sellStartBtn");
        t.run(0.2);
        touch(marked);
        touch(legendary);
        touch(1);
        t.tap("batchSellBtn");
        Assert.Equal(["2 6"], asked);
        // Whoever looks at other things has changed his mind.
        t.tap("sellCancelBtn");
        t.run(0.2);
        t.tap("sellStartBtn");
        t.run(0.2);
        t.tap("batchSellBtn");
        Assert.Equal(["2 6", "1 2"], asked);
    }

    [Fact]
    public void rules_for_relics_sell_the_worse_and_keep_the_better()
    {
        foreach (var quality in new[] { RUNE_QUALITY.RQ_RARE, RUNE_QUALITY.RQ_LEGEND })
        {
            var relic = Relic.fromProto(pb_common.Relic.CreateBuilder().SetId((int)quality).SetData(RelicRules.create(new(1), 1, quality)).Build());
            Runtime.relic.all.add(relic);
            Runtime.relic.bag.add(relic);
            Setting.batchsell.relic[(int)relic.slot] = new() { quality = (int)RUNE_QUALITY.RQ_RARE };
        }
        sys.listen(RelicEvent.SELL_ALL, onSell);
        var window = (WindowInventory)View.getOpenedWindow(WINDOW_ID.INVENTORY)!;
        window.refreshRelics();
        window.node.below<AreaTab>().First().selectIndex = (int)WindowInventory.TAB.RELIC;
        t.run(0.2);
        t.tap("sellRelicStartBtn");
        t.run(0.2);
        t.tap("batchSellBtn");
        Assert.Equal([$"{(int)RUNE_QUALITY.RQ_RARE}"], asked);
    }

    [Fact]
    public void what_left_the_list_is_not_sold_with_the_rest()
    {
        t.tap("sellStartBtn");
        t.run(0.2);
        Runtime.rune.all.remove(1);
        Runtime.rune.bag.remove(1);
        ((WindowInventory)View.getOpenedWindow(WINDOW_ID.INVENTORY)!).onRuneRemove(1);
        t.tap("batchSellBtn");
        Assert.Equal(["2"], asked);
    }

    /// <summary>The player's battles go on behind the screen.</summary>
    [Fact]
    public void the_choice_stays_while_runes_come_and_ends_when_all_are_sold()
    {
        var window = (WindowInventory)View.getOpenedWindow(WINDOW_ID.INVENTORY)!;
        t.tap("sellStartBtn");
        t.run(0.2);
        touch(legendary);
        touch(1);
        var found = Rune.fromProto(pb_common.Rune.CreateBuilder().SetId(9).SetData(RuneRules.create(new(9), type: 1, star: 3, RUNE_QUALITY.RQ_RARE, RUNE_SLOT.RS_1)).Build());
        Runtime.rune.all.add(found);
        Runtime.rune.bag.add(found);
        window.refreshRunes();
        t.run(0.2);
        t.tap("batchSellBtn");
        Assert.Equal(["2 6"], asked);
        Assert.Equal([2, legendary], shown.Where(id => list.getDecorate(rune(id), "checked") == 1));
        foreach (int id in (int[])[2, legendary])
        {
            Runtime.rune.all.remove(id);
            Runtime.rune.bag.remove(id);
            window.onRuneRemove(id);
        }
        Assert.False(window.isBlocking);
    }

    [Fact]
    public void bounds_forbid_a_value_or_ask_for_it()
    {
        t.tap("attrToggle");
        var speed = RUNE_ATTR.RA_SPEED_VALUE;
        int[] with = [.. Runtime.rune.all.dict.Values.Where(one => one.getSubAttr(speed) != null).Select(static one => one.id)];
        ask(1, 99);
        Assert.Equal(with, shown);
        ask(0, 0);
        Assert.Equal(Enumerable.Range(1, legendary).Except(with), shown);
        t.tap("resetBtn");
        Assert.Equal(Enumerable.Range(1, legendary), shown);

        void ask(int min, int max) =>
            sys.dispatch(RuneFilterEvent.SET_SUBDETAIL, new List<RuneAttrRange> { new() { number = 1, min = new(speed) { value = min }, max = new(speed) { value = max } } });
    }
}
