using runtime.siege;

/// <summary>How near one guild of the siege is to victory, and how many keeps work for it. A touch tells more.</summary>
[Templated]
public sealed class SiegeScoreBoard : Component
{
    [Part] Button btn;
    [Part] Text nameLabel, scoreLabel, countLabel, disableLabel;
    [Part] TierStar tierIcon;
    [Part] Image disableIcon;
    [Part] Progresser scoreBar;

    Camp? _data;

    protected override void onAwake()
    {
        nameLabel.text = scoreLabel.text = countLabel.text = "";
        btn.onClick = () => View.open(WINDOW_ID.CAMPINFO, _data);
    }

    public void update(Camp camp)
    {
        _data = camp;
        int victory = DBC.siegeConstants.resourcePointVictory;
        nameLabel.text = camp.guildName;
        scoreLabel.text = $"{strutil.grouped(camp.resource)}/{strutil.grouped(victory)}";
        countLabel.text = $"x{camp.keepCountActive}";
        scoreBar.percentage = (float)camp.resource / victory;
        tierIcon.setTier(camp.tier);
        disableIcon.node.active = disableLabel.node.active = camp.keepCountAlone != 0;
        disableLabel.text = $"x{camp.keepCountAlone}";
    }
}
