/*
 * Fills the watch, lobby and statistics state of live duels with made-up players and opens the
 * windows that read it. It builds on LiveDuelSamples, whose prepare creates the Runtime objects
 * that are filled here. Small builders turn a name and an index into a live, a replay or a lobby,
 * and some scenes call them again to pass one straight to a window. The live room scenes go
 * through room, while the ban and pick scenes first place a watched match in Runtime or pass a
 * replay.
 */
using commdef;
using pb_rta;
using pb_rtalobby;
using pb_rtastats;
using pb_rtawatch;
using runtime.rta;
using runtime.rtalobby;
using runtime.rtawatch;
using LobbyMember = pb_rtalobby.LobbyMember;

namespace samples;

/// <summary>Whom to watch, where to practise, and how everybody does in live duels.</summary>
sealed class LiveRoomSamples : Samples
{
    static readonly string[] names = ["Marigold", "Old Tobben", "Birdie", "Quillan", "Sorrel", "Wick"];

    /// <summary>
    /// Steps down from 9, so the six names get 9 to 4.
    /// </summary>
    static TIER tier(int i) => (TIER)(9 - i);

    protected internal override void prepare()
    {
        // Has to come first: everything below writes into the rta, rtawatch and rtalobby objects
        // made there.
        new LiveDuelSamples().prepare();
        var data = Runtime.rtawatch;
        // Ids start at 2, as elsewhere in these samples, so the first name is user 2. The second
        // player is marked as no longer followed.
        data.favoratePlayers = [.. names.Take(3).Select(static (name, i) => new RTAFavoratePlayer(FavoritePlayer.CreateBuilder().SetId(i + 2).SetName(name).SetLevel(40 - i).SetTier(tier(i)).SetScore(1700 - 30 * i).Build()) { unfavorated = i == 1 })];
        data.getLives(LIVE_SOURCE.LS_RECOMMEND)!.list.AddRange(names.Select(static (name, i) => new RTALive(live(name, i))));
        // Built once; the same six replays go into all three caches.
        var replays = Enumerable.Range(0, 6).Select(replay).ToList();
        // Both users' caches are asked for here, before the loop below goes through replaysByUser
        // to start their cooldowns.
        foreach (var cache in (RTAReplaysCache[])[data.getReplay(REPLAY_SOURCE.RS_RECOMMEND, 0, 0)!, data.getReplay(REPLAY_SOURCE.RS_USER, Runtime.user.id, 0)!,
            data.getReplay(REPLAY_SOURCE.RS_USER, 2, 0)!]) cache.list.AddRange(replays);
        // They answer from here, without a server.
        foreach (var time in (Countdown[])[data.livesRecommend!.cooldown, data.replaysRecommend!.cooldown,
            .. data.replaysByUser.Values.Select(static cache => cache.cooldown)]) time.reset(9);

        Runtime.rta.monsterQueryCooldown = new(9);
        Runtime.rta.worldRankQueryCooldown = new(9);
        Runtime.rta.worldRanks = [.. names.Select(
            static (name, i) => new RankUser(RankInfo.CreateBuilder().SetUserId(i + 2).SetName(name).SetLevel(50 - i).SetScore(2100 - i * 60).SetRank(i + 1).SetTier(tier(i)).Build()))];
        // The maxima belong to the class and outlive a scene, so they are cleared before the new
        // list is made and raised again from each entry afterwards.
        RTAMonsterData.clearMax();
        Runtime.rta.monsterList = [.. kinds.Select(
            static (kind, i) => new RTAMonsterData(MonsterData.CreateBuilder().SetTemplate(kind).SetMatch(24 - i * 2).SetWin(16 - i).SetBan(i).Build(), 24))];
        Runtime.rta.monsterList.ForEach(RTAMonsterData.updateMax);
        Runtime.rtalobby.queryList = [.. names.Select(static (name, i) => new LobbyBrief(lobby(name, i)))];
    }

    /// <summary>
    /// Computed anew at each read, with at most twelve different templates. The live room reads up
    /// to index 6, so at least seven are needed.
    /// </summary>
    static int[] kinds => [.. Runtime.monster.getMainList().Select(static monster => monster.template.id).Distinct().Take(12)];

