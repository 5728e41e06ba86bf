namespace server.battle.effects;

/// <summary>Has the figure and the one skill of a Glowmote for a while.</summary>
sealed class Aglow : Manner
{
    public static void begin(Ground ground, Fighter owner)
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
