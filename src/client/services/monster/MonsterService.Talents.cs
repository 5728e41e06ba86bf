/*
 * Sends requests to learn, forget and evolve talents, and handles the answers. Levels that the
 * player tries out live in the talents beside the level known to the server, and talentLearn sends
 * only the difference. Learned levels come back through monsterUpdateHandler, whereas forgetting
 * is applied here as soon as its answer succeeds.
 */
using op;
using pb_monster;
using runtime.monster;
using Monster = runtime.monster.Monster;

namespace module.service;

public sealed partial class MonsterService
{
    void listenToTalents()
    {
        recv<S_TALENT_LEARN>(talentLearnHandler);
        recv<S_TALENT_FORGET>(talentForgetHandler);
        recv<S_TALENT_EVOLVE>(talentEvolveHandler);
    }

    /// <summary>Learns what the player has tried out: each talent is named once for each of its new levels.</summary>
    public void talentLearn(Monster monster)
    {
        // OfType leaves out whatever in a tree is not a TalentVO, nulls included.
        var talents = monster.getTalentGroupList().SelectMany(static group => group.tree).OfType<TalentVO>();
        // A talent at level 3 with server level 1 is named twice, and one with equal levels not at
        // all. Math.Max is needed because Enumerable.Repeat throws on a negative count.
        send(OPCODE.MONSTER_C_TALENT_LEARN, C_TALENT_LEARN.CreateBuilder().SetMonsterId(monster.id)
            .AddRangeTalentId(talents.SelectMany(static talent => Enumerable.Repeat(talent.id, Math.Max(0, talent.level - talent.serverLevel)))).Build());
    }

    public void talentForget(int monsterId) => send(OPCODE.MONSTER_C_TALENT_FORGET, C_TALENT_FORGET.CreateBuilder().SetMonsterId(monsterId).Build());

    public void talentEvolve(int monsterId, int targetStar, bool useAlternative) =>
        send(OPCODE.MONSTER_C_TALENT_EVOLVE, C_TALENT_EVOLVE.CreateBuilder().SetMonsterId(monsterId).SetTargetStar(targetStar)
            .SetUseAlternativeMaterial(useAlternative).Build());

    // The new levels come as a change of the monster.
    void talentLearnHandler(S_TALENT_LEARN message) => succeeded(message, message.Result);

    void talentForgetHandler(S_TALENT_FORGET message)
    {
        // The result is looked at first, so succeeded sees a failure even if the monster is gone.
        // Without the monster there is nothing to reset.
        if (!succeeded(message, message.Result) || Runtime.monster.get(message.MonsterId) is not { } monster) return;
        monster.forgetAllTalents();
        sys.dispatch(MonsterNotification.UPDATE, monster);
        onMonsterChanged();
    }

    void talentEvolveHandler(S_TALENT_EVOLVE message)
    {
        if (modified(message, message.Result)) sys.dispatch(MonsterNotification.TALENT_EVOLVE_COMPLETE, message);
    }
}
