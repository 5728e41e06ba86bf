using commdef;
using dbc;
using runtime.battle;
using runtime.monster;

/// <summary>The bars of fighters and bosses, and what is explained beside them.</summary>
public sealed partial class CanvasBattle
{
    readonly List<UnitBar> normalBars = [];
    readonly Dictionary<int, UnitBarBoss> bossBarDict = [];
    UnitBarRift? bossRiftBar;
    UnitBarRaid? bossRaidBar;
    UnitBarPosture? bossPostureBar;
    readonly Queue<BattleIntro> lessons = [];

    [Part] Node bossSkillObj;
    [Part] Text skillNameLabel, skillDescLabel;
    [Part] Image skillNameLine;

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
        var enemies = battle.stages.Values.SelectMany(static stage => stage.camps.enemy.units);
        if (type == BATTLE_TYPE.BTL_RAID) (bossRaidBar ??= make<UnitBarRaid>(bossBarGroup))?.reset();
        foreach (var unit in enemies.Where(static unit => unit.type == UNIT_TYPE.UNIT_BOSS || unit.type == UNIT_TYPE.UNIT_ELITE && isSurvival))
        {
            if (type == BATTLE_TYPE.BTL_RIFT)
            {
                (bossRiftBar ??= make<UnitBarRift>(bossBarGroup))?.init(unit);
                (bossPostureBar ??= make<UnitBarPosture>(stanceAnchor))?.init(unit);
            }
            else if (type == BATTLE_TYPE.BTL_RAID) bossRaidBar?.addUnit(unit);
            else createBossBar(unit);
        }
        foreach (var bar in bossBarDict.Values) bar.setAlignType(bossBarDict.Count == 1 ? VirtualAlign.Middle : VirtualAlign.Start);
        checkBossBar();
    }

    static T? make<T>(Box parent) where T : Component
    {
        var made = PrefabUtil.inst<T>();
        made?.node.setParent(parent);
        return made;
    }

    void createBossBar(Unit unit)
    {
        if (bossBarDict.ContainsKey(unit.id) || PrefabHelper.inst(PREFAB_TYPE.BATTLE, "unit_bar_boss", bossBarGroup)?.get<UnitBarBoss>() is not { } bar) return;
        bossBarDict[unit.id] = bar;
        bar.init(unit);
    }

    void checkBossBar() => topGroup.active = bossBarGroup.children.Any(static bar => bar.alive);

    public void removeBars()
    {
        foreach (var bar in bossBarDict.Values) bar.node.destroy();
        bossBarDict.Clear();
        normalBars.Clear();
        bossRiftBar?.node.destroy();
        bossRaidBar?.node.destroy();
        (bossRiftBar, bossRaidBar) = (null, null);
        topGroup.active = false;
    }

    public void updateUnit(int unitId)
    {
        updateReserve(unitId);
        bossBarDict.GetValueOrDefault(unitId)?.update();
        if (bossRiftBar?.isUnit(unitId) == true)
        {
            bossRiftBar.update();
            bossPostureBar?.refresh();
        }
        if (bossRaidBar?.contains(unitId) == true) bossRaidBar.refresh(unitId);
    }

    /// <summary>A boss shows what its guards can do.</summary>
    public void dieUnit(int unitId)
    {
        if (battle.getUnit(unitId)?.type != UNIT_TYPE.UNIT_WARD) return;
        foreach (var bar in bossBarDict.Values) bar.refreshWard();
    }

    public void resetSkill(int unitId)
    {
        if (bossRaidBar?.contains(unitId) == true) bossRaidBar.refreshSkill();
        if (bossRiftBar?.isUnit(unitId) == true) bossRiftBar.resetSkill();
        bossBarDict.GetValueOrDefault(unitId)?.refreshSkill();
    }

    public void updateBuff(int unitId)
    {
        updateReserve(unitId);
        if (bossRiftBar != null)
        {
            if (bossRiftBar.isUnit(unitId)) bossRiftBar.refreshBuff();
        }
        else if (bossRaidBar?.contains(unitId) == true) bossRaidBar.refreshBuff();
        else bossBarDict.GetValueOrDefault(unitId)?.refreshBuff();
    }

    public void updateSkill(int unitId)
    {
        bossBarDict.GetValueOrDefault(unitId)?.refreshSkill();
        if (bossRiftBar?.isUnit(unitId) == true) bossRiftBar.refreshStack();
    }

    public void updateStance(int unitId) => bossBarDict.GetValueOrDefault(unitId)?.updateStance();

    /// <summary>In live matches both sides see who waits. The live room has no place for it.</summary>
    void showReserves()
    {
        var camps = inLiveRoom ? null : battle.getStage(battle.myStageId)?.camps;
        (allyReserver.data, enemyReserver.data) = (camps?.ally.reserveUnit, camps?.enemy.reserveUnit);
        allyReserver.update();
        enemyReserver.update();
    }

    public void setReserveUnit(Unit unit) => showReserves();

    void updateReserve(int unitId)
    {
        if (allyReserver.data?.id == unitId) allyReserver.update();
        if (enemyReserver.data?.id == unitId) enemyReserver.update();
    }

    void explain(string name, string text, Color color)
    {
        bossSkillObj.active = true;
        (skillNameLabel.text, skillDescLabel.text) = (name, text);
        skillNameLabel.color = skillNameLine.color = color;
    }

    void showBossSkill(Skill skill)
    {
        string text = skill.flatDescription;
        if (skill.maxCooldown > 1) text += "\n" + strutil.warp(strutil.param(DBC.text.cooldown_n_turn, skill.maxCooldown), Config.color.aloneFont);
        explain(skill.name, strutil.format(text), Config.color.aloneFont);
    }

    void showBossBuff(Buff buff) => explain(buff.template.name, buff.template.description, buff.template.category switch
    {
        BUFF_CATEGORY.BFC_DEBUFF => Config.color.fontRed,
        BUFF_CATEGORY.BFC_BUFF => Config.color.fontBlue,
        _ => Config.color.fontPurple,
    });

    void showBossPower(PowerBuff power) => explain(power.template.name, strutil.format(power.template.description), Config.color.fontBlue);
    void hideBossSkill() => bossSkillObj.active = false;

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
        foreach (var (box, radius) in pointsOf(intro).Where(static found => found.Item1 != null))
        {
            var middle = introMasker.middleOf(box!);
            introMasker.show(middle.X, middle.Y, radius, box);
        }
    }

    void showNextIntro()
    {
        if (lessons.TryDequeue(out var next)) onDisplayIntro(next);
    }

    IEnumerable<(Box?, float)> pointsOf(BattleIntro intro) => intro.type switch
    {
        BATTLE_INTRO_TYPE.BIT_BUFF => normalBars.Select(bar => (bar.getBuffRect((BUFF_TYPE)intro.param1), 50f))
            .Concat(bossBarDict.Values.Select(bar => (bar.getBuffRect((BUFF_TYPE)intro.param1), 50f))),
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
