using commdef;
using protocol;

namespace module;

/// <summary>What the server says to requests. A result that this version doesn't know is no success.</summary>
public abstract partial class ServiceBase
{
    /// <summary>Players read that it was refused.</summary>
    protected const string unknownResult = "WRONG_OPERATE";

    protected static bool isDone<T>(Message answer, T result) where T : struct, Enum =>
        !answer.resultIsUnknown && EqualityComparer<T>.Default.Equals(result, default);

    /// <summary>Whether the server has done what was asked. If not, a prompt tells why.</summary>
    protected static bool succeeded<T>(Message answer, T result) where T : struct, Enum
    {
        bool done = isDone(answer, result);
        if (!done) View.prompt(getReason(answer, result));
        return done;
    }

    /// <summary>The same with a window that the player has to close.</summary>
    protected static bool succeededOrAlert<T>(Message answer, T result) where T : struct, Enum
    {
        bool done = isDone(answer, result);
        if (!done) View.open(WINDOW_ID.ALERT, getReason(answer, result));
        return done;
    }

    /// <summary>For what leads to a battle: the screen is covered already, and is freed if none comes.</summary>
    protected static void checkEntry<T>(Message answer, T result, FORMATION_ERROR wrongTeam = FORMATION_ERROR.FE_NONE) where T : struct, Enum
    {
        if (answer.resultIsUnknown) failEntry(unknownResult);
        else if (!isDone(answer, result)) failEntry(wrongTeam != FORMATION_ERROR.FE_NONE ? wrongTeam : result);
    }

    protected static void failEntry(object reason) => sys.dispatch(GameEvent.ENTER_BATTLE_FAILED, reason);

    /// <summary>Why not, in the player's language.</summary>
    protected static string getReason<T>(Message answer, T result) where T : struct, Enum =>
        DBC.getErrorMsg(answer.resultIsUnknown ? unknownResult : result.ToString());
}
