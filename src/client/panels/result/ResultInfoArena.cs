using runtime.battle;

/// <summary>What an attack in the arena was worth: the loser's points go to the winner.</summary>
[Templated]
public sealed class ResultInfoArena : Component
{
    [Part] Text myNameLabel, myScoreLabel, myMedalLabel, rivalNameLabel, rivalScoreLabel;
    [Part] TierStar myStar, rivalStar;

    float scoreSelf, scoreRival, deltaSelf, deltaRival;

    public void setResult(ArenaResult result)
    {
        myNameLabel.text = DuelSides.self;
        myStar.setTier(Runtime.arena.current.tier);
        myMedalLabel.text = DuelSides.gain(result.glory);
        rivalNameLabel.text = DuelSides.name(result.rivalLevel, result.rivalName);
        rivalStar.setTier(result.rivalTier);
        (scoreSelf, scoreRival) = (result.myScore, result.rivalScore);
        (deltaSelf, deltaRival) = (result.scoreDelta, result.rivalDelta);
        showScores(0);
        Tween.run(0, 1, 1, Ease.linear, showScores);
    }

    /// <param name="part">So much of it has been counted.</param>
    void showScores(float part) => (myScoreLabel.text, rivalScoreLabel.text) =
        (write(scoreSelf, DuelSides.round(deltaSelf * part)), write(scoreRival, DuelSides.round(deltaRival * part)));

    static string write(float score, int delta) => delta == 0 ? $"{score}" : $"{DuelSides.round(score + delta)}  ({strutil.sign(delta)})";
}
