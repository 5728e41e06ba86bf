namespace server.battle.effects;

sealed class Swallowed : Manner
{
    public override void end(Ground ground, Fighter owner, Effect effect) => owner.isAway = false;
}
