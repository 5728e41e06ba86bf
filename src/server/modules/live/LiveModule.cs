using commdef;
using pb_rta;
using pb_rtastats;
using protocol;
using server.game;
using server.modules.battles;
using server.modules.duels;
using static pb_rta.S_QUERY_SEASON_PROFILE.Types.ERROR_CODE;

namespace server.modules.live;

/// <summary>The season of the live duels: who looks for a rival, how all have done, and what it brings.</summary>
sealed class LiveModule(Players players, Ladder ladder, LiveVenue venue, Lobbies lobbies, ResidentDuels residents) : IServerModule
{
    /// <summary>If no player comes, a resident does.</summary>
    const int patience = 8;
    const int ranksShown = 100;
    /// <summary>So many monsters stand on a profile.</summary>
    public const int favourites = 5;

    public void register(Router router)
    {
        router.on<C_MATCHMAKING>(search);
        router.on<C_CANCEL_MATCHMAKING>((player, _) =>
        {
            venue.searching.Remove(player.id);
            return S_CANCEL_MATCHMAKING.DefaultInstance;
        });
        router.on<C_QUERY_WORLD_RANK>((_, _) => S_QUERY_WORLD_RANK.CreateBuilder().AddRangeRank(ladder.all.Take(ranksShown).Select((one, i) => RankInfo.CreateBuilder()
            .SetUserId(one.id).SetName(players.about(one.id)?.name ?? "").SetLevel(players.about(one.id)?.level ?? 0).SetScore(one.score).SetRank(i + 1).SetTier(ladder.tierOf(one.id)).Build())).Build());
        router.on<C_QUERY_SEASON_PROFILE>((_, request) => S_QUERY_SEASON_PROFILE.CreateBuilder().SetProfile(profile(request.UserId)).Build());
        router.on<C_QUERY_MY_MONSTER>(static (player, _) => S_QUERY_MY_MONSTER.CreateBuilder()
            .AddRangeMonster(player.all<MonsterData>().Select(static monster => monster.Value)).Build());
    }

    public void welcome(Player player) => renew(player);

    public void arrive(Player player)
    {
        venue.searching.Remove(player.id);
        renew(player);
    }

    public IEnumerable<Message> initial(Player player)
    {
        yield return known(player);
        if (player.all<S_LADDER_RESULT>().find(0) is { } unseen) yield return unseen;
    }

    S_INIT known(Player player)
    {
        var state = player.get<S_INIT>();
        return state.ToBuilder().SetSeason(LiveSeason.now).SetHistoryCurrent(ladder.place(player.id, state.HistoryCurrent)).Build();
    }

    public void follow(Player player) => player.follow(known(player), static (before, now) =>
    {
        // Who knows of no season has not logged in.
        if (!before.HasSeason) return [];
        var update = S_UPDATE.CreateBuilder();
        if (!now.Season.Equals(before.Season)) update.SetSeason(now.Season);
        if (!now.HistoryCurrent.Equals(before.HistoryCurrent)) update.SetHistoryCurrent(now.HistoryCurrent);
        if (!now.HistoryPrev.Equals(before.HistoryPrev)) update.SetHistoryPrev(now.HistoryPrev);
        if (!now.HistoryBest.Equals(before.HistoryBest)) update.SetHistoryBest(now.HistoryBest);
        return [update.SetCoin(now.Coin).SetNoRewardCoin(now.NoRewardCoin).Build()];
    });

    /// <summary>What a new week or season changes for him.</summary>
    void renew(Player player)
    {
        int season = player.get<S_INIT>().Season.SeasonNum;
        if (season != LiveSeason.number)
        {
            if (season > 0) end(season);
            if (player.get<S_INIT>().Season.SeasonNum != LiveSeason.number) begin(player);
        }
        if (player.get<pb_kept.DuelWeek>().Week == Now.week) return;
        player.set(pb_kept.DuelWeek.CreateBuilder().SetWeek(Now.week).Build());
        player.set(player.get<S_INIT>().ToBuilder().SetCoin(DBC.rtaConstants.weeklyCoin).SetNoRewardCoin(DBC.rtaConstants.weeklyLesserCoin).Build());
    }

    /// <summary>
    /// All who have fought in a season are counted as they stood in its last moment, and in one go: whoever has begun the next one
    /// has no place among the others any more.
    /// </summary>
    void end(int season)
    {
        List<(Player player, History history)> placed = [];
        ladder.change();
        Now.during(LiveSeason.endOf(season) * 1000 - 1, () => placed.AddRange(ladder.all.Select(one => players.open(one.id)).OfType<Player>()
            .Select(player => (player, ladder.place(player.id, player.get<S_INIT>().HistoryCurrent)))));
        foreach (var (player, history) in placed)
        {
            var state = player.get<S_INIT>().ToBuilder().SetHistoryPrev(history);
            if (history.Score > state.HistoryBest.Score) state.SetHistoryBest(history);
            player.set(state.Build());
            pay(player, history.Tier);
            TallyModule.announce(player, pb_reward.S_RTA_TALLY.CreateBuilder()
                .SetResult(pb_reward.RtaTally.CreateBuilder().SetTier(history.Tier).SetRank(history.Rank).SetScore(history.Score)).Build());
            begin(player);
        }
        ladder.change();
    }

