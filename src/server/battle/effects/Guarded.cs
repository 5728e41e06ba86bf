/*
 * Moves value1 percent of a blow from the target to the effect's caster.
 */
using commdef;

namespace server.battle.effects;

/// <summary>Whoever stands before it takes a part of the blow.</summary>
sealed class Guarded() : Manner(BUFF_TYPE.BUFF_GUARD)
{
    public override void suffer(Blow blow, Effect effect)
    {
        // Without a guard who is fit and on the same stage, the target bears everything.
        if (effect.caster is not { alive: true, isAway: false, isReserve: false } guard || guard == blow.target || guard.stage != blow.target.stage) return;
        int part = blow.damage * effect.row.value1 / 100;
        blow.pass(guard, part, MarkKind.guarded);
        blow.soften(part);
        blow.isEscorted = true;
    }
}
