using commdef;
using pb_arena;
using pb_common;
using pb_kept;
using pb_reward;
using protocol;
using server.game;
using server.modules.battles;
using server.modules.guild;
using server.modules.quests;
using server.store;
using S_INIT = pb_arena.S_INIT;

namespace server.modules.duels;

/// <summary>
/// The arena: a list of rivals, each of whom can be beaten once, and a defence that others attack. Its week ends on Sunday evening,
/// and the place that the player has reached is paid.
/// </summary>
sealed class ArenaDuels : DuelVenue
{
    const int shownRanks = 100, choice = 3;

    public ArenaDuels(Random random, Players players, Recordings recordings, Store store) : base(BATTLE_TYPE.BTL_ARENA_CHALLENGE, random, players, recordings, store) { }

    public override void register(Router router)
    {
        router.on<C_SET_DEFENSE>(defend);
        router.on<C_RESET_CHALLENGE_LIST>(refresh);
        router.on<C_NEW_CHALLENGE_LIST>(renew);
        router.on<C_QUERY_RIVAL_FORMATION>((_, request) => players.about(request.UserId) == null ? throw new Refused(S_QUERY_RIVAL_FORMATION.Types.ERROR_CODE.NO_USER)
            : S_QUERY_RIVAL_FORMATION.CreateBuilder().SetUserId(request.UserId).AddRangeFormation(show(defence(request.UserId))).Build());
        router.on<C_QUERY_WORLD_RANK>((_, _) => S_QUERY_WORLD_RANK.CreateBuilder()
            .AddRangeRank(standings.best(shownRanks).Select((one, i) => rank(one.id, one.score, i + 1))).Build());
        router.on<C_CHALLENGE>(challenge);
        router.on<C_TEST>((player, request) => practise(player, team(player, request.MonsterList, S_TEST.Types.ERROR_CODE.WRONG_FORMATION),
            team(player, request.RivalList, S_TEST.Types.ERROR_CODE.WRONG_RIVAL_FORMATION), S_TEST.DefaultInstance));
        router.on<C_TEST_USER>((player, request) => defence(request.RivalUser) is not { } rival ? throw new Refused(S_TEST_USER.Types.ERROR_CODE.NOT_EXISTS)
            : practise(player, team(player, request.MonsterList, S_TEST_USER.Types.ERROR_CODE.WRONG_FORMATION), rival, S_TEST_USER.DefaultInstance));
        router.on<C_TEST_SHARE>((player, request) => practise(player, team(player, request.MonsterList, S_TEST_SHARE.Types.ERROR_CODE.WRONG_FORMATION),
            shared.find(request.ShareId) ?? throw new Refused(S_TEST_SHARE.Types.ERROR_CODE.SHARE_EXPIRED), S_TEST_SHARE.DefaultInstance));
    }

    protected override IReadOnlyList<FormationMonster> defenceOf(Player player) => player.get<S_INIT>().DefenseFormationList;
    protected override int scoreOf(Player player) => player.get<S_INIT>().HistoryCurrent.Score;

    RankInfo rank(long id, int score, int rank)
    {
        var person = players.about(id)!;
        return RankInfo.CreateBuilder().SetUserId(id).SetName(person.name).SetLevel(person.level).SetScore(score).SetRank(rank)
            .SetTier(Standings.tier(score, rank).tier).Build();
    }

    public override void welcome(Player player) =>
        player.set(S_INIT.CreateBuilder().SetHistoryCurrent(ArenaHistory.CreateBuilder().SetTier(Standings.lowest.tier)
            .SetScore(Standings.lowest.scoreLowerBound)).Build());

    public override IEnumerable<Message> initial(Player player)
    {
        yield return player.get<S_INIT>();
    }

    public override void follow(Player player) => ArenaNews.tell(player);

    protected override void update(Player player)
    {
        long end = player.get<S_INIT>().WeeklyTallyUtc;
        receive(player, end == 0 ? Now.seconds : Math.Min(end, Now.seconds));
        if (Now.seconds >= end)
        {
            if (end != 0) pay(player);
            change(player, static arena => arena.SetWeeklyTallyUtc(nextTally));
            receive(player, Now.seconds);
        }
        if (player.get<S_INIT>().ChallengeListCount == 0) deal(player);
        rank(player);
    }

    static long nextTally
    {
        get
        {
            var sunday = Now.today.AddDays(Now.daysInWeek - Now.weekday).AddHours(DBC.arenaConstants.tallyStartClock);
            return Now.at(Now.at(sunday) > Now.seconds ? sunday : sunday.AddDays(Now.daysInWeek));
        }
    }

    static void change(Player player, Action<S_INIT.Builder> how)
    {
        var arena = player.get<S_INIT>().ToBuilder();
        how(arena);
        player.set(arena.Build());
    }

    void rank(Player player)
    {
        standings.update(player);
        var history = player.get<S_INIT>().HistoryCurrent;
        var placed = place(standings, player.id, history);
        if (!placed.Equals(history)) change(player, arena => arena.SetHistoryCurrent(placed));
    }

