/*
 * Runs a festival's battle window with two tabs: a row of linear battles, handled here, and
 * another kind that subclasses supply through other, showOther and updateCountdown. Opening lists
 * the battles the player may enter, fills the other tab, picks the tab to show and then selects
 * the newest battle. That selection goes through onDiffSelected, which sets curLinearId; the start
 * button and the reward list both work from it. A timer calls updateCountdown until the window
 * closes.
 */
using dbc;
using runtime.common;
using runtime.festival;
using runtime.user;

/// <summary>The battles of a festival: a row of them, each of which opens the next, and one of another kind.</summary>
public abstract class FestivalBattleWindow : WindowBase
{
    const int chestOfFestival = (int)commdef.CHEST_TYPE.CHEST_FESTIVAL;

    [Part] protected RadioButton linearTab;
    [Part] Node linearGroup;
    [Part] Text linearTitleLabel, linearDescLabel;
    [Part] Button difficultyBtn, linearStartBtn, movieBtn;
    [Part] DataListVirtual difficultyList, linearRewardList;

    /// <summary>
    /// The last listed battle still to be cleared; 0 after updateLinear has found none.
    /// </summary>
    int newestLinearId = -1;

    protected FestivalVO? festival => Runtime.festival?.getFestival(shownFestival);
    /// <summary>
    /// Stays -1 until a row is selected, and is kept between openings, so selectNewest can return
    /// to it.
    /// </summary>
    protected int curLinearId { get; private set; } = -1;

    protected abstract int shownFestival { get; }
    protected abstract IEnumerable<int> linearBattles { get; }

    /// <summary>The other kind of battle has a tab of its own.</summary>
    protected abstract (RadioButton tab, Node group) other { get; }
    /// <summary>Whether it is shown first, after the battle that the player comes from.</summary>
    protected abstract bool beginsWithOther(int? battle);
    protected abstract void showOther();
    protected abstract void updateCountdown();

    /// <summary>How many kinds of support stay at home; each of them brings a chest.</summary>
    protected virtual int sparedSupports => 0;
    /// <summary>Another battle of the row was chosen.</summary>
    protected virtual void onLinearChosen() { }

    protected override void onAwake()
    {
        base.onAwake();
        difficultyList.type = LIST_SELECT_TYPE.ONE_SELECT;
        difficultyList.onSelect = onDiffSelected;
        difficultyBtn.onClick = () => difficultyList.popup(difficultyBtn);
        linearRewardList.onClick = index => View.open(WINDOW_ID.ITEMHELP, linearRewardList.datas![index]);
        linearStartBtn.onClick = () => prepare(Runtime.festival.getBattle(curLinearId));
        movieBtn.onClick = onWatchMovie;
        linearTab.onClick = showLinear;
        // This runs inside the base onAwake, before the subclass's own set-up, so other must
        // already give its tab here.
        other.tab.onClick = showOtherGroup;
    }

    protected override void onOpen()
    {
        // The list must be filled before selectNewest, which looks for its target among the rows.
        updateLinear();
        showOther();
        if (beginsWithOther(initParam as int?)) showOtherGroup();
        else showLinear();
        selectNewest();
        movieBtn.node.active = festival?.template.movie > 0;
        // Cancelling first keeps a repeated opening from adding a second countdown.
        cancel(updateCountdown);
        every(0, 1, updateCountdown);
    }

    protected override void afterOpen()
    {
        // The window stays open just for a festival that exists and has not ended; otherwise the
        // blocks are lifted and it closes itself.
        if (festival is not (null or { endTime.expired: true })) return;
        unblockAll();
        Close();
    }

    protected override void onClose() => cancel(updateCountdown);

    protected static void prepare(FestivalBattleVO? battle)
    {
        // A battle without runtime data arrives as null, and the click then does nothing.
        if (battle != null) View.open(WINDOW_ID.PREFESTIVAL, battle);
    }

    void showLinear() => choose(isLinear: true);
    protected virtual void showOtherGroup() => choose(isLinear: false);

    void choose(bool isLinear)
    {
        (linearTab.selected, other.tab.selected) = (isLinear, !isLinear);
        (linearGroup.active, other.group.active) = (isLinear, !isLinear);
    }

    /// <summary>Only what the player may enter is listed.</summary>
    protected void updateLinear()
    {
        newestLinearId = 0;
        List<FestivalBattleTemplate> open = [];
        // Ids without a row in the table come out as null and are dropped by OfType.
        foreach (var row in linearBattles.Select(DBC.festivalBattles.GetValueOrDefault).OfType<FestivalBattleTemplate>())
        {
            // A battle with a prerequisite is listed once that one is cleared. With battles 1, 2
            // and 3, each requiring the one before, and just 1 cleared, the list is 1 and 2, and
            // the newest is 2.
            if (row.requireClear > 0 && Runtime.festival?.getBattle(row.requireClear) is not { linearInfo.cleared: true }) continue;
            open.Add(row);
            if (Runtime.festival?.getBattle(row.id) is { linearInfo.cleared: false }) newestLinearId = row.id;
        }
        difficultyList.fill(open);
    }

    void selectNewest()
    {
        if (difficultyList.isEmpty) return;
        // With everything cleared, the battle chosen last is taken again; if the target is not in
        // the list, the last row is.
        int target = newestLinearId > 0 ? newestLinearId : curLinearId;
        int place = difficultyList.datas!.Index().Where(row => row.Item is FestivalBattleTemplate battle && battle.id == target).Select(static row => row.Index)
            .DefaultIfEmpty(difficultyList.length - 1).First();
        difficultyList.setSelectIndexMute(place);
        // Called by hand so that the labels, curLinearId and the rewards follow the row set just
        // before.
        onDiffSelected(place);
    }

    void onDiffSelected(int index)
    {
        View.hidePopui();
        if (difficultyList.datas?.ElementAtOrDefault(index) is not FestivalBattleTemplate row) return;
        curLinearId = row.id;
        difficultyBtn.label = row.subName;
        (linearTitleLabel.text, linearDescLabel.text) = (row.name, strutil.format(row.description));
        // The hook must run before the rewards are built, because a subclass may refresh there
        // what sparedSupports counts.
        onLinearChosen();
        checkLinearReward();
    }

    public void checkLinearReward()
    {
        if (!DBC.festivalLinearBattles.TryGetValue(curLinearId, out var battle)) return;
        UserItem chest(int count, string hint = "") =>
            new() { type = USER_ITEM_TYPE.CHEST, param = chestOfFestival, param2 = battle.lootChest.id, count = count, hint = hint };
        // The loot chest has count 0 and carries its range as a hint, such as "1~3" for a minimum
        // of 1 and a maximum of 3; spared supports add a second chest entry with a real count.
        List<object> rewards = [new UserCurrency { type = CURRENCY_TYPE.FESTIVAL_POINT, id = festival?.id ?? 0, count = battle.lootPoint },
            chest(0, $"{battle.lootChest.min}~{battle.lootChest.max}")];
        if (sparedSupports > 0) rewards.Add(chest(sparedSupports));
        linearRewardList.fill(rewards);
    }

    void onWatchMovie()
    {
        if (festival is not { template.movie: > 0 and var movie }) return;
        View.open(WINDOW_ID.CONFIRM, new ConfirmData
        {
            content = strutil.param(DBC.text.watch_movie_n_confirm, DBC.movies[movie].name),
            onYes = Handler.make(() => View.open(WINDOW_ID.VIDEO, new MoviePlaybackData { id = movie }))
        });
    }
}
