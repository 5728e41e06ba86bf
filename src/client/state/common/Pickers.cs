using commdef;

namespace runtime.common;

/// <summary>Asks for a kind of rune, or for a school if no kinds are given.</summary>
public sealed class RuneSelectData
{
    public List<int>? runeTypes;
    public List<SCHOOL>? runeSchools;
    public Callback<int>? onSelect;
    public Callback<SCHOOL>? onSelectSchool;
    /// <summary>Asks again before the choice counts.</summary>
    public bool additionalAsk;
}

/// <summary>Asks for one of the player's runes, of those that fit all four lists.</summary>
public sealed class RuneChooseData
{
    public readonly List<int> types = [], levels = [];
    public readonly List<RUNE_QUALITY> qualities = [];
    public readonly List<int> stars = [];
    /// <summary>It will leave the player: those that are marked or that a plan needs stay with him.</summary>
    public bool isGift;

    public void setLevel(int minLevel, int maxLevel) => fill(levels, minLevel, maxLevel);
    public void setLevel(int level) => setLevel(level, level);
    public void setStar(int minStar, int maxStar) => fill(stars, minStar, maxStar);
    public void setStar(int star) => setStar(star, star);
    public void setQuality(RUNE_QUALITY quality) => setQuality(quality, quality);

    public void setQuality(RUNE_QUALITY minQuality, RUNE_QUALITY maxQuality)
    {
        qualities.Clear();
        for (var quality = minQuality; quality <= maxQuality; quality++) qualities.Add(quality);
    }

    public void setSchoolType(SCHOOL school) => setTypes(DBC.runeSchools[school].types.Where(static type => type != 0));
    public void setAllType() => setTypes(DBC.runes.Keys);

    void setTypes(IEnumerable<int> all)
    {
        types.Clear();
        types.AddRange(all);
    }

    static void fill(List<int> values, int min, int max)
    {
        values.Clear();
        for (int value = min; value <= max; value++) values.Add(value);
    }
}

/// <summary>Where monsters may come from: bag and bank, only the bag, only the bank.</summary>
public enum MONTAINER_TYPE { ALL, REAL, BANK }

/// <summary>Asks for some of the player's monsters.</summary>
public sealed class MontainerData
{
    public MONTAINER_TYPE type;
    /// <summary>The star they were born with; below 1 for any.</summary>
    public int star;
    /// <summary>Null for all.</summary>
    public List<SCHOOL>? schools;
    public int count;
    /// <summary>0 for any.</summary>
    public int template;
    /// <summary>Fewer than the count won't do.</summary>
    public bool isCountStrict;
    public bool onlyDuplicate, onlyOriginStar;
    /// <summary>They will be used up: those that are marked or needed elsewhere are refused.</summary>
    public bool checkConsume;
    public bool ignoreRainbowmon;
    public Callback<List<SelectedMonster>>? onSelect;
    /// <summary>What is picked already. The window works on a copy.</summary>
    public List<SelectedMonster>? selections;
}

/// <summary>A monster in the bag or one in the bank; the other id is 0.</summary>
public sealed class SelectedMonster { public int monsterId, storedId; }

/// <summary>Asks for marks of runes or relics, and tells all that are chosen after every tap.</summary>
public sealed class MarkSelectData
{
    public string? title;
    public List<int> defaultSelections = [];
    public Callback<List<int>>? onSelect;
}

/// <summary>Asks for a kind of monster.</summary>
public sealed class MonsterSelectData
{
    /// <summary>The window writes the choice into it; 0 for none.</summary>
    public int defaultMonsterId;
    public bool canSummonOnly;
    /// <summary>Null for all.</summary>
    public List<SCHOOL>? schools;
    public List<int>? stars;
    public Callback<int>? onSelect;
}
