using op;
using pb_siege;
using runtime.siege;

namespace module.service;

/// <summary>What the player wants to know of the war: teams, logs, contributions and ranks.</summary>
public sealed partial class SiegeService
{
    void receiveQueries()
    {
        listen<S_QUERY_ALLY_FORMATION>(queryAllyFormationHandler);
        listen<S_QUERY_ENEMY_FORMATION>(queryEnemyFormationHandler);
        listen<S_QUERY_ENEMY_BASE>(queryEnemyBaseHandler);
        listen<S_QUERY_LOG_OFFENSIVE>(queryLogOffenseHandler);
        listen<S_QUERY_LOG_DEFENSE>(queryLogDefenseHandler);
        listen<S_QUERY_LOG_SIEGE_SUMMARY>(querySummaryHandler);
        listen<S_QUERY_CONTRIBUTION>(queryContributionHandler);
        listen<S_QUERY_RANK>(queryRankHandler);
    }

    /// <summary>What somebody has learned makes his monsters stronger, so that has to be known first.</summary>
    public void queryAllyFormation(long userId, int formationId) => sys.dispatch(UserEvent.QUERY_TECH, userId,
        Handler.make(() => send(OPCODE.SIEGE_C_QUERY_ALLY_FORMATION, C_QUERY_ALLY_FORMATION.CreateBuilder().SetUserId(userId).SetFormationId(formationId).Build())));

    static void queryAllyFormationHandler(Data data, S_QUERY_ALLY_FORMATION answer)
    {
        if (!succeeded(answer, answer.Result) || data.getAllyFormation(answer.UserId, answer.FormationId) is not { } formation) return;
        formation.updateDetail(answer.MonsterList);
        sys.dispatch(SiegeNotification.FORMATION_RETRIEVED, formation);
    }

    public void queryEnemyKeep(int keepId) => send(OPCODE.SIEGE_C_QUERY_ENEMY_FORMATION, C_QUERY_ENEMY_FORMATION.CreateBuilder().SetKeepId(keepId).Build());

    static void queryEnemyFormationHandler(Data data, S_QUERY_ENEMY_FORMATION answer)
    {
        if (!succeeded(answer, answer.Result) || data.warInfo?.getKeep(answer.KeepId) is not { } keep) return;
        foreach (var formation in answer.FormationList) keep.getSlot(formation.UserId, formation.FormationId)?.formation = new(formation, keep.campId);
        sys.dispatch(SiegeNotification.KEEP_UPDATE, keep);
    }

    /// <summary>The teams at a base stay as they are, so they are asked for once a war.</summary>
    public void queryEnemyBase(int campId)
    {
        if (data?.warInfo?.getCamp(campId)?.baseFormations != null) sys.dispatch(SiegeNotification.BASE_FORMATION_RESULT, campId);
        else send(OPCODE.SIEGE_C_QUERY_ENEMY_BASE, C_QUERY_ENEMY_BASE.CreateBuilder().SetCampId(campId).Build());
    }

    static void queryEnemyBaseHandler(Data data, S_QUERY_ENEMY_BASE answer)
    {
        if (!succeeded(answer, answer.Result) || !data.inWar || data.warInfo?.getCamp(answer.CampId) is not { } camp) return;
        camp.baseFormations = [.. answer.FormationList.Select(formation => new SiegeFormation(formation, camp.campId))];
        camp.baseFormations.Sort(SiegeFormation.Comparer);
        sys.dispatch(SiegeNotification.BASE_FORMATION_RESULT, camp.campId);
    }

    public void queryLogOffense(long userId) => send(OPCODE.SIEGE_C_QUERY_LOG_OFFENSIVE, C_QUERY_LOG_OFFENSIVE.CreateBuilder().SetUserId(userId).Build());

