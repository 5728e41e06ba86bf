namespace server.battle.effects;

sealed class Mirror : Manner
{
    public override void feel(Blow blow, Effect effect) => blow.giveBack(effect.row.value1);
}
