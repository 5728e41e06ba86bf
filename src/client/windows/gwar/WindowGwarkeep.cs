/*
 * Draws one ship of a guild war with its two defending teams, win counts and battle logs. onOpen
 * reads initParam as a rival's Keep or a mate's GwarMember and goes on to showEnemy or showMember;
 * the fields _enemy and _member steer what happens later. Logs are asked for by event, with
 * cooldowns kept on the keep or member, and drawn when the result reaches updateDefenseLog or
 * setOffenseLog. Updates of a keep or member replace the held object only if the id matches, and
 * then draw the ship again.
 */
using commdef;
using module.support;
using runtime.gwar;
using runtime.monster;

/// <summary>One ship seen from near: a rival's, which can be attacked, or a mate's, on which the player can practise.</summary>
public sealed class WindowGwarkeep : WindowBase
{
    enum TAB_TYPE { DEFENSE, OFFENSE }

    const int logPause = 60;
    const double afterAttack = 3;

    [Part] AreaTab tabArea;
    [Part] Text titleLabel, playerNameLabel, winloseLabel1, winloseLabel2;
    [Part] TierStar playerTier;
    [Part] HorizontalGroup hgroup;
    [Part] DataListVirtual rect1, rect2, defenseList, attackList;
    [Part] ScrollView defenseScroll, attackScroll;
    [Part] Node noDefenseRecordLabel, noAttackRecordLabel;
    [Part] Image enemyShip, allyShip;
    [Part] Button testBtn, modifyBtn, spectateBtn, attackBtn;

    /// <summary>One of them is shown.</summary>
    Keep? _enemy;
    GwarMember? _member;
    TAB_TYPE curType;
    TeamBuilder _team1, _team2;

    static runtime.gwar.Data? data => Runtime.gwar;

    protected override void onAwake()
    {
        base.onAwake();
        tabArea.onChange = tab => onTabChange((TAB_TYPE)tab);
        (attackBtn.onClick, spectateBtn.onClick) = (onAttack, onSpectate);
        // A disabled attack button still answers a click, with the reason why the keep can't be
        // attacked.
        attackBtn.onDisableClick = static () => View.prompt(DBC.text.keep_has_fallen);
        // _member is read at the click, not here, where nothing is shown yet. showMember activates
        // this button only for a member with a defence, so the ! holds.
        testBtn.onClick = () => View.open(WINDOW_ID.PREGWAR, _member!.defenser);
        modifyBtn.onClick = static () => View.open(WINDOW_ID.GWARPLACEMENT);
        foreach (var list in (DataListVirtual[])[rect1, rect2])
        {
            // The "major" mark is registered once here; show then sets it to 1 for a working
            // leader and 0 for the others.
            list.registerDeco(["major"]);
            list.onClick = index => onMonsterClick(list.datas?.ElementAtOrDefault(index) as Monster);
        }
        int size = DBC.gwarConstants.battleMonsterMax;
        (_team1, _team2) = (new(BATTLE_SCENE.GWAR, size, MONPLACE.DEFENSE), new(BATTLE_SCENE.GWAR, size, MONPLACE.DEFENSE));
    }

    protected override void onOpen()
    {
        (_enemy, _member) = (initParam as Keep, initParam as GwarMember);
        // The tabs switch between defence and offence logs, and only a mate has an offence log
        // here.
        tabArea.node.active = _member != null;
        enemyShip.node.active = _enemy != null;
        allyShip.node.active = _member != null;
        if (_enemy != null) showEnemy(_enemy);
        else if (_member != null) showMember(_member);
        updateSpectateBtn();
        tabArea.selectIndex = 0;
    }

    protected override void onClose()
    {
        _team1.clear();
        _team2.clear();
    }

    /// <summary>The player comes back from his attack.</summary>
    public override void onReleased() => queryDefenseLog();

