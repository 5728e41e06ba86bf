using pb_battle;
using pb_replay;
using protocol;
using server.game;

namespace server.modules.battles;

/// <summary>Shows battles again that were recorded.</summary>
/// <param name="repeat">Fights those once more that are not; null for an unknown one.</param>
sealed class ReplayModule(Recordings recordings, Func<long, List<Message>?>? repeat = null) : IServerModule
{
    /// <summary>Whoever sees one has to be told yet that it is over, and how his client leaves it.</summary>
    readonly Dictionary<long, List<Message>> endings = [];

    /// <summary>In milliseconds. So long a client may not know yet that its player has a rival, and still wants to leave what he watched.</summary>
    const int unaware = 3000;
    readonly Dictionary<long, long> broken = [];

    public void register(Router router) => router.on<C_PLAY>(play);

    S_PLAY play(Player player, C_PLAY request)
    {
        if (Venue.isIn(player)) throw new Refused(S_PLAY.Types.ERROR_CODE.ALREADY_IN_BATTLE);
        var told = recordings.find(request.ReplayId) ?? repeat?.Invoke(request.ReplayId) ?? throw new Refused(S_PLAY.Types.ERROR_CODE.EXPIRED);
        int end = told.FindIndex(static message => message is S_BATTLE_END);
        bool hasFought = told.OfType<S_STAGE_BEGIN>().SelectMany(static begin => begin.StageList)
            .Any(stage => stage.Camp1.UserId == player.id || stage.Camp2.UserId == player.id);
        // Whoever fought himself sees a live duel from his side again.
        foreach (var message in told[..end])
            player.thenTell(hasFought && message is pb_rta.S_ENTER_REPLAY enter ? enter.ToBuilder().SetUserId(player.id).Build() : message);
        player.thenTell(S_INTERRUPT.CreateBuilder().SetBattleId(((S_BATTLE_END)told[end]).BattleId).Build());
        endings[player.id] = told[end..];
        return S_PLAY.DefaultInstance;
    }

    /// <summary>His own duel begins.</summary>
    public void breakOff(Player player)
    {
        if (endings.Remove(player.id)) broken[player.id] = Now.milliseconds;
    }

    /// <summary>The player has seen enough. False if he sees none.</summary>
    public bool stop(Player player)
    {
        bool wasBroken = broken.Remove(player.id, out long since) && Now.milliseconds - since < unaware;
        if (endings.ContainsKey(player.id)) player.thenTell(S_GIVE_UP_NOTIFY.DefaultInstance);
        return end(player) || wasBroken;
    }

    /// <summary>His client has shown all of it.</summary>
    public bool end(Player player)
    {
        if (!endings.Remove(player.id, out var ending)) return false;
        foreach (var message in ending) player.thenTell(message);
        return true;
    }

    public void arrive(Player player) => endings.Remove(player.id);

    public void leave(Player player)
    {
        if (player.isDeleted) recordings.release(player.id);
    }
}
