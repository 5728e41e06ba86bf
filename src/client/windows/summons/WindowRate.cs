using commdef;
using runtime.summon;

/// <summary>How likely each star is for every scroll, and how bad luck ends.</summary>
public sealed class WindowRate : WindowBase
{
    [Part] AreaTab tabArea;
    [Part] ScrollView scroll1, scroll2;
    [Part] DataList list;
    [Part] Text normalPityDescLabel, normal4CountLabel, normal4RateLabel, normal5CountLabel, normal5RateLabel;
    [Part] Text lightdarkPityDescLabel, lightdark4CountLabel, lightdark4RateLabel, lightdark5CountLabel, lightdark5RateLabel, otherDescLabel;

    protected override void onAwake()
    {
        base.onAwake();
        tabArea.tabObjects = [scroll1.node, scroll2.node];
        tabArea.onChange = onTabChanged;
    }

    /// <summary>The text of a rate in 1/10000.</summary>
    public static string getPct(int rate) => strutil.percentize((float)Math.Round(rate / 100.0, 3), true, false);

    protected override void onOpen()
    {
        list.fill([.. DBC.scrolls.Values.Where(static scroll => scroll.sortingOrderRate != 0).OrderBy(static scroll => scroll.sortingOrderRate)]);
        var constants = DBC.summonConstants;
        var (normal, lightdark) = (Runtime.summon.pityMap[PITY_RANGE.PR_SCHOOL3], Runtime.summon.pityMap[PITY_RANGE.PR_LIGHTDARK]);
        (normal4CountLabel.text, normal5CountLabel.text) = ($"{normal.nat4Count}", $"{normal.nat5Count}");
        (lightdark4CountLabel.text, lightdark5CountLabel.text) = ($"{lightdark.nat4Count}", $"{lightdark.nat5Count}");
        (normal4RateLabel.text, normal5RateLabel.text) = getRates(constants.scrollMystic, normal);
        (lightdark4RateLabel.text, lightdark5RateLabel.text) = getRates(constants.scrollLd, lightdark);
        normalPityDescLabel.text = strutil.param(DBC.text.normal_pity_desc, constants.pity4ThresholdSchool3, constants.pity5ThresholdSchool3);
        lightdarkPityDescLabel.text = strutil.param(DBC.text.lightdark_pity_desc, constants.pity4ThresholdLightdark, constants.pity5ThresholdLightdark);
        otherDescLabel.text = strutil.format(DBC.text.other_pity_desc);
        tabArea.selectIndex = 0;
    }

    void onTabChanged(int tab) => scroll1.position = scroll2.position = Vector2.One;

    /// <summary>Of four and of five stars. What the bad luck so far has added stands apart.</summary>
    static (string, string) getRates(int scroll, PityData unlucky)
    {
        var scope = DBC.summonScopes[DBC.scrolls[scroll].scope];
        int[] now = scope.getPityRate(unlucky.nat4Count, unlucky.nat5Count);
        string show(int star) =>
            getPct(scope.rates[star]) + (now[star] > scope.rates[star] ? strutil.warp(" +" + getPct(now[star] - scope.rates[star]), Config.color.green) : "");
        return (show(4), show(5));
    }
}
