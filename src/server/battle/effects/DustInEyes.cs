using commdef;

namespace server.battle.effects;

/// <summary>Misses by itself, so the target need not move.</summary>
sealed class DustInEyes() : Manner(BUFF_TYPE.DEBUFF_MISSING)
{
    public override void strike(Blow blow, Effect effect)
    {
        if (!blow.finesse.neverMisses && blow.ground.chance(effect.row.value1)) blow.escape = MarkKind.dodged;
    }
}
