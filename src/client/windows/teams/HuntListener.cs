namespace module.listener;

/// <summary>What all windows hear that put a team together against the game.</summary>
public abstract class HuntListener : ListenerBase
{
    protected static void follow(HuntWindow view)
    {
        sys.listen(PrepareEvent.REFRESH_LIST, view.refreshList);
        sys.listen(PrepareEvent.REFRESH_LAYOUT, view.refreshLayout);
        sys.listen(PrepareEvent.WALKTHROUGH_COPY, view.copyTeam);
        sys.listen(MonsterNotification.REFRESH_AID, view.onAidRefresh);
        sys.listen(MonsterNotification.UPDATE_AID, view.updateAid);
        sys.listen(MonsterNotification.UPDATE, view.updateMonster);
        sys.listen(MonsterNotification.AI_SETTED, view.monsterAiChanged);
        sys.listen(UserNotification.UPDATE, view.updateFigures);
        // A card may end while the player still chooses.
        sys.listen(UserNotification.BUFF_UPDATE, view.updateFigures);
    }

    protected static void follow(FarmWindow view)
    {
        follow((HuntWindow)view);
        sys.listen(PrepareEvent.REFRESH_REPEAT, view.updateRepeat);
    }
}
