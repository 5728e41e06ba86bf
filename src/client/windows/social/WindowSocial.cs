/*
 * Fills the tabs for friends, pupils, the mentor, requests with proposals, and quests from
 * Runtime.social. Choosing a tab first cancels a removal in progress and then refills that tab;
 * the public refresh methods let notifications refill lists at other times. Newbies get the mentor
 * tab, others the pupil and quest tabs, and refreshMentor and refreshMentee test the same
 * condition. Hints on the tabs are computed separately in refreshHint, so a change of data needs
 * both calls where it affects both.
 */
using runtime.common;
using runtime.social;
using runtime.user;

/// <summary>Friends, pupils and the mentor, who asks and who was asked, and what mentors can do.</summary>
public sealed class WindowSocial : ChatWindow
{
    const int friendTab = 0, menteeTab = 1, mentorTab = 2, requestTab = 3, questTab = 4;
    const string status = "status";

    [Part] AreaTab tabs;
    [Part] Box[] pages;
    [Part] Text friendCountLabel, menteeCountLabel, mentorCountLabel, levelLabel, maxLevelLabel;
    [Part] DataListVirtual friendList, menteeList, mentorList, questList;
    [Part] DataList requestList, proposalList;
    [Part] ToggleButton friendRemoveBtn, menteeRemoveBtn, mentorRemoveBtn;
    [Part] Button giftBtn, searchBtn, deleteBtn;
    [Part] Node friendEmpty, menteeEmpty, mentorEmpty, requestEmpty, proposalEmpty;
    [Part] Progresser levelBar;

    /// <summary>
    /// Read anew at each access. While it is null, the refresh methods leave the display as it was.
    /// </summary>
    static Data? data => Runtime.social;
    static bool isNewbie => Runtime.user.isNewbie();

    protected override void onAwake()
    {
        base.onAwake();
        tabs.onChange = onTabSelect;
        tabs.tabObjects = pages;
        foreach (var (button, list) in removals)
        {
            list.registerDeco([status]);
            // button and list are new variables in each round of the loop, so each handler keeps
            // its own pair.
            button.onClick = () => toggleRemove(button, list);
        }
        searchBtn.onClick = onSearchPlayer;
        deleteBtn.onClick = onDeleteClick;
        giftBtn.onClick = static () => View.open(WINDOW_ID.SEND_RUNE);
    }

    (ToggleButton button, DataListVirtual list)[] removals => [(friendRemoveBtn, friendList), (menteeRemoveBtn, menteeList), (mentorRemoveBtn, mentorList)];

    protected override void onOpen()
    {
        initChat();
        tabs.hideIndexes(isNewbie ? [questTab, menteeTab] : [mentorTab]);
        // The friend tab is hidden for nobody, so it can be selected for newbies and mentors
        // alike.
        tabs.selectIndex = friendTab;
        updateUser();
    }

    protected override void afterOpen() => refreshHint();
    protected override void onClose() => cancelOperation();

    /// <summary>Only its button leads out of here.</summary>
    public override void Escape() { }

    void onTabSelect(int index)
    {
        // Comes before the refill, so that no list stays in removal mode after the player has left
        // its tab.
        cancelOperation();
        switch (index)
        {
            case friendTab: refreshFriend(); break;
            case menteeTab: refreshMentee(); break;
            case mentorTab: refreshMentor(); break;
            case requestTab: refreshRequest(); refreshProposal(); break;
            case questTab: refreshQuest(); break;
        }
    }

    /// <summary>
    /// Sorts a copy and leaves the source alone. With no players the empty note is shown and the
    /// remove button hidden; with one or more it is the other way round.
    /// </summary>
    static void show(DataListVirtual list, IEnumerable<SocialPlayer> players, ToggleButton remove, Node empty)
    {
        List<SocialPlayer> sorted = [.. players];
        sorted.Sort(PlayerData.compare);
        list.fill(sorted);
        (remove.node.active, empty.active) = (sorted.Count > 0, sorted.Count == 0);
    }

    public void refreshFriend()
    {
        if (data == null) return;
        show(friendList, data.friends.Values, friendRemoveBtn, friendEmpty);
        friendCountLabel.text = $"{data.friends.Count}/{DBC.socialConstants.friendMaxCount}";
    }

    public void refreshMentee()
    {
        // Notifications call this for newbies too, whose pupil tab is hidden, so there is nothing
        // to fill.
        if (data == null || isNewbie) return;
        show(menteeList, data.mentees.Values, menteeRemoveBtn, menteeEmpty);
        menteeCountLabel.text = $"{data.mentees.Count}/{DBC.socialConstants.menteeMaxCount}";
        giftBtn.node.active = data.mentees.Count > 0;
    }

