/*
 * Makes a blow escape as untouchable, but keeps an escape already set.
 */
using commdef;

namespace server.battle.effects;

sealed class Untouchable() : Manner(BUFF_TYPE.BUFF_INVINCIBLE)
{
    public override void meet(Blow blow, Effect effect) => blow.escape ??= MarkKind.untouchable;
}
