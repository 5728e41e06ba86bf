/*
 * Draws a record of a cleared stage and handles replay, copying and clicks on monsters. refresh
 * keeps the record and branches into showCommon for one team or showRaid for two; both fill the
 * lists, leaders and figures through the same helpers. showMeasures then picks the figures to be
 * seen, and the groups are laid out last, when it is settled what is active. The click handlers
 * work on the record that refresh stored.
 */
using commdef;
using module.support;
using runtime.monster;
using runtime.walkthrough;

/// <summary>
/// How somebody has cleared a stage: with whom, and how well. The battle can be seen again, the team copied, and each monster looked at.
/// </summary>
public sealed class WalkthroughRenderer : ListItem
{
    static readonly WINDOW_ID[] preparations = [WINDOW_ID.PREPARE, WINDOW_ID.PRERIFT, WINDOW_ID.PRERAID, WINDOW_ID.PRETOWER, WINDOW_ID.PREFESTIVAL];

    /// <summary>Two lines of monsters stand closer.</summary>
    const float closer = 0.8f;

    [Part] Text nameLabel, timeLabel, rankLabel, scoreLabel, mfLabel, energyLabel, timestampLabel;
    [Part] Node timeObj, damageObj, rankObj, energyObj, mfObj, timestampObj, heroicObj, itemObj;
    [Part] DataListVirtual monster1List, monster2List, heroicList, itemList;
    [Part] HorizontalGroup hgroup, infoGroup;
    [Part] LeaderLabel leaderLabel, leader2Label;
    [Part] Button replayBtn, copyBtn;

    WalkthroughRecord? record;

    /// <summary>
    /// A common record has one team, even when it is drawn in two lines; a second team exists for
    /// raids alone.
    /// </summary>
    TeamBuilder? getTeam1() => (record as WalkthroughCommonRecord)?.team ?? (record as WalkthroughRaidRecord)?.team1;
    TeamBuilder? getTeam2() => (record as WalkthroughRaidRecord)?.team2;

    protected override void onAwake()
    {
        replayBtn.onClick = onReplayClicked;
        replayBtn.onDisableClick = onReplayDisabled;
        copyBtn.onClick = onCopyClicked;
        (monster1List.onClick, monster2List.onClick) = (onClickMonster1, onClickMonster2);
        monster1List.registerDeco(["major"]);
        monster2List.registerDeco(["major"]);
    }

    public override void refresh()
    {
        record = data as WalkthroughRecord;
        if (record == null) return;
        nameLabel.text = $"{strutil.param(DBC.text.lv_n, record.level)} {record.username}";
        // A replayId of zero means there is nothing to play; the click then goes to
        // onReplayDisabled, which says so.
        replayBtn.disabled = record.replayId == 0;
        // The copy button appears while one of the preparation windows is open.
        copyBtn.node.active = preparations.Any(View.isOpen);
        (heroicObj.active, itemObj.active) = (false, false);
        if (record is WalkthroughCommonRecord common) showCommon(common);
        else if (record is WalkthroughRaidRecord raid) showRaid(raid);
        // Has to follow showCommon or showRaid, because it reads the rank text that they write.
        showMeasures(record.type);
        infoGroup.layout();
        hgroup.layout();
    }

    void showCommon(WalkthroughCommonRecord common)
    {
        bool hasLines = common.battleType == BATTLE_TYPE.BTL_RIFT;
        // In a rift the team is split after lineMonsterMax: with 4 to a line, 7 members become 4
        // and 3. Elsewhere the line is the whole team, so the second list gets nothing and is
        // hidden.
        int line = hasLines ? DBC.riftConstants.lineMonsterMax : common.team.members.Length;
        showTeam(monster1List, common.team.members.Take(line), common.team.leader, hasLines);
        showTeam(monster2List, common.team.members.Skip(line), common.team.leader, hasLines);
        showLeaders(BattleHelper.getScene(common.battleType), common.team.leader, null, false);
        showFigures(common.clearMs, common.totalMF, common.team.decienergyCost);
        scoreLabel.text = strutil.grouped(common.damage);
        // What the others would have been worth with a kill says nothing.
        rankLabel.text = hasLines && common.type == WALKTHROUGH_TYPE.PASS ? DBC.getDefname(DEFNAMES.RIFT_RANK, DBC.getRiftRank(common.damage, true)) : "";
        if (common.heroics != null) showSigns(heroicObj, heroicList, common.heroics);
        // An index beyond supportSpells yields zero and is dropped, so DBC.skills is asked for
        // real ids alone.
        if (common.festInfo is { } fair && DBC.festivalLinearBattles.TryGetValue(fair.battleId, out var battle))
            showSigns(itemObj, itemList, [.. fair.supportIndexes.Select(battle.supportSpells.ElementAtOrDefault).Where(static id => id != 0)
                .Select(static id => (object)DBC.skills[id])]);
    }

