namespace server.battle.effects;

sealed class Burning : Manner
{
    public override void begin(Ground ground, Fighter owner, Effect effect)
    {
        int points = owner.body.whole * effect.row.value1 / 100;
        ground.lose(owner, points);
        Lives.credit(effect.caster, owner, points);
        if (effect.caster == null) ground.say(owner, MarkKind.worn, points);
        else ground.say(owner, MarkKind.burnt, points, effect.caster.id);
        ground.checkFall(owner, effect.caster);
    }
}
