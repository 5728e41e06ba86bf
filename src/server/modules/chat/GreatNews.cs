using pb_chat;
using pb_common;
using server.game;

namespace server.modules.chat;

/// <summary>Great deeds of players, of which the whole town hears. Whoever changes the records says so.</summary>
static class GreatNews
{
    const int greatestStar = 5, lastStar = 6;

    static void tell(Player player, USER_EVENT what, params IEnumerable<TextParam.Builder> values) =>
        player.deeds.Enqueue(pb_chat.UserEvent.CreateBuilder().SetType(what).SetUserName(player.name).AddRangeParam(values.Select(static value => value.Build())).Build());

    public static void called(Player player, MonsterBase monster)
    {
        if (DBC.monsters[monster.Template].defaultStar >= greatestStar) tell(player, USER_EVENT.UE_SUMMON_NAT5, TextParam.CreateBuilder().SetMonsterInfo(monster));
    }

    public static void evolved(Player player, MonsterBase monster, int star)
    {
        if (star == lastStar) tell(player, USER_EVENT.UE_MONSTER_EVOLVE, TextParam.CreateBuilder().SetMonsterInfo(monster), TextParam.CreateBuilder().SetIntValue(star));
    }

    public static void learned(Player player, MonsterBase monster, int star)
    {
        if (star == lastStar) tell(player, USER_EVENT.UE_TALENT_EVOLVE, TextParam.CreateBuilder().SetMonsterInfo(monster), TextParam.CreateBuilder().SetIntValue(star));
    }

    public static void strengthened(Player player, RuneData rune)
    {
        if (rune.Level == DBC.runeStars[rune.Star].maxLevel) tell(player, USER_EVENT.UE_RUNE_POWERUP_MAX, TextParam.CreateBuilder().SetRuneData(rune));
    }

    public static void climbed(Player player, bool inTheDark) => tell(player, inTheDark ? USER_EVENT.UE_TOWER_CLEAR_HARD : USER_EVENT.UE_TOWER_CLEAR_NORMAL);

    public static void earned(Player player, Trophy trophy) => tell(player, USER_EVENT.UE_ACHIEVE_TROPHY, TextParam.CreateBuilder().SetTrophy(trophy));
}
