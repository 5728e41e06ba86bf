/*
 * Shows a lobby member with monster, tier, wins and status, and offers to watch or challenge him.
 * The status chooses what appears: the battle button when idle, the watch button in battle, the
 * searching mark while matching. The handlers test the status again at the click, since it may
 * have changed since the last refresh.
 */
using System.Globalization;
using pb_rtalobby;
using LobbyMember = runtime.rtalobby.LobbyMember;

/// <summary>Somebody in the lobby: what he is doing, and what can be done with him.</summary>
public sealed class RtaroomUserRenderer : ListItem
{
    [Part] MonslotRecord repSlot;
    [Part] Text nameLabel, tierLabel, statusLabel, winLabel;
    [Part] Button watchBtn, battleBtn;
    [Part] Node findingObj;

    LobbyMember? member => data as LobbyMember;

    protected override void onAwake() => (watchBtn.onClick, battleBtn.onClick) = (onWatch, onBattle);

    public override void refresh()
    {
        if (member == null) return;
        nameLabel.text = member.name;
        UserHelper.setTier(tierLabel, member.tier);
        repSlot.data = member.repMonster;
        // The slot is not filled by a list here, so it must be refreshed by hand after its data is
        // set.
        repSlot.refresh();
        var colors = Config.color;
        battleBtn.node.active = member.status == PLAYER_STATUS.PS_IDLE;
        watchBtn.node.active = member.status == PLAYER_STATUS.PS_BATTLE;
        findingObj.active = member.status == PLAYER_STATUS.PS_MATCHING;
        (statusLabel.text, statusLabel.color) = member.status switch
        {
            PLAYER_STATUS.PS_MATCHING => (DBC.text.in_match, colors.green),
            PLAYER_STATUS.PS_BATTLE => (DBC.text.in_battle, colors.red),
            _ => (DBC.text.in_idle, colors.white),
        };
        winLabel.text = member.winCount.ToString(CultureInfo.InvariantCulture);
        // The player's own row keeps its buttons visible but disabled.
        watchBtn.disabled = battleBtn.disabled = member.id == Runtime.user.id;
    }

    void onWatch()
    {
        // The id is taken before the dialog opens, so a confirmation still concerns the member who
        // was clicked, even if the row has new data by then.
        if (member is { status: PLAYER_STATUS.PS_BATTLE, id: var id })
            View.confirm(strutil.param(DBC.text.spectate_n_confirm_dialog, member.name), Handler.make(() => sys.dispatch(RTAEvent.SPECTATE, id)));
    }

    void onBattle()
    {
        // A running battle is refused first. Then the other must be idle and the player must be
        // found in the current lobby, or nothing happens; last, the player himself must be idle,
        // or an alert says why not.
        if (LevelManager.curScene == SCENE.BATTLE) View.open(WINDOW_ID.ALERT, DBC.text.cannot_during_battle);
        else if (member is not { status: PLAYER_STATUS.PS_IDLE } || Runtime.rtalobby.curLobby?.getMember(Runtime.user.id) is not { } me) return;
        else if (me.status == PLAYER_STATUS.PS_IDLE) sys.dispatch(RTALobbyEvent.PRACTISE_REQUEST, member.id);
        else View.open(WINDOW_ID.ALERT, DBC.text.current_battle_or_matching);
    }
}
