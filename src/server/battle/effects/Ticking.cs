using commdef;

namespace server.battle.effects;

/// <summary>Goes off with its last turn, or when somebody makes it.</summary>
sealed class Ticking() : Manner(BUFF_TYPE.DEBUFF_BOMB)
{
    public override void begin(Ground ground, Fighter owner, Effect effect)
    {
        if (effect.duration == 1) explode(ground, owner, effect);
    }

    public static void explode(Ground ground, Fighter owner, Effect effect)
    {
        ground.hurt(owner, effect.worth, MarkKind.exploded, effect.caster, effect.caster?.id ?? 0);
        ground.checkFall(owner, effect.caster);
    }
}
