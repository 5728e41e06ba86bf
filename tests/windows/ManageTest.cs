using commdef;
using pb_user;
using protocol;
using runtime.monster;
using runtime.relic;
using runtime.rune;
using server.modules.gear;

namespace tests.windows;

/// <summary>Two monsters: the first wears runes 1 and 2, the second rune 3. Rune 4 lies in the bag; runes 1, 3 and 4 are for the first slot.</summary>
public sealed class ManageTest : WindowClient
{
    readonly Monster first, second;
    readonly List<string> asked = [];

    public ManageTest()
    {
        (Runtime.user, Runtime.newbie) = (new() { level = 47, gold = 1_000_000 }, new());
        (Runtime.rune, Runtime.relic) = (new() { all = new(), bag = new() }, new() { all = new(), bag = new() });
        Runtime.monster = new() { bag = new(5) };
        foreach (int template in (int[])[504, 201]) Runtime.monster.bag.add(new(template, 12, 5) { id = template });
        (first, second) = (Runtime.monster.get(504)!, Runtime.monster.get(201)!);
        foreach (var (i, slot) in new[] { RUNE_SLOT.RS_1, RUNE_SLOT.RS_2, RUNE_SLOT.RS_1, RUNE_SLOT.RS_1 }.Index())
            Runtime.rune.all.add(Rune.fromProto(pb_common.Rune.CreateBuilder().SetId(i + 1)
                .SetData(RuneRules.create(new(1), type: 1, star: i + 1, RUNE_QUALITY.RQ_RARE, slot)).Build()));
        wear(first, 1, 2);
        wear(second, 3);
        Runtime.rune.bag.add(rune(4));
        sys.listen(RuneEvent.MANAGE, onManage);
        sys.listen(RelicEvent.MANAGE, onManage);
        View.open(WINDOW_ID.MANAGE, first);
        t.run(0.6);
    }

    static Rune rune(int id) => Runtime.rune.all.get(id)!;
    static int price(int star) => DBC.runeStars[star].unequipPrice;
    void onManage(int monster, int[] ids) => asked.Add($"{monster}: {string.Join(" ", ids)}");

    static void wear(Monster monster, params int[] ids)
    {
        monster.updateRuneIds(ids);
        foreach (int id in ids) rune(id).equipMonster = monster.id;
    }

    string cost => t.find("costLabel").get<Text>()!.text.Replace(",", "");

    [Fact]
    public void whatever_has_to_come_off_is_paid_for()
    {
        Assert.Equal("0", cost);
        sys.dispatch(RuneEvent.EQUIP_TMP, rune(4));
        Assert.Equal($"{price(1)}", cost);
        sys.dispatch(RuneEvent.EQUIP_TMP, rune(3));
        Assert.Equal($"{price(1) + price(3)}", cost);
        sys.dispatch(RuneEvent.EQUIP_TMP, rune(1));
        Assert.Equal("0", cost);
    }

    /// <summary>The card ends while he still plans.</summary>
    [Fact]
    public void what_was_free_has_its_price_again()
    {
        Runtime.time = new();
        int card = DBC.userbuffs.Values.First(static row => row.type == USERBUFF_TYPE.UBT_FREE_UNEQUIP).id;
        Runtime.user.buffCenter.update(Userbuff.CreateBuilder().SetId(card).SetEndTime(Runtime.time.utc + 60).Build());
        sys.dispatch(RuneEvent.UNEQUIP_TMP, rune(2));
        Assert.Equal("0", cost);
        Network.receiverOf(Opcodes.of(typeof(S_USERBUFF_REMOVE))!.Value)!(S_USERBUFF_REMOVE.CreateBuilder().SetId(card).Build());
        Assert.Equal($"{price(2)}", cost);
    }

    [Fact]
    public void only_what_has_changed_is_asked_for_and_nothing_is_lost_by_mistake()
    {
        sys.dispatch(RuneEvent.UNEQUIP_TMP, rune(2));
        sys.dispatch(RuneEvent.EQUIP_TMP, rune(4));
        t.tap("closeBtn");
        t.run(0.6);
        t.tap("noBtn");
        t.run(0.6);
        Assert.Equal((true, false, false), (rune(4).tempEquiped, rune(1).tempEquiped, rune(2).tempEquiped));
        t.tap("applyBtn");
        t.run(0.6);
        t.tap("yesBtn");
        Assert.Equal(["504: 4"], asked);
        wear(first, 4);
        rune(1).equipMonster = rune(2).equipMonster = 0;
        window.onApplyRuneComplete();
        t.run(0.6);
        t.tap("closeBtn");
        t.run(0.3);
        Assert.False(View.isOpen(WINDOW_ID.MANAGE));
        Assert.DoesNotContain(Runtime.rune.all.dict.Values, static one => one.tempEquiped);
    }

