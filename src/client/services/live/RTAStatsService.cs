/*
 * Fetches the player's monster records for live duels into Runtime.rta.monsterList. Fresh or
 * already held, the list is announced by the same MONSTER_DATA_RETRIVED event, so a window needs
 * only that one listener.
 */
using op;
using pb_rtastats;
using runtime.rta;

namespace module.service;

/// <summary>How the player's own monsters do in live duels.</summary>
public sealed class RTAStatsService : ServiceBase
{
    const int cooldown = 60;

    public override void start() => recv<S_QUERY_MY_MONSTER>(queryMyMonsterHandler);

    public void queryMonster()
    {
        // A cooldown that is still null fails this pattern too, so the first call goes to the
        // server.
        if (Runtime.rta.monsterQueryCooldown is { expired: false })
        {
            sys.dispatch(RTADATANotification.MONSTER_DATA_RETRIVED);
            return;
        }
        Runtime.rta.monsterQueryCooldown = new(cooldown);
        send(OPCODE.RTASTATS_C_QUERY_MY_MONSTER, C_QUERY_MY_MONSTER.DefaultInstance);
    }

    static void queryMyMonsterHandler(S_QUERY_MY_MONSTER answer)
    {
        // The maxima belong to the type, not to a record, so they are cleared before the loop
        // raises them again.
        RTAMonsterData.clearMax();
        Runtime.rta.monsterList.Clear();
        foreach (var monster in answer.MonsterList.Where(static monster => monster.HasTemplate))
        {
            var data = new RTAMonsterData(monster, Runtime.rta.getMatchCount());
            Runtime.rta.monsterList.Add(data);
            RTAMonsterData.updateMax(data);
        }
        sys.dispatch(RTADATANotification.MONSTER_DATA_RETRIVED);
    }
}
