using pb_rtawatch;
using runtime.rtawatch;

/// <summary>Whom to watch: players who fight before an audience, and duels that are over.</summary>
public sealed partial class WindowWatch : WindowBase
{
    public enum TAB_TYPE { SPECTATE, REPLAY }

    [Part] AreaTab tabArea;
    [Part] Node livePage, replayPage;
    [Part] Button refreshBtn, unfollowBtn, spectateTypeBtn, replayTypeBtn, subTypeBtn, monsterBtn;
    [Part] DataListVirtual spectateTypeList, broadcastList, replayTypeList, followerList, replayList;
    [Part] Text monsterLabel;
    [Part] Node emptySpectateLabel, emptyReplayLabel;

    TAB_TYPE curTab;
    LIVE_SOURCE curLiveSource;
    LIVE_SOURCE[] liveSources = [LIVE_SOURCE.LS_RECOMMEND];
    Countdown? curCountdown;

    protected override void onAwake()
    {
        base.onAwake();
        tabArea.onChange = onTabSelect;
        spectateTypeBtn.onClick = () => spectateTypeList.popup(spectateTypeBtn);
        replayTypeBtn.onClick = () => replayTypeList.popup(replayTypeBtn);
        subTypeBtn.onClick = () => followerList.popup(subTypeBtn);
        spectateTypeList.onClick = onSpectateTypeChange;
        replayTypeList.onClick = onReplayTypeChange;
        followerList.onClick = onSubtypeChange;
        monsterBtn.onClick = showMonselect;
        refreshBtn.onClick = onRefreshClicked;
        unfollowBtn.onClick = static () => View.open(WINDOW_ID.UNFOLLOW);
    }

    protected override void onOpen()
    {
        bool inGuild = Runtime.guild?.inGuild == true;
        liveSources = inGuild ? [LIVE_SOURCE.LS_RECOMMEND, LIVE_SOURCE.LS_FAVORATE, LIVE_SOURCE.LS_GUILD] : [LIVE_SOURCE.LS_RECOMMEND, LIVE_SOURCE.LS_FAVORATE];
        replaySources = inGuild ? [REPLAY_SOURCE.RS_RECOMMEND, REPLAY_SOURCE.RS_USER, REPLAY_SOURCE.RS_FAVORATE, REPLAY_SOURCE.RS_GUILD, REPLAY_SOURCE.RS_MONSTER]
            : [REPLAY_SOURCE.RS_RECOMMEND, REPLAY_SOURCE.RS_USER, REPLAY_SOURCE.RS_FAVORATE, REPLAY_SOURCE.RS_MONSTER];
        spectateTypeList.offer(liveSources, liveSources[0], DEFNAMES.RTA_LIVE_SOURCE);
        replayTypeList.offer(replaySources, replaySources[0], DEFNAMES.RTA_REPLAY_SOURCE);
        broadcastList.fill([]);
        replayList.fill([]);
        showMonster(0);
        tabArea.selectIndex = 0;
    }

    protected override void onStackChanged() => tabArea.node.active = isFront();

    void onTabSelect(int tab)
    {
        curTab = (TAB_TYPE)tab;
        (livePage.active, replayPage.active) = (curTab == TAB_TYPE.SPECTATE, curTab == TAB_TYPE.REPLAY);
        if (curTab == TAB_TYPE.SPECTATE) onSpectateTypeChange(0);
        else onReplayTypeChange(0);
    }

    static void name(Button button, string text) => button.node.below<Text>().First().text = text;

    void onSpectateTypeChange(int index)
    {
        if (View.isPoping) View.hidePopui();
        spectateTypeList.setSelectIndexMute(index);
        curLiveSource = liveSources[index];
        name(spectateTypeBtn, DBC.getDefname(DEFNAMES.RTA_LIVE_SOURCE, curLiveSource));
        if (curTab != TAB_TYPE.SPECTATE) return;
        unfollowBtn.node.active = curLiveSource == LIVE_SOURCE.LS_FAVORATE;
        sys.dispatch(RTAEvent.GET_LIVE_LIST, curLiveSource);
    }

    public void updateLives(RTALivesCache cache)
    {
        if (cache.source != curLiveSource) return;
        broadcastList.fill(cache.list);
        curCountdown = cache.cooldown;
        emptySpectateLabel.active = cache.list.Count == 0;
    }

    public void onFavChange()
    {
        broadcastList.refresh();
        replayList.refresh();
    }

    void onRefreshClicked()
    {
        if (curCountdown == null) return;
        if (!curCountdown.expired) View.prompt("Cooldown: " + curCountdown.remainSecondF.ToString("F1", System.Globalization.CultureInfo.InvariantCulture));
        else if (curTab == TAB_TYPE.REPLAY) queryReplay();
        else sys.dispatch(RTAEvent.GET_LIVE_LIST, curLiveSource);
    }
}
