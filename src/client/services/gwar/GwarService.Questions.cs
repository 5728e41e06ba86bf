using commdef;
using op;
using pb_guildwar;
using runtime.gwar;

namespace module.service;

/// <summary>What the player wants of his guild's war, and what he wants to know of it.</summary>
public sealed partial class GwarService
{
    /// <summary>The defence that the server has been asked for and has not answered yet: ids by position.</summary>
    int[]? waitingMonsters1, waitingMonsters2;

    void receiveAnswers()
    {
        recv<S_SET_DEFENSE>(setDefenseHandler);
        recv<S_ENROLL>(enrollHandler);
        recv<S_QUIT>(quitEnrollHandler);
        recv<S_QUERY_MEMBER_FORMATION>(queryMemberFormationHandler);
        recv<S_QUERY_DEFENSE_LOG>(queryDefenseLogHandler);
        recv<S_QUERY_OFFENSE_LOG>(queryOffenseLogHandler);
        recv<S_QUERY_LOG_WAR_SUMMARY>(queryWarSummaryHandler);
        recv<S_QUERY_CONTRIBUTION>(queryContributionHandler);
        recv<S_QUERY_RANK>(queryRankHandler);
    }

    /// <summary>One change at a time: until the answer comes, others are not heard.</summary>
    public void setDefense(int[] round1, int[] round2)
    {
        if (waitingMonsters1 != null) return;
        (waitingMonsters1, waitingMonsters2) = (round1, round2);
        send(OPCODE.GUILDWAR_C_SET_DEFENSE, C_SET_DEFENSE.CreateBuilder().AddRangeRound1(getFormation(round1)).AddRangeRound2(getFormation(round2)).Build());
    }

    void setDefenseHandler(S_SET_DEFENSE answer)
    {
        var (round1, round2) = (waitingMonsters1, waitingMonsters2);
        waitingMonsters1 = waitingMonsters2 = null;
        if (!isDone(answer, answer.Result))
            View.prompt(answer.FormationError != FORMATION_ERROR.FE_NONE ? getReason(answer, answer.FormationError) : getReason(answer, answer.Result));
        else if (round1 != null && round2 != null)
        {
            createSelfFormation(round1, round2);
            updateMonsterInDefense();
            sys.dispatch(GwarNotification.DEFENSE_SETTED);
        }
    }

    public void enroll() => send(OPCODE.GUILDWAR_C_ENROLL, C_ENROLL.DefaultInstance);
    public void quitEnroll() => send(OPCODE.GUILDWAR_C_QUIT, C_QUIT.DefaultInstance);
    static void enrollHandler(S_ENROLL answer) => succeeded(answer, answer.Result);
    static void quitEnrollHandler(S_QUIT answer) => succeeded(answer, answer.Result);

    /// <summary>What somebody has learned makes his monsters stronger, so that has to be known first.</summary>
    public void queryAllyDefense(long userId) =>
        sys.dispatch(UserEvent.QUERY_TECH, userId,
            Handler.make(() => send(OPCODE.GUILDWAR_C_QUERY_MEMBER_FORMATION, C_QUERY_MEMBER_FORMATION.CreateBuilder().SetUserId(userId).Build())));

    static void queryMemberFormationHandler(S_QUERY_MEMBER_FORMATION answer)
    {
        if (!succeeded(answer, answer.Result) || data?.getMember(answer.UserId) is not { } member) return;
        member.updateDefense(answer.Formation);
        View.open(WINDOW_ID.GWARKEEP, member);
    }

    public void queryDefenseLog(long userId) => send(OPCODE.GUILDWAR_C_QUERY_DEFENSE_LOG, C_QUERY_DEFENSE_LOG.CreateBuilder().SetUserId(userId).Build());
    public void queryOffenseLog(long userId) => send(OPCODE.GUILDWAR_C_QUERY_OFFENSE_LOG, C_QUERY_OFFENSE_LOG.CreateBuilder().SetUserId(userId).Build());

    static GwarBattleLog[] getLogs(IEnumerable<BattleLog> battles, bool isDefense)
    {
        GwarBattleLog[] logs = [.. battles.SelectMany(battle => new[] { new GwarBattleLog(battle, isDefense, 1), new GwarBattleLog(battle, isDefense, 2) })];
        Array.Sort(logs, GwarBattleLog.compare);
        return logs;
    }

    static void queryDefenseLogHandler(S_QUERY_DEFENSE_LOG answer)
    {
        if (!succeeded(answer, answer.Result)) return;
        // At a rival's ship it is the own guild that attacks.
        if (data?.getMember(answer.UserId) is { } member) member.defenser?.logs = getLogs(answer.BattleList, isDefense: true);
        else if (data?.getEnemyKeep(answer.UserId) is { } keep) keep.logs = getLogs(answer.BattleList, isDefense: false);
        sys.dispatch(GwarNotification.DEFENSE_LOG_RESULT, answer.UserId);
    }

    static void queryOffenseLogHandler(S_QUERY_OFFENSE_LOG answer)
    {
        if (!succeeded(answer, answer.Result) || data?.getMember(answer.UserId) is not { } member) return;
        member.offenseLogs = getLogs(answer.BattleList, isDefense: false);
        sys.dispatch(GwarNotification.OFFENSE_LOG_RESULT, member.id);
    }

    public void queryWarSummary() => send(OPCODE.GUILDWAR_C_QUERY_LOG_WAR_SUMMARY, C_QUERY_LOG_WAR_SUMMARY.DefaultInstance);

    static void queryWarSummaryHandler(S_QUERY_LOG_WAR_SUMMARY answer)
    {
        if (!succeeded(answer, answer.Result) || data == null) return;
        data.logs = [.. answer.SummaryList.Select(static war => new WarLog(war))];
        data.logs.Sort(WarLog.comparer);
        sys.dispatch(GwarNotification.SUMMARY_RESULT);
    }

    public void queryContribution() => send(OPCODE.GUILDWAR_C_QUERY_CONTRIBUTION, C_QUERY_CONTRIBUTION.DefaultInstance);

    static void queryContributionHandler(S_QUERY_CONTRIBUTION answer)
    {
        if (!succeeded(answer, answer.Result) || data == null) return;
        // What an earlier answer said is no share of this one.
        foreach (var member in data.members.Values) member.contribution = null;
        long total = answer.ContributionList.Sum(static one => (long)one.Guildpoint);
        foreach (var one in answer.ContributionList)
            if (data.getMember(one.UserId) is { } member) member.contribution = new(one) { percent = total > 0 ? (float)one.Guildpoint / total : 0 };
        sys.dispatch(GwarNotification.CONTRI_RESULT);
    }

    public void queryRank() => send(OPCODE.GUILDWAR_C_QUERY_RANK, C_QUERY_RANK.DefaultInstance);

    static void queryRankHandler(S_QUERY_RANK answer)
    {
        if (data == null) return;
        data.ranks = [.. answer.ResultList.Select(static guild => new GwarRank(guild))];
        sys.dispatch(GwarNotification.RANK_RESULT);
    }
}
