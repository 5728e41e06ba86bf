/*
 * Takes the requests by which players set their defence, enrol or withdraw their guild, attack a
 * keep and practise, and builds the messages shown around those battles. An attack has two halves:
 * attack checks the request, begins the battle and enters it in the war, and conclude later turns
 * the fought battle into a result. The war number travels between them in the first option of the
 * battle's Start, because guild and war may have changed meanwhile and are looked up again.
 * Practice fights go through the same class, but are told apart by their Start id and leave the
 * war alone.
 */
using commdef;
using pb_common;
using pb_guildwar;
using pb_kept;
using protocol;
using server.game;
using server.modules.battles;
using server.modules.guild;
using Fault = pb_guildwar.S_ATTACK_KEEP.Types.ERROR_CODE;
using Guild = server.game.Guild;

namespace server.modules.gwar;

/// <summary>What players do in a guild war: defend, sign up, attack, and practise.</summary>
sealed class GuildwarModule(Players players, Guilds guilds, GuildWars wars, Recordings recordings, Random random) : WarVenue(BATTLE_TYPE.BTL_GUILDWAR, random)
{
    /// <summary>
    /// A practice fight carries this id in its Start. An attack sets no id there and so reads as 0.
    /// </summary>
    const int practice = 1, replaysKept = 100;

    public override void register(Router router)
    {
        router.on<C_SET_DEFENSE>(defend);
        router.on<C_ENROLL>((player, _) =>
        {
            GuildWars.enrol(ranBy(player), true);
            return S_ENROLL.DefaultInstance;
        });
        router.on<C_QUIT>((player, _) =>
        {
            GuildWars.enrol(ranBy(player), false);
            return S_QUIT.DefaultInstance;
        });
        router.on<C_ATTACK_KEEP>(attack);
        // Both pairs of line-ups are checked as the asking player's own, his side first, so when
        // both are wrong he is told WRONG_FORMATION.
        router.on<C_TEST>((player, asked) => practise(player, teams(player, asked.MonsterRound1List, asked.MonsterRound2List, S_TEST.Types.ERROR_CODE.WRONG_FORMATION),
            teams(player, asked.RivalRound1List, asked.RivalRound2List, S_TEST.Types.ERROR_CODE.WRONG_RIVAL_FORMATION), S_TEST.DefaultInstance));
        router.on<C_TEST_GUILD_MEMBER>((player, asked) =>
        {
            // The lifted call gives null both when the asker has no guild and when the other is
            // not in it, so one refusal covers the two cases.
            if (guilds.of(player.id)?.officeOf(asked.RivalUser) == null) throw new Refused(S_TEST_GUILD_MEMBER.Types.ERROR_CODE.NOT_GUILD_MEMBER);
            var rival = WarTeams.guard(players, asked.RivalUser) ?? throw new Refused(S_TEST_GUILD_MEMBER.Types.ERROR_CODE.NOT_EXISTS);
            return practise(player, teams(player, asked.MonsterRound1List, asked.MonsterRound2List, S_TEST_GUILD_MEMBER.Types.ERROR_CODE.WRONG_FORMATION),
                rival.TeamList, S_TEST_GUILD_MEMBER.DefaultInstance);
        });
    }

    /// <summary>The reasons have the same names in all answers.</summary>
    Guild ranBy(Player player)
    {
        var guild = guilds.of(player.id) ?? throw new Refused(S_ENROLL.Types.ERROR_CODE.NOT_IN_GUILD);
        // Being a member is not enough: the office must rank above GO_NONE. Enrolling and
        // withdrawing both pass through here.
        return guild.officeOf(player.id) > GUILD_OFFICIAL.GO_NONE ? guild : throw new Refused(S_ENROLL.Types.ERROR_CODE.OFFICIAL_LIMIT);
    }

