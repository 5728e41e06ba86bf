/*
 * Answers a blow that reaches its owner with the blow's endure.
 */
namespace server.battle.effects;

sealed class LastStand : Manner
{
    public override void suffer(Blow blow, Effect effect) => blow.endure();
}