    static void queryLogOffenseHandler(Data data, S_QUERY_LOG_OFFENSIVE answer)
    {
        if (!isDone(answer, answer.Error))
        {
            sys.dispatch(SiegeNotification.OFFENSE_LOG_FAILED, getReason(answer, answer.Error));
            return;
        }
        var logs = getLogs(answer.LogList, isDefense: false);
        // All are attacks of one player, who may have taken a new name since.
        foreach (var log in logs) log.attackerName = logs[0].attackerName;
        data.getMember(answer.UserId)?.attackRecord.logs = logs;
        sys.dispatch(SiegeNotification.OFFENSE_LOG_RESULT, answer.UserId);
    }

    /// <summary>Within ten seconds the last answer will do.</summary>
    public void queryLogDefense(long userId, int formationId)
    {
        if (data?.getDefLog(userId, formationId) is not { } known) return;
        known.logs ??= [];
        if (!known.cooldown.expired)
        {
            sys.dispatch(SiegeNotification.DEFENSE_LOG_RESULT, known);
            return;
        }
        known.cooldown = new(10);
        send(OPCODE.SIEGE_C_QUERY_LOG_DEFENSE, C_QUERY_LOG_DEFENSE.CreateBuilder().SetUserId(userId).SetFormationId(formationId).Build());
    }

    static void queryLogDefenseHandler(Data data, S_QUERY_LOG_DEFENSE answer)
    {
        if (!isDone(answer, answer.Error))
        {
            sys.dispatch(SiegeNotification.DEFENSE_LOG_FAILED, getReason(answer, answer.Error));
            return;
        }
        var result = data.getDefLog(answer.UserId, answer.FormationId);
        var logs = getLogs(answer.LogList, isDefense: true);
        foreach (var log in logs) log.defenserName = logs[0].defenserName;
        result.userId = answer.UserId;
        result.formationId = answer.FormationId;
        result.logs = logs;
        sys.dispatch(SiegeNotification.DEFENSE_LOG_RESULT, result);
    }

    static List<SiegeBattleLog> getLogs(IEnumerable<BattleLog> battles, bool isDefense)
    {
        List<SiegeBattleLog> logs = [.. battles.Select(battle => new SiegeBattleLog(battle, isDefense && battle.AttackerCamp != battle.MyCampId))];
        logs.Sort(SiegeBattleLog.compare);
        return logs;
    }

    public void querySummary() => send(OPCODE.SIEGE_C_QUERY_LOG_SIEGE_SUMMARY, C_QUERY_LOG_SIEGE_SUMMARY.DefaultInstance);

    static void querySummaryHandler(Data data, S_QUERY_LOG_SIEGE_SUMMARY answer)
    {
        if (!succeeded(answer, answer.Result)) return;
        data.logs = [.. answer.SummaryList.Select(static war => new WarSummary(war))];
        data.logs.Sort(WarSummary.comparer);
        sys.dispatch(SiegeNotification.SUMMARY_RESULT);
    }

    public void queryContribution() => send(OPCODE.SIEGE_C_QUERY_CONTRIBUTION, C_QUERY_CONTRIBUTION.DefaultInstance);

    static void queryContributionHandler(Data data, S_QUERY_CONTRIBUTION answer)
    {
        if (!succeeded(answer, answer.Result)) return;
        // What an earlier answer said is no share of this one.
        foreach (var member in data.members.Values) member.contribution = null;
        long total = answer.ContributionList.Sum(static one => (long)one.Contribution_);
        foreach (var one in answer.ContributionList)
            if (data.getMember(one.UserId) is { } member) member.contribution = new(one) { percent = total > 0 ? (float)one.Contribution_ / total : 0 };
        sys.dispatch(SiegeNotification.CONTRI_RESULT);
    }

    public void queryRank() => send(OPCODE.SIEGE_C_QUERY_RANK, C_QUERY_RANK.DefaultInstance);

    static void queryRankHandler(Data data, S_QUERY_RANK answer)
    {
        data.ranks = [.. answer.ResultList.Select(static guild => new SiegeRank(guild))];
        sys.dispatch(SiegeNotification.RANK_RESULT);
    }
}
