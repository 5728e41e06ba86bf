/*
 * Spends the owner's shield on blows and breaks when none is left.
 */
using commdef;

namespace server.battle.effects;

/// <summary>Takes damage before HP does.</summary>
sealed class Shield() : Manner(BUFF_TYPE.BUFF_SHIELD)
{
    public override void suffer(Blow blow, Effect effect)
    {
        // With a shield of 50 and 80 left of the blow, absorb is asked for 50.
        blow.target.shield -= blow.absorb(Math.Min(blow.target.shield, blow.left));
        if (blow.target.shield <= 0) blow.breaks(effect);
    }

    public override void end(Ground ground, Fighter owner, Effect effect) => owner.shield = 0;
}