    /// <summary>The score stays, and who has come far begins far.</summary>
    static void begin(Player player)
    {
        var state = player.get<S_INIT>();
        player.set(state.ToBuilder().SetSeason(Season.CreateBuilder().SetSeasonNum(LiveSeason.number)).SetHistoryCurrent(History.CreateBuilder()
            .SetScore(state.HasSeason ? state.HistoryCurrent.Score : DBC.rtaTiers.Values.Min(static tier => tier.scoreLowerBound))).Build());
        var monsters = player.all<MonsterData>();
        foreach (int kind in monsters.Select(static monster => monster.Key).ToList()) monsters.remove(kind);
        player.set(SeasonProfile.DefaultInstance);
    }

    static void pay(Player player, TIER tier)
    {
        if (!DBC.rtaTiers.TryGetValue(tier, out var row)) return;
        player.gain(diamond: row.tallyDiamond);
        if (row.tallyMushroom > 0) player.change(user => user.MushroomCount += row.tallyMushroom);
    }

    S_MATCHMAKING search(Player player, C_MATCHMAKING request)
    {
        var state = player.get<S_INIT>();
        if (state.Coin + state.NoRewardCoin < 1) throw new Refused(S_MATCHMAKING.Types.ERROR_CODE.COIN_LIMIT);
        if (!LiveVenue.isArmed(player)) throw new Refused(S_MATCHMAKING.Types.ERROR_CODE.NOT_ENOUGH_MONSTERS_IN_BAG);
        if (Venue.isIn(player)) throw new Refused(S_MATCHMAKING.Types.ERROR_CODE.ALREADY_IN_BATTLE);
        venue.searching.TryAdd(player.id, Now.seconds);
        return S_MATCHMAKING.DefaultInstance;
    }

    void stop(Player player)
    {
        if (venue.searching.Remove(player.id)) player.thenTell(S_MATCHMAKING_FINISHED.CreateBuilder().SetReason(S_MATCHMAKING_FINISHED.Types.REASON.CANCEL).Build());
    }

    public void tick(Player player)
    {
        renew(player);
        // Whoever has lost his line is looked for again when he is back.
        if (!player.isHere || !venue.searching.TryGetValue(player.id, out long since)) return;
        // In a lobby he looks for somebody there.
        if (!LiveVenue.isFree(player) || lobbies.of(player.id) != null)
        {
            stop(player);
            return;
        }
        int score = ladder.scoreOf(player.id);
        long rival = venue.searching.Keys.Where(id => id != player.id && players.open(id) is { } other && LiveVenue.isFree(other)
            && lobbies.of(id) == null).OrderBy(id => Math.Abs(ladder.scoreOf(id) - score)).FirstOrDefault();
        if (rival == 0 && Now.seconds - since >= patience) rival = residents.near(score, id => venue.of(id) == null);
        if (rival != 0) venue.begin(RTA_BATTLE_TYPE.RBT_RANKED, LiveSeason.theme, player.id, rival);
    }

    public void leave(Player player) => venue.searching.Remove(player.id);

    SeasonProfile profile(long id)
    {
        var person = players.about(id) ?? throw new Refused(PLAYER_NOT_EXIST);
        var profile = players.open(id) is { } player ? profileOf(player) : residents.profile(id);
        return profile.SetUserId(id).SetName(person.name).SetLevel(person.level).SetScore(ladder.scoreOf(id)).SetTier(ladder.tierOf(id)).Build();
    }

    SeasonProfile.Builder profileOf(Player player)
    {
        var state = known(player);
        var (season, monsters) = (state.HistoryCurrent, player.all<MonsterData>().Select(static monster => monster.Value).ToList());
        int total = season.BattleWin + season.BattleLose + season.BattleDraw;
        if (total == 0) throw new Refused(NO_BATTLE_THIS_SEASON);
        return player.get<SeasonProfile>().ToBuilder().SetBestTier((TIER)Math.Max((int)state.HistoryBest.Tier, (int)season.Tier)).SetTotalBattle(total)
            .SetCollectMonsterCount(player.get<pb_monster.S_INIT>().CollectedMonsterCount).SetPickMonsterCount(monsters.Count)
            .AddRangeMostUsedMonster(monsters.OrderByDescending(static monster => monster.Match).ThenBy(static monster => monster.Template).Take(favourites)
                .Select(static monster => SeasonProfileMonster.CreateBuilder().SetTemplate(monster.Template).SetMatch(monster.Match).SetWin(monster.Win).Build()));
    }
}
