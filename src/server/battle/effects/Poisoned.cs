using commdef;

namespace server.battle.effects;

/// <summary>Takes away a part of the bar, and of the HP only what has no place there any more.</summary>
sealed class Poisoned() : Manner(BUFF_TYPE.DEBUFF_POISON)
{
    const int mostDestroyed = 60;

    public override void begin(Ground ground, Fighter owner, Effect effect)
    {
        var body = owner.body;
        int lost = Math.Min(body.whole * effect.row.value1 / 100, (int)(body.maxHp * (long)mostDestroyed / 100) - body.destroyed);
        if (lost <= 0) return;
        body.destroyed += lost;
        body.hp = Math.Min(body.hp, owner.mostHp);
        ground.say(owner, new PointsMark(MarkKind.poisoned, lost));
    }
}