    /// <summary>
    /// The status is idle; LiveStageSamples copies the result through ToBuilder to turn it into a
    /// battle.
    /// </summary>
    internal static LiveInfo live(string name, int i) => LiveInfo.CreateBuilder().SetId(i + 2).SetName(name).SetTitle("Laterisers").SetLevel(44 - i)
        .SetTier(tier(i)).SetScore(1900 - i * 40).SetSpectatorCount(12 - i).SetFavoriteCount(40 - i)
        .SetStatus(LiveStatus.CreateBuilder().SetType(LIVE_STATUS_TYPE.LS_IDLE)).Build();

    /// <summary>
    /// Takes i from 0 to 5, since it indexes the names. Replay 0 lies 3000 in the past and replay 5
    /// lies 18000, and the battle types go round 1, 2, 3.
    /// </summary>
    internal static RTAReplay replay(int i)
    {
        // The skip of 0 or 6 splits the twelve kinds, so the two players get different teams.
        ReplayPlayer player(long id, string name, int skip) => ReplayPlayer.CreateBuilder().SetId(id).SetName(name).SetLevel(40).SetScore(1700)
            .SetTier(tier(i % 4)).SetBanSlot(2).SetReserveSlot(3).SetLeaderSlot(4).SetScoreDelta(i % 2 == 0 ? 18 : -14)
            .AddRangeMonster(kinds.Skip(skip).Take(6).Select(static kind => ReplayMonster.CreateBuilder().SetTemplate(kind).SetLevel(40).SetStar(6).Build())).Build();
        return new(Replay.CreateBuilder().SetId(i + 1).SetUtc(Runtime.time.utc - 3000 * (i + 1)).SetTheme(RTA_SEASON_THEME.RST_DAYNIGHT_SWITCH)
            .SetType((RTA_BATTLE_TYPE)(i % 3 + 1)).SetPlayer1(player(Runtime.user.id, Runtime.user.name, 0)).SetPlayer2(player(2, names[i], 6))
            .SetFirstPickPlayer(2).SetWinnerId(i % 2 == 0 ? Runtime.user.id : 2).Build(), Runtime.user.id);
    }

    /// <summary>
    /// Lobby 0 has id 11, owner 2, six members and theme 1; lobby 5 has id 16, owner 7, one member
    /// and theme 2.
    /// </summary>
    static LobbyInfo lobby(string owner, int i)
    {
        var info = LobbyInfo.CreateBuilder().SetId(i + 11).SetName(owner + "'s corner").SetOwnerId(i + 2).SetOwnerName(owner).SetMemberCount(6 - i)
            .SetTheme((RTA_SEASON_THEME)(i % 2 + 1));
        // The password field is set only for i of 1 and 4; the other lobbies leave it unset.
        return (i % 3 == 1 ? info.SetPassword("") : info).Build();
    }

    public void spectate() => open(WINDOW_ID.SPECTATE);

    public void spectateReplays()
    {
        open(WINDOW_ID.SPECTATE);
        // The replays are on the second tab, which can be chosen only once the window is there.
        later(0.5, static () => select(WINDOW_ID.SPECTATE, 1));
    }

    public void unfollow() => open(WINDOW_ID.UNFOLLOW);
    /// <summary>
    /// User 2 is one of the two whose replay caches prepare fills. The suffix keeps the id a long,
    /// like the other user ids.
    /// </summary>
    public void rtalogs() => open(WINDOW_ID.RTALOGS, 2L);
    public void rtalobby() => open(WINDOW_ID.RTALOBBY);
    public void lobbysetting() => open(WINDOW_ID.LOBBYSETTING);
    /// <summary>
    /// The builder would give owner 3 for index 1, so the copy is handed to the player, which makes
    /// it the player's own lobby.
    /// </summary>
    public void lobbysettingOwn() => open(WINDOW_ID.LOBBYSETTING, new LobbyBrief(lobby(Runtime.user.name, 1).ToBuilder().SetOwnerId(Runtime.user.id).SetPassword("1234").Build()));

