using commdef;

namespace server.battle.effects;

/// <summary>Whoever attacks shows where it is.</summary>
sealed class Hidden() : Manner(BUFF_TYPE.BUFF_STEALTH)
{
    public override void act(Ground ground, Fighter owner, Effect effect, Move used)
    {
        if (used.attacks) ground.remove(owner, effect);
    }
}
