/// <summary>The palette as colours for text markup, such as "#FFFFFFFF". Empty until the palette has been loaded.</summary>
public static class COLOR
{
    public static string WHITE, BLACK, RED, GREEN, BLUE, YELLOW, PURPLE, PURPLE_L, PINK, GOLDEN, OLIVE, GREY, GREY_L, DARKGREY, CYAN,
        GRASS, BROWN, LIME, ORANGE, FIRE, WATER, WOOD, LIGHT, DARK;
}
