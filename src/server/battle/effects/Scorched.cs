using commdef;

namespace server.battle.effects;

/// <summary>Hurts once for each skill that hits it, however many blows that has.</summary>
sealed class Scorched() : Manner(BUFF_TYPE.DEBUFF_BURN)
{
    public override void feel(Blow blow, Effect effect)
    {
        var (ground, target) = (blow.ground, blow.target);
        if (effect.worth == blow.skillCount) return;
        effect.worth = blow.skillCount;
        int points = target.body.whole * effect.row.value1 / 100;
        ground.hurt(target, points, MarkKind.scorched);
        ground.checkFall(target, blow.caster);
    }
}
