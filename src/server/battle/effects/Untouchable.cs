namespace server.battle.effects;

sealed class Untouchable : Manner
{
    public override void meet(Blow blow, Effect effect) => blow.escape ??= MarkKind.untouchable;
}
