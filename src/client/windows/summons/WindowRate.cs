using System.Globalization;
using commdef;

/// <summary>How likely each star is for every scroll, and how bad luck ends.</summary>
public sealed class WindowRate : WindowBase
{
    [Part] DataList list;
    [Part] Text normalPityDescLabel, normal4CountLabel, normal4RateLabel, lightdarkPityDescLabel, lightdark4CountLabel, lightdark4RateLabel, otherDescLabel;

    /// <summary>The text of a rate in 1/10000.</summary>
    public static string getPct(int rate) => strutil.percentize((float)Math.Round(rate / 100.0, 3), true, false);

    protected override void onOpen()
    {
        list.datas = [.. DBC.scrolls.Values.Where(static scroll => scroll.sortingOrderRate != 0).OrderBy(static scroll => scroll.sortingOrderRate)];
        list.refresh();
        var constants = DBC.summonConstants;
        explain(PITY_RANGE.PR_SCHOOL3, constants.scrollMystic, normal4CountLabel, normal4RateLabel);
        explain(PITY_RANGE.PR_LIGHTDARK, constants.scrollLd, lightdark4CountLabel, lightdark4RateLabel);
        normalPityDescLabel.text = strutil.param(DBC.text.normal_pity_desc, constants.pity4ThresholdSchool3, constants.pity5ThresholdSchool3);
        lightdarkPityDescLabel.text = strutil.param(DBC.text.lightdark_pity_desc, constants.pity4ThresholdLightdark, constants.pity5ThresholdLightdark);
        otherDescLabel.text = strutil.format(DBC.text.other_pity_desc);
    }

    protected override void onClose() { }

    /// <summary>What the bad luck so far has added stands apart.</summary>
    static void explain(PITY_RANGE range, int scroll, Text count, Text rate)
    {
        var unlucky = Runtime.summon.pityMap[range];
        count.text = unlucky.nat4Count.ToString(CultureInfo.InvariantCulture);
        if (!DBC.summonScopes.TryGetValue(DBC.scrolls[scroll].scope, out var scope)) return;
        int added = scope.getPityRate(unlucky.nat4Count, unlucky.nat5Count)[4] - scope.rates[4];
        rate.text = getPct(scope.rates[4]) + (added > 0 ? strutil.warp(" +" + getPct(added), Config.color.green) : "");
    }
}
