/*
 * Runs the weekly battles of a guild's members against shared bosses, from the start of an attack
 * to the scrolls that are paid out once the week is counted. A start is checked and charged here,
 * then handed to the battle code of Venue, which asks back for rounds and messages and calls
 * conclude at the end. The damage lives in the guild and is read and written through Hunts; the
 * player's own HuntWeek holds attacks, bought chances and the last week paid out. Practice takes
 * the same path, but conclude leaves before anything is stored.
 */
using commdef;
using pb_common;
using pb_guildboss;
using pb_kept;
using pb_reward;
using protocol;
using server.battle;
using server.game;
using server.modules.battles;
using server.modules.duels;
using Buying = pb_guildboss.S_BUY_COIN.Types.ERROR_CODE;
using Fault = pb_guildboss.S_START.Types.ERROR_CODE;
using S_INIT = pb_guildboss.S_INIT;

namespace server.modules.guild;

/// <summary>
/// The bosses of a guild. All members hurt them together for a week; who has done enough gets a share when it ends. Practice is the
/// same battle without a price or a trace.
/// </summary>
sealed class GuildbossModule(Guilds guilds, Recordings recordings, Random random) : Venue(BATTLE_TYPE.BTL_GUILDBOSS, random)
{
    /// <summary>
    /// Practice is marked by this value in the Floor of the Start; a real attack has 0 there.
    /// </summary>
    const int practice = 1, replaysKept = 100;

    public override void register(Router router)
    {
        router.tell<HuntWeek>(static (_, _, after) => S_UPDATE.CreateBuilder().SetRemainCoin(chances(after!)).SetBuyCount(after!.Bought).Build());
        router.on<C_START>(attack);
        // Practice asks for no guild, phase or chance. Only the checks of boss and formation in
        // begin apply.
        router.on<C_START_TEST>((player, asked) =>
        {
            begin(player, asked.BossId, asked.MonsterList, practice);
            return S_START_TEST.DefaultInstance;
        });
        router.on<C_BUY_COIN>(buy);
        router.on<C_QUERY_SUMMARY>((player, asked) =>
        {
            if (!DBC.guildbosses.ContainsKey(asked.BossId)) throw new Refused(S_QUERY_SUMMARY.Types.ERROR_CODE.INVALID_BOSS_ID);
            var guild = guilds.of(player.id) ?? throw new Refused(S_QUERY_SUMMARY.Types.ERROR_CODE.NOT_IN_GUILD);
            return S_QUERY_SUMMARY.CreateBuilder().SetBossId(asked.BossId).AddRangeSummary(Hunts.listed(guild, asked.BossId)).Build();
        });
    }

    /// <summary>
    /// A record from another week yields a fresh one with no attacks and nothing bought, which is
    /// stored only when a caller sets it. Shared must be carried over, since tick would otherwise
    /// pay old weeks again. A record of week 10 with Shared 9, read in week 11, gives zero counts
    /// and still Shared 9.
    /// </summary>
    static HuntWeek weekOf(Player player) =>
        player.get<HuntWeek>() is var week && week.Week == Now.week ? week : HuntWeek.CreateBuilder().SetWeek(Now.week).SetShared(week.Shared).Build();
    /// <summary>
    /// With a weekly allowance of 3, 1 bought and 2 attacks made, 2 are left.
    /// </summary>
    static int chances(HuntWeek week) => DBC.guildbossConstants.attackChanceWeekly + week.Bought - week.Attacks;

    /// <summary>
    /// Weeks that were counted while the player was away are paid on arrival.
    /// </summary>
    public override void arrive(Player player) => tick(player);

    public override IEnumerable<Message> initial(Player player)
    {
        yield return state(player);
    }

    /// <summary>The player's own chances are told as they change.</summary>
    public override void follow(Player player) => player.follow(state(player), difference);

