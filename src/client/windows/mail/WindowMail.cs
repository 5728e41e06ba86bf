using runtime.mail;

/// <summary>Letters, chests that are still closed, and the notices of the server.</summary>
public sealed class WindowMail : WindowBase
{
    [Part] AreaCurrency currencyArea;
    [Part] AreaTab tabs;
    [Part] Box letterGroup, noticeGroup, blocker;
    [Part] DataListVirtual letterList;
    [Part] DataList noticeList;
    [Part] Text letterEmpty, noticeEmpty;

    readonly NoticeBoard board = new();
    PanelNotice panel;

    protected override void onAwake()
    {
        base.onAwake();
        panel = PanelBase.createModal<PanelNotice>("panel_notice", node);
        tabs.onChange = onTabSelect;
    }

    protected override void onOpen()
    {
        refreshMails();
        updateCurrency();
        tabs.selectIndex = 0;
        blocker.active = board.isPulling;
        sys.listen(MailEvent.SEE_MORE, pullNotice);
        sys.listen(MailEvent.CHECK_NOTICE, onCheckNotice);
    }

    protected override void onClose() => sys.dispatch(MailEvent.CLEAR_NEW);

    public void updateCurrency() => currencyArea.update();

    public void refreshMails()
    {
        List<MailLetter> letters = [.. Runtime.mail.letters.Values];
        letters.Sort(MailLetter.comparer);
        int chests = Runtime.loot?.getBoxCount() ?? 0;
        letterList.fill(chests > 0 ? [new LootLetter { count = chests }, .. letters] : letters);
        letterEmpty.node.active = letterList.length == 0;
    }

    void onTabSelect(int index)
    {
        (letterGroup.active, noticeGroup.active) = (index == 0, index != 0);
        if (index != 0 && board.isFresh) pullNotice();
    }

    void pullNotice()
    {
        if (board.isPulling) return;
        blocker.active = true;
        board.pullNotice(onPulled, onFailed);
    }

    void onPulled()
    {
        if (!alive) return;
        blocker.active = false;
        noticeEmpty.node.active = board.curNotices.Count == 0;
        noticeList.fill(board.rows);
    }

    void onFailed(string reason)
    {
        if (!alive) return;
        blocker.active = false;
        if (added) View.open(WINDOW_ID.ALERT, reason);
    }

    void onCheckNotice(GameNotice notice)
    {
        panel.popup();
        panel.setData(notice);
    }

    /// <summary>The lesson about broken lines leads to the chest that was won before.</summary>
    public override Box? getGuideRect(dbc.GuideStep step) =>
        step.element == GUIDE_ELEMENT.RECONNECT_MAIL_BTN
            ? letterList.items.Values.FirstOrDefault(static row => row.data is LootLetter)?.node.find("getBtn") as Box : null;
}
