using runtime.battle;

/// <summary>What an attack in the arena was worth: the loser's points go to the winner.</summary>
[Templated]
public sealed class ResultInfoArena : Component
{
    [Part] Text myNameLabel, myScoreLabel, myMedalLabel, rivalNameLabel, rivalScoreLabel;
    [Part] TierStar myStar, rivalStar;

    float scoreSelf, scoreRival;

    public void setResult(ArenaResult result)
    {
        myNameLabel.text = DuelSides.self;
        myStar.setTier(Runtime.arena.current.tier);
        myMedalLabel.text = DuelSides.gain(result.glory);
        rivalNameLabel.text = DuelSides.name(result.rivalLevel, result.rivalName);
        rivalStar.setTier(result.rivalTier);
        (scoreSelf, scoreRival) = (result.myScore, result.rivalScore);
        onScoreDeltaUpdate(0);
        Tween.run(0, result.scoreDelta, 1, Ease.linear, onScoreDeltaUpdate);
    }

    void onScoreDeltaUpdate(float value)
    {
        int delta = DuelSides.round(value);
        (myScoreLabel.text, rivalScoreLabel.text) = (write(scoreSelf, delta), write(scoreRival, -delta));
    }

    static string write(float score, int delta) => delta == 0 ? $"{score}" : $"{DuelSides.round(score + delta)}  ({strutil.sign(delta)})";
}
