namespace setting.game;

/// <summary>How lists are sorted and which switches of the windows are on.</summary>
public sealed class GameplaySetting : LocalData
{
    public RUNE_SORTING_TYPE manageSort;
    public RELIC_SORTING_TYPE mngRelicSort;
    public RUNE_SORTING_TYPE inventorySort;
    public STONE_SORTING_TYPE invStoneSort;
    public RELIC_SORTING_TYPE invRelicSort;
    public MONSTER_SORT storageSort, bagSort = MONSTER_SORT.OBTAIN;
    /// <summary>Offered again the next time.</summary>
    public string? lastYell;
    public bool shareToChannel = true, shareToGuild;
    public long shareToUser;
    public bool monsterLayoutSelect, isColorBlind;
    /// <summary>Lists also show what monsters wear.</summary>
    public bool containsEquipped;
    public bool isSpeedIconMode, isWispMode;
    /// <summary>Automatic battles go on before an animation has ended.</summary>
    public bool isDelayOptimize;
    public bool manage4Attr, inventory4Attr;
    public bool manageMultiType, gearMultiType, modifierMultiType;
    public bool siegeUsedFilter, containsEquipedRelic;
}
