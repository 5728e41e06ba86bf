using commdef;
using pb_aiarena;
using pb_common;
using pb_kept;
using protocol;
using server.battle;
using server.game;
using server.modules.battles;
using server.store;
using ArenaHistory = pb_arena.ArenaHistory;
using S_INIT = pb_aiarena.S_INIT;

namespace server.modules.duels;

/// <summary>
/// Quiet duels: twice a day a war against ten rivals, each of whom can be attacked once. All teams fight by themselves. Deeds and
/// points lead through a list of rewards, which begins again behind the last one.
/// </summary>
sealed class QuietDuels : DuelVenue
{
    const int hoursOfWar = 12, preparation = 30, shownDuels = 8;

    public QuietDuels(Random random, Players players, Recordings recordings, Store store) : base(BATTLE_TYPE.BTL_AIARENA, random, players, recordings, store) { }

    public override void register(Router router)
    {
        router.on<C_SET_DEFENSE>(defend);
        router.on<C_GET_REWARD>(reward);
        router.on<C_ATTACK>(attack);
        router.on<C_TEST>((player, request) => practise(player, team(player, request.MonsterList, S_TEST.Types.ERROR_CODE.WRONG_FORMATION),
            team(player, request.RivalList, S_TEST.Types.ERROR_CODE.WRONG_RIVAL_FORMATION), S_TEST.DefaultInstance));
        router.on<C_TEST_SHARE>((player, request) => practise(player, team(player, request.MonsterList, S_TEST_SHARE.Types.ERROR_CODE.WRONG_FORMATION),
            shared.find(request.ShareId) ?? throw new Refused(S_TEST_SHARE.Types.ERROR_CODE.SHARE_EXPIRED), S_TEST_SHARE.DefaultInstance));
    }

    protected override IReadOnlyList<FormationMonster> defenceOf(Player player) => player.get<S_INIT>().DefenseFormationList;
    protected override int scoreOf(Player player) => player.get<S_INIT>().HistoryCurrent.Score;

    public override Rules rules(Encounter met) => base.rules(met) with { choosing = [] };

    public override void welcome(Player player) =>
        player.set(S_INIT.CreateBuilder().SetHistoryCurrent(pb_aiarena.ArenaHistory.CreateBuilder().SetTier(Standings.lowest.tier)
            .SetScore(Standings.lowest.scoreLowerBound)).Build());

    public override IEnumerable<Message> initial(Player player)
    {
        yield return player.get<S_INIT>();
    }

    public override void follow(Player player) => QuietNews.tell(player);

    static void change(Player player, Action<S_INIT.Builder> how)
    {
        var quiet = player.get<S_INIT>().ToBuilder();
        how(quiet);
        player.set(quiet.Build());
    }

    protected override void update(Player player)
    {
        long end = player.get<S_INIT>().PhaseEndUtc;
        receive(player, Math.Min(end, Now.seconds));
        if (Now.seconds >= end)
        {
            var (phase, until) = phaseNow;
            change(player, quiet => quiet.SetPhase(phase).SetPhaseEndUtc(until));
            if (phase == GLOBAL_PHASE.GP_WAR) beginWar(player);
            receive(player, Now.seconds);
        }
        else look(player);
        rank(player);
    }

    /// <summary>Rivals may change their defence while a war is on, and fight with the one that they have then.</summary>
    void look(Player player)
    {
        if (player.get<S_INIT>() is not { Phase: GLOBAL_PHASE.GP_WAR, HasWarInfo: true, WarInfo: var war }) return;
        var seen = war.RivalListList.Select(rival => !rival.HasIsVictory && find(rival.UserId) != null && formation(rival.UserId) is { Count: > 0 } now
            && !now.SequenceEqual(rival.FormationList) ? rival.ToBuilder().ClearFormation().AddRangeFormation(now).Build() : rival).ToList();
        if (!seen.SequenceEqual(war.RivalListList)) change(player, quiet => quiet.SetWarInfo(war.ToBuilder().ClearRivalList().AddRangeRivalList(seen)));
    }

    List<RivalMonster> formation(long id) => [.. show(defence(id)).Select(static monster => like(RivalMonster.DefaultInstance, monster))];