    S_SET_DEFENSE defend(Player player, C_SET_DEFENSE request)
    {
        if (guilds.of(player.id) == null) throw new Refused(S_SET_DEFENSE.Types.ERROR_CODE.NOT_IN_GUILD);
        // Both rounds are checked before anything is stored, so a refused request leaves the
        // former defence in place.
        check(player, [Formation.lineup(request.Round1List), Formation.lineup(request.Round2List)], S_SET_DEFENSE.Types.ERROR_CODE.WRONG_FORMATION);
        // The request itself is what is kept. GuildwarNews reads it back under the same type to
        // show the player his defence.
        player.set(request);
        return S_SET_DEFENSE.DefaultInstance;
    }

    /// <summary>
    /// Begins a battle that no war hears of, so it costs no chance. The answer is only handed
    /// through, which lets two requests with different answers share this.
    /// </summary>
    T practise<T>(Player player, IEnumerable<Team> own, IEnumerable<Team> rivals, T answer)
    {
        begin(player, Start.CreateBuilder().SetId(practice).Build(), own, rivals);
        return answer;
    }

    static bool isPractice(Fight fight) => fight.met.Start.Id == practice;

    /// <summary>Whose keep is being attacked; 0 for none of a war.</summary>
    public static long targetOf(Player player) =>
        player.fight is { venue: GuildwarModule, battle.isOver: false } fight && !isPractice(fight) ? fight.met.GetRival(0).UserId : 0;

    S_ATTACK_KEEP attack(Player player, C_ATTACK_KEEP request)
    {
        if (GuildWars.phase != GLOBAL_PHASE.GP_WAR) throw new Refused(Fault.WRONG_TIME);
        var guild = guilds.of(player.id) ?? throw new Refused(Fault.NOT_IN_GUILD);
        // The war is brought up to date before it is asked for, or the checks below could judge by
        // an outdated one.
        wars.update(guild);
        var war = wars.running(guild) ?? throw new Refused(Fault.NOT_IN_WAR);
        // A request that names another war than the running one is refused, even if the same keep
        // stands in both.
        if (request.WarNumber != war.number) throw new Refused(Fault.INVALID_WAR_NUMBER);
        if (war.chances(player.id, guild.id) == 0) throw new Refused(Fault.CHANCE_LIMIT);
        var keeps = war.rivalOf(guild.id).GuardList;
        var keep = keeps.FirstOrDefault(guard => guard.UserId == request.UserId) ?? throw new Refused(Fault.NO_KEEP);
        // A fallen keep may be attacked only once all keeps of the rival have fallen. With hit
        // points 0, 40 and 0 the first is refused; with 0, 0 and 0 it is allowed.
        if (war.hp(keep.UserId) == 0 && keeps.Any(guard => war.hp(guard.UserId) > 0)) throw new Refused(Fault.DESTROYED_KEEP_BEFORE_VICTORY);
        if (war.attackedBy(player.id).Contains(keep.UserId)) throw new Refused(Fault.ALREADY_ATTACKED);
        var own = teams(player, request.MonsterRound1List, request.MonsterRound2List, Fault.WRONG_FORMATION);
        // The war number goes in as option 0, where conclude compares it with the war then
        // running.
        begin(player, Start.CreateBuilder().AddOption(war.number).Build(), own, keep.TeamList);
        // Comes after the last refusal, so a request that was turned down is not entered in the
        // war.
        war.start(player.id, request);
        return S_ATTACK_KEEP.DefaultInstance;
    }

    public override Message entering(Fight fight) => isPractice(fight)
        ? S_ENTER_BATTLE_TEST.CreateBuilder().SetUserId(fight.met.GetRival(0).UserId).AddRangeMonsterTemplate(fight.figures).Build()
        : S_ENTER_BATTLE.CreateBuilder().AddRangeMonsterTemplate(fight.figures).Build();

