/*
 * Shows one defence with its team, its total and current record, the keep that uses it and the
 * buttons that fit its status. The data is either a SiegeFormation or a SelfFormation, and refresh
 * brings both to show, which stores the user and formation ids that the keep lookup, the record
 * and the clicks read later. Data and status arrive by separate calls, refresh and decorate, and
 * both end in updateButtons, so their order doesn't matter.
 */
using runtime.monster;
using runtime.siege;

/// <summary>A defence: who stands in it, where, and how it has done.</summary>
public sealed class SiegeForminfoRenderer : ListItem
{
    public enum STATUS { NORMAL, DELETE, CANT_MODIFY }

    [Part] DataListVirtual monsterList;
    [Part] Text totalWlLabel, curWlLabel, keepLabel;
    [Part] Box keepObj;
    [Part] Image keepIcon;
    [Part] Button logBtn, delBtn, modifyBtn, testBtn;

    /// <summary>A defence of a mate, or one of the player's own.</summary>
    SiegeFormation? _briefFormation;
    SelfFormation? _selfFormation;
    long _userId;
    int _formationId;
    STATUS _status;

    /// <summary>
    /// A SiegeFormation is its own record. For a SelfFormation the record is looked up by the
    /// stored ids and may be missing, in which case the labels count zero.
    /// </summary>
    SiegeFormation? shown => _briefFormation ?? Runtime.siege?.getAllyFormation(_userId, _formationId);

    protected override void onAwake()
    {
        monsterList.registerDeco(["major"]);
        monsterList.onClick = index => sys.dispatch(SiegeEvent.PEEK_MONSTER, _userId, _formationId, index);
        logBtn.onClick = () => View.open(WINDOW_ID.SIEGEDEFLOG, shown);
        delBtn.onClick = onDelClicked;
        modifyBtn.onClick = onModifyClicked;
        testBtn.onClick = onTestClicked;
    }

    public override void refresh()
    {
        (_briefFormation, _selfFormation) = (data as SiegeFormation, data as SelfFormation);
        // A SelfFormation holds only monster ids, so its team is taken from the player's bag, one
        // monster for each id and in the same order.
        if (_briefFormation != null) show(_briefFormation.userId, _briefFormation.id, _briefFormation.team.members);
        else if (_selfFormation != null) show(Runtime.user.id, _selfFormation.id, Array.ConvertAll(_selfFormation.monsterIds, Runtime.monster.bag.get));
    }

    /// <summary>
    /// The ids must be stored first, because updateKeepInfo and shown look things up by them;
    /// otherwise they would answer for the defence shown before.
    /// </summary>
    void show(long userId, int formationId, Monster?[] monsters)
    {
        (_userId, _formationId) = (userId, formationId);
        updateKeepInfo();
        SiegeTeams.show(monsterList, monsters);
        var record = shown;
        totalWlLabel.text = strutil.format(DBC.text.n_win_n_lose, record?.totalWinCount ?? 0, record?.totalLoseCount ?? 0);
        curWlLabel.text = strutil.format(DBC.text.n_win_n_lose, record?.curWinCount ?? 0, record?.curLoseCount ?? 0);
        updateButtons();
    }

    /// <summary>
    /// During a war the keep is found through the slot that uses this defence, with the colour of
    /// its camp and a sign before its number. Outside a war the plan is asked instead, and the
    /// number stands alone in blue. A defence in no keep hides the whole sign.
    /// </summary>
    public void updateKeepInfo()
    {
        if (Runtime.siegeInWar)
        {
            var war = Runtime.siege!.warInfo!;
            var keep = SiegeHelper.getUsingKeep(_userId, _formationId) is { } slot ? war.getKeep(slot.keepId) : null;
            keepObj.active = keep != null;
            if (keep == null) return;
            keepIcon.color = SiegeHelper.getRealColorByCamp(war.getCampType(keep.campId));
            keepLabel.text = SiegeHelper.getSignByCamp(keep.template?.camp ?? 0) + keep.template?.number;
            return;
        }
        var preset = SiegeHelper.getUsingPreset(_userId, _formationId);
        keepObj.active = preset != null;
        (keepIcon.color, keepLabel.text) = (Config.color.siegeBlue, $"{preset?.number}");
    }

    public override void decorate(string decorater, int value)
    {
        if (decorater != "status") return;
        _status = (STATUS)value;
        updateButtons();
    }

    /// <summary>
    /// DELETE leaves only the delete button. NORMAL gives log and modify, and CANT_MODIFY gives log
    /// and test.
    /// </summary>
    void updateButtons()
    {
        delBtn.node.active = _status == STATUS.DELETE;
        logBtn.node.active = _status != STATUS.DELETE;
        modifyBtn.node.active = _status == STATUS.NORMAL;
        testBtn.node.active = _status == STATUS.CANT_MODIFY;
    }

    void onDelClicked()
    {
        // The id is bound when the question is asked, so the answer concerns this defence even if
        // the row has been given another one since.
        if (_selfFormation is { } formation)
            View.confirm(DBC.text.siege_formation_del_dialog, Handler.make(static (int id) => sys.dispatch(SiegeEvent.REMOVE_FORMATION, id), formation.id));
    }

    void onModifyClicked()
    {
        if (Runtime.siegeInWar) View.prompt(DBC.text.formation_cant_modify_during_siege);
        else if (_selfFormation != null) View.open(WINDOW_ID.SIEGEPLACEMENT, _selfFormation);
    }

    /// <summary>
    /// The trial opens with the slot or planned place that uses the defence. If there is none it
    /// falls back to the row's data, the defence itself.
    /// </summary>
    void onTestClicked() =>
        View.open(WINDOW_ID.PRESIEGE, (Runtime.siegeInWar ? SiegeHelper.getUsingKeep(_userId, _formationId)
            : (object?)SiegeHelper.getUsingPreset(_userId, _formationId)) ?? data);
}
