/*
 * Makes its owner attack the caster alone, or leaves the choice free if he is not around.
 */
using commdef;

namespace server.battle.effects;

sealed class Provoked() : Manner(BUFF_TYPE.DEBUFF_TAUNT)
{
    public override IReadOnlyList<Fighter>? victims(Ground ground, Fighter owner, Effect effect) =>
        effect.caster is { } caster && ground.around(owner).Contains(caster) ? [caster] : null;
}
