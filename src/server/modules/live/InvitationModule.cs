using commdef;
using pb_rta;
using pb_rtalobby;
using protocol;
using server.game;
using server.modules.battles;
using Answer = pb_rta.S_FRIENDLY_COMPLETE.Types.RESULT;
using Friendly = pb_rta.S_FRIENDLY_INVITE.Types.ERROR_CODE;
using Practice = pb_rtalobby.S_INVITE.Types.ERROR_CODE;

namespace server.modules.live;

/// <summary>
/// Players invite each other to duels that count for nothing: friends anywhere, others in a lobby. Nobody invites and is invited at
/// the same time, since clients could not tell which of both has ended.
/// </summary>
sealed class InvitationModule : IServerModule
{
    const int residentsThought = 2;

    /// <param name="theme">Of the lobby in which they practise; null for a friendly duel.</param>
    sealed record Invitation(long from, long to, long since, RTA_SEASON_THEME? theme);

    readonly Players players;
    readonly LiveVenue venue;
    readonly Lobbies lobbies;
    readonly List<Invitation> open = [];

    public InvitationModule(Players players, LiveVenue venue, Lobbies lobbies)
    {
        (this.players, this.venue, this.lobbies) = (players, venue, lobbies);
        venue.engaged += leave;
    }

    public void register(Router router)
    {
        router.on<C_FRIENDLY_INVITE>((player, request) => invite(player, request.TargetId, null, S_FRIENDLY_INVITE.DefaultInstance));
        router.on<C_FRIENDLY_INVITE_CANCEL>((player, _) => cancel(player, S_FRIENDLY_INVITE_CANCEL.DefaultInstance));
        router.on<C_FRIENDLY_AGREE>((player, request) => agree(player, request.InvitorId, S_FRIENDLY_AGREE.DefaultInstance));
        router.on<C_FRIENDLY_REFUSE>((player, request) => refuse(player, request.InvitorId, S_FRIENDLY_REFUSE.DefaultInstance));
        router.on<C_INVITE>((player, request) =>
        {
            var lobby = lobbies.of(player.id) ?? throw new Refused(Practice.USER_NOT_IN_LOBBY);
            if (!lobby.members.ContainsKey(request.TargetId)) throw new Refused(Practice.TARGET_NOT_IN_LOBBY);
            return invite(player, request.TargetId, lobby.theme, S_INVITE.DefaultInstance);
        });
        router.on<C_INVITE_CANCEL>((player, _) => cancel(player, S_INVITE_CANCEL.DefaultInstance));
        router.on<C_INVITE_AGREE>((player, request) => agree(player, request.InvitorId, S_INVITE_AGREE.DefaultInstance));
        router.on<C_INVITE_REFUSE>((player, request) => refuse(player, request.InvitorId, S_INVITE_REFUSE.DefaultInstance));
    }

    Invitation? of(long id) => open.Find(invitation => invitation.from == id || invitation.to == id);

    Message invite(Player player, long target, RTA_SEASON_THEME? theme, Message done)
    {
        Refused fault(Friendly friendly, Practice practice) => new(theme == null ? friendly : practice);
        int level = DBC.rtaConstants.requireUserLevel;
        var (person, other) = (players.about(target), players.open(target));
        if (player.user.Level < level) throw fault(Friendly.USER_LEVEL_LOW, Practice.USER_LEVEL_LOW);
        if (!LiveVenue.isArmed(player)) throw fault(Friendly.USER_NOT_ENOUGH_GAURANTEED_MONSTERS, Practice.USER_NOT_ENOUGH_GAURANTEED_MONSTERS);
        if (person == null || target == player.id) throw fault(Friendly.TARGET_NOT_ONLINE, Practice.TARGET_NOT_ONLINE);
        if (person.level < level) throw fault(Friendly.TARGET_LEVEL_LOW, Practice.TARGET_LEVEL_LOW);
        // Residents who are at home in a lobby are always there.
        if (!person.isHere && (theme == null || other != null)) throw fault(Friendly.TARGET_NOT_ONLINE, Practice.TARGET_NOT_ONLINE);
        if (of(player.id) != null) throw fault(Friendly.CAN_ONLY_INVITE_ONE_USER_AT_ONE_TIME, Practice.USER_INVITING_NOW);
        if (of(target) != null) throw fault(Friendly.ONE_USER_CAN_ONLY_BE_INVITED_AT_ONE_TIME, Practice.TARGET_BE_INVITED_NOW);
        if (Venue.isIn(player) || venue.of(target) != null || other != null && Venue.isIn(other)) throw fault(Friendly.ALREADY_IN_BATTLE, Practice.ALREADY_IN_BATTLE);
        var invitation = new Invitation(player.id, target, Now.seconds, theme);
        open.Add(invitation);
        long end = Now.seconds + DBC.rtaConstants.battleInviteExpireSecond;
        other?.thenTell(theme == null ? S_FRIENDLY_NOTIFY.CreateBuilder().SetInviterId(player.id).SetInviterName(player.name).SetExpireUtc(end).Build()
            : S_INVITE_NOTIFY.CreateBuilder().SetInviterId(player.id).SetInviterName(player.name).SetExpireUtc(end).Build());
        return done;
    }

