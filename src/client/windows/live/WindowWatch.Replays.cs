using pb_rtawatch;
using runtime.common;
using runtime.rta;
using runtime.rtawatch;

/// <summary>Duels that are over: the best, those of one player or of many, and those of one kind of monster.</summary>
public sealed partial class WindowWatch
{
    /// <summary>So many players need a second row.</summary>
    const int manyFollowed = 8;

    REPLAY_SOURCE[] replaySources = [REPLAY_SOURCE.RS_RECOMMEND];
    /// <summary>What was chosen, and what was asked for: a single player of those who are followed is asked for as any other.</summary>
    REPLAY_SOURCE curReplaySource, queryReplaySource;
    long curReplayUserId;
    int selectMonster;
    List<ReplaySourceUser> followed = [];

    void onReplayTypeChange(int index)
    {
        if (View.isPoping) View.hidePopui();
        replayTypeList.setSelectIndexMute(index);
        curReplaySource = replaySources[index];
        name(replayTypeBtn, DBC.getDefname(DEFNAMES.RTA_REPLAY_SOURCE, curReplaySource));
        if (curTab != TAB_TYPE.REPLAY) return;
        queryReplaySource = curReplaySource;
        (subTypeBtn.node.active, monsterBtn.node.active) = (curReplaySource == REPLAY_SOURCE.RS_FAVORATE, curReplaySource == REPLAY_SOURCE.RS_MONSTER);
        unfollowBtn.node.active = curReplaySource == REPLAY_SOURCE.RS_FAVORATE;
        if (curReplaySource == REPLAY_SOURCE.RS_USER) curReplayUserId = Runtime.user.id;
        if (curReplaySource == REPLAY_SOURCE.RS_FAVORATE) offerFollowed();
        else queryReplay();
    }

    void offerFollowed()
    {
        followed = [new() { userId = 0, name = DBC.text.all },
            .. (Runtime.rtawatch.favoratePlayers ?? []).Select(static player => new ReplaySourceUser { userId = player.id, name = player.name })];
        followerList.rowCount = followed.Count < manyFollowed ? 1 : 2;
        followerList.fill([.. followed.Select(static player => player.name)]);
        onSubtypeChange(0);
    }

    void onSubtypeChange(int index)
    {
        if (View.isPoping) View.hidePopui();
        followerList.setSelectIndexMute(index);
        var player = followed[index];
        name(subTypeBtn, player.name);
        (queryReplaySource, curReplayUserId) = (player.userId == 0 ? REPLAY_SOURCE.RS_FAVORATE : REPLAY_SOURCE.RS_USER, player.userId);
        queryReplay();
    }

    void queryReplay()
    {
        if (curTab != TAB_TYPE.REPLAY) return;
        if (queryReplaySource == REPLAY_SOURCE.RS_USER) sys.dispatch(RTAEvent.GET_REPLAY_LIST_BY_USER, curReplayUserId);
        else if (queryReplaySource == REPLAY_SOURCE.RS_MONSTER) sys.dispatch(RTAEvent.GET_REPLAY_LIST_BY_MONSTER, selectMonster);
        else sys.dispatch(RTAEvent.GET_REPLAY_LIST_BY_TYPE, queryReplaySource);
    }

    /// <summary>A slow answer may be about something else than what is shown by now.</summary>
    public void updateReplays(RTAReplaysCache cache)
    {
        if (cache.source != queryReplaySource || cache.source == REPLAY_SOURCE.RS_MONSTER && cache.monsterTemplateId != selectMonster
            || cache.source == REPLAY_SOURCE.RS_USER && cache.userId != curReplayUserId) return;
        replayList.fill(cache.list);
        curCountdown = cache.cooldown;
        emptyReplayLabel.active = cache.list.Count == 0;
    }

    void showMonselect() => View.open(WINDOW_ID.MONSELECT, new MonsterSelectData { defaultMonsterId = selectMonster, onSelect = onMonsterSelect });

    void onMonsterSelect(int templateId)
    {
        showMonster(templateId);
        sys.dispatch(RTAEvent.GET_REPLAY_LIST_BY_MONSTER, selectMonster);
    }

    /// <param name="templateId">0 for none.</param>
    void showMonster(int templateId)
    {
        selectMonster = templateId;
        (monsterLabel.text, monsterLabel.color) = DBC.monsters.TryGetValue(templateId, out var kind) ? (kind.name, Config.color.getSchoolTextColor(kind.school))
            : (DBC.text.select, Config.color.white);
    }
}
