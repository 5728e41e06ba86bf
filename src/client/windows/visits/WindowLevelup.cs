/// <summary>The player has a new level: more energy, and a present.</summary>
public sealed class WindowLevelup : WindowBase
{
    const double applause = 2;

    [Part] Text levelLabel, oldEnergyLabel, newEnergyLabel, diamondLabel;
    [Part] Node energyObj;

    public Guid sound;

    protected override void onOpen()
    {
        int level = Runtime.user?.level ?? 1, seen = Runtime.user?.seenLevel ?? 0;
        // With no seen level, or one not below the new level, a single step is assumed: level 12
        // with seen 0 compares 11 with 12.
        if (seen == 0 || seen >= level) seen = level - 1;
        // Stored after the old value was read, so the next opening starts from this level.
        Runtime.user?.seenLevel = level;
        var (before, now) = (DBC.userLevels.GetValueOrDefault(seen), DBC.userLevels.GetValueOrDefault(level));
        levelLabel.text = $"{level}";
        oldEnergyLabel.text = $"{before?.maxEnergy}";
        newEnergyLabel.text = $"{now?.maxEnergy}";
        // Not every level brings more.
        energyObj.active = now?.maxEnergy > before?.maxEnergy;
        // The rows from seen up to level - 1 are added: going from 3 to 6 sums rows 3, 4 and 5,
        // and an absent row counts 0.
        diamondLabel.text = $"+{Enumerable.Range(seen, level - seen).Sum(static passed => DBC.userLevels.GetValueOrDefault(passed)?.rewardDiamond ?? 0)}";
        if (sound != default) AudioManager.playUISound(sound);
        block(true);
        later(applause, unblock);
    }

    void unblock() => block(false);

    protected override void onClose() => cancel(unblock);
}
