/*
 * Heals its owner by value1 percent of body.whole, rounded down, whenever its turn begins.
 */
using commdef;

namespace server.battle.effects;

sealed class Regrowth() : Manner(BUFF_TYPE.BUFF_HOT)
{
    public override void begin(Ground ground, Fighter owner, Effect effect) => ground.heal(owner, owner.body.whole * effect.row.value1 / 100, MarkKind.regrown);
}
