/*
 * Names a contest and shows the standing in it, through the same TierStar whether that is a tier,
 * a number of kills or a sum of points.
 */
using runtime.common;

/// <summary>How far a guild or a player has come in one of the contests.</summary>
public sealed class TierRenderer : ListItem
{
    [Part] Text nameLabel;
    [Part] TierStar tierStar;

    public override void refresh()
    {
        if (data is not TierData standing) return;
        var texts = DBC.text;
        // Types not listed are labelled as RTA, so a new contest needs its own arm.
        nameLabel.text = standing.type switch
        {
            TIER_TYPE.GUILD_WAR => texts.guild_war,
            TIER_TYPE.GUILD_SIEGE => texts.guild_siege,
            TIER_TYPE.GUILD_BOSS => texts.guild_boss,
            TIER_TYPE.GUILD_QUEST => texts.guild_task,
            TIER_TYPE.AREANA => texts.arena,
            _ => texts.rta
        };
        // Boss and quest standings are counted, not tiered, so text takes the place of the tier.
        if (standing.type == TIER_TYPE.GUILD_BOSS) tierStar.setText(strutil.param(texts.n_killed, standing.killedCount));
        else if (standing.type == TIER_TYPE.GUILD_QUEST) tierStar.setText(strutil.grouped(standing.point));
        else tierStar.setTier(standing.tier);
    }
}
