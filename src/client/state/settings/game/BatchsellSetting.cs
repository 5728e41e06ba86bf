namespace setting.game;

/// <summary>What selling in batches takes. Nothing is sold of what has no entry.</summary>
public sealed class BatchsellSetting : RoamingData
{
    /// <summary>Runes by star, stones by type, relics by slot.</summary>
    public SellConfigDict dict = new(), stone = new(), relic = new();
}

public sealed class SellConfig
{
    /// <summary>The highest quality that is sold.</summary>
    public int quality;
    /// <summary>Also sells what has a flat main attribute, whatever its quality.</summary>
    public bool fixedAttr;
    /// <summary>Also sells runes that were powered up.</summary>
    public bool powered;

    public SellConfig clone() => (SellConfig)MemberwiseClone();
}