    /// <summary>
    /// Runs at opening and again from onKeepUpdate, so buttons that belong to a mate's ship are
    /// switched off here rather than left as they were.
    /// </summary>
    void showEnemy(Keep keep)
    {
        enemyShip.sprite = Art.find(keep.hp > 0 ? "ship_red" : "ship_red_beaten");
        playerTier.setTier(keep.arenaTier);
        playerNameLabel.text = $"{strutil.param(DBC.text.level_n, keep.userLevel)} {keep.userName}";
        showTeams(keep.monsters1, keep.monsters2);
        showCounts(keep.winCount1, keep.loseCount1, keep.winCount2, keep.loseCount2);
        updateDefenseLog(keep.userId);
        hgroup.layout();
        // The logs already held by the keep have just been drawn; new ones are asked for only once
        // the cooldown has run out.
        if (keep.logCooldown.expired) queryDefenseLog();
        testBtn.node.active = false;
        modifyBtn.node.active = false;
        // Without war data the left side is null, and null == false is false, so the button is
        // hidden then, as it is for a keep already attacked.
        attackBtn.node.active = data?.isAttacked(keep.userId) == false;
        // A spared keep leaves the button visible but disabled, so that a click brings the prompt
        // set in onAwake. Missing data gives null, which leaves it enabled.
        attackBtn.disabled = data?.situation?.opponent.isSpared(keep) == true;
    }

    void showMember(GwarMember member)
    {
        // The beaten picture needs a keep of the own guild with exactly 0 hp; if no such keep or
        // no war data is found, the ship is drawn whole.
        allyShip.sprite = Art.find(data?.situation?.self.getKeep(member.id) is { hp: 0 } ? "ship_blue_beaten" : "ship_blue");
        playerTier.setTier(member.info?.arenaTier ?? TIER.TIER_NONE);
        playerNameLabel.text = member.info == null ? "" : $"{strutil.param(DBC.text.level_n, member.info.level)} {member.info.name}";
        hgroup.layout();
        attackBtn.node.active = false;
        testBtn.node.active = member.defenser != null;
        // Only the player's own defence can be changed, and only if there is one.
        modifyBtn.node.active = member.defenser != null && member.id == Runtime.user.id;
        if (member.defenser is { } defence)
        {
            showTeams(defence.monsters1, defence.monsters2);
            updateDefenseLog(member.id);
            showCounts(defence.winCount1, defence.loseCount1, defence.winCount2, defence.loseCount2);
            queryDefenseLog();
        }
        setOffenseLog(member);
        // The logs already held are drawn above in any case. The cooldown keeps a repeated
        // showMember for the same member from asking again at once.
        if (!member.offenseLogCooldown.expired) return;
        member.offenseLogCooldown.reset(logPause);
        sys.dispatch(GwarEvent.QUERY_OFFENSE_LOG, member.id);
    }

    void showCounts(int win1, int lose1, int win2, int lose2) =>
        (winloseLabel1.text, winloseLabel2.text) = (strutil.format(DBC.text.n_win_n_lose, win1, lose1), strutil.format(DBC.text.n_win_n_lose, win2, lose2));

    void showTeams(Monster?[] round1, Monster?[] round2)
    {
        show(_team1, rect1, round1);
        show(_team2, rect2, round2);
    }

    /// <summary>
    /// Fills one round: the builder gets the team and the list shows it. The builders live as long
    /// as the window, so the old team must be cleared first or the new one would be added to it.
    /// </summary>
    static void show(TeamBuilder team, DataListVirtual list, Monster?[] monsters)
    {
        team.clear();
        team.addRange(monsters);
        list.fill(monsters);
        list.decorateAll("major", 0);
        // The first place is the leader's. It is marked only if its monster has a leader effect
        // whose scope counts in this scene; an empty first place or an empty round gets no mark.
        if (monsters.ElementAtOrDefault(0)?.leaderEffect is { } effect && MonsterHelper.checkLeaderAffect(BATTLE_SCENE.GWAR, effect.scope))
            list.decorate(monsters[0]!, "major", 1);
        team.update();
    }

    /// <summary>
    /// An empty place gives null and opens nothing. Mates' monsters open in detail, rivals' only in
    /// brief.
    /// </summary>
    void onMonsterClick(Monster? monster)
    {
        if (monster != null) View.open(_member != null ? WINDOW_ID.MONSTER_DETAIL : WINDOW_ID.MONSTER_BRIEF, monster);
    }

    void onTabChange(TAB_TYPE tab)
    {
        // Must be set before showEmpty, which reads it to choose the label.
        curType = tab;
        bool isDefense = curType == TAB_TYPE.DEFENSE;
        (defenseScroll.node.active, attackScroll.node.active) = (isDefense, !isDefense);
        titleLabel.text = isDefense ? DBC.text.defense_info : DBC.text.offense_info;
        (isDefense ? defenseList : attackList).scrollTo(0);
        showEmpty();
    }

