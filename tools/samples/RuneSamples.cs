/*
 * Opens the windows for improving, wearing and planning runes and relics. Most views take one of
 * two routes: forge makes a single rune with a stock of stones and opens the reinforce window,
 * while dress registers the gear of the first monster plus a supply of free pieces and opens the
 * monster window. Both then run a given action after a delay, when the window can be searched or
 * another one laid over it. The rune made by forge is kept in a static field, which those actions
 * read.
 */
using commdef;
using runtime.rune;
using runtime.stone;

namespace samples;

/// <summary>The windows of runes and stones, with a rune that has a little of everything.</summary>
[Place("chara")]
sealed class RuneSamples : Samples
{
    public void reinforce() => forge(9, WindowReinforce.TAB_TYPE.POWER_UP);
    public void reinforceAmplify() => forge(15, WindowReinforce.TAB_TYPE.AMPLIFY, static () =>
    {
        // The attribute is picked before the gem, at index 1 and index 0; both lists belong to the
        // reinforce window that forge has opened.
        list("grindCheckAttrs").selectedIndex = 1;
        list("gemsList").selectedIndex = 0;
    });
    public void reinforceReset() => forge(9, WindowReinforce.TAB_TYPE.RESET);
    /// <summary>
    /// A rune of level 0 leaves forge with three sub attributes, and three new ones are offered
    /// here. The result carries the id of the rune in the window, so that it can be matched.
    /// </summary>
    public void reinforceReforge() => forge(0, WindowReinforce.TAB_TYPE.REFORGE, static () =>
        sys.dispatch(GemNotification.REFORGE_RESULT, new PendingReforge(pb_rune.S_REFORGE.CreateBuilder().SetRuneId(rune!.id)
            .AddRangeNewAttr([attr(RUNE_ATTR.RA_SPEED_VALUE, 6), attr(RUNE_ATTR.RA_CRIT_RATE100, 5), attr(RUNE_ATTR.RA_HP_RATE100, 8)]).Build())));

    /// <summary>The moment after a try.</summary>
    public void reinforceSuccess() => forge(9, WindowReinforce.TAB_TYPE.POWER_UP, static () => result(true));
    public void reinforceFailure() => forge(9, WindowReinforce.TAB_TYPE.POWER_UP, static () => result(false));

    /// <summary>The card of a rune beside the monster that wears it, the choice of another one, and trying several on.</summary>
    public void runeCard() => dress(static () => list(WINDOW_ID.MONSTER, "runeBoard").selectedIndex = 1);
    public void runeChoice()
    {
        // Emptied before dress runs, because dress registers whatever is still worn. With no rune
        // to pass on, the window is opened with the slot; runeChange passes the rune itself.
        Runtime.monster.getMainList()[0].runes[RUNE_SLOT.RS_6] = null;
        dress(static () => open(WINDOW_ID.RUNEEQUIP, RUNE_SLOT.RS_6));
    }

    public void runeChange() => dress(static () => open(WINDOW_ID.RUNEEQUIP, Runtime.monster.getMainList()[0].runes[RUNE_SLOT.RS_2]));

    public void relicChoice()
    {
        Runtime.monster.getMainList()[0].relics[RELIC_SLOT.RLS_SCHOOL] = null;
        dress(static () =>
        {
            ((WindowMonster)View.getOpenedWindow(WINDOW_ID.MONSTER)!).forceSelectTab((int)WindowMonster.TAB_TYPE.RELIC);
            open(WINDOW_ID.RELICEQUIP, RELIC_SLOT.RLS_SCHOOL);
        });
    }

    public void manage() => dress(static () => open(WINDOW_ID.MANAGE, Runtime.monster.getMainList()[0]));
    public void manageCard() => dress(static () =>
    {
        open(WINDOW_ID.MANAGE, Runtime.monster.getMainList()[0]);
        later(0.3, static () => list(WINDOW_ID.MANAGE, "runeList").selectedIndex = 0);
    });
    public void manageRelics() => dress(static () =>
    {
        // A static default, so it has to be set before the window opens.
        WindowManage.defaultRelic = true;
        open(WINDOW_ID.MANAGE, Runtime.monster.getMainList()[0]);
    });

