using commdef;
using runtime.battle;

/// <summary>How long it took, beside the best time so far.</summary>
public sealed class ResultTimes : ResultPart
{
    const double bestDelay = 0.5;

    static readonly int best = Animator.id("best");

    [Part] Box curTimeObj, bestTimeObj, totalTimeObj, avgTimeObj, fastestTimeObj;
    [Part] VerticalGroup timeGroup;
    [Part] Text curTimeLabel, bestTimeLabel, totalTimeLabel, avgTimeLabel, fastestTimeLabel;
    [Part] Animator bestAnim;

    static bool isWin(BattleResult run) => run.result == BATTLE_RESULT.BR_WIN;

    public void hide() => node.active = curTimeObj.active = bestTimeObj.active = totalTimeObj.active = avgTimeObj.active = fastestTimeObj.active = false;

    /// <param name="outcome">Its rows tell which battle was the fastest.</param>
    public void show(ResultOutcome outcome)
    {
        if (battle.results is not { Length: > 0 } runs) return;
        node.active = true;
        if (runs is [var single]) showSingleTime(single);
        else
        {
            show(totalTimeObj, totalTimeLabel, runs.Sum(static run => run.clearMs));
            if (runs.Any(isWin)) show(avgTimeObj, avgTimeLabel, runs.Where(isWin).Sum(static run => run.clearMs) / runs.Count(isWin));
            if (!ResultOutcome.hasRows(runs))
            {
                showFastest(runs);
                foreach (var run in runs) ClearTimes.raise(info, run);
            }
            else if (info.battleType == BATTLE_TYPE.BTL_RIFT) markBestRift(outcome.repeatedRifts);
            else markBestRun(outcome.repeatedResults);
        }
        timeGroup.layout();
    }

    static void show(Box row, Text label, int ms)
    {
        row.active = true;
        label.text = timeutil.M_S_MS(ms);
    }

    /// <summary>A time as good as the best one counts as new.</summary>
    void showSingleTime(BattleResult run)
    {
        show(curTimeObj, curTimeLabel, run.clearMs);
        if (isWin(run) && run.clearMs >= 1 && ClearTimes.isShown(info)) compare(run.clearMs, bestTimeObj, bestTimeLabel);
        if (info.battleType == BATTLE_TYPE.BTL_RIFT) ClearTimes.raise(info, run);
    }

    void showFastest(BattleResult[] runs)
    {
        if (runs.Any(isWin)) compare(runs.Where(isWin).Min(static run => run.clearMs), fastestTimeObj, fastestTimeLabel, isOwn: true);
    }

    /// <param name="isOwn">A slower time is shown itself, not the one that it could not beat.</param>
    void compare(int ms, Box slowerRow, Text slowerLabel, bool isOwn = false)
    {
        int stored = ClearTimes.best(info);
        if (ms > stored)
        {
            show(slowerRow, slowerLabel, isOwn ? ms : stored);
            return;
        }
        bestTimeObj.active = true;
        bestTimeLabel.text = "";
        ClearTimes.store(info, ms);
        window.after(bestDelay, () => playBest(ms));
    }

    void playBest(int ms)
    {
        show(bestTimeObj, bestTimeLabel, ms);
        bestAnim.trigger(best);
    }

    static void markBestRun(RepeatedResultRenderer[] rows)
    {
        int fastest = ClearTimes.best(info);
        RepeatedResultRenderer? found = null;
        foreach (var row in rows)
        {
            if (row.data is not { } run) continue;
            row.showtime();
            if (run.isWin && run.clearMs < fastest) (found, fastest) = (row, run.clearMs);
        }
        if (found == null) return;
        ClearTimes.store(info, fastest);
        found.showbest();
    }

    static void markBestRift(RepeatedRiftResult[] rows)
    {
        int boss = info.riftBossId, fastest = ClearTimes.best(info);
        Runtime.rift.getBest(boss, out int damage, out var rank);
        RepeatedRiftResult? found = null;
        foreach (var row in rows)
        {
            if (row.data is not { } run) continue;
            row.showtime();
            if ((run.rank, run.damage).CompareTo((rank, damage)) > 0)
            {
                found = row;
                rank = run.rank;
                damage = run.damage;
            }
            if (run.isWin) fastest = Math.Min(fastest, run.clearMs);
        }
        if (found != null)
        {
            Runtime.rift.setRankRecord(boss, damage, rank);
            found.showbest();
        }
        ClearTimes.store(info, fastest);
    }
}