    /// <summary>
    /// At most one label is on: that of the open tab, if its list is empty. It has to run after
    /// each fill and each change of tab, since both decide the result.
    /// </summary>
    void showEmpty() => (noDefenseRecordLabel.active, noAttackRecordLabel.active) =
        (curType == TAB_TYPE.DEFENSE && defenseList.length == 0, curType == TAB_TYPE.OFFENSE && attackList.length == 0);

    /// <summary>
    /// Restarts the cooldown without looking whether it has expired, so that the log can be asked
    /// for at once after an attack. A caller that wants to wait must check first, as showEnemy
    /// does.
    /// </summary>
    void queryDefenseLog()
    {
        // The mate comes before the rival here and in the id below, so that cooldown and id belong
        // to the same ship. With neither there is nothing to ask.
        if ((_member?.logCooldown ?? _enemy?.logCooldown) is not { } cooldown) return;
        cooldown.reset(logPause);
        sys.dispatch(GwarEvent.QUERY_DEFENSE_LOG, _member?.id ?? _enemy!.userId);
    }

    /// <summary>By then the attack that has just ended is listed.</summary>
    public void delayQueryDefense() => invoke(afterAttack, queryDefenseLog);

    public void updateDefenseLog(long userId)
    {
        // Only an id comes in; the logs are read from the held keep or member, so they must be
        // stored there before the event is sent. A member without a defence gives an empty list.
        defenseList.fill((_enemy?.userId == userId ? _enemy.logs : _member?.id == userId ? _member.defenser?.logs : null) ?? []);
        showEmpty();
    }

    public void setOffenseLog(GwarMember? member)
    {
        // Compares the object itself, not the id. Null, which the listener passes if the member is
        // not found, is dropped too.
        if (member == null || member != _member) return;
        attackList.fill(member.offenseLogs ?? []);
        showEmpty();
    }

    /// <summary>A rival's ship sails away with his war.</summary>
    public void onWarUpdate()
    {
        // Without a situation the number is null, which matches no set warNumber, so the window
        // closes then as well.
        if (_enemy != null && data?.situation?.number != _enemy.warNumber) Close();
    }

    public void onKeepUpdate(Keep keep)
    {
        // The new keep is stored before it is drawn, because attacking, spectating and log queries
        // read _enemy later.
        if (_enemy?.userId == keep.userId) showEnemy(_enemy = keep);
    }

    public void onMemberUpdate(GwarMember member)
    {
        if (_member?.id == member.id) showMember(_member = member);
    }

    /// <summary>The mate who is attacking there now; null if there is nobody to watch.</summary>
    runtime.guild.GuildMember? attacker =>
        _enemy?.attackingUsers.Count > 0 && Runtime.guild?.getMember(_enemy.attackingUsers[0]) is { curBattle: BATTLE_TYPE.BTL_GUILDWAR } mate ? mate : null;

    /// <summary>
    /// attacker looks only at the first entry of attackingUsers, and that mate's current battle
    /// must be a guild war. For a mate's ship _enemy is null, so the button is hidden.
    /// </summary>
    public void updateSpectateBtn() => spectateBtn.node.active = attacker != null;

    void onSpectate()
    {
        // Looked up again at the click, since the battle may have ended after the button was
        // shown. The id is bound to the handler, so the answer to the dialog concerns the mate it
        // named.
        if (attacker is { } mate)
            View.confirm(strutil.param(DBC.text.spectate_n_confirm_dialog, mate.name), Handler.make(static (long id) => sys.dispatch(BattleEvent.SPECTATE, id), mate.id));
    }

    /// <summary>
    /// The player must be listed as an attacker and have chances left. Mates already attacking
    /// don't forbid the attack: with 2 of them the dialog names the number 2, and agreeing goes on
    /// to prepare.
    /// </summary>
    void onAttack()
    {
        if (_enemy == null) return;
        if (data?.getMember(Runtime.user.id)?.attacker is not { } self) View.prompt(DBC.text.gwar_not_attack_member);
        else if (self.remainChance == 0) View.prompt(DBC.text.gwar_chance_all_used);
        else if (_enemy.attackingUsers.Count == 0) prepare();
        else View.confirm(strutil.param(DBC.text.keep_being_attacking_dialog, _enemy.attackingUsers.Count), Handler.make(prepare));
    }

    /// <summary>
    /// Passing the Keep makes this a real attack in WindowPregwar; testBtn passes a WarDefenser,
    /// which makes it a test.
    /// </summary>
    void prepare() => View.open(WINDOW_ID.PREGWAR, _enemy);
}
