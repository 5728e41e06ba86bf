using runtime.battle;

/// <summary>What an attack in the arena of the clever opponents was worth.</summary>
[Templated]
public sealed class ResultInfoAia : Component
{
    [Part] Text myNameLabel, myMedalLabel, rivalNameLabel;
    [Part] TierStar myStar, rivalStar;

    public void setResult(AiarenaResult result)
    {
        myNameLabel.text = DuelSides.self;
        myStar.setTier(Runtime.aiarena.current.tier);
        myMedalLabel.text = DuelSides.gain(result.glory);
        rivalNameLabel.text = DuelSides.name(result.rivalLevel, result.rivalName);
        rivalStar.setTier(result.rivalTier);
    }
}
