using commdef;

namespace server.battle;

/// <summary>Day and night take turns, and grow stronger each time. The client tells players the same numbers.</summary>
readonly record struct Daylight(RTA_ENV environment, int damageBonus, int accuracyBonus)
{
    /// <param name="turn">From 1.</param>
    public static Daylight at(int turn)
    {
        var rules = DBC.rtaSeasonConstants.daynight;
        int phase = (turn - 1) / rules.dayNightTurns, times = (phase * rules.dayNightTurns + 1) / (2 * rules.dayNightTurns) + 1;
        return phase % 2 == 0 ? new(RTA_ENV.RE_DAY, 0, times * rules.dayAccuracyIncrease)
            : new(RTA_ENV.RE_NIGHT, times * rules.nightDamageIncreaseBase + rules.nightDamageIncreasePerTimes * times * (times + 1) / 2, 0);
    }
}
