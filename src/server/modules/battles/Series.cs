using commdef;
using pb_common;
using pb_continuous;
using server.game;
using Encounter = pb_kept.Encounter;
using Fault = pb_scenario.S_CONTINUOUS_START.Types.ERROR_CODE;
using Start = pb_kept.Start;

namespace server.modules.battles;

/// <summary>Battles in a row at one place, with the same team. The player watches them, or they go on behind the screen.</summary>
static class Series
{
    /// <summary>Where its start is kept, and the battle behind the screen: the one on it has the first place.</summary>
    const int place = 1;

    public static bool isRunning(Player player) => player.get<S_INIT>() is { HasInfo: true, Info.StopReason: STOP_REASON.SR_NONE };
    public static bool isShown(Player player) => isRunning(player) && !player.get<S_INIT>().Info.IsBackground;
    public static bool isHidden(Player player) => isRunning(player) && player.get<S_INIT>().Info.IsBackground;
    public static Start start(Player player) => player.all<Start>().find(place)!;

    /// <summary>The battle behind the screen; null if there is none.</summary>
    public static Encounter? hidden(Player player) => player.all<Encounter>().find(place);
    public static void hide(Player player, Encounter met) => player.all<Encounter>().put(place, met);

    /// <summary>It is there no more, and so nobody can finish it twice.</summary>
    public static Encounter take(Player player)
    {
        var met = hidden(player)!;
        player.all<Encounter>().remove(place);
        return met;
    }

    public static void begin(Player player, Start start, ContinuousInfo.Builder about)
    {
        var info = about.SetCompleteCount(0).SetRound(1)
            .AddRangeUsingMonster(start.LineupList.SelectMany(static team => team.MonsterList).Select(static member => member.MonsterId)
                .Where(static id => id != 0)).Build();
        player.all<Start>().put(place, start);
        player.set(S_INIT.CreateBuilder().SetInfo(info).SetStopAfterFailed(player.get<S_INIT>().StopAfterFailed).Build());
        player.thenTell(S_START.CreateBuilder().SetInfo(info).Build());
    }

    public static void change(Player player, Action<ContinuousInfo.Builder> change)
    {
        var series = player.get<S_INIT>();
        var info = series.Info.ToBuilder();
        change(info);
        player.set(series.ToBuilder().SetInfo(info).Build());
    }

    /// <summary>One battle is over. The next one follows, if nothing speaks against it.</summary>
    public static void add(Player player, Expedition venue, ContinuousResult result)
    {
        var series = player.get<S_INIT>();
        int count = series.Info.CompleteCount + 1;
        var numbered = result.ToBuilder().SetResult(result.Result.ToBuilder().SetNumber(count)).Build();
        player.set(series.ToBuilder().AddResult(numbered).SetInfo(series.Info.ToBuilder().SetCompleteCount(count).SetRound(1)).Build());
        player.thenTell(S_RESULT.CreateBuilder().SetResult(numbered).Build());
        player.thenTell(S_UPDATE.CreateBuilder().SetCompleteCount(count).SetRound(1).Build());
        if (count >= series.Info.MaxCount) stop(player, venue, STOP_REASON.SR_COMPLETE);
        else if (series.Info.StopReserved) stop(player, venue, STOP_REASON.SR_MANUAL_STOP);
        else if (series.StopAfterFailed && result.Result.Result != BATTLE_RESULT.BR_WIN) stop(player, venue, STOP_REASON.SR_FAILED_STOP);
        else if (series.Info.IsBackground) attempt(player, venue, () => venue.goOnUnseen(player, start(player)));
        else attempt(player, venue, () => venue.goOn(player, start(player)));
    }

    /// <summary>What refuses a battle ends the series. Nothing has happened then yet.</summary>
    public static void attempt(Player player, Expedition venue, Action next)
    {
        try
        {
            next();
        }
        catch (Refused e)
        {
            stop(player, venue, e.result switch
            {
                Fault.NOT_ENOUGH_ENERGY => STOP_REASON.SR_NO_ENERGY,
                Fault.WRONG_FORMATION => STOP_REASON.SR_NO_AID_OR_REMOVED,
                _ => STOP_REASON.SR_SERVER_STOP
            }, e.result?.ToString() ?? "");
        }
    }

    /// <summary>Behind the screen its results wait until the player has seen them.</summary>
    /// <param name="refusal">The word for what speaks against the next battle.</param>
    static void stop(Player player, Expedition venue, STOP_REASON reason, string refusal = "")
    {
        bool isBackground = player.get<S_INIT>().Info.IsBackground;
        player.thenTell(S_UPDATE.CreateBuilder().SetStopReason(reason).SetRefusal(refusal).Build());
        if (isBackground) change(player, info => info.SetStopReason(reason).SetRefusal(refusal));
        else clear(player);
        if (!isBackground && venue.endingSeries is { } end) player.thenTell(end);
    }

    public static void clear(Player player) => player.set(S_INIT.CreateBuilder().SetStopAfterFailed(player.get<S_INIT>().StopAfterFailed).Build());
}
