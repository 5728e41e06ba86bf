using commdef;

namespace server.battle.effects;

/// <summary>All who are tied together feel what one of them takes.</summary>
sealed class Linked() : Manner(BUFF_TYPE.SPBUFF_DMGLINK)
{
    public override void suffer(Blow blow, Effect effect)
    {
        foreach (var other in blow.ground.around(blow.target))
            if (other != blow.target && other.camp == blow.target.camp && other.has(effect.type)) blow.pass(other, blow.damage * effect.row.value1 / 100, MarkKind.linked);
    }
}