    public void managePlans() => dress(static () =>
    {
        Setting.runePreset = new();
        string[] names = ["First strike", "Stone wall", "Long breath", "Against Isolde"];
        // Grouped by slot and sorted, so that a plan can take one rune from each slot in order.
        var runes = Runtime.rune.all.dict.Values.GroupBy(static rune => rune.slot).OrderBy(static slot => slot.Key).ToList();
        // Plan i takes the rune at position i of each slot, so each slot needs at least four runes
        // or ElementAt throws. The relic ids are computed as well: 17 and 15 for the first plan,
        // 27 and 25 for the second, 47 and 45 for the fourth, while the third has 0 for both.
        foreach (var (i, name) in names.Index())
            Setting.runePreset.list.Add(new() { id = i + 1, name = name, runes = [.. runes.Select(slot => slot.ElementAt(i).id)], relics = i == 2 ? [0, 0] : [17 + 10 * i, 15 + 10 * i] });
        open(WINDOW_ID.MANAGE, Runtime.monster.getMainList()[0]);
        later(0.3, static () => part<Button>(WINDOW_ID.MANAGE, "planBtn").onClick!());
    });

    /// <summary>The first monster of somebody who has found no rune yet.</summary>
    public void manageNew()
    {
        GearSamples.own(0, 0);
        var first = SampleGame.monsters()[1];
        // Runes and relics are taken off before the window opens, and extraDirty marks that the
        // gear has changed.
        first.clearRunes();
        first.clearRelics();
        first.extraDirty = true;
        open(WINDOW_ID.MANAGE, first);
    }

    public void managePlansNone() => dress(static () =>
    {
        Setting.runePreset = new();
        open(WINDOW_ID.MANAGE, Runtime.monster.getMainList()[0]);
        later(0.3, static () => part<Button>(WINDOW_ID.MANAGE, "planBtn").onClick!());
    });

    public void saveplan() => dress(static () =>
    {
        open(WINDOW_ID.MANAGE, Runtime.monster.getMainList()[0]);
        open(WINDOW_ID.SAVEPLAN, new runtime.common.InputData { title = DBC.text.plz_input_planname, canClose = true });
    });

    static void dress(Action then)
    {
        (Runtime.rune.all, Runtime.relic.all) = (new(), new());
        var best = Runtime.monster.getMainList()[0];
        // OfType passes over slots that hold null, which runeChoice relies on after emptying one.
        foreach (var worn in best.runes.Values.OfType<Rune>())
        {
            Runtime.rune.all.add(worn);
            // Ties the rune back to its wearer. Worn pieces go into all alone, free ones into the
            // bag too.
            worn.equipMonster = best.id;
        }
        foreach (var worn in best.relics.Values.OfType<runtime.relic.Relic>())
        {
            Runtime.relic.all.add(worn);
            worn.equipMonster = best.id;
        }
        // Leaves 34 of the 40 runes as free ones.
        foreach (var free in SampleGame.runes(40).Skip(6))
        {
            Runtime.rune.all.add(free);
            Runtime.rune.bag.add(free);
        }
        // Drops as many relics as DBC.relics has entries; with 60 or more there, none would be
        // free.
        foreach (var free in SampleGame.relics(60).Skip(DBC.relics.Count))
        {
            Runtime.relic.all.add(free);
            Runtime.relic.bag.add(free);
        }
        open(WINDOW_ID.MONSTER, WINDOW_MONSTER_TYPE.DEFAULT);
        // The action looks for the monster window or opens another above it, so it waits until
        // this one stands.
        later(0.4, then);
    }

    public void gearmark() => forge(9, WindowReinforce.TAB_TYPE.POWER_UP, static () => open(WINDOW_ID.GEARMARK, rune));
    public void usestone() => forge(15, WindowReinforce.TAB_TYPE.AMPLIFY, static () =>
        open(WINDOW_ID.USESTONE, new StoneUsage { rune = rune!, stone = Runtime.stone.getAmplifiers(rune!.type)[1], attrIndex = 1 }));
    public void reforgeChoice() => forge(0, WindowReinforce.TAB_TYPE.REFORGE, static () =>
    {
        // The search includes hidden nodes, as the panel may not be showing before popup is
        // called.
        var panel = View.getOpenedWindow(WINDOW_ID.REINFORCE)!.node.below<PanelReforge>(hidden: true).First();
        var pending = new PendingReforge(pb_rune.S_REFORGE.CreateBuilder().SetRuneId(rune!.id).AddRangeNewAttr([attr(RUNE_ATTR.RA_SPEED_VALUE, 6), attr(RUNE_ATTR.RA_CRIT_RATE100, 5), attr(RUNE_ATTR.RA_HP_RATE100, 8)]).Build());
        pending.createRune();
        panel.popup();
        panel.showResult(pending);
    });