    S_INIT state(Player player)
    {
        // Without a guild the state has no phase, and difference recognises by that whether
        // somebody has joined or left.
        if (guilds.of(player.id) is not { } guild) return S_INIT.DefaultInstance;
        // This read can also write: Hunts.of fights the residents' hunts that have come due and
        // stores them in the guild.
        var (all, week) = (Hunts.of(guild, Now.week), weekOf(player));
        var state = S_INIT.CreateBuilder().SetPhase(Hunts.phase).SetPhaseEndUtc(Hunts.phaseEnd).SetRemainCoin(chances(week)).SetBuyCount(week.Bought);
        // Each boss is listed with the guild's damage, even if that is 0; the player's own entry
        // is there only for bosses he has fought.
        foreach (int boss in DBC.guildbosses.Keys)
        {
            state.AddGuildDamage(BossDamage.CreateBuilder().SetBossId(boss).SetDamage(Hunts.damage(all, boss)));
            if (Hunts.find(all, player.id, boss) is { } own)
                state.AddMyDamage(MyDamage.CreateBuilder().SetBossId(boss).SetCount(own.BattleCount).SetTotalDamage(own.TotalDamage));
        }
        var last = Hunts.of(guild, Now.week - 1);
        // Stays unset if nobody hunted last week. Equal damage is ordered by user id, so that the
        // same numbers give an equal message and difference does not send the whole state again.
        if (last.Count > 0) state.SetLastContribution(LastContribution.CreateBuilder()
            .AddRangeDamage(DBC.guildbosses.Keys.Select(boss => BossDamage.CreateBuilder().SetBossId(boss).SetDamage(Hunts.damage(last, boss)).Build()))
            .AddRangeContribution(last.GroupBy(static summary => summary.UserId)
                .Select(static member => Contribution.CreateBuilder().SetUserId(member.Key)
                    .SetDamage(Received.sum(member.Select(static summary => summary.TotalDamage))).Build())
                .OrderByDescending(static member => member.Damage).ThenBy(static member => member.UserId)));
        return state.Build();
    }

    /// <summary>A phase forgets what has been done before it, so the whole state comes behind.</summary>
    static IEnumerable<Message> difference(S_INIT before, S_INIT now)
    {
        if (!before.HasPhase || !now.HasPhase || !before.LastContribution.Equals(now.LastContribution)) return [.. phaseOf(before, now), now];
        // Within a phase only entries that are new or changed are sent, compared by value: if a
        // boss goes from 100 to 250 damage, its entry with 250 is told and the others are not.
        return before.Phase != now.Phase || before.PhaseEndUtc != now.PhaseEndUtc ? [.. phaseOf(before, now), now]
            : [.. now.GuildDamageList.Except(before.GuildDamageList).Select(static damage => S_UPDATE.CreateBuilder().SetGuildDamage(damage).Build()),
               .. now.MyDamageList.Except(before.MyDamageList).Select(static damage => S_UPDATE.CreateBuilder().SetMyDamage(damage).Build())];
    }

    /// <summary>
    /// Joining or leaving a guild is no change of phase, so it gives nothing here and the new state
    /// goes out alone.
    /// </summary>
    static IEnumerable<Message> phaseOf(S_INIT before, S_INIT now) =>
        before.HasPhase && now.HasPhase && (before.Phase, before.PhaseEndUtc) != (now.Phase, now.PhaseEndUtc)
            ? [S_PHASE_UPDATE.CreateBuilder().SetPhase(now.Phase).SetPhaseEndUtc(now.PhaseEndUtc).Build()] : [];

    S_START attack(Player player, C_START asked)
    {
        var week = weekOf(player);
        if (chances(week) < 1) throw new Refused(Fault.NOT_ENOUGH_COIN);
        if (!DBC.guildbosses.ContainsKey(asked.BossId)) throw new Refused(Fault.INVALID_BOSS_ID);
        if (guilds.of(player.id) == null || Hunts.phase != GLOBAL_PHASE.GP_WAR) throw new Refused(Fault.WRONG_PHASE);
        // The chance is spent at the start, not at the result, so a battle that ends too late has
        // still used it up.
        player.set(week.ToBuilder().SetAttacks(week.Attacks + 1).Build());
        begin(player, asked.BossId, asked.MonsterList, 0);
        Errands.count(player, GUILDQUEST_CONDITION_TYPE.GQCT_DATA_MEMBER_ENTER_GUILDBOSS_N_TIMES);
        return S_START.DefaultInstance;
    }

