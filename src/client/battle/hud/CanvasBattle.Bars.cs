/*
 * Keeps the bars of a battle, passes changes of fighters on to them, and shows lessons that mark
 * places on the screen. addBars makes the boss bars from the battle's stages and removeBars
 * destroys them, while the other bars are entered and taken out through addBar and removeBar. News
 * of a unit goes through tellBoss to the boss bars that contain it; these read the battle's data
 * themselves, so the data must be changed before the call. A lesson is shown at once or waits in a
 * queue, from which showNextIntro takes one at a time.
 */
using commdef;
using dbc;
using runtime.battle;

/// <summary>The bars of fighters and bosses, and the lessons that point at them.</summary>
public sealed partial class CanvasBattle
{
    readonly List<UnitBar> normalBars = [];
    readonly List<BossBar> bossBars = [];
    UnitBarPosture? bossPostureBar;
    readonly Queue<BattleIntro> lessons = [];

    void addFloating(Node label)
    {
        if (label.parent == floatingLayer) return;
        label.setParent(floatingLayer);
        label.localScale = Vector3.One;
    }

    void addBar(UnitBar bar) => normalBars.Add(bar);
    void removeBar(UnitBar bar) => normalBars.Remove(bar);

    public void addBars()
    {
        // Every stage is searched, and elites count only in survival. In a raid the first body
        // makes the bar and the second is given to the same one. Elsewhere a unit that some bar
        // already contains is passed over, so a second call does not double it.
        var enemies = battle.stages.Values.SelectMany(static stage => stage.camps.enemy.units);
        foreach (var unit in enemies.Where(static unit => unit.type == UNIT_TYPE.UNIT_BOSS || unit.type == UNIT_TYPE.UNIT_ELITE && isSurvival))
        {
            // The boss of a raid has two bodies and one bar.
            if (type is BATTLE_TYPE.BTL_RIFT or BATTLE_TYPE.BTL_RAID && bossBars is [var only]) only.init(unit);
            else if (!bossBars.Exists(bar => bar.contains(unit.id))) makeBossBar()?.init(unit);
            if (type == BATTLE_TYPE.BTL_RIFT) (bossPostureBar ??= make<UnitBarPosture>(stanceAnchor))?.init(unit);
        }
        // This has to wait for the end of the loop, since the alignment depends on how many bars
        // there are.
        foreach (var bar in bossBars.OfType<UnitBarBoss>()) bar.setAlignType(bossBars.Count == 1 ? VirtualAlign.Middle : VirtualAlign.Start);
        topGroup.active = bossBars.Count > 0;
    }

    BossBar? makeBossBar()
    {
        BossBar? bar = type switch
        {
            BATTLE_TYPE.BTL_RIFT => make<UnitBarRift>(bossBarGroup),
            BATTLE_TYPE.BTL_RAID => make<UnitBarRaid>(bossBarGroup),
            _ => make<UnitBarBoss>(bossBarGroup),
        };
        // A bar that could not be made is not listed, so loops over the list need no check for
        // null.
        if (bar != null) bossBars.Add(bar);
        return bar;
    }

    static T? make<T>(Box parent) where T : Component
    {
        var made = PrefabUtil.inst<T>();
        made?.node.setParent(parent);
        return made;
    }

    public void removeBars()
    {
        foreach (var bar in bossBars) bar.node.destroy();
        bossBars.Clear();
        normalBars.Clear();
        topGroup.active = false;
    }

    /// <summary>
    /// The change must not add or remove boss bars: the list is being walked, and the loop would
    /// throw.
    /// </summary>
    void tellBoss(int unitId, Action<BossBar> change)
    {
        foreach (var bar in bossBars)
            if (bar.contains(unitId)) change(bar);
    }

    public void updateUnit(int unitId)
    {
        updateReserve(unitId);
        tellBoss(unitId, bar => bar.update(unitId));
        bossPostureBar?.refresh();
    }

