using pb_common;
using pb_siege;
using server.game;
using server.modules.battles;
using Guild = server.game.Guild;
using Player = server.game.Player;

namespace server.modules.siege;

/// <summary>How a guild prepares for a siege: its members make defences, plan their keeps with them, and sign up.</summary>
sealed class SiegePlanModule(Players players, Guilds guilds, Sieges sieges) : IServerModule
{
    public void register(Router router)
    {
        router.on<C_MAKE_FORMATION>(make);
        router.on<C_MODIFY_FORMATION>(modify);
        router.on<C_DISBAND_FORMATION>((player, asked) =>
        {
            var guild = home(player);
            if (player.all<FormationInit>().find(asked.Id) == null) throw new Refused(S_DISBAND_FORMATION.Types.ERROR_CODE.NO_FORMATION);
            player.all<FormationInit>().remove(asked.Id);
            foreach (var preset in Plans.of(guild)) Plans.keep(guild, preset, slot => slot.UserId != player.id || slot.FormationId != asked.Id);
            return S_DISBAND_FORMATION.DefaultInstance;
        });
        router.on<C_ENROLL>((player, _) =>
        {
            var guild = ranBy(player);
            if (!Sieges.isReady(guild)) throw new Refused(S_ENROLL.Types.ERROR_CODE.NOT_ENOUGH_MEMBER);
            Sieges.enrol(guild, true);
            return S_ENROLL.DefaultInstance;
        });
        router.on<C_QUIT>((player, _) =>
        {
            Sieges.enrol(ranBy(player), false);
            return S_QUIT.DefaultInstance;
        });
        router.on<C_PUT_IN_PRESET>(put);
        router.on<C_TAKE_OUT_PRESET>((player, asked) =>
        {
            var (guild, preset) = plan(player, asked.KeepNumber);
            if (!preset.SlotList.Any(slot => slot.UserId == asked.UserId && slot.FormationId == asked.FormationId))
                throw new Refused(S_TAKE_OUT_PRESET.Types.ERROR_CODE.NO_FORMATION);
            Plans.keep(guild, preset, slot => slot.UserId != asked.UserId || slot.FormationId != asked.FormationId);
            return S_TAKE_OUT_PRESET.DefaultInstance;
        });
    }

    /// <summary>While a siege is on, everything stays as it was when it began. The reasons have the same names in all answers.</summary>
    Guild home(Player player)
    {
        var guild = guilds.of(player.id) ?? throw new Refused(S_MAKE_FORMATION.Types.ERROR_CODE.NOT_IN_GUILD);
        return sieges.of(player) is { status: not WAR_STATUS.WS_END } ? throw new Refused(S_MAKE_FORMATION.Types.ERROR_CODE.WRONG_TIME) : guild;
    }

    Guild ranBy(Player player)
    {
        var guild = guilds.of(player.id) ?? throw new Refused(S_ENROLL.Types.ERROR_CODE.NOT_IN_GUILD);
        return guild.officeOf(player.id) >= DBC.siegeConstants.enrollOfficial ? guild : throw new Refused(S_ENROLL.Types.ERROR_CODE.OFFICIAL_LIMIT);
    }

    /// <param name="id">Of the defence that it belongs to; 0 for a new one.</param>
    static void check(Player player, IReadOnlyList<FormationMonster> monsters, int id)
    {
        Formation.check(player, [Formation.lineup(monsters)], DBC.siegeConstants.battleMonsterMax, S_MAKE_FORMATION.Types.ERROR_CODE.WRONG_FORMATION,
            once: true, mayBorrow: false);
        if (Defences.own(player).Any(other => other.Id != id && other.MonsterList.Any(member => monsters.Any(one => one.MonsterId == member.MonsterId))))
            throw new Refused(S_MAKE_FORMATION.Types.ERROR_CODE.MONSTER_IN_USED);
    }

    S_MAKE_FORMATION make(Player player, C_MAKE_FORMATION asked)
    {
        home(player);
        if (player.all<FormationInit>().count >= DBC.siegeConstants.userFormationCount) throw new Refused(S_MAKE_FORMATION.Types.ERROR_CODE.COUNT_LIMIT);
        check(player, asked.MonsterList, 0);
        int id = player.newId();
        player.all<FormationInit>().put(id, FormationInit.CreateBuilder().SetId(id).AddRangeMonster(asked.MonsterList).Build());
        return S_MAKE_FORMATION.DefaultInstance;
    }

    S_MODIFY_FORMATION modify(Player player, C_MODIFY_FORMATION asked)
    {
        var guild = home(player);
        var before = player.all<FormationInit>().find(asked.Id) ?? throw new Refused(S_MODIFY_FORMATION.Types.ERROR_CODE.NO_FORMATION);
        check(player, asked.MonsterList, asked.Id);
        var team = Formation.team(player, Formation.lineup(asked.MonsterList));
        if (Plans.of(guild).Exists(preset => preset.SlotList.Any(slot => slot.UserId == player.id && slot.FormationId == asked.Id)
            && !SiegeMap.lets(Defences.limitOf(preset), team))) throw new Refused(S_MODIFY_FORMATION.Types.ERROR_CODE.NOT_MATCH);
        player.all<FormationInit>().put(asked.Id, before.ToBuilder().ClearMonster().AddRangeMonster(asked.MonsterList).Build());
        return S_MODIFY_FORMATION.DefaultInstance;
    }

    (Guild guild, Preset preset) plan(Player player, int number)
    {
        var guild = home(player);
        return (guild, Plans.of(guild).Find(preset => preset.Number == number) ?? throw new Refused(S_PUT_IN_PRESET.Types.ERROR_CODE.INVALID_PRESET));
    }

    S_PUT_IN_PRESET put(Player player, C_PUT_IN_PRESET asked)
    {
        var (guild, preset) = plan(player, asked.KeepNumber);
        if (guild.officeOf(asked.UserId) == null || Defences.find(players, asked.UserId, asked.FormationId) is not { } team)
            throw new Refused(S_PUT_IN_PRESET.Types.ERROR_CODE.NO_FORMATION);
        if (preset.SlotCount >= DBC.siegeConstants.keepSlotCount) throw new Refused(S_PUT_IN_PRESET.Types.ERROR_CODE.PRESET_IS_FULL);
        if (!SiegeMap.lets(Defences.limitOf(preset), team)) throw new Refused(S_PUT_IN_PRESET.Types.ERROR_CODE.NOT_MATCH);
        if (Plans.contain(guild, asked.UserId, asked.FormationId)) throw new Refused(S_PUT_IN_PRESET.Types.ERROR_CODE.FORMATION_IN_USED);
        Plans.put(guild, preset, asked.UserId, asked.FormationId);
        return S_PUT_IN_PRESET.DefaultInstance;
    }
}
