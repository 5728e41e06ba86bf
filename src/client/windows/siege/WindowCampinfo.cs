using System.Globalization;
using runtime.siege;

/// <summary>How one guild of the siege is doing. Before a siege it is the player's own.</summary>
public sealed class WindowCampinfo : WindowBase
{
    [Part] Image bannerImage;
    [Part] TierStar tierStar;
    [Part] Text nameLabel, resourceLabel, speedLabel, ownLabel, lostLabel, notOpenLabel;

    Camp? _camp;

    protected override void onOpen()
    {
        _camp = initParam as Camp;
        notOpenLabel.node.active = _camp == null;
        if (_camp != null) showCamp(_camp);
        else showEmpty();
    }

    public void update(Camp camp)
    {
        if (_camp?.campId == camp.campId) showCamp(_camp = camp);
    }

    void showCamp(Camp camp)
    {
        if (Runtime.siege?.warInfo?.getCampType(camp.campId) is { } colour and not SIEGE_CAMP.NONE) bannerImage.color = SiegeHelper.getRealColorByCamp(colour);
        tierStar.setTier(camp.tier);
        nameLabel.text = camp.guildName;
        show(strutil.grouped(camp.resource), camp.getSpeed());
        (ownLabel.text, lostLabel.text) = (camp.keepCountActive.ToString(CultureInfo.InvariantCulture), camp.keepCountAlone.ToString(CultureInfo.InvariantCulture));
    }

    void showEmpty()
    {
        bannerImage.color = Config.color.siegeBlue;
        tierStar.setTier(Runtime.siege?.history.tier ?? commdef.TIER.TIER_NONE);
        nameLabel.text = Runtime.guild?.profile?.name ?? "";
        show($"0/{strutil.grouped(DBC.siegeConstants.resourcePointVictory)}", 0);
        (ownLabel.text, lostLabel.text) = (strutil.param(DBC.text.n_count_reactor, DBC.siegePresets.Count), strutil.param(DBC.text.n_count_reactor, 0));
    }

    void show(string resource, int speed) => (resourceLabel.text, speedLabel.text) = (resource, strutil.param(DBC.text.n_resouce_per_min, speed));
}