    /// <summary>A boss shows what its guards can do.</summary>
    public void dieUnit(int unitId)
    {
        // An unknown unit counts as no guard. The death must already stand in the unit, or
        // refreshWard would list its skill again.
        if (battle.getUnit(unitId)?.type != UNIT_TYPE.UNIT_WARD) return;
        foreach (var bar in bossBars.OfType<UnitBarBoss>()) bar.refreshWard();
    }

    public void updateBuff(int unitId)
    {
        updateReserve(unitId);
        tellBoss(unitId, static bar => bar.refreshBuff());
    }

    public void resetSkill(int unitId) => tellBoss(unitId, static bar => bar.resetSkill());
    public void updateSkill(int unitId) => tellBoss(unitId, static bar => bar.updateSkill());
    public void updateStance(int unitId) => tellBoss(unitId, static bar => bar.updateStance());

    /// <summary>In live matches both sides see who waits. The live room has no place for it.</summary>
    void showReserves()
    {
        var camps = inLiveRoom ? null : battle.getStage(battle.myStageId)?.camps;
        (allyReserver.data, enemyReserver.data) = (camps?.ally.reserveUnit, camps?.enemy.reserveUnit);
        allyReserver.update();
        enemyReserver.update();
    }

    /// <summary>
    /// The unit is not read: both sides are taken anew from the stage, which has to hold the
    /// newcomer by then.
    /// </summary>
    public void setReserveUnit(Unit unit) => showReserves();

    void updateReserve(int unitId)
    {
        if (allyReserver.data?.id == unitId) allyReserver.update();
        if (enemyReserver.data?.id == unitId) enemyReserver.update();
    }

    /// <summary>A blow can be a lesson in two ways; one waits until the other has been read, and until the player closes the menu.</summary>
    void onDisplayIntro(BattleIntro intro)
    {
        if (introMasker.node.active || settingBtn.selected)
        {
            lessons.Enqueue(intro);
            return;
        }
        IntroMasker.pause();
        introMasker.setDesc(intro.description);
        // A place that cannot be found comes as null and is left out; the description is set all
        // the same.
        foreach (var (box, radius) in pointsOf(intro).Where(static found => found.Item1 != null))
        {
            var middle = introMasker.middleOf(box!);
            introMasker.show(middle.X, middle.Y, radius, box);
        }
    }

    void showNextIntro()
    {
        // If the way is still barred, onDisplayIntro puts the lesson back at the end of the queue,
        // so it is not lost.
        if (lessons.TryDequeue(out var next)) onDisplayIntro(next);
    }

    /// <summary>
    /// Gives boxes to mark, each with its radius. The type decides what the parameters mean: param1
    /// is a kind of buff for BIT_BUFF, but for BIT_ATTACK param1 and param2 are the numbers of two
    /// fighters. One lesson can mark several bars.
    /// </summary>
    IEnumerable<(Box?, float)> pointsOf(BattleIntro intro) => intro.type switch
    {
        BATTLE_INTRO_TYPE.BIT_BUFF => normalBars.Select(bar => (bar.getBuffRect((BUFF_TYPE)intro.param1), 50f))
            .Concat(bossBars.OfType<UnitBarBoss>().Select(bar => (bar.getBuffRect((BUFF_TYPE)intro.param1), 50f))),
        BATTLE_INTRO_TYPE.BIT_GLANCING => [(BubblePlayer.getGlancing(), 100)],
        BATTLE_INTRO_TYPE.BIT_SKILL => [(skillList.getSkillRect(intro.param2), 100)],
        BATTLE_INTRO_TYPE.BIT_DAMAGE_OVER => [(BubblePlayer.getDamageOver(intro.param1), 100)],
        BATTLE_INTRO_TYPE.BIT_CRITICAL => [(BubblePlayer.getCritical(), 120)],
        BATTLE_INTRO_TYPE.BIT_TRIGGER => [(BubblePlayer.getSkillTrigger(intro.param1), 60)],
        BATTLE_INTRO_TYPE.BIT_ATTACK =>
            normalBars.Where(bar => bar.data?.id == intro.param1 || bar.data?.id == intro.param2).Select(static bar => (bar.getAttrRect(), 60f)),
        _ => [],
    };
}
