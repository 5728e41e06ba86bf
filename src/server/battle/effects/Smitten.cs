namespace server.battle.effects;

sealed class Smitten : Manner
{
    public override IReadOnlyList<Fighter>? victims(Ground ground, Fighter owner, Effect effect) =>
        [.. ground.around(owner).Where(other => other.camp != owner.camp && other != effect.caster)];
}
