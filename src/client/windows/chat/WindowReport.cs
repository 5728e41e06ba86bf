/*
 * Shows what somebody said, handed over as initParam, and lets the player report or block the
 * speaker. Both buttons work on said, which onOpen sets.
 */
using runtime.chat;

/// <summary>Words that somebody should not have said, and what can be done about them.</summary>
public sealed class WindowReport : WindowBase
{
    [Part] Text nameLabel, contentLabel;
    [Part] Button reportBtn, blockBtn;
    [Part] Node blockedLabel;

    /// <summary>
    /// Null if the window was opened with anything else; then the labels get no name or words and
    /// both buttons do nothing.
    /// </summary>
    Speaking? said;

    protected override void onAwake()
    {
        base.onAwake();
        reportBtn.onClick = onReport;
        blockBtn.onClick = onBlock;
    }

    protected override void onOpen()
    {
        said = initParam as Speaking;
        nameLabel.text = strutil.directed(strutil.param(DBC.text.user_says, said?.userName));
        contentLabel.text = strutil.sensitive_replace(said?.content ?? "");
        updateButtons();
    }

    /// <summary>
    /// Either the button or the label shows, never both. Also called by WindowReportListener after
    /// a report.
    /// </summary>
    public void updateButtons()
    {
        bool isBlocked = said != null && BlockList.holds(said.userId);
        (blockBtn.node.active, blockedLabel.active) = (!isBlocked, isBlocked);
    }

    void onReport()
    {
        if (said != null) sys.dispatch(UserEvent.REPORT, said.userId, said.content);
    }

    void onBlock()
    {
        if (said == null) return;
        BlockList.block(said.userId, said.userName);
        updateButtons();
    }
}