    public void rtadata() => data(1);
    public void rtadataReplays() => data(0);
    public void rtadataRanks() => data(2);
    public void rtadataTiers() => data(3);

    static void data(int tab)
    {
        open(WINDOW_ID.RTADATA);
        later(0.5, () => select(WINDOW_ID.RTADATA, tab));
        wait(1.5);
    }

    /// <summary>
    /// 36 wins in 60 battles make 60 percent, and 4200000 ms over 600 turns make 7 seconds a turn.
    /// </summary>
    public void rtaprofile() => open(WINDOW_ID.RTAPROFILE,
            new PlayerSeasonalProfile(SeasonProfile.CreateBuilder().SetUserId(2).SetName("Hesper").SetLevel(42).SetScore(1812).SetTier(TIER.TIER_GOLD3)
                .SetBestTier(TIER.TIER_CRYSTAL1).SetCollectMonsterCount(24).SetPickMonsterCount(14)
        .SetTotalBattle(60).SetTotalTurn(600).SetTotalInstructionMs(4200000).SetWinTotalBattle(36).SetWinTotalTurn(900)
        .AddRangeMostUsedMonster(kinds.Take(5).Select(static (kind, i) => SeasonProfileMonster.CreateBuilder().SetTemplate(kind).SetMatch(40 - i * 3)
            .SetWin(22 - i).Build())).Build()));

    public void liveroom() => room(static () =>
    {
        var detail = new LobbyDetail { brief = new(lobby("Marigold", 0)), status = LIVE_STATUS.IDLE };
        detail.members.Add(new(LobbyMember.CreateBuilder().SetId(Runtime.user.id).SetName(Runtime.user.name).SetTier(TIER.TIER_GOLD3).SetRepMonster(kinds[0])
            .SetBattleCount(24).SetWinCount(18).Build()));
        // The player already has kinds[0], so the others start at 1. Their status goes round 0, 1,
        // 2.
        detail.members.AddRange(names.Select(
            static (name, i) => new runtime.rtalobby.LobbyMember(LobbyMember.CreateBuilder().SetId(i + 2).SetName(name).SetTier(tier(i)).SetRepMonster(kinds[i + 1]).SetStatus((PLAYER_STATUS)(i % 3)).SetWinCount(12 - i).Build())));
        detail.replays.AddRange(Enumerable.Range(0, 4).Select(replay));
        // The current lobby and the argument of the window are the same object, so they cannot
        // drift apart.
        Runtime.rtalobby.curLobby = detail;
        return detail;
    });

    /// <summary>
    /// The same window also takes a single player's live in place of a lobby.
    /// </summary>
    public void liveroomOfPlayer() => room(static () => new RTALive(live("Marigold", 0)));

    /// <summary>
    /// The argument is built just before the window opens, so it reads the state as prepared.
    /// </summary>
    static void room(Func<object> with)
    {
        open(WINDOW_ID.LIVEROOM, with());
        wait(1);
    }

    /// <summary>In the middle of a choice.</summary>
    public void liveroomDuel()
    {
        liveroom();
        later(0.5, static () =>
        {
            // The match must be in Runtime before the notification goes out to those who read it.
            watch();
            sys.dispatch(RTABPNotification.BP_SPECTATE_INIT);
        });
        wait(1.5);
    }

    static void watch()
    {
        // All six slots are filled on both sides, then slot 3 of one and slot 2 of the other are
        // banned.
        var match = Runtime.rta.match = LiveDuelSamples.match(BP_PHASE.BAN, 6);
        (match.isSpectate, match.formation1.banSlot, match.formation2.banSlot) = (true, 3, 2);
    }

    public void banpick()
    {
        // The window gets no argument here, so the match has to be in Runtime first.
        watch();
        open(WINDOW_ID.BANPICK);
        wait(1);
    }

    public void banpickReplay()
    {
        // Here the replay itself is passed, and no match is placed in Runtime.
        open(WINDOW_ID.BANPICK, replay(0));
        wait(8);
    }
}
