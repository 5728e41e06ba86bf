using runtime.battle;

/// <summary>The scores of both players after a live match.</summary>
[Templated]
public sealed class ResultInfoRTA : Component
{
    [Part] Text myNameLabel, myScoreLabel, myMedalLabel, rivalNameLabel, rivalScoreLabel;
    [Part] TierStar myStar, rivalStar;
    [Part] Box myTitle, rivalTitle, medalGroup;

    /// <summary>Before the match.</summary>
    float scoreSelf, scoreRival;

    public void setResult(RTAResult result)
    {
        myMedalLabel.text = DuelSides.gain(result.rtaPoint);
        myTitle.active = rivalTitle.active = result.has(Runtime.user.id);
        // A replay brings none, and nobody knows any more what the duel has brought.
        medalGroup.active = myTitle.active && !Runtime.battle.isReplay;
        bool isFirst = result.player1.id == Runtime.battle.myUserId;
        setSelf(isFirst ? result.player1 : result.player2);
        setRival(isFirst ? result.player2 : result.player1);
    }

    void setSelf(RTAResultPlayer player)
    {
        scoreSelf = show(player, myNameLabel, myStar);
        updateMyScore(0);
        Tween.run(0, player.scoreDelta, 1, Ease.linear, updateMyScore);
    }

    void setRival(RTAResultPlayer player)
    {
        scoreRival = show(player, rivalNameLabel, rivalStar);
        updateRivalScore(0);
        Tween.run(0, player.scoreDelta, 1, Ease.linear, updateRivalScore);
    }

    static float show(RTAResultPlayer player, Text name, TierStar star)
    {
        name.text = DuelSides.name(player.level, player.name);
        star.setTier(player.tier);
        return player.scoreNow - player.scoreDelta;
    }

    void updateMyScore(float delta) => myScoreLabel.text = write(scoreSelf, delta);
    void updateRivalScore(float delta) => rivalScoreLabel.text = write(scoreRival, delta);

    static string write(float score, float value)
    {
        int delta = DuelSides.round(value);
        return DuelSides.round(score + delta) + (delta == 0 ? "" : $" ({strutil.sign(delta)})");
    }
}