    /// <summary>Whoever has not taken part is neither paid nor told.</summary>
    void pay(Player player)
    {
        rank(player);
        var (arena, season) = (player.get<S_INIT>(), player.get<S_INIT>().HistoryCurrent);
        if (arena.DefenseFormationCount == 0 && season.OffenseCountTotal == 0) return;
        var tier = DBC.arenaTiers[season.Tier];
        var prize = new Goods(player);
        prize.add(MAIL_ITEM_TYPE.MI_GLORY, 0, tier.tallyGlory);
        prize.add(MAIL_ITEM_TYPE.MI_DIAMOND, 0, tier.tallyDiamond);
        if (tier.tallyScrollPiece > 0) prize.add(MAIL_ITEM_TYPE.MI_SCROLL_PIECE, DBC.arenaConstants.tallyScrollPieceId, tier.tallyScrollPiece);
        TallyModule.announce(player, S_ARENA_TALLY.CreateBuilder()
            .SetResult(ArenaTally.CreateBuilder().SetTier(season.Tier).SetScore(season.Score).SetRank(season.Rank)).Build());
        change(player, next =>
        {
            next.SetHistoryPrev(season).SetHistoryCurrent(ArenaHistory.CreateBuilder().SetTier(season.Tier).SetScore(season.Score));
            if (season.Score > arena.HistoryBest.Score) next.SetHistoryBest(season);
        });
    }

    S_SET_DEFENSE defend(Player player, C_SET_DEFENSE request)
    {
        Formation.check(player, [Formation.lineup(request.FormationList)], size, S_SET_DEFENSE.Types.ERROR_CODE.WRONG_FORMATION, mayBorrow: false);
        change(player, arena => arena.ClearDefenseFormation().AddRangeDefenseFormation(request.FormationList));
        if (player.get<Visitors>().Arena == 0) seen(player, Now.seconds);
        rank(player);
        return S_SET_DEFENSE.DefaultInstance;
    }

    static void seen(Player player, long time) => player.set(player.get<Visitors>().ToBuilder().SetArena(time).Build());

    S_RESET_CHALLENGE_LIST refresh(Player player, C_RESET_CHALLENGE_LIST request)
    {
        var arena = player.get<S_INIT>();
        if (Now.seconds < arena.RefreshDuelUtc) throw new Refused(S_RESET_CHALLENGE_LIST.Types.ERROR_CODE.TIME_LIMIT);
        if (arena.DefenseFormationCount == 0) throw new Refused(S_RESET_CHALLENGE_LIST.Types.ERROR_CODE.DEFENSE_NOT_SET);
        deal(player);
        change(player, static next => next.SetRefreshDuelUtc(Now.seconds + DBC.arenaConstants.duelRefreshInterval));
        ArenaNews.tell(player);
        return S_RESET_CHALLENGE_LIST.DefaultInstance;
    }

    S_NEW_CHALLENGE_LIST renew(Player player, C_NEW_CHALLENGE_LIST request)
    {
        var arena = player.get<S_INIT>();
        if (arena.ChallengeListList.Any(static rival => !rival.IsVictory)) throw new Refused(S_NEW_CHALLENGE_LIST.Types.ERROR_CODE.NOT_ALL_CLEAR);
        if (arena.DefenseFormationCount == 0) throw new Refused(S_NEW_CHALLENGE_LIST.Types.ERROR_CODE.DEFENSE_NOT_SET);
        deal(player);
        ArenaNews.tell(player);
        return S_NEW_CHALLENGE_LIST.DefaultInstance;
    }

    /// <summary>Some of the nearest, other ones than before as far as there are enough.</summary>
    void deal(Player player)
    {
        int count = DBC.arenaConstants.maxPlayerCount;
        var arena = player.get<S_INIT>();
        var before = arena.ChallengeListList.Select(static rival => rival.UserId).ToHashSet();
        long[] near = [.. standings.nearest(player.id, arena.HistoryCurrent.Score).Take(count * choice)];
        random.Shuffle(near);
        change(player, next => next.ClearChallengeList().AddRangeChallengeList(
            near.OrderBy(static id => Residents.find(id) != null).ThenBy(before.Contains).Take(count).Select(rival)));
    }

    ChallengeUser rival(long id)
    {
        var person = players.about(id)!;
        return ChallengeUser.CreateBuilder().SetUserId(id).SetName(person.name).SetLevel(person.level).SetScore(scoreOf(id)).SetTier(person.tier)
            .SetIsVictory(false).Build();
    }

    S_CHALLENGE challenge(Player player, C_CHALLENGE request)
    {
        int price = DBC.arenaConstants.battleCostInvitation;
        if (player.get<S_INIT>().ChallengeListList.FirstOrDefault(rival => rival.UserId == request.UserId) is not { } rival
            || defence(request.UserId) is not { } defenders) throw new Refused(S_CHALLENGE.Types.ERROR_CODE.NO_TARGET);
        if (player.user.Invitation < price) throw new Refused(S_CHALLENGE.Types.ERROR_CODE.NOT_ENOUGH_INVITATION);
        if (rival.IsVictory) throw new Refused(S_CHALLENGE.Types.ERROR_CODE.ALREADY_VICTORY);
        var own = team(player, request.MonsterList, S_CHALLENGE.Types.ERROR_CODE.WRONG_FORMATION);
        player.change(user => user.Invitation -= price);
        Feats.duelBegun(player);
        begin(player, Start.DefaultInstance, [own], [defenders]);
        return S_CHALLENGE.DefaultInstance;
    }

