/*
 * Shows a finished duel from a DuelLog: names, tiers, monsters, age, scores and result. refresh
 * fills it all; the scores depend on the kind of log, and other kinds than the two known ones
 * leave them empty. The replay button reads data again when it is clicked.
 */
using runtime.aiarena;
using runtime.arena;
using runtime.common;

/// <summary>A duel that is over, with a way to see it again.</summary>
public sealed class ArenaBattlelogRenderer : ListItem
{
    [Part] Text attackerNameLabel, defenserNameLabel, attackerTier, defenserTier, attackerScoreLabel, defenserScoreLabel, timeLabel, resultLabel;
    [Part] HorizontalGroup hgroup1, hgroup2;
    [Part] Box atkWinObj, defWinObj;
    [Part] DataListVirtual monsterList1, monsterList2;
    [Part] Button replayBtn;

    protected override void onAwake()
    {
        replayBtn.onClick = onReplayClick;
        replayBtn.onDisableClick = static () => View.open(WINDOW_ID.ALERT, DBC.text.replay_expired);
    }

    public override void refresh()
    {
        if (data is not DuelLog log) return;
        (attackerNameLabel.text, defenserNameLabel.text) = (log.attackerName, log.defenserName);
        UserHelper.setTier(attackerTier, log.attackerTier);
        UserHelper.setTier(defenserTier, log.defenserTier);
        // The groups are laid out after names and tiers are written, so that they reckon with the
        // new texts.
        hgroup1.layout();
        hgroup2.layout();
        fill(monsterList1, log.attackMonsters);
        fill(monsterList2, log.defenseMonsters);
        timeLabel.text = timeutil.time_ago(Runtime.time.utc - log.utc);
        (attackerScoreLabel.text, defenserScoreLabel.text) = log switch
        {
            ArenaBattleLog arena => (write(arena.attackerScore, arena.attackerDelta, log.isAttackLog), write(arena.defenserScore, arena.defenserDelta, !log.isAttackLog)),
            AiarenaBattleLog => getPoints(log),
            _ => ("", ""),
        };
        showResult(log);
        // Without a replay id the button is disabled, and a click on it then opens the alert that
        // the replay has expired.
        replayBtn.disabled = log.replayId == 0;
    }

    static void fill(DataListVirtual list, int[] monsters)
    {
        // The list takes objects, and an array of int cannot be cast to one of objects, so each id
        // is boxed.
        list.fill(Array.ConvertAll(monsters, static id => (object?)id));
    }

    /// <summary>Only the player's own side says what has changed.</summary>
    static string write(int score, int delta, bool isOwn) => isOwn ? $"{score}({strutil.sign(delta)})" : $"{score}";

    /// <summary>
    /// A won attack gives points to the attacker only. A failed one gives the attacker
    /// attackLosePoint and the defender defenseWinPoint, each by the side's own tier. For an
    /// unknown tier just the plus sign is left.
    /// </summary>
    static (string attacker, string defenser) getPoints(DuelLog log)
    {
        var (attacker, defenser) = (DBC.aiaTiers.GetValueOrDefault(log.attackerTier), DBC.aiaTiers.GetValueOrDefault(log.defenserTier));
        return log.attackSuccess ? ($"+{attacker?.attackWinPoint}", "") : ($"+{attacker?.attackLosePoint}", $"+{defenser?.defenseWinPoint}");
    }

    void showResult(DuelLog log)
    {
        var text = DBC.text;
        resultLabel.text = log.isAttackLog ? log.attackSuccess ? text.offense_success : text.offense_failed : log.attackSuccess ? text.defense_failed
            : text.defense_success;
        // Green means that the player has won: attacked with success, or was attacked without it.
        // If isAttackLog and attackSuccess are both false, they are equal, and the defence held.
        resultLabel.color = log.isAttackLog == log.attackSuccess ? Config.color.green : Config.color.red;
        (atkWinObj.active, defWinObj.active) = (log.attackSuccess, !log.attackSuccess);
    }

    void onReplayClick()
    {
        if (data is DuelLog log) sys.dispatch(ReplayEvent.ENTER, log.replayId);
    }
}
