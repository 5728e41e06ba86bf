/*
 * Lists one finished guild war with names, tiers, outcome and remaining strength. The player's
 * guild always takes the attacker labels and the opponent the defender labels. Its own name comes
 * from the current guild profile, or stays empty without one, while its tier comes from the log
 * entry.
 */
using pb_guildwar;
using runtime.gwar;

/// <summary>A past war of the guild, and what it has left of both fleets.</summary>
public sealed class GwarLogRenderer : ListItem
{
    const float hundredths = 100;

    [Part] Text attackerLabel, defenserLabel, resultLabel, hpLabel, hp2Label;
    [Part] TierStar attackerTier, defenserTier;

    public override void refresh()
    {
        if (data is not WarLog war) return;
        (attackerLabel.text, defenserLabel.text) = (Runtime.guild?.profile?.name ?? "", war.opponentName);
        attackerTier.setTier(war.guildTier);
        defenserTier.setTier(war.opponentTier);
        (resultLabel.text, resultLabel.color) = war.result switch
        {
            WAR_RESULT.VICTORY => (DBC.text.victory, Config.color.green),
            WAR_RESULT.LOSE => (DBC.text.defeated, Config.color.red),
            _ => (DBC.text.draw, Config.color.white),
        };
        // The rate is divided by 100 before formatting, so 8750 is passed on as 87.5.
        hpLabel.text = strutil.percentize(war.myHpRate / hundredths, true, false);
        hp2Label.text = strutil.percentize(war.opponentHpRate / hundredths, true, false);
    }
}
