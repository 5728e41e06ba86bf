using module.service;
using pb_chat;
using runtime.monster;
using runtime.siege;

namespace module.handler;

/// <summary>What windows want of the siege, and which keeps a change on the map concerns.</summary>
public sealed class SiegeHandler : HandlerBase
{
    [Inject] readonly SiegeService service = null!;

    /// <summary>Shown as soon as its team is known.</summary>
    QueryingMonster? _queryingMonster;

    public override void start()
    {
        sys.listen(SiegeEvent.ENROLL, onEnroll);
        sys.listen(SiegeEvent.QUIT_ENROLL, onQuitEnroll);
        sys.listen(SiegeEvent.QUERY_ENEMY_KEEP, onQueryEnemyKeep);
        sys.listen(SiegeEvent.QUERY_FORMATION, queryFormation);
        sys.listen(SiegeEvent.PEEK_MONSTER, onPeekMonster);
        sys.listen(SiegeEvent.TAKE_KEEP, onTakeKeep);
        sys.listen(SiegeEvent.TAKE_PRESET, onTakePreset);
        sys.listen(SiegeEvent.PUT_KEEP, onPutKeep);
        sys.listen(SiegeEvent.PUT_PRESET, onPutPreset);
        sys.listen(SiegeEvent.RESERVE_ATTACK, onReserve);
        sys.listen(SiegeEvent.RESERVE_CANCEL, onReserveCancel);
        sys.listen(SiegeEvent.ADD_FORMATION, onMakeFormation);
        sys.listen(SiegeEvent.MODIFY_FORMATION, onModifyFormation);
        sys.listen(SiegeEvent.REMOVE_FORMATION, onDisbandFormation);
        sys.listen(SiegeEvent.OCCUPY_KEEP, onOccupyKeep);
        sys.listen(SiegeEvent.QUERY_ENEMY_BASE, onQueryEnemyBase);
        sys.listen(SiegeEvent.QUERY_DEFENSE_LOG, onQueryLogDefense);
        sys.listen(SiegeEvent.QUERY_OFFENSE_LOG, onQueryLogOffense);
        sys.listen(SiegeNotification.KEEP_UPDATE, keepUpdateHandler);
        sys.listen(SiegeEvent.KEEP_COMPLETE_WARNING, onKeepRebuilded);
        sys.listen(SiegeEvent.KEEP_EMPTY_WARNING, onKeepWarning);
        sys.listen(SiegeEvent.MARK_KEEP, onMarkKeep);
        sys.listen(SiegeNotification.FORMATION_RETRIEVED, formationRetrievedHandler);
    }

    void onEnroll() => service.enroll();
    void onQuitEnroll() => service.quitEnroll();
    void onQueryEnemyKeep(int keepId) => service.queryEnemyKeep(keepId);
    void onTakeKeep(int keepId, long userId, int formationId) => service.takeKeep(keepId, userId, formationId);
    void onTakePreset(int keepNumber, long userId, int formationId) => service.takePreset(keepNumber, userId, formationId);
    void onPutKeep(int keepId, long userId, int formationId) => service.putKeep(keepId, userId, formationId);
    void onPutPreset(int keepNumber, long userId, int formationId) => service.putPreset(keepNumber, userId, formationId);
    void onReserve(int keepId, long userId, int formationId) => service.reserve(keepId, userId, formationId);
    void onReserveCancel() => service.reserveCancel();
    void onMakeFormation(int[] monsterIds) => service.makeFormation(monsterIds);
    void onModifyFormation(int formationId, int[] monsterIds) => service.modifyFormation(formationId, monsterIds);
    void onDisbandFormation(int formationId) => service.disbandFormation(formationId);
    void onOccupyKeep(int keepId) => service.occupyKeep(keepId);
    void onQueryEnemyBase(int campId) => service.queryEnemyBase(campId);
    void onQueryLogDefense(long userId, int formationId) => service.queryLogDefense(userId, formationId);
    void onQueryLogOffense(long userId) => service.queryLogOffense(userId);

    void onMarkKeep(int keepId, bool mark)
    {
        if (mark) service.markKeep(keepId);
        else service.unmarkKeep(keepId);
    }

    /// <summary>The player's own monsters are here already.</summary>
    void queryFormation(long userId, int formationId)
    {
        if (userId != Runtime.user.id)
        {
            if (Runtime.guild?.isMember(userId) == true) service.queryAllyFormation(userId, formationId);
            return;
        }
        if (Runtime.siege?.myFormation.get(formationId) is not { } own || Runtime.siege.getAllyFormation(userId, formationId) is not { } formation) return;
        formation.updateDetail(Array.ConvertAll(own.monsterIds, static id => Runtime.monster.bag.get(id) is { } monster ? new Monster(monster) : null));
        sys.dispatch(SiegeNotification.FORMATION_RETRIEVED, formation);
    }

    void onPeekMonster(long userId, int formationId, int index)
    {
        if (Runtime.guild?.isMember(userId) != true || Runtime.siege?.getAllyFormation(userId, formationId) is not { } formation) return;
        if (formation.needQuery())
        {
            _queryingMonster = new() { userId = userId, formationId = formationId, index = index };
            sys.dispatch(SiegeEvent.QUERY_FORMATION, userId, formationId);
        }
        else showMonster(formation, index);
    }

    void formationRetrievedHandler(SiegeFormation formation)
    {
        if (_queryingMonster is not { } asked || asked.userId != formation.userId || asked.formationId != formation.id) return;
        _queryingMonster = null;
        showMonster(formation, asked.index);
    }

    static void showMonster(SiegeFormation formation, int index)
    {
        if (formation.team.members.ElementAtOrDefault(index) is { } monster) View.open(WINDOW_ID.MONSTER_DETAIL, new PlacedMonster(monster, MONPLACE.FORMATION));
    }

    /// <summary>Whoever holds a keep can attack those beside it.</summary>
    static void keepUpdateHandler(Keep keep)
    {
        if (Runtime.siege?.warInfo is not { } war) return;
        keep.setDirty();
        foreach (int id in DBC.siegeLinks.GetValueOrDefault(keep.keepId)?.linkKeeps ?? [])
        {
            if (id == 0 || war.getKeep(id) is not { } linked) continue;
            linked.setDirty();
            sys.dispatch(SiegeNotification.KEEP_STATUS_UPDATE, linked);
        }
    }

    static void onKeepRebuilded(Keep keep)
    {
        keepUpdateHandler(keep);
        sys.dispatch(SiegeNotification.KEEP_STATUS_UPDATE, keep);
        tell(DBC.siegeConstants.keepBuildCompleteEvent, keep);
    }

    static void onKeepWarning(Keep keep) => tell(DBC.siegeConstants.keepEmptyWarningEvent, keep);
    static void tell(SIEGE_EVENT news, Keep keep) => Runtime.chat.add(new runtime.chat.SiegeMessage(news, keep));
}
