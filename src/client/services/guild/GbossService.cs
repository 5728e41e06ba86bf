/*
 * Keeps the state of the guild bosses in Runtime.gboss and takes the player into their battles, be
 * it a real one, a test, a replay or one he watches. initHandler builds the record, and the
 * handlers that change it later do nothing while it is null. enter and enterTest send the saved
 * formation; the answer to that is only checked, and a separate message then opens the battle
 * through getPlace, with a callback that lets measure start the damage count. At the end
 * showDamage stores the result and announces it, except for a watched battle, which goes to
 * keepSpectated.
 */
using commdef;
using op;
using pb_guildboss;
using runtime.guildboss;
using Fight = pb_guildboss.S_ENTER_BATTLE;
using Watch = pb_guildboss.S_ENTER_SPECTATE;

namespace module.service;

/// <summary>The bosses that a guild fights together in a week. Each is named by its template.</summary>
public sealed class GbossService : ModeService
{
    public override void start()
    {
        recv<S_INIT>(initHandler);
        recv<S_UPDATE>(updateHandler);
        recv<S_PHASE_UPDATE>(phaseUpdateHandler);
        recv<S_BUY_COIN>(buyChanceHandler);
        recv<S_START>(startHandler);
        recv<S_START_TEST>(startTestHandler);
        recv<S_QUERY_SUMMARY>(queryInfoHandler);
        recv<Fight>(enterHandler);
        recv<S_ENTER_TEST>(enterTestHandler);
        recv<S_ENTER_REPLAY>(enterReplayHandler);
        recv<Watch>(enterSpectateHandler);
        recv<S_BATTLE_RESULT>(resultHandler);
        recv<S_TEST_RESULT>(testResultHandler);
        recv<S_REPLAY_RESULT>(replayResultHandler);
        recv<S_SPECTATE_RESULT>(spectateResultHandler);
    }

    static void initHandler(S_INIT message)
    {
        var data = new Data { phase = message.Phase, phaseEnd = Runtime.time.until(message.PhaseEndUtc), buyCount = message.BuyCount, remainChance = message.RemainCoin };
        // Each row of the table gets its entry before damage is read, so a boss that nobody has
        // hit is there too. Damage for an id outside the table is skipped by the null check.
        foreach (var row in DBC.guildbosses.Values) data.bosses[row.id] = new(row);
        foreach (var damage in message.GuildDamageList) data.bosses.GetValueOrDefault(damage.BossId)?.updateGuild(damage);
        foreach (var damage in message.MyDamageList) data.bosses.GetValueOrDefault(damage.BossId)?.updatePersonal(damage);
        if (message.HasLastContribution) data.last = new(message.LastContribution);
        // Set only when the record is filled, so listeners to the two notifications below never
        // see half of it.
        Runtime.gboss = data;
        sys.dispatch(GbossNotification.UPDATE);
        sys.dispatch(GuildNotification.UPDATE_PROFILE);
    }

    static void updateHandler(S_UPDATE message)
    {
        if (Runtime.gboss is not { } data) return;
        // The message brings only what has changed. Each field is tested first, because an absent
        // number would read as its default and overwrite the held one.
        if (message.HasGuildDamage) data.bosses.GetValueOrDefault(message.GuildDamage.BossId)?.updateGuild(message.GuildDamage);
        if (message.HasMyDamage)
        {
            data.bosses.GetValueOrDefault(message.MyDamage.BossId)?.updatePersonal(message.MyDamage);
            // Missions are checked again only for the player's own damage; news of the guild's
            // total alone do not do it.
            sys.dispatch(QuestNotification.RECHECK_MISSION_BY_CATEGORY, MISSION_CATEGORY.GUILD);
        }
        if (message.HasBuyCount) data.buyCount = message.BuyCount;
        if (message.HasRemainCoin) data.remainChance = message.RemainCoin;
        sys.dispatch(GbossNotification.UPDATE);
    }

    /// <summary>With each war the bosses are whole again.</summary>
    static void phaseUpdateHandler(S_PHASE_UPDATE message)
    {
        if (Runtime.gboss is not { } data) return;
        (data.phase, data.phaseEnd) = (message.Phase, Runtime.time.until(message.PhaseEndUtc));
        if (data.phase == GLOBAL_PHASE.GP_WAR)
        {
            // Other phases keep the damage, so it can still be shown after the war. The clearing
            // is announced before the change of phase.
            foreach (var boss in data.bosses.Values) boss.clear();
            sys.dispatch(GbossNotification.UPDATE);
        }
        sys.dispatch(GbossNotification.PHASE_UPDATE);
    }

    /// <summary>One more attack this week.</summary>
    public void buyChance() => send(OPCODE.GUILDBOSS_C_BUY_COIN, C_BUY_COIN.DefaultInstance);

    static void buyChanceHandler(S_BUY_COIN message)
    {
        // Only shows the coin gained. The counts in the record change when updateHandler receives
        // them.
        if (succeeded(message, message.Result)) View.currencyPop(POPITEM_TYPE.GUILDBOSS_COIN, 1);
    }

