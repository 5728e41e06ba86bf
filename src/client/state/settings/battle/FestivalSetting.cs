namespace setting.battle;

public sealed class FestivalSetting : RoamingData
{
    /// <summary>By the type of the battle and the size of the team, such as "7_5".</summary>
    public FestivalFormations forms = new();
    /// <summary>Which support spells are on, one bit each, by the id of the battle.</summary>
    public IntIntMap supports = new();

    public Formation getFormation(int type, int monsterCount) => forms.getOrAdd($"{type}_{monsterCount}", monsterCount);

    /// <summary>At first all are on.</summary>
    public bool[] getSupports(int battleId, int count)
    {
        if (!supports.containsKey(battleId)) setSupports(battleId, [.. Enumerable.Repeat(true, count)]);
        int mask = supports[battleId];
        return [.. Enumerable.Range(0, count).Select(i => (mask >> i & 1) == 1)];
    }

    public void setSupports(int battleId, bool[] values)
    {
        int mask = 0;
        for (int i = 0; i < values.Length; i++)
            if (values[i]) mask |= 1 << i;
        supports[battleId] = mask;
    }

    /// <param name="number">From 1.</param>
    public void setSupport(int battleId, int number, bool value)
    {
        int bit = 1 << number - 1;
        supports[battleId] = value ? supports[battleId] | bit : supports[battleId] & ~bit;
    }
}
