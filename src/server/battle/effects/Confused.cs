using commdef;

namespace server.battle.effects;

/// <summary>Does not know its friends any more.</summary>
sealed class Confused() : Manner(BUFF_TYPE.SPBUFF_CONFUSE)
{
    public override IReadOnlyList<Fighter>? victims(Ground ground, Fighter owner, Effect effect) => [.. ground.around(owner).Where(other => other != owner)];
}
