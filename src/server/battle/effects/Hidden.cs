namespace server.battle.effects;

/// <summary>Whoever attacks shows where it is.</summary>
sealed class Hidden : Manner
{
    public override void act(Ground ground, Fighter owner, Effect effect, Move used)
    {
        if (used.attacks) ground.remove(owner, effect);
    }
}
