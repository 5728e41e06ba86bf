using commdef;
using pb_rta;
using runtime.battle;
using runtime.common;
using runtime.rta;
using runtime.rtawatch;

namespace tests.services;

/// <summary>Whoever has left a battle, watched it, was attacked or looks at an old one reads whose result it is.</summary>
public sealed class SidesTest(GameTables tables) : IClassFixture<GameTables>, IDisposable
{
    const int mate = 7, rival = 40;
    readonly GameLine line = start(tables);

    static GameLine start(GameTables tables)
    {
        _ = tables;
        return new GameLine().logIn();
    }

    public void Dispose() => line.Dispose();

    static long me => Runtime.user.id;

    [Theory]
    [InlineData(true, "own", "enemy_abandon_alert")]
    [InlineData(true, "other", "left_banpick_alert")]
    [InlineData(false, "own", "left_duel_won")]
    [InlineData(false, "other", "left_duel_lost")]
    [InlineData(false, "nobody", "left_duel_drawn")]
    public void who_has_left_a_duel_reads_how_it_ended_for_him(bool isGivenUp, string winner, string text)
    {
        line.push(S_LADDER_RESULT.CreateBuilder().SetReason(isGivenUp ? RESULT_REASON.RR_BP_GIVE_UP : RESULT_REASON.RR_NONE)
            .SetWinnerUser(winner switch { "own" => me, "other" => rival, _ => 0 }).Build());
        Assert.Equal(DBC.text.GetType().GetField(text)!.GetValue(DBC.text), Runtime.rta.news);
    }

    [Theory]
    [InlineData(BATTLE_TYPE.BTL_DUNGEON, BATTLE_RESULT.BR_LOSE, "defeated")]
    [InlineData(BATTLE_TYPE.BTL_GUILDBOSS, BATTLE_RESULT.BR_LOSE, "battle_end")]
    public void who_has_watched_a_friend_reads_her_name(BATTLE_TYPE type, BATTLE_RESULT result, string word)
    {
        (Runtime.battle.info.battleType, Runtime.battle.watchedName, Runtime.battle.spectateResult) = (type, "Fennel", new(result));
        sys.dispatch(BattleNotification.SHOW_RESULT);
        Assert.Equal(strutil.directed($"Fennel's battle: {DBC.text.GetType().GetField(word)!.GetValue(DBC.text)}"), line.asked<AlertData>().content);
    }

    [Fact]
    public void a_rival_without_points_loses_none()
    {
        var result = new ArenaResult(pb_arena.S_DUEL_RESULT.CreateBuilder().SetMyScoreNow(1012).SetScoreDelta(12).SetRivalScoreNow(1000).SetRivalScoreDelta(0).Build());
        Assert.Equal((1000, 12, 1000, 0), (result.myScore, result.scoreDelta, result.rivalScore, result.rivalDelta));
    }

    /// <summary>In whosever list he finds it.</summary>
    [Theory, InlineData(true), InlineData(false)]
    public void a_duel_that_he_has_won_stays_won(bool isOwnList)
    {
        var replay = pb_rtawatch.Replay.CreateBuilder().SetPlayer1(pb_rtawatch.ReplayPlayer.CreateBuilder().SetId(rival)).SetPlayer2(pb_rtawatch.ReplayPlayer.CreateBuilder().SetId(me)).Build();
        var match = new RTAMatch(new RTAReplay(replay, isOwnList ? me : rival));
        Assert.Equal(BATTLE_RESULT.BR_WIN, new RTAResult(match, winnerId: me).result);
    }

    /// <summary>At a rival's ship or keep it was the own guild that has attacked.</summary>
    [Theory, InlineData(mate, true), InlineData(rival, false)]
    public void only_the_own_guild_has_defended_itself(int defender, bool isDefence)
    {
        line.push(pb_guild.S_INIT.CreateBuilder().SetGuildInfo(pb_guild.GuildInfo.CreateBuilder().SetId(3).AddMember(pb_guild.MemberInfo.CreateBuilder().SetUserId(mate))).Build(),
            pb_guildwar.S_INIT.CreateBuilder().AddDefenseMember(mate).SetWarInfo(pb_guildwar.WarInfo.CreateBuilder().AddEnemyKeep(pb_guildwar.Keep.CreateBuilder().SetUserId(rival))).Build(),
            pb_siege.S_INIT.DefaultInstance,
            pb_guildwar.S_QUERY_DEFENSE_LOG.CreateBuilder().SetUserId(defender).AddBattle(pb_guildwar.BattleLog.DefaultInstance).Build(),
            pb_siege.S_QUERY_LOG_DEFENSE.CreateBuilder().SetUserId(defender).SetFormationId(1)
                .AddLog(pb_siege.BattleLog.CreateBuilder().SetMyCampId(1).SetAttackerCamp(isDefence ? 2 : 1).SetDefenserCamp(isDefence ? 1 : 2)).Build());
        var ofWar = Runtime.gwar!.getMember(defender)?.defenser?.logs ?? Runtime.gwar.getEnemyKeep(defender)!.logs;
        Assert.Equal((isDefence, isDefence), (ofWar![0].isDefenseLog, Runtime.siege!.getDefLog(defender, 1).logs![0].isDefenseLog));
    }
}