    void begin(Player player, int boss, IReadOnlyList<FormationMonster> monsters, int kind)
    {
        // Attack has checked this already, but practice comes here with the id as the client sent
        // it.
        if (!DBC.guildbosses.ContainsKey(boss)) throw new Refused(Fault.INVALID_BOSS_ID);
        var lineup = Formation.lineup(monsters);
        Formation.check(player, [lineup], DBC.guildbossConstants.battleMonsterMax, Fault.WRONG_FORMATION, once: true, mayBorrow: false);
        // The week goes in as option 0, and conclude compares it to see whether the battle still
        // counts. Floor tells practice from a real attack.
        begin(player, Start.CreateBuilder().SetId(boss).SetFloor(kind).AddLineup(lineup).AddOption(Now.week).Build(), [Formation.team(player, lineup)]);
    }

    S_BUY_COIN buy(Player player, C_BUY_COIN asked)
    {
        var (rules, week) = (DBC.guildbossConstants, weekOf(player));
        if (guilds.of(player.id) == null || Hunts.phase != GLOBAL_PHASE.GP_WAR) throw new Refused(Buying.WRONG_PHASE);
        if (week.Bought >= rules.attackChanceWeeklyBuyMax) throw new Refused(Buying.COUNT_LIMIT);
        // Paying is the last check, so a refusal for phase or limit costs no diamonds.
        if (!player.pay(diamond: rules.attackChanceBuyDiamond)) throw new Refused(Buying.NOT_ENOUGH_DIAMOND);
        player.set(week.ToBuilder().SetBought(week.Bought + 1).Build());
        return S_BUY_COIN.DefaultInstance;
    }

    static bool isPractice(Fight fight) => fight.met.Start.Floor == practice;
    /// <summary>
    /// Turns that were not the team's own: 30 turns in all with 18 of its own make 12.
    /// </summary>
    static int bossTurns(Fight fight) => fight.battle.turnCount - fight.battle.ownTurnCount;

    /// <summary>
    /// Built from the encounter alone, its single team and the boss id.
    /// </summary>
    public override IReadOnlyList<Round> rounds(Encounter met) => Hunts.rounds(met.GetOwn(0), met.Start.Id);

    /// <summary>
    /// A real battle also tells the boss's turns and each unit's damage so far, leaving out units
    /// that have done none. Practice sends neither.
    /// </summary>
    public override Message entering(Fight fight) => isPractice(fight)
        ? S_ENTER_TEST.CreateBuilder().SetBossId(fight.met.Start.Id).AddRangeMonsterTemplate(fight.figures).Build()
        : S_ENTER_BATTLE.CreateBuilder().SetBossId(fight.met.Start.Id).AddRangeMonsterTemplate(fight.figures).SetBossTurn(bossTurns(fight))
            .AddRangeUnitDamage(fight.battle.own.Where(static unit => unit.damage > 0)
                .Select(static unit => S_ENTER_BATTLE.Types.UnitDamageEntry.CreateBuilder().SetKey(unit.id).SetValue(unit.damage).Build())).Build();

    /// <summary>Nobody looks on while somebody practises.</summary>
    public override Message? watching(Fight fight, SpectateCommon whom) => isPractice(fight) ? null
        : S_ENTER_SPECTATE.CreateBuilder().SetCommon(whom).SetBossId(fight.met.Start.Id).AddRangeMonsterTemplate(fight.figures).SetBossTurn(bossTurns(fight))
            .AddRangeUnitDamage(fight.battle.own.Where(static unit => unit.damage > 0)
                .Select(static unit => S_ENTER_SPECTATE.Types.UnitDamageEntry.CreateBuilder().SetKey(unit.id).SetValue(unit.damage).Build())).Build();

    public override Message watched(Fight fight) => S_SPECTATE_RESULT.CreateBuilder().SetDamage(Hunts.damage(fight.battle)).Build();
    /// <summary>
    /// The user is the one whose team fought, not the one who looks at the replay.
    /// </summary>
    public override Message replaying(Fight fight) =>
        S_ENTER_REPLAY.CreateBuilder().SetUserId(fight.met.GetOwn(0).UserId).SetBossId(fight.met.Start.Id).AddRangeMonsterTemplate(fight.figures).Build();
    public override Message replayed(Fight fight) => S_REPLAY_RESULT.CreateBuilder().SetDamage(Hunts.damage(fight.battle)).Build();