    /// <summary>
    /// Set by forge and read by actions that run later, so a view must call forge before it uses
    /// this. A new call replaces the rune.
    /// </summary>
    static Rune? rune;

    /// <summary>
    /// Called from an action that forge runs at 0.6, so the outcome arrives 0.2 after that, with
    /// the rune already in view.
    /// </summary>
    static void result(bool success) => later(0.2, () => sys.dispatch(RuneNotification.POWERUP_RESULT, success, Array.Empty<int>()));

    static pb_common.RuneBaseAttr attr(RUNE_ATTR type, int value) => pb_common.RuneBaseAttr.CreateBuilder().SetAttrType(type).SetValue(value).Build();

    static DataListVirtual list(string name) => list(WINDOW_ID.REINFORCE, name);
    /// <summary>
    /// Finds a list by the name of its node. First throws if there is none, so the window must be
    /// open and built.
    /// </summary>
    static DataListVirtual list(WINDOW_ID window, string name) => View.getOpenedWindow(window)!.node.below<DataListVirtual>().First(one => one.node.name == name);

    static void forge(int level, WindowReinforce.TAB_TYPE tab, Action? then = null)
    {
        rune = SampleGame.runes(1)[0];
        (rune.level, rune.star, rune.slot, rune.mainAttr) = (level, 5, RUNE_SLOT.RS_2, new(RUNE_ATTR.RA_ATTACK_RATE100));
        // The value is read from the row for the level, so the level needs an entry in
        // runePowerups, and the main attribute must be set before this line.
        rune.mainAttr.value = DBC.runePowerups[level].getValue(rune.mainAttr.type);
        // Keeps the first three below level 15. RemoveRange throws on a negative count, so the
        // rune must come with at least three.
        if (level < 15) rune.originAttrs.RemoveRange(3, rune.originAttrs.Count - 3);
        rune.subAttrs.Clear();
        (RUNE_ATTR type, int value)[] values = [(RUNE_ATTR.RA_CRIT_RATE100, 17), (RUNE_ATTR.RA_SPEED_VALUE, 11), (RUNE_ATTR.RA_HP_RATE100, 14), (RUNE_ATTR.RA_ACCURACY_RATE100, 8)];
        // Level 0 gets three sub attributes, higher levels get four.
        rune.subAttrs.AddRange(values.Take(level == 0 ? 3 : 4).Select(static one => new RuneAttr(one.type) { value = one.value }));
        Runtime.rune.all = new();
        Runtime.rune.all.add(rune);
        Runtime.stone = new();
        RUNE_ATTR[] attrs = [RUNE_ATTR.RA_HP_RATE100, RUNE_ATTR.RA_SPEED_VALUE, RUNE_ATTR.RA_ATTACK_RATE100, RUNE_ATTR.RA_HP_VALUE, RUNE_ATTR.RA_DEFENSE_RATE100];
        // Makes 20 stones, five of each kind. Quality alternates between RQ_LEGEND and the value
        // below it, and the counts run 3, 2, 1, 3, 2. Kinds below STONE_REFORGER carry an
        // attribute, the reforger gets 0. usestone takes the second amplifier, so at least two
        // must exist.
        foreach (var kind in new[] { STONE_TYPE.STONE_AMPLIFIER, STONE_TYPE.STONE_CONVERTER, STONE_TYPE.STONE_RESETER, STONE_TYPE.STONE_REFORGER })
            for (int i = 0; i < attrs.Length; i++)
                Runtime.stone.addStone(new(kind, rune.type, RUNE_QUALITY.RQ_LEGEND - i % 2) { attr = kind < STONE_TYPE.STONE_REFORGER ? attrs[i] : 0, count = 3 - i % 3 });
        open(WINDOW_ID.REINFORCE, rune);
        // The tab with value 0 needs no switch. Others are chosen at 0.3, ahead of the action at
        // 0.6, which may rely on what the tab shows.
        if (tab != 0) later(0.3, () => select(WINDOW_ID.REINFORCE, (int)tab));
        if (then != null) later(0.6, then);
    }
}