    public override Message entering(Fight fight) => isPractice(fight)
        ? S_ENTER_BATTLE_TEST.CreateBuilder().SetRivalUser(defenderOf(fight)).AddRangeMonsterTemplate(fight.figures).Build()
        : S_ENTER_BATTLE_DUEL.CreateBuilder().SetRivalUser(defenderOf(fight)).AddRangeMonsterTemplate(fight.figures).Build();

    public override Message watching(Fight fight, SpectateCommon whom) => S_ENTER_SPECTATE.CreateBuilder().SetCommon(whom).AddRangeMonsterTemplate(fight.figures).Build();
    public override Message watched(Fight fight) => S_SPECTATE_RESULT.CreateBuilder().SetResult(fight.result).Build();
    public override Message replaying(Fight fight) => S_ENTER_REPLAY.CreateBuilder().SetUserId(attackerOf(fight)).AddRangeMonsterTemplate(fight.figures).Build();
    public override Message replayed(Fight fight) => S_REPLAY_RESULT.CreateBuilder().SetResult(fight.result).Build();

    protected override Message conclude(Player player, Fight fight)
    {
        if (isPractice(fight)) return S_TEST_RESULT.CreateBuilder().SetResult(fight.result).Build();
        bool won = fight.battle.winner == 1;
        int glory = won ? DBC.arenaTiers[player.get<S_INIT>().HistoryCurrent.Tier].rewardGlory : 0;
        player.change(user => user.Glory += glory);
        if (won) Feats.battleWon(player, kind);
        var record = settle(fight, Now.seconds);
        change(player, arena =>
        {
            int place = arena.ChallengeListList.ToList().FindIndex(rival => rival.UserId == record.DefenserId);
            if (place >= 0) arena.SetChallengeList(place, arena.GetChallengeList(place).ToBuilder().SetScore(record.DefenserFinalScore).SetIsVictory(won).Build());
        });
        // The client needs it before the result: then it asks for new rivals if all are beaten.
        ArenaNews.tell(player);
        return S_DUEL_RESULT.CreateBuilder().SetResult(fight.result).SetMyScoreNow(record.AttackerFinalScore).SetScoreDelta(record.AttackerDeltaScore)
            .SetRivalScoreNow(record.DefenserFinalScore).SetRivalScoreDelta(record.DefenserDeltaScore)
            .SetRivalName(record.DefenserName).SetRivalLevel(record.DefenserLevel).SetRivalTier(record.DefenserTier).SetGlory(glory).Build();
    }

    /// <summary>Both sides win or lose points, and remember the duel.</summary>
    BattleRecord settle(Fight fight, long time)
    {
        bool won = fight.battle.winner == 1;
        var record = note(fight, time);
        int gain = worth(record.AttackerTier, won);
        (record.AttackerFinalScore, record.AttackerDeltaScore) = gainPoints(record.AttackerId, record.DefenserId, gain, won, isAttack: true);
        (record.DefenserFinalScore, record.DefenserDeltaScore) = gainPoints(record.DefenserId, record.AttackerId, -gain, !won, isAttack: false);
        var told = record.Build();
        if (find(told.AttackerId) is { } attacker) change(attacker, arena => add(told, arena.AttackRecordList, arena.ClearAttackRecord, arena.AddAttackRecord));
        if (find(told.DefenserId) is { } defender) change(defender, arena => add(told, arena.DefenseRecordList, arena.ClearDefenseRecord, arena.AddDefenseRecord));
        return told;
    }

    /// <summary>What residents win or lose is forgotten with the day. Their rival may have found them on an earlier one: then he counts from there.</summary>
    (int score, int change) gainPoints(long id, long rival, int gain, bool won, bool isAttack)
    {
        if (find(id) is not { } player)
            return ((find(rival)?.get<S_INIT>().ChallengeListList.FirstOrDefault(listed => listed.UserId == id)?.Score ?? scoreOf(id)) + gain, gain);
        int before = scoreOf(id);
        change(player, arena => arena.SetHistoryCurrent(settle(arena.HistoryCurrent, gain, won, isAttack)));
        rank(player);
        return (scoreOf(id), scoreOf(id) - before);
    }

    /// <summary>Attacks of residents that were due until then.</summary>
    void receive(Player player, long until)
    {
        long since = player.get<Visitors>().Arena;
        if (since == 0) return;
        var due = visits(player, standings.nearestResidents(player.get<S_INIT>().HistoryCurrent.Score), since, until);
        foreach (var (resident, time) in due)
            if (defence(player.id) is { } defenders) settle(attack(resident, defenders), time);
        // Others are near now, who were not there before.
        if (due.Count > 0) seen(player, until);
    }
}
