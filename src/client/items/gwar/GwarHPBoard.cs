using runtime.gwar;

/// <summary>One guild of a war: its name, its rank, and what is left of all its keeps.</summary>
[Templated]
public sealed class GwarHPBoard : Component
{
    [Part] Text nameLabel, hpLabel;
    [Part] TierStar tierIcon;
    [Part] Progresser hpBar;
    [Part] HorizontalGroup hgroup;

    protected override void onAwake() => nameLabel.text = hpLabel.text = "";

    public void update(GwarGuild guild)
    {
        float share = guild.getHpPct();
        nameLabel.text = guild.name;
        hpLabel.text = strutil.percentize(strutil.precision(share * 100, 2), true, false);
        hpBar.percentage = share;
        tierIcon.setTier(guild.tier);
        hgroup.layout();
    }
}