    void tell(Invitation invitation, Answer answer, params long[] whom)
    {
        foreach (long id in whom)
            players.open(id)?.thenTell(invitation.theme == null ? S_FRIENDLY_COMPLETE.CreateBuilder().SetResult(answer).Build()
                : S_INVITE_COMPLETE.CreateBuilder().SetResult((S_INVITE_COMPLETE.Types.RESULT)answer).Build());
    }

    Message cancel(Player player, Message done)
    {
        var invitation = open.Find(invitation => invitation.from == player.id) ?? throw new Refused(S_FRIENDLY_INVITE_CANCEL.Types.ERROR_CODE.NO_INVITE_EXISTS);
        open.Remove(invitation);
        tell(invitation, Answer.CANCEL, invitation.to);
        return done;
    }

    Invitation received(Player player, long from)
    {
        var invitation = open.Find(invitation => invitation.to == player.id) ?? throw new Refused(S_FRIENDLY_AGREE.Types.ERROR_CODE.NO_INVITOR);
        return invitation.from == from ? invitation : throw new Refused(S_FRIENDLY_AGREE.Types.ERROR_CODE.INVITOR_NOT_MATCH);
    }

    /// <summary>Both are still here and can fight, and are in the same lobby if they want to practise.</summary>
    bool stands(Invitation invitation) => players.open(invitation.from) is { isHere: true } from && LiveVenue.isArmed(from) && players.open(invitation.to) is not { isHere: false }
        && (invitation.theme == null || lobbies.of(invitation.from) is { } lobby && lobby.members.ContainsKey(invitation.to));

    Message agree(Player player, long from, Message done)
    {
        var invitation = received(player, from);
        if (!stands(invitation)) throw new Refused(S_FRIENDLY_AGREE.Types.ERROR_CODE.INVITE_EXPIRED);
        if (Venue.isIn(player)) throw new Refused(S_FRIENDLY_AGREE.Types.ERROR_CODE.IS_IN_BATTLE_NOW);
        if (Venue.isIn(players.open(from)!)) throw new Refused(S_FRIENDLY_AGREE.Types.ERROR_CODE.INVITOR_IS_IN_BATTLE);
        if (!LiveVenue.isArmed(player)) throw new Refused(S_FRIENDLY_AGREE.Types.ERROR_CODE.NOT_ENOUGH_MONSTERS_IN_BAG);
        begin(invitation);
        return done;
    }

    /// <summary>The answer comes before the duel, as it ends what they are watching.</summary>
    void begin(Invitation invitation)
    {
        open.Remove(invitation);
        tell(invitation, Answer.AGREE, invitation.theme == null ? [invitation.from] : [invitation.from, invitation.to]);
        venue.begin(invitation.theme == null ? RTA_BATTLE_TYPE.RBT_FRIENDLY : RTA_BATTLE_TYPE.RBT_PRACTISE, invitation.theme ?? LiveSeason.theme,
            invitation.from, invitation.to);
    }

    Message refuse(Player player, long from, Message done)
    {
        var invitation = received(player, from);
        open.Remove(invitation);
        tell(invitation, Answer.REFUSE, invitation.from);
        return done;
    }

    public void tick(Player player)
    {
        if (open.Find(invitation => invitation.from == player.id) is not { } invitation) return;
        bool isLate = Now.seconds - invitation.since >= DBC.rtaConstants.battleInviteExpireSecond;
        if (isLate || !stands(invitation))
        {
            open.Remove(invitation);
            tell(invitation, isLate ? Answer.EXPIRE : Answer.CANCEL, invitation.from, invitation.to);
        }
        else if (Residents.find(invitation.to) != null && Now.seconds - invitation.since >= residentsThought)
        {
            if (!Venue.isIn(player) && venue.of(invitation.to) == null) begin(invitation);
            else refuseFor(invitation);
        }
    }

    void refuseFor(Invitation invitation)
    {
        open.Remove(invitation);
        tell(invitation, Answer.REFUSE, invitation.from);
    }

    /// <summary>Somebody has gone, or has a duel already. His own question closes without a word.</summary>
    public void leave(Player player)
    {
        if (of(player.id) is not { } invitation) return;
        open.Remove(invitation);
        tell(invitation, Answer.EXPIRE, player.id);
        tell(invitation, Answer.CANCEL, invitation.from == player.id ? invitation.to : invitation.from);
    }
}
