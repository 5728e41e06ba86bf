using commdef;
using pb_common;
using runtime.loot;

namespace tests.windows;

/// <summary>The chest that shows what a player was given.</summary>
public sealed class LootTest : WindowClient
{
    public LootTest()
    {
        (Runtime.battle, Runtime.user, Runtime.newbie, Runtime.loot) = (new(), new() { name = "Aldemar" }, new(), new());
        (Runtime.monster, Runtime.rune, Runtime.stone, Runtime.summon) = (new() { bag = new(20) }, new() { all = new(), bag = new() }, new(), new());
        foreach (int dialog in DBC.dialogs.Keys) Runtime.newbie.playedDialogs.Add(dialog);
    }

    static LootBox box(int id, int scrolls) => new(Picking.CreateBuilder().SetId(id).SetFrom(LOOT_FROM.LF_BATTLE)
        .AddRangeLootScroll(Enumerable.Range(1, scrolls).Select(static scroll => LootScroll.CreateBuilder().SetId(scroll).SetScrollId(scroll).Build())).Build());

    string text(string id) => t.find(id).get<Text>()!.text;

    void goOn(bool byKey, string tapped)
    {
        if (byKey) t.press(Key.escape);
        else t.tap(tapped);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void a_pack_shows_one_thing_after_the_other(bool byKey)
    {
        View.open(WINDOW_ID.LOOT, new LootPack(Loot.CreateBuilder().SetGold(70).SetDiamond(3).Build()));
        goOn(byKey, "touch"); // Nothing has come yet.
        t.run(1.5);
        goOn(byKey, "touch");
        t.run(2.5);
        Assert.Equal((DBC.text.diamond, "1/2"), (text("nameLabel"), text("remainLabel")));
        goOn(byKey, "touchBtn");
        t.run(2.5);
        Assert.Equal((DBC.text.gold, "2/2"), (text("nameLabel"), text("remainLabel")));
        goOn(byKey, "touchBtn");
        t.run(0.5);
        Assert.False(View.isOpen(WINDOW_ID.LOOT));
        Assert.Empty(Runtime.loot.packs);
    }

    [Fact]
    public void what_was_not_shown_before_the_player_was_called_away_waits_for_him()
    {
        View.open(WINDOW_ID.LOOT, new LootPack(Loot.CreateBuilder().SetGold(70).SetDiamond(3).Build()));
        t.run(1.5);
        t.tap("touch");
        t.run(2.5);
        View.close(WINDOW_ID.LOOT);
        t.run(0.5);
        Assert.Equal(PACK_TYPE.GOLD, Assert.Single(Assert.Single(Runtime.loot.packs).items).type);
    }

    [Fact]
    public void a_chest_with_little_in_it_may_be_closed_while_it_still_opens()
    {
        PrefabUtil.register<PanelChest>(PREFAB_TYPE.PANEL, "panel_chest");
        var panel = PrefabUtil.get<PanelChest>()!;
        panel.setParent(t.canvas);
        panel.visible = true;
        panel.showLoot(new(new LootChest(Chest.CreateBuilder().SetType(CHEST_TYPE.CHEST_FESTIVAL).SetChestId(1).AddItem(pb_common.ChestItem.DefaultInstance).Build())));
        t.run(0.3);
        t.tap("closeBtn");
        t.run(0.5);
        Assert.False(panel.visible);
    }

    [Fact]
    public void many_boxes_are_listed_and_opened_from_there()
    {
        List<LootBox> boxes = [box(1, 2), box(2, 2), box(3, 2)];
        Runtime.loot.boxes.AddRange(boxes);
        View.open(WINDOW_ID.LOOT, Runtime.loot.boxes);
        t.run(1.5);
        t.tap("touch");
        t.run(2.5);
        t.tap("claimBtn");
        t.run(1);
        Assert.Equal(DBC.text.choose_reward_item, text("chooseLabel"));
        // The server has given it.
        Runtime.loot.removeBox(1, PICK_STATUS.OPEN);
        sys.dispatch(LootNotification.LOOTED);
        t.run(1);
        t.tap("quitBtn");
        t.run(0.5);
        Assert.False(View.isOpen(WINDOW_ID.LOOT));
    }

    /// <summary>The card that makes runes dearer ends while the chest is open, and a cheap one is sold without a question.</summary>
    [Fact]
    public void the_chest_says_what_a_rune_brings_now()
    {
        Runtime.time = new();
        int card = DBC.userbuffs.Values.First(static row => row.type == USERBUFF_TYPE.UBT_RUNE_PRICE_INCREASE).id;
        Runtime.user.buffCenter.update(pb_user.Userbuff.CreateBuilder().SetId(card).SetValue(50).SetEndTime(Runtime.time.utc + 60).Build());
        var data = RuneData.CreateBuilder().SetType(1).SetStar(2).SetPosition(RUNE_SLOT.RS_1).SetMainAttr(RUNE_ATTR.RA_ATTACK_VALUE).Build();
        // Nobody sells his first one.
        Runtime.rune.all.add(runtime.rune.Rune.fromProto(Rune.CreateBuilder().SetId(1).SetData(data).Build()));
        View.open(WINDOW_ID.LOOT, new List<LootBox> { new(Picking.CreateBuilder().SetId(1).SetFrom(LOOT_FROM.LF_BATTLE).AddLootRune(LootRune.CreateBuilder().SetId(1).SetData(data)).Build()) });
        t.run(1);
        string price() => strutil.grouped(Runtime.rune.all.get(1)!.price);
        Assert.Equal(price(), text("priceLabel"));
        Runtime.user.buffCenter.remove(card);
        sys.dispatch(UserNotification.BUFF_UPDATE);
        Assert.Equal(price(), text("priceLabel"));
    }

    [Fact]
    public void a_box_with_one_thing_needs_no_chest()
    {
        View.open(WINDOW_ID.LOOT, new List<LootBox> { box(1, 1) });
        t.run(0.5);
        Assert.Equal(DBC.text.reward_item, text("chooseLabel"));
    }

    [Fact]
    public void what_comes_alone_does_not_look_chosen()
    {
        foreach (var (id, scrolls) in (ReadOnlySpan<(int, int)>)[(1, 3), (2, 1)])
        {
            View.open(WINDOW_ID.LOOT, new List<LootBox> { box(id, scrolls) });
            t.run(3);
            var grid = t.find("runeGrid").get<DataListVirtual>()!;
            Assert.DoesNotContain(grid.items.Values, static row => row.selected);
            grid.items[0].button!.onClick!();
            Assert.Equal(scrolls > 1, grid.items[0].selected);
            View.close(WINDOW_ID.LOOT);
            t.run(0.5);
        }
    }
}
