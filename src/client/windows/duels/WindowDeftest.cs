/*
 * Shows a defence, given either as a user id or as a SharedDefense, and leads to the matching
 * preparation window to try a team on it. Opening builds the slots and draws what is already
 * known; for a user id it then dispatches a query, whose answer reaches applyArenaFormation
 * through WindowDeftestListener. Both ways end in show, which fills slots and builder together.
 */
using module.support;
using pb_chat;
using runtime.arena;
using runtime.chat;
using runtime.monster;

/// <summary>The defence of another player, for who wants to try his team on it.</summary>
public sealed class WindowDeftest : WindowBase
{
    static readonly Vector2[] team3positions = [new(-180, 0), default, new(180, 0)], team4positions = [new(-270, 0), new(-90, 0), new(90, 0), new(270, 0)];

    [Part] LeaderLabel leaderLabel;
    [Part] Button testBtn;
    [Part] Box formationRect;

    readonly List<PrepareSlot> mySlots = [];
    TeamBuilder? _builder;
    long arenaUserId;
    SharedDefense? _defense;

    protected override void onAwake()
    {
        base.onAwake();
        testBtn.onClick = onTestClick;
        testBtn.onDisableClick = static () => View.prompt(DBC.text.duel_no_defence);
    }

    protected override void onOpen()
    {
        (arenaUserId, _defense) = (initParam as long? ?? 0, initParam as SharedDefense);
        var scene = _defense?.type switch
        {
            null or DEFENSE_SHARE_TYPE.DST_ARENA => BATTLE_SCENE.ARENA,
            DEFENSE_SHARE_TYPE.DST_AIARENA => BATTLE_SCENE.AIARENA,
            _ => BATTLE_SCENE.SIEGE,
        };
        leaderLabel.setScene(scene);
        initFormation(scene);
        show(_defense?.monsters ?? []);
        sys.listen(PrepareEvent.CHECK_RIVAL, onShowRival);
        if (arenaUserId != 0) sys.dispatch(ArenaEvent.QUERY_FORMATION, arenaUserId);
    }

    protected override void onClose()
    {
        // Each opening adds slots anew. If three old ones stayed, the next first slot would get
        // number 3 and no slot of the new row would be the leader.
        foreach (var slot in mySlots) slot.node.destroy();
        mySlots.Clear();
        _builder?.clear();
    }

    void initFormation(BATTLE_SCENE scene)
    {
        int size = BattleHelper.getMonsterMax(scene);
        _builder = new(scene, size, MONPLACE.NONE);
        foreach (var at in size == team3positions.Length ? team3positions : team4positions)
        {
            if (PrefabHelper.inst("renderer", "prepare_slot", formationRect)?.get<PrepareSlot>() is not { } slot) continue;
            // The count before adding is the slot's number, so numbers run from 0 without gaps
            // even when a prefab fails to load.
            slot.slot = mySlots.Count;
            ((Box)slot.node).anchored = at;
            slot.setLeader(slot.slot == 0);
            mySlots.Add(slot);
        }
    }

    public void applyArenaFormation(UserFormation formation) => show(formation.monsters);

    void show(Monster?[] monsters)
    {
        foreach (var slot in mySlots)
        {
            // A team shorter than the row gives null for the remaining slots, which clears what
            // they held.
            slot.rival = monsters.ElementAtOrDefault(slot.slot);
            slot.refresh();
            _builder!.addMember(slot.rival, slot.slot);
        }
        _builder!.update();
        leaderLabel.setLeader(_builder.leader);
        testBtn.disabled = _builder.getCount() == 0;
        sys.dispatch(PrepareEvent.REFRESH_LIST);
    }

    void onShowRival(Monster monster)
    {
        if (isFront()) View.open(WINDOW_ID.MONSTER_BRIEF, monster);
    }

    void onTestClick()
    {
        if (_builder!.getCount() == 0) return;
        // The formation is built before close(), because onClose clears the builder it is read
        // from.
        var formation = new UserFormation { userId = arenaUserId, shareId = _defense?.shareId ?? 0, monsters = [.. _builder.getMonsters()] };
        var preparation = _defense?.type switch
        {
            null or DEFENSE_SHARE_TYPE.DST_ARENA => WINDOW_ID.PREARENA,
            DEFENSE_SHARE_TYPE.DST_AIARENA => WINDOW_ID.PREAIA,
            _ => WINDOW_ID.PRESIEGE,
        };
        close();
        View.open(preparation, formation);
    }
}
