/*
 * Opens the windows about monsters, with the data, tab or stance each view is meant to show.
 * Settings and runtime data are put in place first and open is called after that. Steps that need
 * the window itself, such as choosing a tab or pressing a button, go through later, and a step
 * that builds on another delayed one gets a longer delay. The settings are static and outlive a
 * method, so a value left by one view can reach the next.
 */
using runtime.monster;

namespace samples;

[Place("chara")]
sealed class MonsterSamples : Samples
{
    public void monsters()
    {
        // monstersCells leaves this static setting at true, so it is put back before opening;
        // otherwise the plain list would inherit the other layout.
        Setting.gameplay.monsterLayoutSelect = false;
        open(WINDOW_ID.MONSTER, WINDOW_MONSTER_TYPE.DEFAULT);
    }

    public void monstersCells()
    {
        Setting.gameplay.monsterLayoutSelect = true;
        open(WINDOW_ID.MONSTER, WINDOW_MONSTER_TYPE.DEFAULT);
    }

    public void monstersFavourites()
    {
        Setting.gameplay.monsterLayoutSelect = false;
        // Leaves out the first three, so with a limit of 5 the favourites are the monsters at 3 to
        // 7. A short list gives fewer, without an error.
        Setting.rta.favs = [.. Runtime.monster.getMainList().Skip(3).Take(DBC.rtaConstants.favMonsterMax).Select(static monster => monster.id)];
        Runtime.monster.setListDirty();
        open(WINDOW_ID.MONSTER, WINDOW_MONSTER_TYPE.RTA);
    }

    public void monstersSkills() => page(WindowMonster.TAB_TYPE.SKILL);
    public void monstersRelics() => page(WindowMonster.TAB_TYPE.RELIC);
    public void monstersTalents() => page(WindowMonster.TAB_TYPE.TALENT);

    public void monstersTalent()
    {
        monstersTalents();
        // page switches the tab at 0.3, so a click at 0.8 comes after it. Index 1 is the second
        // entry.
        later(0.8, static () => part<DataListVirtual>(WINDOW_ID.MONSTER, "talentGrid").onClick!(1));
    }

    /// <summary>One that can stand in another way, and does.</summary>
    public void monstersStance()
    {
        monsters();
        later(0.3, static () =>
        {
            var grid = part<DataListVirtual>(WINDOW_ID.MONSTER, "monsterGrid");
            // onClick takes a position, so it is looked up in the grid's own data. FindIndex gives
            // -1 if nothing matches: the list must hold a monster whose template has a stance.
            grid.onClick!(Array.FindIndex([.. grid.datas!], static shown => shown is Monster { template.stance: not null }));
            turn(WINDOW_ID.MONSTER);
        });
    }

    void page(WindowMonster.TAB_TYPE page)
    {
        monsters();
        // The window is looked up when the delay is over, not when page is called, so it must
        // still be open by then.
        later(0.3, () => ((WindowMonster)View.getOpenedWindow(WINDOW_ID.MONSTER)!).forceSelectTab((int)page));
    }

    /// <summary>What anybody may know of a monster.</summary>
    [Place]
    public void monsterBrief() => open(WINDOW_ID.MONSTER_BRIEF, Runtime.monster.getMainList()[2]);

    /// <summary>Everything about one's best.</summary>
    [Place]
    public void monsterDetail() => detail(Runtime.monster.getMainList()[0]);
    [Place]
    public void monsterDetailTalents() => detail(Runtime.monster.getMainList()[0], 1);

    [Place]
    public void monsterDetailOrders() => orders(Runtime.monster.getMainList()[0]);

    static void orders(Monster monster)
    {
        monster.applySkillAI();
        (monster.prepareData, monster.aiActive) = (new(), true);
        detail(monster, 2);
    }

    /// <summary>When may it use its last skill?</summary>
    [Place]
    public void monsterDetailMoments()
    {
        orders(new(401, 60, 6) { id = 900 });
        // detail chooses the orders tab at 0.3, so this waits longer. Last throws if there is no
        // renderer.
        later(0.6, static () => View.getOpenedWindow(WINDOW_ID.MONSTER_DETAIL)!.node.below<SkillorderRenderer>().Last().node.find("conditionAnim")!.active = true);
    }

    /// <summary>It has just come.</summary>
    [Place]
    public void monsterDetailYoung() => detail(new(202, 1, 3) { id = 900 });

    /// <summary>It stands in its other way.</summary>
    [Place]
    public void monsterDetailStance()
    {
        detail(new(305, 60, 6) { id = 900 });
        later(0.3, static () => turn(WINDOW_ID.MONSTER_DETAIL));
    }

    static void turn(WINDOW_ID window)
    {
        // selected is set before the handler is called, so that a handler reading it finds the new
        // state.
        var other = part<ToggleButton>(window, "stanceBtn");
        other.selected = true;
        other.onClick!();
    }

    static void detail(Monster monster, int tab = 0)
    {
        open(WINDOW_ID.MONSTER_DETAIL, monster);
        if (tab > 0) later(0.3, () => select(WINDOW_ID.MONSTER_DETAIL, tab));
    }

    [Place]
    public void monsterEnemy() => open(WINDOW_ID.MONSTER_ENEMY,
        new dbc.Enemy { template = 912, star = 5, level = 45, type = commdef.UNIT_TYPE.UNIT_BOSS, bossExtraSpell = DBC.monsters[911].skills[0] });

    public void monsterMark()
    {
        monsters();
        open(WINDOW_ID.MONSTERMARK, Runtime.monster.getMainList()[1]);
    }

    public void monsterBag() => open(WINDOW_ID.MONBAG, new MonbagData());

    [Place]
    public void collection()
    {
        foreach (var monster in Runtime.monster.bag) Runtime.monster.collection.Add(monster.templateId);
        open(WINDOW_ID.COLLECTION);
    }

    [Place]
    public void collectionFilter()
    {
        collection();
        later(0.3, () => part<Button>(WINDOW_ID.COLLECTION, "buffEffectBtn").onClick!());
    }

    public void model() => open(WINDOW_ID.MODEL, DBC.monsters[204]);

    public void modelStance()
    {
        open(WINDOW_ID.MODEL, DBC.monsters[305]);
        later(0.3, static () => turn(WINDOW_ID.MODEL));
    }

    public void review()
    {
        open(WINDOW_ID.REVIEW, 502);
        later(0.3, static () => answer(502, 46, 31, 38, 0));
    }

    public void reviewOwn()
    {
        review();
        later(0.5, static () => sys.dispatch(MonsterEvent.OPEN_EDIT_REVIEW, part<DataListVirtual>(WINDOW_ID.REVIEW, "areaList").datas![0]));
    }

    /// <summary>
    /// Dispatches scores in the form of a retrieved review for the given monster. The position
    /// gives the area id and the counts follow from the score: 31 in second place becomes area 2
    /// with a total of 31 counted 93 times, and a recent 15 counted 31 times, as integer division
    /// drops the half.
    /// </summary>
    internal static void answer(int monster, params int[] scores) =>
        sys.dispatch(MonsterNotification.REVIEW_RETRIEVE, new MonsterReviewVO(pb_review.MonsterInfo.CreateBuilder().SetId(monster)
            .AddRangeArea(scores.Select(static (score, i) =>
        pb_review.AreaInfo.CreateBuilder().SetAreaId(i + 1).SetAvgScoreTotal(score).SetCountTotal(score * 3).SetAvgScoreRecent(score / 2).SetCountRecent(score).Build())).Build()));
}
