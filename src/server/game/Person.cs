using commdef;
using pb_monster;

namespace server.game;

/// <summary>What others see of somebody, be he a player or a resident.</summary>
/// <param name="tier">His rank in the arena.</param>
/// <param name="figure">The kind of monster that stands for him; 0 for none.</param>
/// <param name="isHere">He is in the game right now.</param>
/// <param name="since">When he came, or when he left.</param>
/// <param name="battle">What he is fighting right now, if others can watch it.</param>
sealed record Person(long id, string name, int level, TIER tier, int figure, bool isHere, long since, BATTLE_TYPE battle = BATTLE_TYPE.BTL_NONE)
{
    public static Person of(Player player) => new(player.id, player.name, player.user.Level, player.get<pb_arena.S_INIT>().HistoryCurrent.Tier,
        player.all<RawMonster>().find(player.user.RepMonster)?.Base.Template ?? 0, player.isHere, player.since,
        player is { isHere: true, fight: { canBeWatched: true } fight } ? fight.venue.kind : BATTLE_TYPE.BTL_NONE);
}
