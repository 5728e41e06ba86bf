/// <summary>Keeps a menu by its button, also when the window gets another size.</summary>
sealed class MenuPlace : Component
{
    /// <summary>
    /// The gap between button and menu, and the margin kept to the sides of the screen.
    /// </summary>
    const float distance = 6, edge = 20;

    Button from;
    Vector2 screenSize;

    public void standBy(Button button)
    {
        from = button;
        place();
    }

    void place()
    {
        screenSize = Screen.size;
        var menu = (Box)node;
        var screen = (Box)menu.parent!;
        var (button, own, room) = ((Box)from.node, menu.rect, screen.rect);
        // The lower left corner of the button in the coordinates of the menu's parent, moved down
        // by the gap.
        var corner = screen.toLocal(button.toScreen(new(button.rect.x, button.rect.y))) - new Vector2(0, distance);
        // In a room from -400 to 400, a menu 200 wide whose button starts at 300 is held at 400 -
        // 20 - 200 = 180. If the menu is too big to fit, its left and top edges win.
        float left = MathF.Max(room.x + edge, MathF.Min(corner.X, room.right - edge - own.w)),
            top = MathF.Min(room.top - edge, MathF.Max(corner.Y, room.y + edge + own.h));
        // The rectangle is relative to the menu's own origin, so its offsets are taken off to get
        // the position.
        menu.localPosition = new(left - own.x, top - own.top, 0);
    }

    protected override void onLate()
    {
        // A resize while the button is hidden is not lost: screenSize keeps the old value, and the
        // menu is placed once the button shows again.
        if (Screen.size != screenSize && from.node is { alive: true, shown: true }) place();
    }
}