    /// <summary>Two plans need rune 1. Without the first one the second still keeps it from being sold.</summary>
    [Fact]
    public void a_plan_can_be_put_on_again_and_keeps_its_runes()
    {
        sys.listen(RuneNotification.CHECK_ALL_LOCK, new module.handler.RuneHandler().checkAllRuneLocks);
        Setting.runePreset = new();
        t.tap("planBtn");
        keep("First");
        sys.dispatch(RuneEvent.UNEQUIP_TMP, rune(2));
        keep("Second");
        Assert.Equal([1, 2], Setting.runePreset.list[0].runes.Take(2));
        Assert.Equal([1, 0], Setting.runePreset.list[1].runes.Take(2));
        Setting.runePreset.list.RemoveAt(0);
        sys.dispatch(RuneNotification.CHECK_ALL_LOCK);
        Assert.Equal((false, true), (rune(1).canSell, rune(2).presetId == 0));

        sys.dispatch(RuneEvent.EQUIP_TMP, rune(4));
        t.find("planList").get<DataListVirtual>()!.onClick!(1);
        Assert.Equal((true, false, false), (rune(1).tempEquiped, rune(4).tempEquiped, rune(2).tempEquiped));
    }

    /// <summary>A new piece is marked as seen as soon as its card shows, which draws the list again.</summary>
    [Fact]
    public void touching_one_piece_after_the_other_shows_each()
    {
        Setting.gameplay.containsEquipped = true;
        window.refreshRunes();
        t.run();
        rune(4).isNew = true;
        sys.listen(RuneEvent.REMOVE_NEW, onSeen);
        var list = t.find("runeList").get<DataListVirtual>()!;
        foreach (int id in (int[])[1, 4])
        {
            int row = list.datas!.ToList().IndexOf(rune(id));
            t.tap($"runeList/{list.getItemAt(row)!.node.name}");
            Assert.Equal((row, id), (list.selectedIndex, t.find("rightPlace").below<PanelRune>().First().data!.id));
        }
    }

    /// <summary>What the first monster could wear, the second may not.</summary>
    [Fact]
    public void the_card_of_a_relic_offers_what_the_monster_in_view_can_do()
    {
        int kind = DBC.relics.Values.First(row => row.slot == RELIC_SLOT.RLS_SCHOOL && row.school == first.template.school).id;
        var relic = Relic.fromProto(pb_common.Relic.CreateBuilder().SetId(1).SetData(RelicRules.create(new(1), kind, RUNE_QUALITY.RQ_RARE)).Build());
        Runtime.relic.all.add(relic);
        Runtime.relic.bag.add(relic);
        window.refreshRelics();
        t.tap("relicBtn");
        t.run();
        t.find("relicList").get<DataListVirtual>()!.selectedIndex = 0;
        bool offered() => t.find("rightPlace").below<PanelRelic>().First().equipBtn.node.shown;
        Assert.True(offered());
        t.tap("monsterBtn");
        ((MonbagData)View.getOpenedWindow(WINDOW_ID.MONBAG)!.initParam!).callback!(second);
        Assert.False(offered());
    }

    static WindowManage window => (WindowManage)View.getOpenedWindow(WINDOW_ID.MANAGE)!;

    static void onSeen(Rune rune)
    {
        rune.isNew = false;
        window.updateRune(rune);
    }

    void keep(string name)
    {
        t.tap("newPlanBtn");
        t.run(0.5);
        t.find("inputLabel").get<TextInput>()!.text = name;
        t.tap("doneBtn");
        t.run(0.5);
    }

    /// <summary>The card ends while he still looks for another rune.</summary>
    [Fact]
    public void a_change_that_was_free_has_its_price_again()
    {
        View.closeAll();
        Runtime.time = new();
        int card = DBC.userbuffs.Values.First(static row => row.type == USERBUFF_TYPE.UBT_FREE_UNEQUIP).id;
        Runtime.user.buffCenter.update(pb_user.Userbuff.CreateBuilder().SetId(card).SetEndTime(Runtime.time.utc + 60).Build());
        View.open(WINDOW_ID.RUNEEQUIP, rune(1));
        t.run(0.6);
        Assert.Equal("0", cost);
        Runtime.user.buffCenter.remove(card);
        sys.dispatch(UserNotification.BUFF_UPDATE);
        Assert.Equal($"{price(1)}", cost);
    }
}
