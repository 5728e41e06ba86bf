using commdef;
using dbc;

/// <summary>How likely each star is for one scroll, counting the bad luck so far.</summary>
public sealed class SummonScopeRenderer : ListItem
{
    const int lowest = 2, good = 4, highest = 5;

    [Part] Text scrollLabel;
    /// <summary>By the number of the school.</summary>
    [Part] Node[] attrObjs;
    /// <summary>From two stars to five.</summary>
    [Part] Node[] rateObjs;
    [Part] Text[] rateLabels;
    /// <summary>For light and dark, where a scroll calls all schools with rates of their own.</summary>
    [Part] Node[] nightObjs;
    [Part] Text[] nightLabels;
    /// <summary>Bad luck has made it likelier.</summary>
    [Part] Node[] pitySigns;

    public override void refresh()
    {
        if (data is not ScrollTemplate scroll) return;
        scrollLabel.text = scroll.name;
        if (DBC.summonScopes.TryGetValue(scroll.scope, out var scope)) show(scope);
        else if (DBC.summonPools.TryGetValue(scroll.poolId, out var pool)) show(pool);
    }

    void show(SummonScope scope)
    {
        showSchools(scope.schools);
        var unlucky = Runtime.summon.pityMap.GetValueOrDefault(scope.pityType);
        int[] now = unlucky == null ? scope.rates : scope.getPityRate(unlucky.nat4Count, unlucky.nat5Count);
        for (int star = lowest; star <= highest; star++) show(star, now[star], 0, now[star] > scope.rates[star]);
    }

    void show(SummonPool pool)
    {
        showSchools([.. pool.monsters.Where(static id => id != 0).Select(static id => DBC.monsters[id].school).Distinct()]);
        var row = DBC.summonPoolRates[pool.rateId];
        for (int star = lowest; star <= highest; star++) show(star, row.s3Rates.ElementAtOrDefault(star), row.ldRates.ElementAtOrDefault(star), false);
    }

    void showSchools(SCHOOL[] schools)
    {
        for (int i = 0; i < attrObjs.Length; i++) attrObjs[i].active = schools.Contains((SCHOOL)(i + 1));
    }

    void show(int star, int rate, int nightly, bool isLikelier)
    {
        int place = star - lowest;
        rateObjs[place].active = rate + nightly > 0;
        nightObjs[place].active = nightly > 0;
        pitySigns[place].active = isLikelier && star >= good;
        (rateLabels[place].text, nightLabels[place].text) = (WindowRate.getPct(rate), WindowRate.getPct(nightly));
        if (star >= good) rateLabels[place].color = isLikelier ? Config.color.green : Config.color.white;
    }
}
