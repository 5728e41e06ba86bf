/*
 * Carries the fighting settings of monsters between client and server. save sends the edited Temp
 * values of a monster, and the settings in force change only when initHandler or setHandler passes
 * the server's own values to updateAI.
 */
using op;
using pb_ai;
using pb_common;

namespace module.service;

/// <summary>How each monster fights by itself.</summary>
public sealed class AIService : ServiceBase
{
    public override void start()
    {
        recv<S_INIT>(initHandler);
        recv<S_SET>(setHandler);
    }

    /// <summary>Sends what the player has edited. It counts once the server has taken it.</summary>
    public void save(int monsterId)
    {
        if (Runtime.monster.get(monsterId) is not { } monster) return;
        // The server counts spells from 1 and the client from 0, so the skill with index 0 goes
        // out as number 1.
        send(OPCODE.AI_C_SET, C_SET.CreateBuilder().SetMonsterId(monsterId).SetIsActive(monster.aiActiveTemp)
            .AddRangeSpell(monster.getSkillAiList().Select(static priority => SpellAI.CreateBuilder()
                .SetNumber(priority.index + 1).SetStance(priority.stance).SetPriority(priority.levelTemp).SetSituation(priority.conditionIdTemp).Build()))
            .Build());
    }

    void initHandler(S_INIT message)
    {
        // Settings for a monster that is not held, or that come before the monster data, are
        // passed over.
        foreach (var settings in message.MonsterList) Runtime.monster?.get(settings.Id)?.updateAI(settings.IsActive, settings.SpellList);
    }

    void setHandler(S_SET message)
    {
        if (!isDone(message, message.Result) || Runtime.monster.get(message.MonsterAi.Id) is not { } monster) return;
        // Applied before the events, so that listeners already read the new settings.
        monster.updateAI(message.MonsterAi.IsActive, message.MonsterAi.SpellList);
        sys.dispatch(MonsterNotification.AI_SETTED, monster.id);
        sys.dispatch(QuestNotification.RECHECK_CLIENT_CHALLENGE);
    }
}