    /// <summary>Nobody looks on while somebody practises.</summary>
    public override Message? watching(Fight fight, SpectateCommon whom) =>
        isPractice(fight) ? null : S_ENTER_SPECTATE.CreateBuilder().SetCommon(whom).AddRangeMonsterTemplate(fight.figures).Build();
    public override Message watched(Fight fight) => S_SPECTATE_RESULT.CreateBuilder().SetResultRound1(resultOf(fight, 0)).SetResultRound2(resultOf(fight, 1)).Build();
    public override Message replaying(Fight fight) => S_ENTER_REPLAY.CreateBuilder().SetUserId(fight.met.GetOwn(0).UserId).AddRangeMonsterTemplate(fight.figures).Build();
    public override Message replayed(Fight fight) => S_REPLAY_RESULT.CreateBuilder().SetResultRound1(resultOf(fight, 0)).SetResultRound2(resultOf(fight, 1)).Build();

    /// <summary>A battle between residents, as it was. Null for another number.</summary>
    public List<Message>? replay(long id)
    {
        // Battles of residents have negative numbers: minus the war number times attacksOfWar,
        // less the index of the attack. If attacksOfWar were 100, -1203 would be attack 3 of war
        // 12. The bound on the war keeps the cast to int from wrapping round to some other war.
        var (war, index) = Math.DivRem(-id, GuildWar.attacksOfWar);
        return id < 0 && war <= int.MaxValue && wars.find((int)war)?.meet((int)index) is { } met ? repeat(met) : null;
    }

    protected override Message conclude(Player player, Fight fight)
    {
        // Must come first: a practice Start has no option, so reading option 0 below would throw.
        if (isPractice(fight)) return S_TEST_RESULT.CreateBuilder().SetResultRound1(resultOf(fight, 0)).SetResultRound2(resultOf(fight, 1)).Build();
        if (guilds.of(player.id) is not { } guild) return S_BATTLE_RESULT.CreateBuilder().SetError(S_BATTLE_RESULT.Types.ERROR_CODE.NOT_IN_GUILD).Build();
        wars.update(guild);
        // The update may have closed the war in which the attack began, or another may be running.
        // The number tells both, and the result then counts for nothing.
        if (wars.running(guild) is not { } war || war.number != fight.met.Start.GetOption(0))
            return S_BATTLE_RESULT.CreateBuilder().SetError(S_BATTLE_RESULT.Types.ERROR_CODE.EXPIRED).Build();
        // If a member of A attacks a keep of B and then joins B, rivalOf now gives A, whose guards
        // do not include that keep. The check below catches this.
        var (rival, keep) = (war.rivalOf(guild.id), war.guard(fight.met.GetRival(0).UserId)!);
        // Meanwhile he has gone over to those whom he attacked.
        if (!rival.GuardList.Contains(keep)) return S_BATTLE_RESULT.CreateBuilder().SetError(S_BATTLE_RESULT.Types.ERROR_CODE.NOT_IN_GUILD).Build();
        // The recording is kept before the attack is finished, since finish takes its number.
        long replay = recordings.keep(kind, fight.record(), replaysKept, guild.id, rival.GuildId);
        var attack = war.finish(Person.of(player), keep, fight.met.OwnList, fight.battle.results, Now.seconds, replay);
        // Of each step of each member nobody would want to hear.
        if (attack.RoundList.All(static round => round.BattleResult == BATTLE_RESULT.BR_WIN))
            GuildRoomModule.note(guild, pb_chat.GUILD_EVENT.GE_BATTLE_WIN, [player.name, keep.Name]);
        // The points of both rounds together. The early returns above see to it that only an
        // attack entered in the war earns them.
        player.gainGuildPoints(attack.RoundList.Sum(static round => round.Guildpoint));
        return S_BATTLE_RESULT.CreateBuilder().SetError(S_BATTLE_RESULT.Types.ERROR_CODE.OK).SetOpponentGuildName(rival.Name).SetRivalName(keep.Name)
            .SetRivalLevel(keep.Level).SetRound1(attack.GetRound(0)).SetRound2(attack.GetRound(1)).Build();
    }
}
