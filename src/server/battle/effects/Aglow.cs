using commdef;

namespace server.battle.effects;

/// <summary>Has the figure and the one skill of a Glowmote for a while.</summary>
sealed class Aglow() : Manner(BUFF_TYPE.DEBUFF_SHEEP)
{
    public override void come(Ground ground, Fighter owner, Effect effect)
    {
        owner.become(DBC.monsters[DBC.monsterConstants.rainbowmonId]);
        ground.sayShape(owner);
    }

    public override void end(Ground ground, Fighter owner, Effect effect)
    {
        owner.comeToItself();
        ground.sayShape(owner);
    }
}