    /// <summary>Who has done what to a boss. For two minutes the last answer will do.</summary>
    public void querySummary(int bossId)
    {
        // The pattern fails when there is no record, no earlier answer for this boss or an expired
        // cooldown, and each of these leads to a request. Otherwise the same notification goes out
        // as after a fresh answer, so the window need not tell the two apart.
        if (Runtime.gboss?.records.GetValueOrDefault(bossId) is { queryCooldown.expired: false }) sys.dispatch(GbossNotification.SUMMARY_RETRIEVED, bossId);
        else send(OPCODE.GUILDBOSS_C_QUERY_SUMMARY, C_QUERY_SUMMARY.CreateBuilder().SetBossId(bossId).Build());
    }

    static void queryInfoHandler(S_QUERY_SUMMARY message)
    {
        if (!succeeded(message, message.Result) || Runtime.gboss is not { } data) return;
        var list = new GbossSummaryList();
        list.data.AddRange(message.SummaryList.Select(static summary => new GbossBattleSummary(summary)));
        // A new list takes the place of the old one, so repeated queries do not pile up summaries.
        data.records[message.BossId] = list;
        sys.dispatch(GbossNotification.SUMMARY_RETRIEVED, message.BossId);
    }

    /// <summary>
    /// The formation is kept for each boss, and enterTest reads the same one, so a test tries what
    /// the real attack would use.
    /// </summary>
    public void enter(int bossId) =>
        send(OPCODE.GUILDBOSS_C_START, C_START.CreateBuilder().SetBossId(bossId).AddRangeMonster(parseFormation(Setting.gboss.getFormation(bossId), null))
            .Build());

    /// <summary>Costs nothing and counts for nothing.</summary>
    public void enterTest(int bossId) =>
        send(OPCODE.GUILDBOSS_C_START_TEST, C_START_TEST.CreateBuilder().SetBossId(bossId)
            .AddRangeMonster(parseFormation(Setting.gboss.getFormation(bossId), null)).Build());

    /// <summary>
    /// Checks the answer only; the battle itself is opened by enterHandler.
    /// </summary>
    static void startHandler(S_START answer) => checkEntry(answer, answer.Result, answer.FormationError);
    static void startTestHandler(S_START_TEST answer) => checkEntry(answer, answer.Result, answer.FormationError);

    /// <summary>
    /// An id that the table does not know gives null, which the callers hand on to enter as it is.
    /// </summary>
    static Place? getPlace(int bossId) => DBC.guildbosses.GetValueOrDefault(bossId) is { } boss
        ? new(new() { battleType = BATTLE_TYPE.BTL_GUILDBOSS, guildBossId = bossId }, boss.sceneId, 1, [bossId])
        : null;

    static void enterHandler(Fight message) => enter(getPlace(message.BossId), message.MonsterTemplateList, () =>
        measure(message.UnitDamageList.Select(static unit => (unit.Key, unit.Value)), message.BossTurn));

    static void enterTestHandler(S_ENTER_TEST message) => enter(getPlace(message.BossId), message.MonsterTemplateList, static () => measure());

    /// <summary>Whoever watches comes out on the map, as after a battle of his own.</summary>
    static void enterSpectateHandler(Watch message) => enter(getPlace(message.BossId), message.MonsterTemplateList, () =>
    {
        // The spectator data are set first, then the count starts from the damage done so far.
        updateSpectateData(message.Common);
        measure(message.UnitDamageList.Select(static unit => (unit.Key, unit.Value)), message.BossTurn);
    });

    static void enterReplayHandler(S_ENTER_REPLAY message) => enter(getPlace(message.BossId), message.MonsterTemplateList, () =>
    {
        updateReplayData(message.UserId);
        measure();
    });

    /// <param name="before">What each fighter had done before the client came, or came back, to the battle.</param>
    static void measure(IEnumerable<(int unit, int damage)>? before = null, int bossTurn = 0)
    {
        (battle.damageRecount, battle.bossTurnCount) = (true, bossTurn);
        // Each entry starts a new recount, so nothing is left from the battle before. With 3: 500
        // and 4: 200 sent, recover is called for both units; a test or replay passes nothing, and
        // the count starts empty at boss turn 0.
        var recount = Runtime.recount = new();
        foreach (var (unit, damage) in before ?? []) recount.recover(unit, damage);
    }

    static void resultHandler(S_BATTLE_RESULT message) => showDamage(new() { error = (int)message.Error, damage = message.Damage });
    static void testResultHandler(S_TEST_RESULT message) => showDamage(new() { damage = message.Damage, isTest = true });
    static void replayResultHandler(S_REPLAY_RESULT message) => showDamage(new() { damage = message.Damage });
    /// <summary>
    /// Reads nothing from the message: each watched battle ends with the same BR_LOSE, and
    /// SHOW_RESULT is not sent from here.
    /// </summary>
    static void spectateResultHandler(S_SPECTATE_RESULT message) => keepSpectated(BATTLE_RESULT.BR_LOSE);

    static void showDamage(runtime.battle.GuildbossResult result)
    {
        // The notification carries no data, so the result has to be in place before it goes out.
        battle.gbossResult = result;
        sys.dispatch(BattleNotification.SHOW_RESULT);
    }
}
