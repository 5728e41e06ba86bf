using commdef;

namespace dbc;

public class SummonScope
{
    public int id, pity5Count, pity5BeforeIncreaseRate, pity5IncreaseRate, pity4Count, pity4BeforeIncreaseRate, pity4IncreaseRate;
    public PITY_RANGE pityType;
    public SCHOOL[] schools = [];
    public int[] rates = []; // in 1/10000, indexed by star

    /// <summary>The rates after the pity rule, which makes high stars more likely the longer none came.</summary>
    /// <param name="pity4Times">Summons since the last monster of 4 stars, as the summon state counts them.</param>
    /// <param name="pity5Times">The same for 5 stars.</param>
    public int[] getPityRate(int pity4Times, int pity5Times)
    {
        if (pityType is not (PITY_RANGE.PR_SCHOOL3 or PITY_RANGE.PR_LIGHTDARK))
            return rates;
        var isSchool3 = pityType == PITY_RANGE.PR_SCHOOL3;
        var constants = DBC.summonConstants;
        var bonus4 = getBonus(pity4Times, isSchool3 ? constants.pity4ThresholdSchool3 : constants.pity4ThresholdLightdark,
            constants.pity4BeforeIncreaseStep, pity4BeforeIncreaseRate, pity4IncreaseRate);
        var bonus5 = getBonus(pity5Times, isSchool3 ? constants.pity5ThresholdSchool3 : constants.pity5ThresholdLightdark,
            constants.pity5BeforeIncreaseStep, pity5BeforeIncreaseRate, pity5IncreaseRate);

        var raised = new int[rates.Length];
        rates.AsSpan(0, 6).CopyTo(raised);
        raise(raised, 4, Math.Min(bonus4, 10000 - rates[4] - rates[5]));
        raise(raised, 5, Math.Min(bonus5, 10000 - rates[5]));
        return raised;
    }

    static int getBonus(int times, int threshold, int step, int rateBefore, int ratePast) =>
        (step == 0 ? 0 : rateBefore * (Math.Min(times, threshold) / step)) + ratePast * Math.Max(times - threshold, 0);

    /// <summary>Takes what a star gains from the stars below it, the lowest first.</summary>
    static void raise(int[] rates, int star, int bonus)
    {
        rates[star] += bonus;
        for (var lower = 0; lower < star && bonus != 0; lower++)
            if (rates[lower] > 0)
            {
                var taken = Math.Min(rates[lower], bonus);
                rates[lower] -= taken;
                bonus -= taken;
            }
    }
}
