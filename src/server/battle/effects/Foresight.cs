using commdef;

namespace server.battle.effects;

/// <summary>Sees one blow coming, and no more.</summary>
sealed class Foresight() : Manner(BUFF_TYPE.BUFF_FORESIGHT)
{
    public override void meet(Blow blow, Effect effect)
    {
        if (blow.dodge()) blow.ground.remove(blow.target, effect);
    }
}
