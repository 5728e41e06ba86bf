using commdef;

namespace server.battle.effects;

/// <summary>The first turn fails, then every other one.</summary>
sealed class Numb() : Manner(BUFF_TYPE.DEBUFF_PARALYSIS)
{
    public override bool spoils(Effect effect) => (effect.worth = 1 - effect.worth) == 1;
}
