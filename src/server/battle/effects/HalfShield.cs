using commdef;

namespace server.battle.effects;

/// <summary>Takes a part of each blow until it is used up.</summary>
sealed class HalfShield() : Manner(BUFF_TYPE.SPBUFF_PARTIAL_SHIELD)
{
    public override void suffer(Blow blow, Effect effect)
    {
        ref int left = ref blow.target.body.halfShield;
        left -= blow.absorb(Math.Min(left, blow.left * effect.row.value1 / 100));
        if (left <= 0) blow.breaks(effect);
    }

    public override void end(Ground ground, Fighter owner, Effect effect) => owner.body.halfShield = 0;
}
