/*
 * Fills a row from a RepeatedResult, which pairs a run with the monsters that fought it. A run
 * ranked RR_D or higher counts as a rift. It then shows its rank and score, where other runs show
 * the outcome and the time.
 */
using System.Globalization;
using commdef;
using runtime.continuous;

/// <summary>One of the battles behind the screen: how it went, who fought, and the money that it brought.</summary>
public sealed class BackgroundResultRenderer : ListItem
{
    /// <summary>More of them stand closer.</summary>
    const int roomFor = 6;
    const float closer = 0.75f;

    [Part] Box failedObj, monsterRect;
    [Part] Text numLabel, winLabel, loseLabel, scoreLabel, goldLabel, energyLabel, diamondLabel;
    [Part] DataListVirtual monsterList;

    public override void refresh()
    {
        if (data is not RepeatedResult { res: var run, monsters: var team }) return;
        bool isWin = run.result == BATTLE_RESULT.BR_WIN, isRift = run.rank >= RIFT_RANK.RR_D;
        numLabel.text = "#" + run.number.ToString(CultureInfo.InvariantCulture);
        failedObj.active = !isWin;
        winLabel.enabled = isWin;
        loseLabel.enabled = !isWin;
        // Both labels get the same text and the enabled one is seen, so a rift's rank also appears
        // in the style of a win or a loss.
        winLabel.text = loseLabel.text = isRift ? DBC.getDefname(DEFNAMES.RIFT_RANK, run.rank) : isWin ? DBC.text.victory : DBC.text.defeated;
        scoreLabel.text = isRift ? strutil.grouped(run.score) : timeutil.M_S_MS(run.clearMs);
        goldLabel.text = strutil.grouped(run.lootBase.Gold);
        energyLabel.text = strutil.grouped(run.lootBase.Energy);
        diamondLabel.text = strutil.grouped(run.lootBase.Diamond);
        monsterList.fill(team ?? []);
        // Seven monsters shrink the row to 0.75. A null team compares as false and keeps the scale
        // at 1.
        monsterRect.localScale = new(team?.Count > roomFor ? closer : 1);
    }
}
