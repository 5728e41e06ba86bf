/*
 * Shows defences on one tab and attacks on the other. Opened without a SiegeMember, it is the
 * player's own placement, with the tabs hidden and editing allowed outside a war; with one, it
 * displays that mate and also queries his attacks. onTabChange picks the list to fill, and
 * updateStatus then sets the buttons and the decoration of the defence rows. Later notifications
 * redraw a tab only while it is the current one.
 */
using runtime.monster;
using runtime.siege;
using STATUS = SiegeForminfoRenderer.STATUS;

/// <summary>The player's defences, which he can change between sieges, or those of a mate with what he has attacked.</summary>
public sealed class WindowSiegeforms : WindowBase
{
    /// <summary>
    /// The values are cast to and from the index of tabArea, so their order has to match that of
    /// the tabs.
    /// </summary>
    public enum TAB_TYPE { DEFENSE, OFFENSE }

    const int logPause = 10;

    [Part] AreaTab tabArea;
    [Part] Text titleLabel, nameLabel, levelLabel, officialLabel, cantModifyLabel;
    [Part] TierStar tierStar;
    [Part] HorizontalGroup nameGroup;
    [Part] DataListVirtual offenseList, defenseList;
    [Part] ScrollView offenseScroller, defenseScroller;
    [Part] Text offenseEmptyLabel, defenseEmptyLabel;
    [Part] ToggleButton deleteBtn;
    [Part] Button createBtn;

    TAB_TYPE curType;
    /// <summary>The player looks after his own defences.</summary>
    bool isPlacement;
    SiegeMember? _member;
    long userId;

    protected override void onAwake()
    {
        base.onAwake();
        tabArea.onChange = tab => onTabChange((TAB_TYPE)tab);
        // decorateAll in updateStatus uses the same name, so the two have to be changed together.
        defenseList.registerDeco(["status"]);
        createBtn.onClick = onCreate;
        deleteBtn.onClick = updateStatus;
    }

    protected override void onOpen()
    {
        // Mode and owner are settled before a tab is chosen, because onTabChange and the lists
        // read them.
        _member = initParam as SiegeMember;
        isPlacement = _member == null;
        userId = _member?.id ?? Runtime.user.id;
        tabArea.node.active = !isPlacement;
        tabArea.selectIndex = (int)TAB_TYPE.DEFENSE;
        if (_member != null) queryOffenseLog(_member);
        showOwner();
    }

    protected override void onClose()
    {
        show(defenseList, []);
        show(offenseList, []);
        deleteBtn.selected = false;
    }

    void showOwner()
    {
        if (Runtime.guild?.getMember(userId) is not { } member)
        {
            View.prompt(DBC.text.leaved_member);
            return;
        }
        (nameLabel.text, levelLabel.text) = (member.name, strutil.param(DBC.text.lv_n, member.level));
        tierStar.setTier(member.arenaTier);
        officialLabel.text = DBC.getDefname(DEFNAMES.GUILD_OFFICIAL, (int)member.official);
        nameGroup.layout();
    }

    static void show(DataListVirtual list, IReadOnlyList<object> rows)
    {
        list.fill(rows);
    }

    void onTabChange(TAB_TYPE tab)
    {
        curType = tab;
        bool isDefense = tab == TAB_TYPE.DEFENSE;
        titleLabel.text = isPlacement ? DBC.text.defense_placement : isDefense ? DBC.text.defense_info : DBC.text.offense_info;
        (defenseScroller.node.active, offenseScroller.node.active) = (isDefense, !isDefense);
        if (isDefense) showDefenses();
        else showOffenses();
        (isDefense ? defenseList : offenseList).scrollTo(0);
    }

    void showDefenses()
    {
        // A mate is looked up again by id instead of being taken from _member, so a redraw uses
        // the current member data. A missing siege, member or defenser gives an empty list.
        show(defenseList, isPlacement ? Runtime.siege?.myFormation.list ?? [] : Runtime.siege?.getMember(userId)?.defenser?.formations ?? (IReadOnlyList<object>)[]);
        (defenseEmptyLabel.node.active, offenseEmptyLabel.node.active) = (defenseList.length == 0, false);
        updateStatus();
    }

    void showOffenses()
    {
        // In the player's own placement _member is null, and the list stays empty.
        show(offenseList, _member?.attackRecord.logs ?? []);
        (defenseEmptyLabel.node.active, offenseEmptyLabel.node.active) = (false, offenseList.length == 0);
    }

    /// <summary>What can be done with the defences: nothing while a siege is on, and with those of others.</summary>
    void updateStatus()
    {
        // Own defences during a war get CANT_MODIFY and the label that says so; a mate's get
        // CANT_MODIFY without the label. Outside a war the delete toggle switches own rows between
        // NORMAL and DELETE and hides the create button while it is on.
        bool canModify = isPlacement && !Runtime.siegeInWar;
        deleteBtn.node.active = canModify;
        createBtn.node.active = canModify && !deleteBtn.selected;
        cantModifyLabel.node.active = isPlacement && !canModify;
        defenseList.decorateAll("status", (int)(!canModify ? STATUS.CANT_MODIFY : deleteBtn.selected ? STATUS.DELETE : STATUS.NORMAL));
    }

    static void queryOffenseLog(SiegeMember member)
    {
        // The pause is restarted before the query goes out, so opening the same mate again before
        // it expires sends no second one.
        if (!member.attackRecord.queryTimeout.expired) return;
        member.attackRecord.queryTimeout.reset(logPause);
        sys.dispatch(SiegeEvent.QUERY_OFFENSE_LOG, member.id);
    }

    public void updateDefenses()
    {
        if (curType == TAB_TYPE.DEFENSE) showDefenses();
    }

    /// <summary>
    /// The parameter hides the field of the same name, hence this.userId. An answer about somebody
    /// else, or one that comes while the defences are in front, draws nothing; onTabChange reads
    /// the logs later.
    /// </summary>
    public void offenseLogRetrieved(long userId)
    {
        if (curType == TAB_TYPE.OFFENSE && userId == this.userId) showOffenses();
    }

    /// <summary>
    /// Old rows are removed on either tab, but the empty label may appear only on the offence tab,
    /// or it would show among the defences.
    /// </summary>
    public void showOffenseError(string text)
    {
        View.prompt(text);
        show(offenseList, []);
        offenseEmptyLabel.node.active = curType == TAB_TYPE.OFFENSE;
    }

    public void updateMonster(Monster monster)
    {
        if (monster.id > 0) defenseList.refresh();
    }

    static void onCreate()
    {
        int most = DBC.siegeConstants.userFormationCount;
        // Without a siege the count is null and the comparison false, so the placement window is
        // not opened.
        if (Runtime.siege?.myFormation.list.Count < most) View.open(WINDOW_ID.SIEGEPLACEMENT);
        else View.prompt(strutil.param(DBC.text.siege_formation_max, most));
    }
}