    static (GLOBAL_PHASE phase, long until) phaseNow
    {
        get
        {
            var begin = Now.today.AddHours(Now.utc.LocalDateTime.Hour / hoursOfWar * hoursOfWar);
            long war = Now.at(begin.AddMinutes(preparation));
            return Now.seconds < war ? (GLOBAL_PHASE.GP_PREPARE, war) : (GLOBAL_PHASE.GP_WAR, Now.at(begin.AddHours(hoursOfWar)));
        }
    }

    /// <summary>Only for those who defend too.</summary>
    void beginWar(Player player)
    {
        var quiet = player.get<S_INIT>();
        if (quiet.DefenseFormationCount == 0) return;
        var last = quiet.HistoryCurrent;
        var rivals = standings.nearest(player.id, last.Score).Take(DBC.aiarenaConstants.rivalCount).Select(id => rival(id, quiet.PhaseEndUtc));
        change(player, next =>
        {
            next.SetWarInfo(WarInfo.CreateBuilder().AddRangeRivalList(rivals));
            if (last.OffenseCountTotal + last.DefenseCountTotal == 0) return;
            next.SetHistoryPrev(last).SetHistoryCurrent(pb_aiarena.ArenaHistory.CreateBuilder().SetTier(last.Tier).SetRank(last.Rank)
                .SetRankRate10000(last.RankRate10000).SetScore(last.Score));
        });
    }

    RivalUser rival(long id, long war)
    {
        var person = players.about(id)!;
        var history = players.open(id)?.get<S_INIT>().HistoryCurrent;
        // What residents have done elsewhere is anybody's guess.
        var guess = Residents.find(id) is { } resident ? Residents.chance("quiet duels", war, resident) : null;
        int won = guess?.Next(shownDuels) ?? history!.OffenseCountVictory + history.DefenseCountVictory;
        int lost = guess?.Next(shownDuels) ?? history!.OffenseCountTotal + history.DefenseCountTotal - won;
        return RivalUser.CreateBuilder().SetUserId(id).SetName(person.name).SetLevel(person.level).SetScore(scoreOf(id)).SetWinCount(won).SetLoseCount(lost)
            .AddRangeFormation(formation(id)).Build();
    }

    void rank(Player player)
    {
        standings.update(player);
        var history = player.get<S_INIT>().HistoryCurrent;
        var placed = like(history, place(standings, player.id, like(ArenaHistory.DefaultInstance, history)));
        if (!placed.Equals(history)) change(player, quiet => quiet.SetHistoryCurrent(placed));
    }

    S_SET_DEFENSE defend(Player player, C_SET_DEFENSE request)
    {
        Formation.check(player, [Formation.lineup(request.FormationList)], size, S_SET_DEFENSE.Types.ERROR_CODE.WRONG_FORMATION, mayBorrow: false);
        if (isIn(player)) throw new Refused(S_SET_DEFENSE.Types.ERROR_CODE.ALREADY_IN_BATTLE);
        bool isFirst = player.get<S_INIT>().DefenseFormationCount == 0;
        change(player, quiet => quiet.ClearDefenseFormation().AddRangeDefenseFormation(request.FormationList));
        if (isFirst)
        {
            seen(player, Now.seconds);
            if (player.get<S_INIT>().Phase == GLOBAL_PHASE.GP_WAR) beginWar(player);
        }
        rank(player);
        return S_SET_DEFENSE.DefaultInstance;
    }

    static void seen(Player player, long time) => player.set(player.get<Visitors>().ToBuilder().SetQuiet(time).Build());

    S_ATTACK attack(Player player, C_ATTACK request)
    {
        var quiet = player.get<S_INIT>();
        if (quiet.WarInfo.RivalListList.FirstOrDefault(rival => rival.UserId == request.UserId) is not { } rival
            || defence(request.UserId) is not { } defenders) throw new Refused(S_ATTACK.Types.ERROR_CODE.NO_USER);
        if (rival.HasIsVictory) throw new Refused(S_ATTACK.Types.ERROR_CODE.ALREADY_ATTACKED);
        if (quiet.Phase != GLOBAL_PHASE.GP_WAR) throw new Refused(S_ATTACK.Types.ERROR_CODE.WRONG_PHASE);
        begin(player, Start.DefaultInstance, [team(player, request.MonsterList, S_ATTACK.Types.ERROR_CODE.WRONG_FORMATION)], [defenders]);
        return S_ATTACK.DefaultInstance;
    }

