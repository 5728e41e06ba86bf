/*
 * Shows one fruit machine symbol as a sprite, taken from the list data by refresh or set directly
 * through setSymbol.
 */
using commdef;

/// <summary>A symbol on a reel.</summary>
public sealed class FruitSlot : ListItem
{
    [Part] Image iconImage;

    public override void refresh()
    {
        if (data is FRUIT_MACHINE_SYMBOL symbol) setSymbol(symbol);
    }

    public void setSymbol(FRUIT_MACHINE_SYMBOL symbol) => iconImage.sprite = spriteOf(symbol);

    /// <summary>
    /// Shared with FruitmachineRewardRenderer. A symbol not listed gives null, which that class
    /// skips and setSymbol assigns as it is.
    /// </summary>
    public static Sprite? spriteOf(FRUIT_MACHINE_SYMBOL symbol) => symbol switch
    {
        FRUIT_MACHINE_SYMBOL.FMS_GOLD => Config.sprite.iconGold,
        FRUIT_MACHINE_SYMBOL.FMS_DIAMOND => Config.sprite.iconDiamond,
        FRUIT_MACHINE_SYMBOL.FMS_FIRE => Config.sprite.iconEventFire,
        FRUIT_MACHINE_SYMBOL.FMS_WATER => Config.sprite.iconEventWater,
        FRUIT_MACHINE_SYMBOL.FMS_WOOD => Config.sprite.iconEventWood,
        FRUIT_MACHINE_SYMBOL.FMS_BOMB => Config.sprite.iconEventBomb,
        _ => null
    };
}
