using commdef;
using runtime.rune;
using runtime.stone;
using server.modules.gear;

namespace tests.windows;

/// <summary>The forge without a server: the test says how each try ends.</summary>
public sealed class ReinforceTest : WindowClient
{
    readonly Rune rune = new();
    readonly Queue<bool> luck = new();
    readonly List<string> asked = [];
    pb_common.RuneData data;

    public ReinforceTest()
    {
        data = RuneRules.create(new(1), type: 1, star: 3, RUNE_QUALITY.RQ_RARE, RUNE_SLOT.RS_1);
        (Runtime.user, Runtime.rune, Runtime.stone) = (new() { level = 47, gold = 1_000_000 }, new() { all = new(), bag = new() }, new());
        setLevel(0);
        Runtime.rune.all.add(rune);
        sys.listen(RuneEvent.POWERUP, onPowerup);
        sys.listen(RuneEvent.POWERUP_QUICK, onPowerupQuick);
        sys.listen(UserEvent.INSUFFICIENT_GOLD, onPoor);
    }

    void setLevel(int level)
    {
        data = data.ToBuilder().SetLevel(level).Build();
        rune.update(pb_common.Rune.CreateBuilder().SetId(1).SetData(data).Build());
    }

    void onPowerup(Rune which)
    {
        asked.Add($"+{which.level}");
        if (!luck.TryDequeue(out bool success)) return;
        if (success) setLevel(which.level + 1);
        window.showPowerupResult(success, []);
    }

    void onPowerupQuick(Rune which, int level) => asked.Add($"+{which.level} to +{level}");
    void onPoor() => asked.Add("no gold");

    WindowReinforce window => (WindowReinforce)View.getOpenedWindow(WINDOW_ID.REINFORCE)!;

    void open(int level)
    {
        setLevel(level);
        View.open(WINDOW_ID.REINFORCE, rune);
        t.run(0.6);
    }

    [Theory]
    [InlineData(4, 12, "12")]
    [InlineData(12, 12, "15")]
    [InlineData(13, 6, "15")]
    [InlineData(2, 3, "3")]
    [InlineData(15, 3, null)]
    public void a_run_ends_at_the_chosen_level_or_at_the_next_that_brings_something(int level, int chosen, string? target)
    {
        Setting.user.quickLevel = (RUNE_KEY_LEVEL)chosen;
        open(level);
        Assert.Equal(target == null ? DBC.text.maxlevel : strutil.param(DBC.text.powerup_to_n, target), t.find("autoBtn").get<Button>()!.label);
    }

    [Fact]
    public void a_run_goes_on_after_failures_and_stops_at_its_end()
    {
        open(0);
        foreach (bool success in (bool[])[true, false, false, true, true]) luck.Enqueue(success);
        t.tap("autoBtn");
        Assert.True(window.isBlocking);
        t.run(12);
        Assert.Equal(["+0", "+1", "+1", "+1", "+2"], asked);
        Assert.Equal((3, false), (rune.level, window.isBlocking));
        t.find("sellBtn");
        t.find("autoBtn");
    }

    [Fact]
    public void a_run_can_be_stopped_between_two_tries()
    {
        open(0);
        luck.Enqueue(true);
        t.tap("autoBtn");
        t.run(1.2);
        t.tap("stopBtn");
        Assert.False(window.isBlocking);
        t.run(3);
        Assert.Equal(["+0"], asked);
    }

    [Fact]
    public void without_gold_nothing_is_asked_for()
    {
        Runtime.user.gold = DBC.runePowerups[4].costGold - 1;
        open(4);
        t.tap("powerupBtn");
        t.tap("autoBtn");
        Runtime.user.gold++;
        window.updateCost();
        Setting.user.quickPowerup = true;
        t.tap("powerupQuickBtn");
        t.tap("powerupBtn");
        Assert.Equal(["no gold", "no gold", "+4 to +5"], asked);
    }

    [Theory]
    [InlineData(true, true)]
    [InlineData(false, false)]
    public void after_the_choice_for_another_rune_the_forge_is_at_the_one_it_was_opened_for(bool isLoot, bool chooses)
    {
        Runtime.rune.all.add(Rune.fromProto(pb_common.Rune.CreateBuilder().SetId(2).SetData(data.ToBuilder().SetLevel(6)).Build()));
        Runtime.rune.pendingReforge = new(pb_rune.S_REFORGE.CreateBuilder().SetRuneId(2).Build());
        if (isLoot) Runtime.rune.lootedRune = rune;
        View.open(WINDOW_ID.REINFORCE, isLoot ? null : rune);
        t.run(0.6);
        t.tap("okBtn");
        t.run(3);
        t.find("doneBtn");
        if (chooses) window.confirmReforge();
        else window.Escape();
        t.tap("powerupBtn");
        Assert.Equal(["+0"], asked);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void the_sum_for_several_levels_is_asked_about_unless_questions_are_off(bool silent)
    {
        (Setting.user.quickPowerup, Setting.user.silentPopup) = (true, silent);
        open(0);
        t.tap("autoBtn");
        Assert.Equal(silent ? ["+0 to +3"] : [], asked);
    }

    /// <summary>An amplifier only works on values of its kind, and a better one has to be possible.</summary>
    [Fact]
    public void only_stones_that_help_can_be_chosen()
    {
        var kinds = DBC.amplifierStats.Keys.Take(rune.subAttrs.Count).ToArray();
        for (int i = 0; i < kinds.Length; i++) data = data.ToBuilder().SetExtraAttr(i, data.GetExtraAttr(i).ToBuilder().SetAttrType(kinds[i])).Build();
        var strange = DBC.amplifierStats.Keys.Last();
        Stone[] stones = [.. kinds.Append(strange).Select(static kind => new Stone(STONE_TYPE.STONE_AMPLIFIER, 1, RUNE_QUALITY.RQ_RARE) { attr = kind, count = 1 })];
        foreach (var stone in stones) Runtime.stone.addStone(stone);
        var full = DBC.amplifierStats[kinds[1]][RUNE_QUALITY.RQ_RARE].upperBound;
        data = data.ToBuilder().SetExtraAttr(1, data.GetExtraAttr(1).ToBuilder().SetAmplifyValue(full)).Build();
        open(0);
        window.node.below<AreaTab>().First().onChange!((int)WindowReinforce.TAB_TYPE.AMPLIFY);
        t.run(0.1);
        var list = t.find("gemsList").get<DataListVirtual>()!;
        Assert.Equal([stones[0]], list.datas!.Where(stone => list.getDecorate(stone!, "locked") == 0));
        list.selectedIndex = 0;
        var attrs = t.find("grindCheckAttrs").get<DataListVirtual>()!;
        Assert.Equal([0, 1], attrs.datas!.Select(attr => attrs.getDecorate(attr!, "locked")));
        attrs.selectedIndex = 0;
        Assert.NotNull(rune.subAttrs[0].amplifyStat);
        // What it would do there is no business of the next page.
        window.node.below<AreaTab>().First().onChange!((int)WindowReinforce.TAB_TYPE.CONVERT);
        Assert.Null(rune.subAttrs[0].amplifyStat);
    }
}
