/*
 * Lets members of a guild that has no running war attack keeps held by the game instead. What a
 * player has done is kept with him as one NpcInfo for the war cycle: the hit points of the keeps
 * and which he has attacked. The method attack marks the keep as soon as the battle begins, and
 * conclude lowers its hit points and gives guild points if the same cycle is still at war.
 * GuildwarNews reads the same record through keepsOf.
 */
using commdef;
using dbc;
using pb_guildwar;
using pb_kept;
using protocol;
using server.game;
using server.modules.battles;
using Fault = pb_guildwar.S_ENTER_NPC.Types.ERROR_CODE;

namespace server.modules.gwar;

/// <summary>Guilds that nobody leads, for those who found no rival. Each player has keeps of his own to attack.</summary>
sealed class OldGuardModule(Guilds guilds, GuildWars wars, Random random) : WarVenue(BATTLE_TYPE.BTL_GUILDWAR_NPC, random)
{
    public override void register(Router router) => router.on<C_ENTER_NPC>(attack);

    /// <summary>They are whole again for each war.</summary>
    public static NpcInfo keepsOf(Player player, int cycle) => player.all<NpcInfo>().find(cycle)
        ?? NpcInfo.CreateBuilder().AddRangeNpc(DBC.gwarNpcs.Keys.Order()
            .Select(static id => NpcKeep.CreateBuilder().SetNpcId(id).SetHp(DBC.gwarConstants.keepMaxHp).Build())).Build();

    static void set(Player player, int cycle, NpcInfo keeps)
    {
        // Records of other cycles go, so one is left at most. The keys are copied to a list first
        // because the collection is changed while they are gone through.
        foreach (int old in player.all<NpcInfo>().Select(static known => known.Key).Where(old => old != cycle).ToList()) player.all<NpcInfo>().remove(old);
        player.all<NpcInfo>().put(cycle, keeps);
    }

    S_ENTER_NPC attack(Player player, C_ENTER_NPC request)
    {
        if (!DBC.gwarNpcs.TryGetValue(request.Id, out var npc)) throw new Refused(Fault.INVALID_NPC_ID);
        var guild = guilds.of(player.id) ?? throw new Refused(Fault.NOT_IN_GUILD);
        if (GuildWars.phase != GLOBAL_PHASE.GP_WAR) throw new Refused(Fault.WRONG_TIME);
        wars.update(guild);
        // These keeps are only for guilds without a war, and the update before makes sure that is
        // judged by the present state.
        if (wars.running(guild) != null) throw new Refused(Fault.IN_WAR_NOW);
        var keeps = keepsOf(player, GuildWars.cycle);
        // The list of attacked keeps is also the count of chances used: with a maximum of 3, a
        // fourth attack is refused.
        if (keeps.AttackedNpcCount >= DBC.gwarConstants.attackChanceMax) throw new Refused(Fault.CHANCE_LIMIT);
        if (keeps.AttackedNpcList.Contains(request.Id)) throw new Refused(Fault.ALREADY_ATTACKED);
        var own = teams(player, request.MonsterRound1List, request.MonsterRound2List, Fault.WRONG_FORMATION);
        var enemies = npc.getEnemies(player.user.Level);
        // The id and the cycle go along in Start for conclude. The keep is marked right
        // afterwards, not at the end, so a battle that is broken off has still used the chance.
        begin(player, Start.CreateBuilder().SetId(request.Id).AddOption(GuildWars.cycle).Build(), own, [Formation.team(enemies.round1), Formation.team(enemies.round2)]);
        set(player, GuildWars.cycle, keeps.ToBuilder().AddAttackedNpc(request.Id).Build());
        return S_ENTER_NPC.CreateBuilder().SetNpcId(request.Id).Build();
    }

    public override Message entering(Fight fight) => S_ENTER_BATTLE_NPC.CreateBuilder().SetNpcId(fight.met.Start.Id).AddRangeMonsterTemplate(fight.figures).Build();

    protected override Message conclude(Player player, Fight fight)
    {
        var (id, cycle) = (fight.met.Start.Id, fight.met.Start.GetOption(0));
        var answer = S_NPC_RESULT.CreateBuilder().SetNpcId(id);
        if (guilds.of(player.id) == null) return answer.SetError(S_NPC_RESULT.Types.ERROR_CODE.NOT_IN_GUILD).Build();
        // A battle that outlasts its war, or ends in a later one, changes no keep and earns
        // nothing.
        if (GuildWars.phase != GLOBAL_PHASE.GP_WAR || GuildWars.cycle != cycle) return answer.SetError(S_NPC_RESULT.Types.ERROR_CODE.EXPIRED).Build();
        // Rounds count singly: a won one takes roundHp and earns the keep's points, any other
        // leaves both at 0. If roundHp were 50, one win would take 50 and two would take 100.
        BattleRoundResult[] rounds = [.. Enumerable.Range(0, 2).Select(i => resultOf(fight, i)).Select(result => result == BATTLE_RESULT.BR_WIN
            ? BattleRoundResult.CreateBuilder().SetBattleResult(result).SetKeepHpLost(GwarConstants.roundHp).SetGuildpoint(DBC.gwarNpcs[id].rewardGuildpoint).Build()
            : BattleRoundResult.CreateBuilder().SetBattleResult(result).Build())];
        // Read again, because attack has stored its mark since. Only the keeps are replaced below;
        // they are cleared first, as adding would append them to the old ones, and the attacked
        // list stays.
        var keeps = keepsOf(player, cycle);
        set(player, cycle, keeps.ToBuilder().ClearNpc()
            .AddRangeNpc(keeps.NpcList.Select(keep => keep.NpcId != id ? keep
                : keep.ToBuilder().SetHp(keep.Hp - rounds.Sum(static round => round.KeepHpLost)).Build())).Build());
        player.gainGuildPoints(rounds.Sum(static round => round.Guildpoint));
        return answer.SetError(S_NPC_RESULT.Types.ERROR_CODE.OK).SetRound1(rounds[0]).SetRound2(rounds[1]).Build();
    }
}