    /// <summary>A hunt of a resident, as it was. Null for another number.</summary>
    public List<Message>? replay(long id) => Hunts.find(id) is { } met ? repeat(met) : null;

    protected override Message conclude(Player player, Fight fight)
    {
        int damage = Hunts.damage(fight.battle);
        if (isPractice(fight)) return S_TEST_RESULT.CreateBuilder().SetDamage(damage).Build();
        // Membership is looked up again because it may have changed during the battle. The damage
        // goes to the guild he is in at the end.
        if (guilds.of(player.id) is not { } guild) return S_BATTLE_RESULT.CreateBuilder().SetError(S_BATTLE_RESULT.Types.ERROR_CODE.NOT_IN_GUILD).Build();
        // Both tests are needed. The phase alone would let a battle begun last week count once the
        // next war is on, and the week alone would let one count that ends during the tally.
        if (fight.met.Start.GetOption(0) != Now.week || Hunts.phase != GLOBAL_PHASE.GP_WAR)
            return S_BATTLE_RESULT.CreateBuilder().SetError(S_BATTLE_RESULT.Types.ERROR_CODE.EXPIRED).Build();
        // The recording is kept first, because its number goes into the summary that Hunts.add
        // writes.
        Hunts.add(guild, fight.met.GetOwn(0), fight.met.Start.Id, damage, recordings.keep(kind, fight.record(), replaysKept, guild.id));
        return S_BATTLE_RESULT.CreateBuilder().SetError(S_BATTLE_RESULT.Types.ERROR_CODE.OK).SetDamage(damage).Build();
    }

    /// <summary>Once for each week, as soon as it is counted and he is there. Whoever is in no guild by then gets nothing.</summary>
    public override void tick(Player player)
    {
        // The latest week that is closed: during the tally of week 10 that is 10, and from the
        // start of week 11 until its own tally it is still 10.
        int counted = Hunts.phase == GLOBAL_PHASE.GP_WEEK_TALLY ? Now.week : Now.week - 1;
        var week = weekOf(player);
        if (week.Shared >= counted) return;
        // Marked before anything is paid and also without a guild, so a week is not paid twice and
        // joining a guild later does not bring it back.
        player.set(week.ToBuilder().SetShared(counted).Build());
        if (guilds.of(player.id) is not { } guild) return;
        // The variable week still holds the old Shared: with 7 there and 10 counted, hunts in
        // weeks 8 and 10 are both paid now. Only weeks recorded in his present guild are found.
        // They come as a finished list, which matters because share calls Hunts.of, and that may
        // write to the same collection.
        foreach (int hunted in Hunts.weeksOf(guild, player.id).Where(hunted => hunted > week.Shared && hunted <= counted)) share(player, guild, hunted);
    }

    static void share(Player player, Guild guild, int week)
    {
        var (all, tally) = (Hunts.of(guild, week), GuildbossTally.CreateBuilder());
        foreach (int boss in DBC.guildbosses.Keys)
        {
            int own = Hunts.find(all, player.id, boss)?.TotalDamage ?? 0, together = Hunts.damage(all, boss);
            tally.AddBoss(GuildbossData.CreateBuilder().SetBossId(boss).SetMyDamage(own).SetGuildDamage(together));
            // Each boss is judged by itself. His own damage decides whether he gets scrolls, the
            // guild's total only which kind. If 1000 is required and the boss has 50000 HP, 1200
            // of his own in a total of 60000 earns the scroll for a felled boss, while 900 earns
            // nothing.
            if (own >= DBC.guildbossConstants.rewardDamage)
                player.obtainScrolls(scroll(together >= DBC.monsters[boss].baseAttr.hp), DBC.guildbossConstants.tallyScrollCount);
        }
        // The tally is announced even if no boss brought a scroll.
        TallyModule.announce(player, S_GUILDBOSS_TALLY.CreateBuilder().SetResult(tally).Build());
    }

    static int scroll(bool isFelled) => isFelled ? DBC.guildbossConstants.tallyKillScrollId : DBC.guildbossConstants.tallyNokillScrollId;
}
