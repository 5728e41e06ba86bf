using commdef;
using dbc;

/// <summary>The prizes of the fair's games, as their pieces show them.</summary>
static class PlayPrizes
{
    public static Sprite? icon(LoopeventPlayReward prize) => ThingIcons.of(prize.type, prize.param);

    /// <summary>Who comes to stay is told by stars.</summary>
    public static string count(LoopeventPlayReward prize) => prize.type switch
    {
        LOOPEVENT_PLAY_REWARD.LEPR_RAINBOWMON3 => "★★★",
        LOOPEVENT_PLAY_REWARD.LEPR_RAINBOWMON4 => "★★★★",
        _ => strutil.times(prize.count)
    };
}
