namespace server.battle.effects;

sealed class Provoked : Manner
{
    public override IReadOnlyList<Fighter>? victims(Ground ground, Fighter owner, Effect effect) =>
        effect.caster is { } caster && ground.around(owner).Contains(caster) ? [caster] : null;
}
