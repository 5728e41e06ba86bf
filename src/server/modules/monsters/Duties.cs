using commdef;
using pb_monster;
using server.game;
using server.modules.battles;
using server.modules.siege;
using static commdef.MATERIAL_ERROR;

namespace server.modules.monsters;

/// <summary>What keeps a monster with its owner. Nobody who is needed is used up, handed on, let go or put into the bank.</summary>
static class Duties
{
    /// <summary>None for somebody who can be spared.</summary>
    public static MATERIAL_ERROR of(Player player, RawMonster monster)
    {
        bool guards(IEnumerable<pb_common.FormationMonster> defence) => defence.Any(member => member.MonsterId == monster.Id);
        return monster.Id == player.user.RepMonster ? ME_IS_REP_MONSTER
            // A new build that was paid for would be gone with it. Clients say so themselves; there is no word for it here.
            : monster.Mark != 0 || player.get<pb_monster.S_INIT>().ResetPhysique.MonsterId == monster.Id ? ME_IS_MARKED
            : guards(player.get<pb_arena.S_INIT>().DefenseFormationList) || guards(player.get<pb_aiarena.S_INIT>().DefenseFormationList) ? ME_IS_ARENA_DEFENSER
            : guards(player.get<pb_guildwar.C_SET_DEFENSE>().Round1List) || guards(player.get<pb_guildwar.C_SET_DEFENSE>().Round2List) ? ME_IS_GUILD_DEFENSER
            : Defences.contain(player, monster.Id) ? ME_IS_SIEGE_DEFENSER
            // Those who are left may be too few for the duel that he is choosing for.
            : player.isMatched || Series.isHidden(player) && player.get<pb_continuous.S_INIT>().Info.UsingMonsterList.Contains(monster.Id) ? ME_IS_IN_BATTLE
            : ME_NONE;
    }
}
