/*
 * Prepares an arena battle against a matched player, an NPC, or a team that is only tested. A
 * player's formation has to be queried and comes back through WindowPrearenaListener; an NPC's
 * team is worked out at once from its template and the user's level. Until a player's team has
 * arrived, isReady holds the battle back, and enterBattle then dispatches the event for the kind
 * of rival.
 */
using dbc;
using runtime.arena;
using runtime.monster;

/// <summary>Before a battle of the arena: against a player, one of the regulars, or a defence that is only tried.</summary>
public sealed class WindowPrearena : PreduelWindow
{
    [Part] Button invitationBtn;
    [Part] ToggleButton autoBtn;
    [Part] Box rewardGroup;
    [Part] Image rewardIcon;
    [Part] Text rewardLabel;

    MatchUser? matchUser;
    NpcUser? npcUser;
    /// <summary>The rival's team has arrived.</summary>
    bool enemyApplied;

    protected override BATTLE_SCENE scene => BATTLE_SCENE.ARENA;
    protected override CURRENCY_TYPE price => CURRENCY_TYPE.INVITATION;
    protected override bool isAgainstPlayer => matchUser != null;

    protected override void onAwake()
    {
        base.onAwake();
        autoBtn.onClick = onToggleAuto;
        invitationBtn.tooltip = new() { position = TOOLTIP_POSITION.TOP, text = DBC.text.prepare_arena_cost_desc };
    }

    protected override void onOpen()
    {
        (matchUser, npcUser) = (initParam as MatchUser, initParam as NpcUser);
        // Only a matched player's team has to be waited for; otherwise there is nothing to load.
        enemyApplied = matchUser == null;
        // Hidden before base.onOpen(), since showRival can turn it on for an NPC not yet cleared.
        rewardGroup.active = false;
        autoBtn.selected = Setting.user.arenaAuto;
        base.onOpen();
        invitationBtn.node.active = !isTestMode;
    }

    protected override void showRival()
    {
        if (matchUser != null) sys.dispatch(ArenaEvent.QUERY_FORMATION, matchUser.userId);
        else if (npcUser != null) applyArenaNpcFormation(npcUser);
    }

    /// <summary>Also what others have asked for comes here.</summary>
    public void applyArenaUserFormation(UserFormation formation)
    {
        // Without a match user the right side is null, which equals no id, so every formation is
        // turned away.
        if (formation.userId != matchUser?.userId) return;
        showRivals(formation.monsters);
        enemyApplied = true;
    }

    void applyArenaNpcFormation(NpcUser npc)
    {
        var enemies = npc.template.getEnemies(Runtime.user.level);
        // Zip stops at the shorter side: two enemies and three slots fill the first two slots.
        foreach (var (slot, enemy) in rivalSlots.Zip(enemies))
        {
            slot.enemy = enemy;
            slot.refresh();
        }
        if (enemies.Length > 0) showRivalLeader(new Monster(enemies[0].template, enemies[0].level, enemies[0].star));
        if (!npc.isFirstCleared) showReward(npc.template);
    }

    void showReward(ArenaNpc npc)
    {
        rewardGroup.active = true;
        // Glory takes precedence: firstGlory 30 shows x30 with its icon, while firstGlory 0 and
        // firstMystic 2 show x2 with the scroll's icon.
        bool isGlory = npc.firstGlory > 0;
        rewardIcon.sprite = isGlory ? Config.sprite.iconGlory : Atlas.symbol?.get(DBC.scrolls[DBC.summonConstants.scrollMystic].icon);
        rewardLabel.text = $"x{(isGlory ? npc.firstGlory : npc.firstMystic)}";
    }

    void onToggleAuto()
    {
        Setting.user.arenaAuto = autoBtn.selected;
        Setting.user.save();
    }

    protected override bool isReady()
    {
        // Invitations are checked only for a real battle with a team set. With none left, such a
        // battle raises INSUFFICIENT_INVITATION and returns false, while a test goes on.
        if (!enemyApplied) View.prompt(DBC.text.enemy_not_loaded);
        else if (!isTestMode && !_builder!.isEmpty && Runtime.user.invitation < 1) sys.dispatch(UserEvent.INSUFFICIENT_INVITATION);
        else return true;
        return false;
    }

    protected override void enterBattle()
    {
        if (matchUser != null) sys.dispatch(PrepareEvent.ENTER_ARENA_MATCH, matchUser.userId);
        else if (npcUser != null) sys.dispatch(PrepareEvent.ENTER_ARENA_NPC, npcUser.npcId);
        else if (tempMonsters != null)
        {
            Runtime.battle.test.tempMonsters = tempMonsters;
            sys.dispatch(PrepareEvent.TEST_ARENA_TMP, tempMonsters);
        }
        else if (tempFormation != null)
        {
            Runtime.battle.test.shareFormation = tempFormation;
            // A user id goes before a share id; a formation from WindowDeftest carries 0 for the
            // one it lacks.
            if (tempFormation.userId > 0) sys.dispatch(PrepareEvent.TEST_ARENA, tempFormation.userId);
            else if (tempFormation.shareId > 0) sys.dispatch(PrepareEvent.TEST_ARENA_SHARE, tempFormation.shareId);
        }
    }
}
