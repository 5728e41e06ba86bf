namespace setting.game;

/// <summary>Which runes selling in batches must leave alone.</summary>
public sealed class SellExclusiveSetting : RoamingData
{
    public SellExclusiveDict dict = new();
}

/// <summary>A rune is kept if each list that is not empty has its value. Without types the plan keeps nothing.</summary>
public sealed class SellExclusive
{
    public List<int> types = [], slots = [], qualities = [], attrs = [], stars = [], levels = [];
    /// <summary>The least value that counts, by the type of the sub-attribute.</summary>
    public SerializableDict<int, int> subAttrs = new();
    /// <summary>How many sub-attributes must count.</summary>
    public int subCount = 1;

    public void clear()
    {
        foreach (var list in (List<int>[])[types, slots, qualities, attrs, stars, levels]) list.Clear();
        subAttrs.clear();
        subCount = 1;
    }
}