    void showRaid(WalkthroughRaidRecord raid)
    {
        showTeam(monster1List, raid.team1.getTrimedMonsters(), raid.team1.leader, true);
        showTeam(monster2List, raid.team2.getTrimedMonsters(), raid.team2.leader, true);
        showLeaders(BATTLE_SCENE.RAID, raid.team1.leader, raid.team2.leader, true);
        var (count1, count2) = (raid.team1.getCount(), raid.team2.getCount());
        // The mean cost weighted by team size: 50 for 3 monsters and 30 for 1 give 180 / 4 = 45.
        // Math.Max keeps two empty teams from dividing by zero.
        showFigures(raid.clearMs, raid.totalMF, (raid.team1.decienergyCost * count1 + raid.team2.decienergyCost * count2) / Math.Max(1, count1 + count2));
        rankLabel.text = scoreLabel.text = "";
    }

    void showTeam(DataListVirtual list, IEnumerable<Monster?> monsters, Monster? leader, bool isOneOfTwo)
    {
        // A single team keeps its empty places, so the others stay in position; of two lines or
        // teams they are left out.
        List<object?> shown = [.. monsters.Where(monster => monster != null || !isOneOfTwo)];
        list.node.active = shown.Count > 0;
        // Both lists share hgroup, so the two calls for a record must pass the same isOneOfTwo, or
        // the later one would decide the scale.
        hgroup.node.localScale = new(isOneOfTwo ? closer : 1);
        // Cleared before the new fill, so the mark of the former leader does not pass to another
        // monster.
        list.clearDecorate();
        list.fill(shown);
        if (leader != null) list.decorate(leader, "major", true);
    }

    void showLeaders(BATTLE_SCENE scene, Monster? first, Monster? second, bool hasTwo)
    {
        leader2Label.node.active = hasTwo;
        leaderLabel.setScene(scene);
        leaderLabel.setLeader(first);
        if (!hasTwo) return;
        leader2Label.setScene(scene);
        leader2Label.setLeader(second);
    }

    void showFigures(int clearMs, int mf, int energy)
    {
        timeLabel.text = timeutil.M_S_MS(clearMs);
        mfLabel.text = strutil.percentize(mf, true, false);
        energyLabel.text = strutil.divide10(energy, 1);
        // A clearUTC ahead of the current time counts as zero seconds, not as a negative age.
        long seconds = Math.Max(0, Runtime.time.utc - record!.clearUTC);
        timestampLabel.text = record is WalkthroughCommonRecord { battleType: BATTLE_TYPE.BTL_DUNGEON } ? timeutil.dayfmt(seconds) : timeutil.time_ago(seconds);
    }

    static void showSigns(Node group, DataListVirtual list, IReadOnlyList<object> signs)
    {
        group.active = signs.Count > 0;
        list.fill(signs);
    }

    /// <summary>Only what its list is ranked by.</summary>
    void showMeasures(WALKTHROUGH_TYPE type)
    {
        timestampObj.active = type == WALKTHROUGH_TYPE.PASS;
        timeObj.active = type == WALKTHROUGH_TYPE.FAST;
        mfObj.active = type == WALKTHROUGH_TYPE.MF;
        // Energy is shown beside the MF ranking as well as in its own.
        energyObj.active = type is WALKTHROUGH_TYPE.MF or WALKTHROUGH_TYPE.ENERGY;
        damageObj.active = type == WALKTHROUGH_TYPE.DAMAGE;
        rankObj.active = rankLabel.text != "";
    }

    void onReplayClicked() => sys.dispatch(ReplayEvent.ENTER, record!.replayId);
    static void onReplayDisabled() => View.open(WINDOW_ID.ALERT, DBC.text.replay_expired);

    /// <summary>
    /// The teams are read at the click, not at the confirmation, so a refresh with another record
    /// in between does not change what is copied.
    /// </summary>
    void onCopyClicked() => View.confirm(DBC.text.copy_deck_alert, Handler.make(copy, getTeam1(), getTeam2()));
    static void copy(TeamBuilder? team1, TeamBuilder? team2) => sys.dispatch(PrepareEvent.WALKTHROUGH_COPY, team1, team2);

    void onClickMonster1(int index) => show(monster1List.datas?[index] as Monster);
    void onClickMonster2(int index) => show(monster2List.datas?[index] as Monster);

    void show(Monster? monster)
    {
        if (monster == null) return;
        // Slots count from zero, but showMonster gets them from one: slot 0 of the second team
        // becomes (2, 1). The first team is searched first, and it also holds the lower line of a
        // rift.
        if (getTeam1()!.getMonsterSlot(monster) is >= 0 and var place) record!.showMonster(1, place + 1);
        else if (getTeam2()?.getMonsterSlot(monster) is >= 0 and var other) record!.showMonster(2, other + 1);
    }
}
