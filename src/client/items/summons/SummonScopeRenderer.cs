using commdef;
using dbc;

/// <summary>How likely each star is for one scroll, counting the bad luck so far.</summary>
public sealed class SummonScopeRenderer : ListItem
{
    const int lowest = 2, highest = 5;

    [Part] Text scrollLabel = null!;
    /// <summary>By the number of the school.</summary>
    [Part] Node[] attrObjs = null!;
    /// <summary>From two stars to five.</summary>
    [Part] Node[] rateObjs = null!;
    [Part] Text[] rateLabels = null!;

    public override void refresh()
    {
        if (data is not ScrollTemplate scroll) return;
        scrollLabel.text = scroll.name;
        var scope = DBC.summonScopes.GetValueOrDefault(scroll.scope);
        var schools = scope?.schools ?? [.. DBC.summonPools[scroll.poolId].monsters.Where(static id => id != 0).Select(static id => DBC.monsters[id].school).Distinct()];
        for (int i = 0; i < attrObjs.Length; i++) attrObjs[i].active = schools.Contains((SCHOOL)(i + 1));
        var normal = scope?.rates ?? ratesOf(DBC.summonPoolRates[DBC.summonPools[scroll.poolId].rateId]);
        var now = scope == null || Runtime.summon.pityMap.GetValueOrDefault(scope.pityType) is not { } unlucky ? normal : scope.getPityRate(unlucky.nat4Count, unlucky.nat5Count);
        for (int star = lowest; star <= highest; star++)
        {
            rateObjs[star - lowest].active = now.ElementAtOrDefault(star) > 0;
            rateLabels[star - lowest].text = WindowRate.getPct(now.ElementAtOrDefault(star));
            rateLabels[star - lowest].color = star > 3 && now.ElementAtOrDefault(star) > normal.ElementAtOrDefault(star) ? Config.color.green : Config.color.white;
        }
    }

    /// <summary>The schools of one pool share its monsters.</summary>
    static int[] ratesOf(SummonPoolRate row) => [.. Enumerable.Range(0, highest + 1).Select(star => row.s3Rates.ElementAtOrDefault(star) + row.ldRates.ElementAtOrDefault(star))];
}