    public override Message entering(Fight fight) => isPractice(fight)
        ? S_ENTER_BATTLE_TEST.CreateBuilder().SetRivalUser(defenderOf(fight)).AddRangeMonsterTemplate(fight.figures).Build()
        : S_ENTER_BATTLE.CreateBuilder().SetRivalUser(defenderOf(fight)).AddRangeMonsterTemplate(fight.figures).Build();

    public override Message watching(Fight fight, SpectateCommon whom) => S_ENTER_SPECTATE.CreateBuilder().SetCommon(whom).AddRangeMonsterTemplate(fight.figures).Build();
    public override Message watched(Fight fight) => S_SPECTATE_RESULT.CreateBuilder().SetResult(fight.result).Build();
    public override Message replaying(Fight fight) => S_ENTER_REPLAY.CreateBuilder().SetUserId(attackerOf(fight)).AddRangeMonsterTemplate(fight.figures).Build();
    public override Message replayed(Fight fight) => S_REPLAY_RESULT.CreateBuilder().SetResult(fight.result).Build();

    protected override Message conclude(Player player, Fight fight)
    {
        if (isPractice(fight)) return S_TEST_RESULT.CreateBuilder().SetResult(fight.result).Build();
        int before = player.get<S_INIT>().Point;
        var record = settle(fight, Now.seconds);
        QuietNews.tell(player);
        return S_BATTLE_RESULT.CreateBuilder().SetResult(fight.result).SetPoint(player.get<S_INIT>().Point - before).SetRivalName(record.DefenserName)
            .SetRivalLevel(record.DefenserLevel).SetRivalTier(record.DefenserTier).Build();
    }

    /// <summary>Both sides win or lose score, earn points, and remember the duel.</summary>
    BattleRecord settle(Fight fight, long time)
    {
        bool won = fight.battle.winner == 1;
        var noted = note(fight, time);
        var (attackerTier, defenderTier) = (tierOf(noted.AttackerId), tierOf(noted.DefenserId));
        var record = BattleRecord.CreateBuilder().SetAttackerId(noted.AttackerId).SetAttackerName(noted.AttackerName).SetAttackerLevel(noted.AttackerLevel)
            .SetAttackerTier(attackerTier)
            .SetDefenserId(noted.DefenserId).SetDefenserName(noted.DefenserName).SetDefenserLevel(noted.DefenserLevel).SetDefenserTier(defenderTier)
            .SetUtc(time).SetResult(noted.Result).AddRangeAttackFormation(noted.AttackFormationList).AddRangeDefenseFormation(noted.DefenseFormationList)
            .SetReplayId(noted.ReplayId).Build();
        int gain = worth(attackerTier, won);
        if (find(record.AttackerId) is { } attacker)
        {
            int run = won ? runOf(attacker) + 1 : 0;
            attacker.set(QuietRun.CreateBuilder().SetWins(run).Build());
            change(attacker, quiet => attacked(quiet, record, fight, gain, run));
        }
        if (find(record.DefenserId) is { } defender) change(defender, quiet => defended(quiet, record, gain));
        foreach (long id in new[] { record.AttackerId, record.DefenserId })
            if (find(id) is { } player) rank(player);
        return record;
    }

    static int runOf(Player player) => player.get<QuietRun>() is { HasWins: true } run ? run.Wins : player.get<S_INIT>().Reward.AttackWinStreak;

    TIER tierOf(long id) => find(id)?.get<S_INIT>().HistoryCurrent.Tier ?? players.about(id)?.tier ?? Standings.lowest.tier;

