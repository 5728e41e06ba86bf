/*
 * Shows the battle log and the win record of one defence. onOpen accepts three kinds of initParam
 * and brings them to the same call of ask, which fills the record and queries the log; the answer
 * arrives later through update or showError.
 */
using runtime.common;
using runtime.siege;

/// <summary>Who has attacked one defence, and how it has done.</summary>
public sealed class WindowSiegedeflog : WindowBase
{
    [Part] DataListVirtual logList;
    [Part] Node emptyObj;
    [Part] Text totalLabel, curLabel;

    protected override void onOpen()
    {
        show([]);
        // show has just switched this on for the empty list; it stays off until the answer tells
        // whether there are logs.
        emptyObj.active = false;
        switch (initParam)
        {
            case Slot slot: ask(slot.formation, slot.userId, slot.formationId); break;
            case PresetSlot slot: ask(Runtime.siege?.getAllyFormation(slot.userId, slot.formationId), slot.userId, slot.formationId); break;
            case SiegeFormation formation: ask(formation, formation.userId, formation.id); break;
        }
    }

    /// <summary>
    /// Without a formation the records stay blank, but the log is still queried, as that needs only
    /// the two ids.
    /// </summary>
    void ask(SiegeFormation? formation, long userId, int formationId)
    {
        var text = DBC.text;
        totalLabel.text = formation == null ? "" : $"{text.accumulate_record} {strutil.format(text.n_win_n_lose, formation.totalWinCount, formation.totalLoseCount)}";
        curLabel.text = formation == null ? "" : $"{text.current_record} {strutil.format(text.n_win_n_lose, formation.curWinCount, formation.curLoseCount)}";
        sys.dispatch(SiegeEvent.QUERY_DEFENSE_LOG, userId, formationId);
    }

    void show(List<SiegeBattleLog> logs)
    {
        logList.showFromTop(logs);
        emptyObj.active = logs.Count == 0;
    }

    public void update(DefLogResult result) => show(result.logs ?? []);

    public void showError(string text)
    {
        show([]);
        View.open(WINDOW_ID.ALERT, new AlertData { content = text, onOK = Handler.make(Close) });
    }
}
