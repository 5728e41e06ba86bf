/*
 * Lets a mentor pick a pupil from a list and a rune from a separate chooser, then dispatches both
 * ids as a gift. updateRuneInfo alone derives what is visible from curRune and the cooldown; a
 * clock calls it repeatedly while the window is open, and choosing or clearing a rune calls it at
 * once. The pupil is kept apart in curMentee and is checked only on sending.
 */
using runtime.common;
using runtime.rune;
using runtime.social;
using runtime.user;

/// <summary>A mentor gives one of his pupils a rune. Then he has to wait for some days.</summary>
public sealed class WindowSendrune : WindowBase
{
    [Part] DataListVirtual menteeList;
    [Part] Button sendBtn, selectBtn, backBtn;
    [Part] Text cooldownLabel;
    [Part] Node cooldownGroup;
    [Part] Box runeAnchor;

    PanelRune runePanel;
    SocialPlayer? curMentee;
    Rune? curRune;
    int clock;

    protected override void onAwake()
    {
        base.onAwake();
        menteeList.onSelect = onListSelect;
        (selectBtn.onClick, sendBtn.onClick) = (onSelectClick, onSendClick);
        // Only hides the panel; curRune is cleared through onPanelHide. The lambda reads runePanel
        // when clicked, so it may be set before the panel exists.
        backBtn.onClick = () => runePanel.hide();
        runePanel = PanelBase.create<PanelRune>("panel_rune", runeAnchor);
        (runePanel.cantOperate, runePanel.onPanelHide) = (true, onClearRune);
    }

    protected override void onOpen()
    {
        updateMentees();
        menteeList.selectedIndex = -1;
        clock = UIClock.repeat(0, 1, -1, updateRuneInfo);
        sys.listen(RuneEvent.SELECT, onSelectRune);
    }

    protected override void onClose()
    {
        (curRune, curMentee) = (null, null);
        // Otherwise the clock would go on calling updateRuneInfo for a closed window.
        UIClock.clear(clock);
    }

    public void updateMentees()
    {
        List<SocialPlayer> mentees = Runtime.social == null ? [] : [.. Runtime.social.mentees.Values];
        mentees.Sort(PlayerData.compare);
        menteeList.fill(mentees);
    }

    public void updateMentee(SocialPlayer player) => menteeList.update(player);

    /// <summary>
    /// An index of -1, or one past the end, means no pupil, so datas is read only with a valid
    /// index.
    /// </summary>
    void onListSelect(int index) => curMentee = index >= 0 && index < menteeList.length ? menteeList.datas![index] as SocialPlayer : null;

    static void onSelectClick()
    {
        var wanted = new RuneChooseData { isGift = true };
        wanted.setLevel(DBC.socialConstants.giveRuneLevel);
        wanted.setStar(DBC.socialConstants.giveRuneStar);
        wanted.setQuality(DBC.socialConstants.giveRuneQuality);
        View.open(WINDOW_ID.RUNE_CHOOSE, wanted);
    }

    void onSelectRune(Rune rune)
    {
        curRune = rune;
        updateRuneInfo();
    }

    void onClearRune()
    {
        curRune = null;
        updateRuneInfo();
    }

    void updateRuneInfo()
    {
        // Without social data the controls keep their last state.
        if (Runtime.social is not { giftCooldown: var cooldown }) return;
        bool canGive = cooldown.expired;
        cooldownGroup.active = !canGive;
        cooldownLabel.text = timeutil.D_H_M(cooldown.remainSecond);
        (sendBtn.node.active, selectBtn.node.active) = (canGive && curRune != null, canGive && curRune == null);
        bool shows = backBtn.node.active = sendBtn.node.active;
        // The clock comes here again and again, so the panel is touched only on a change. If rune
        // A is shown and curRune becomes B, the visibility agrees but the data differ, and
        // showRune runs.
        if (shows == runePanel.visible && (!shows || runePanel.data == curRune)) return;
        runePanel.visible = shows;
        if (shows) runePanel.showRune(curRune!);
    }

    void onSendClick()
    {
        // A rune can be chosen before a pupil, so a missing pupil is reported here.
        if (curMentee == null) View.open(WINDOW_ID.ALERT, DBC.text.gift_no_target);
        else if (curRune != null) sys.dispatch(SocialEvent.MENTOR_GIFT, curMentee.id, curRune.id);
    }
}
