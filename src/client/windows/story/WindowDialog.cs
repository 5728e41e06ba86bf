using dbc;
using runtime.common;

/// <summary>
/// Plays a talk of the story: one line for each tap, with answers now and then that lead through a few lines of their own. It ends
/// with its last line, or with the escape key.
/// </summary>
public sealed partial class WindowDialog : WindowBase
{
    [Part] Button touchArea;
    [Part] Box replyGroup, nextIcon;
    [Part] DataList replyList;

    DialogTemplate? curDialog;
    Handler? onComplete;
    List<DialogContent> dialogList = [];
    /// <summary>The branch that the player has chosen; 0 outside of branches.</summary>
    int curDialogIndex, curBranchId, curBranchIndex;

    protected override void onOpen()
    {
        var session = initParam as DialogSession;
        onComplete = session?.onComplete;
        curDialog = initParam as DialogTemplate ?? DBC.dialogs.GetValueOrDefault(session?.dialogId ?? 0);
        if (curDialog != null) Runtime.newbie?.playedDialogs.Add(curDialog.id);
        dialogList = DBC.dialogContents.GetValueOrDefault(curDialog?.id ?? 0, []);
        if (dialogList.Count == 0)
        {
            close();
            return;
        }
        touchArea.onClick = onTouched;
        replyList.onSelect = onReply;
        curDialogIndex = -1;
        curBranchId = 0;
        curBranchIndex = 0;
        playNext();
        sys.dispatch(DialogEvent.SHOW_DIALOG);
    }

    protected override void afterOpen() => GuideManager.delayRefresh();

    protected override void onClose()
    {
        (var complete, onComplete) = (onComplete, null);
        complete?.invoke();
        if (curDialog != null) sys.dispatch(DialogEvent.DIALOG_COMPLETE, curDialog.id);
        GuideManager.delayRefresh();
    }

    DialogContent? lineOfBranch => dialogList[curDialogIndex].branches?.GetValueOrDefault(curBranchId)?.list.ElementAtOrDefault(curBranchIndex);

    void playNext()
    {
        curBranchIndex++;
        var line = curBranchId != 0 ? lineOfBranch : null;
        if (line == null)
        {
            (curBranchId, curBranchIndex) = (0, 0);
            if (++curDialogIndex >= dialogList.Count)
            {
                close();
                return;
            }
            line = dialogList[curDialogIndex];
        }
        bool choice = line.branches != null;
        // A tap leads on to the next line only while there is nothing to answer.
        (replyGroup.active, nextIcon.active) = (choice, !choice);
        if (choice) showReplies(line.branches!);
        else displayContent(line);
    }

    /// <summary>The first line of each branch is what the player says.</summary>
    void showReplies(Dictionary<int, DialogBranch> branches)
    {
        replyList.fill([.. branches.Values.Select(static branch => branch.list[0])]);
    }

    void onReply(int index)
    {
        if (replyList.datas?.ElementAtOrDefault(index) is not DialogContent reply) return;
        (curBranchId, curBranchIndex) = (reply.branchId, 0);
        replyList.fill([]);
        playNext();
    }

    /// <summary>A line that has just appeared cannot be tapped away.</summary>
    void onTouched()
    {
        if (!replyGroup.active && isTextShowed) playNext();
    }
}
