using commdef;
using pb_common;
using protocol;
using Monster = runtime.monster.Monster;

namespace module.service;

/// <summary>What the arena and the quiet duels share: teams that attack, and a defence that others fight while the player is away.</summary>
public abstract class DuelService : ModeService
{
    /// <summary>The defence that the server has been asked for and has not answered yet.</summary>
    protected int[]? waitingResponseMonsters;

    protected abstract void sendDefense(IEnumerable<FormationMonster> defense);

    /// <summary>One change at a time: until the answer comes, others are not heard.</summary>
    /// <param name="monsters">Ids by position; 0 where nobody stands.</param>
    public void setDefense(int[] monsters)
    {
        if (waitingResponseMonsters != null) return;
        waitingResponseMonsters = monsters;
        sendDefense(getFormation(monsters));
    }

    /// <summary>The defence that stands from now on; null if it was refused, and the player is told why.</summary>
    protected int[]? takeDefense<T>(Message answer, T result, FORMATION_ERROR wrongTeam) where T : struct, Enum
    {
        var monsters = waitingResponseMonsters;
        waitingResponseMonsters = null;
        if (isDone(answer, result)) return monsters;
        View.prompt(wrongTeam != FORMATION_ERROR.FE_NONE ? getReason(answer, wrongTeam) : getReason(answer, result));
        return null;
    }

    /// <summary>The team that the player last sent there.</summary>
    protected static IEnumerable<FormationMonster> getTeam(BATTLE_SCENE scene) => parseFormation(Setting.formation.getFormation(scene), null);

    protected static void mark(int[]? defense, Action<Monster, bool> set)
    {
        foreach (var monster in Runtime.monster.bag) set(monster, defense?.Contains(monster.id) == true);
    }

    protected static void showTested(BATTLE_RESULT result)
    {
        battle.resultTest = new(result == BATTLE_RESULT.BR_WIN);
        sys.dispatch(BattleNotification.SHOW_RESULT);
    }
}