    static void attacked(S_INIT.Builder quiet, BattleRecord record, Fight fight, int gain, int run)
    {
        bool won = record.Result == BATTLE_RESULT.BR_WIN;
        var war = quiet.WarInfo.ToBuilder();
        int at = war.RivalListList.ToList().FindIndex(rival => rival.UserId == record.DefenserId);
        if (at >= 0)
        {
            var rival = war.GetRivalList(at);
            war.SetRivalList(at, rival.ToBuilder().SetIsVictory(won).SetWinCount(rival.WinCount + (won ? 0 : 1)).SetLoseCount(rival.LoseCount + (won ? 1 : 0)).Build());
        }
        add(record, war.AttackRecordList, war.ClearAttackRecord, war.AddAttackRecord);
        var tier = DBC.aiaTiers[record.AttackerTier];
        var deeds = quiet.Reward.ToBuilder();
        deeds.AttackWinStreak = Math.Max(deeds.AttackWinStreak, run);
        if (won)
        {
            deeds.AttackWinCount++;
            if (fight.battle.own.All(static fighter => fighter.alive)) deeds.AttackWithoutDieCount++;
            deeds.AttackWinMinTurn = deeds.AttackWinMinTurn == 0 ? fight.battle.ownTurnCount : Math.Min(deeds.AttackWinMinTurn, fight.battle.ownTurnCount);
        }
        quiet.SetWarInfo(war).SetReward(deeds).SetPoint(quiet.Point + (won ? tier.attackWinPoint : tier.attackLosePoint))
            .SetHistoryCurrent(score(quiet.HistoryCurrent, gain, won, isAttack: true));
    }

    static void defended(S_INIT.Builder quiet, BattleRecord record, int gain)
    {
        bool held = record.Result != BATTLE_RESULT.BR_WIN;
        var war = quiet.WarInfo.ToBuilder();
        add(record, war.DefenseRecordList, war.ClearDefenseRecord, war.AddDefenseRecord);
        var tier = DBC.aiaTiers[record.DefenserTier];
        quiet.SetWarInfo(war).SetReward(quiet.Reward.ToBuilder().SetDefenseWinCount(quiet.Reward.DefenseWinCount + (held ? 1 : 0)))
            .SetPoint(quiet.Point + (held ? tier.defenseWinPoint : tier.defenseLosePoint)).SetHistoryCurrent(score(quiet.HistoryCurrent, -gain, held, isAttack: false));
    }

    static pb_aiarena.ArenaHistory score(pb_aiarena.ArenaHistory before, int gain, bool won, bool isAttack) =>
        like(before, settle(like(ArenaHistory.DefaultInstance, before), gain, won, isAttack));

    /// <summary>Residents attack while there is a war, too.</summary>
    void receive(Player player, long until)
    {
        var quiet = player.get<S_INIT>();
        if (!quiet.HasWarInfo || quiet.Phase != GLOBAL_PHASE.GP_WAR) return;
        long begin = Now.at(DateTimeOffset.FromUnixTimeSeconds(quiet.PhaseEndUtc).LocalDateTime.AddHours(-hoursOfWar).AddMinutes(preparation));
        var due = visits(player, standings.nearestResidents(quiet.HistoryCurrent.Score), Math.Max(begin, player.get<Visitors>().Quiet), until);
        foreach (var (resident, time) in due)
            if (defence(player.id) is { } defenders) settle(attack(resident, defenders), time);
        // Others are near now, who were not there before.
        if (due.Count > 0) seen(player, until);
    }

    S_GET_REWARD reward(Player player, C_GET_REWARD request)
    {
        var quiet = player.get<S_INIT>();
        int number = quiet.Reward.Number + 1;
        if (!DBC.aiarenaRewards.TryGetValue(number, out var row)) throw new Refused(S_GET_REWARD.Types.ERROR_CODE.ALL_REWARD_CLAIMED);
        var state = new runtime.aiarena.AiarenaRewardVO(row);
        state.updateProgress(new(quiet.Reward));
        if (row.costPoint > quiet.Point) throw new Refused(S_GET_REWARD.Types.ERROR_CODE.NOT_ENOUGH_POINT);
        if (row.costPoint < 1 && !state.completed) throw new Refused(S_GET_REWARD.Types.ERROR_CODE.CONDITION_LIMIT);
        Goods.give(player, row.type, row.param, row.count);
        bool isLast = !DBC.aiarenaRewards.ContainsKey(number + 1);
        if (isLast) player.set(QuietRun.CreateBuilder().SetWins(0).Build());
        change(player, next => next.SetPoint(quiet.Point - row.costPoint)
            .SetReward(isLast ? RewardData.DefaultInstance : quiet.Reward.ToBuilder().SetNumber(number).Build()));
        QuietNews.tell(player);
        return S_GET_REWARD.CreateBuilder().SetNumber(number).Build();
    }
}