    public void refreshMentor()
    {
        if (data == null || !isNewbie) return;
        // The one mentor becomes a list of one or none, so that the shared method can show him.
        // The label then reads 1/1 or 0/1.
        show(mentorList, data.mentor is { } mentor ? [mentor] : [], mentorRemoveBtn, mentorEmpty);
        mentorCountLabel.text = $"{mentorList.length}/1";
    }

    public void refreshRequest() => show(requestList, requestEmpty, data?.menteeRequests, data?.friendRequests);
    public void refreshProposal() => show(proposalList, proposalEmpty, data?.menteeProposals, data?.friendProposals);

    /// <summary>
    /// Merges the pupil and friend entries into one sorted list. The dictionaries are null only
    /// when there is no social data, and then nothing changes.
    /// </summary>
    void show(DataList list, Node empty, Dictionary<long, SocialBrief>? lessons, Dictionary<long, SocialBrief>? friends)
    {
        if (lessons == null || friends == null) return;
        List<SocialBrief> rows = [.. lessons.Values, .. friends.Values];
        rows.Sort(SocialBrief.compare);
        list.fill(rows);
        empty.active = rows.Count == 0;
        // data cannot be null here, since both dictionaries came from it. The count does not
        // depend on which list is being filled, so requests and proposals give the button the same
        // state.
        deleteBtn.node.active = data!.friendRequests.Count + data.friendProposals.Count > 0;
    }

    void refreshQuest()
    {
        if (data == null) return;
        questList.fill(data.getQuests());
    }

    public void updatePlayer(SocialPlayer player)
    {
        // The same player may stand in more than one list, so each of the three is told.
        foreach (var (_, list) in removals) list.update(player);
    }

    /// <summary>When one is over, the next of its kind takes its place.</summary>
    public void updateQuest(SocialQuestVO quest)
    {
        if (quest.isEnd()) refreshQuest();
        else questList.update(quest);
    }

    static void toggleRemove(ToggleButton button, DataListVirtual list)
    {
        // An empty list offers nothing to remove, so the button is switched off before its state
        // chooses the decoration.
        if (list.length == 0) button.selected = false;
        list.decorateAll(status, (int)(button.selected ? RENDERER_STATUS.DELETE : RENDERER_STATUS.INFO));
    }

    void cancelOperation()
    {
        foreach (var (button, list) in removals)
        {
            button.selected = false;
            list.clearDecorate();
        }
    }

    public void updateUser()
    {
        var user = Runtime.user;
        bool isTop = user.level >= DBC.userMaxLevel;
        levelLabel.text = strutil.param(DBC.text.lv_n, user.level);
        // The cast keeps the fraction: level 30 of 60 gives 0.5, where whole numbers would give 0.
        // From the highest level on, the bar is simply full.
        levelBar.percentage = isTop ? 1 : (float)user.level / DBC.userMaxLevel;
        // When the lessons are over there is nothing more to count.
        maxLevelLabel.node.active = isTop && isNewbie;
        // The end is maxLevelUtc plus the granted days, and the current time is taken off. With 7
        // days granted and 2 gone by, 5 days in seconds go to timeutil.D.
        maxLevelLabel.text = strutil.param(DBC.text.mentee_ends_in,
            timeutil.D(user.maxLevelUtc + DBC.socialConstants.newbieDayAfterMaxLevel * timeutil.DAY_SECOND - Runtime.time.utc));
    }

    public void refreshHint()
    {
        if (data == null) return;
        // This hint is a real count: 2 friend requests and 1 pupil request give 3. The others are
        // only on or off, as 1 or 0.
        tabs.setHint(requestTab, data.friendRequests.Count + data.menteeRequests.Count);
        // The mentor tab is what a pupil sees, so it asks for the mentee's energy; the pupil tab
        // below asks for the mentor's.
        tabs.setHint(mentorTab, data.hasMenteeEnergy() ? 1 : 0);
        tabs.setHint(menteeTab, data.hasMentorEnergy() ? 1 : 0);
        tabs.setHint(questTab, data.hasReward() ? 1 : 0);
    }

    /// <summary>
    /// The name is dispatched only when the player confirms the input.
    /// </summary>
    static void onSearchPlayer() => View.open(WINDOW_ID.NAME, new InputData
    {
        prompt = DBC.text.enter_player_name, title = DBC.text.player_name_search, checkInvalidChar = false, charLimit = DBC.guildConstants.nameLength, canClose = true,
        onYes = static name => sys.dispatch(UserEvent.QUERY_ID, name),
    });

    /// <summary>
    /// Nothing is cleared until the player has confirmed.
    /// </summary>
    static void onDeleteClick() => View.open(WINDOW_ID.CONFIRM,
        new ConfirmData { content = DBC.text.delete_all_request_confirm, onYes = Handler.make(static () => sys.dispatch(SocialEvent.CLEAR_REQUEST)) });
}
