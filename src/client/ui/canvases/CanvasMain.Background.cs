using pb_continuous;

/// <summary>The button of the battles that the server repeats in the background. The player may put it anywhere.</summary>
public partial class CanvasMain
{
    [Part] Button backgroundBtn;
    [Part] Image backgroundIcon;
    [Part] Text backgroundDone, backgroundCount;
    /// <summary>It stays inside of this.</summary>
    [Part] Box backgroundBorder;
    bool isDragged;

    Box buttonBox => (Box)backgroundBtn.node;

    void bindBackground()
    {
        backgroundBtn.setDrag(onBackgroundDrag);
        backgroundBtn.setEndDrag(onBackgroundDropped);
        backgroundBtn.onClick = static () => View.open(WINDOW_ID.BACKGROUND);
    }

    /// <summary>Until the player has found a better place, it stands where what fills the screen has room for it.</summary>
    void placeBackground()
    {
        if (!buttonBox.active || isPlaced || isDragged) return;
        var place = View.backgroundPlace ?? backgroundPlace!;
        buttonBox.anchored = inBorder(backgroundBorder.toLocal(place.toScreen(place.rect.center)));
    }

    static bool isPlaced => Setting.device is { backgroundX: not 0, backgroundY: not 0 };

    void resetBackground()
    {
        buttonBox.active = false;
        if (isPlaced) buttonBox.anchored = inBorder(new(Setting.device.backgroundX, Setting.device.backgroundY));
    }

    Vector2 inBorder(Vector2 at)
    {
        var room = Vector2.Max(default, (backgroundBorder.size - buttonBox.size) / 2);
        return Vector2.Clamp(at, -room, room);
    }

    void onBackgroundDrag(Touch touch)
    {
        isDragged = true;
        buttonBox.anchored = inBorder(backgroundBorder.toLocal(touch.position));
    }

    void onBackgroundDropped(Touch touch)
    {
        (Setting.device.backgroundX, Setting.device.backgroundY) = (buttonBox.anchored.X, buttonBox.anchored.Y);
        Setting.device.save();
        isDragged = false;
    }

    public void checkBackground()
    {
        var run = Runtime.continuous;
        // Whoever stands at the gate of the town cannot look at his battles yet.
        buttonBox.active = run is { isBackgroundRunning: true } && View.backgroundComp != BACKGROUND_COMPATIBLE.INVISIBLE && !loading.isShown;
        if (!buttonBox.active) return;
        placeBackground();
        backgroundDone.text = DBC.text.completed;
        backgroundIcon.sprite = Config.sprite.getBattleIcon(run!.location!.getBattleType());
        backgroundCount.text = $"{run.curCount}/{run.maxCount}";
        backgroundBtn.selected = backgroundDone.node.active = run.stopReason != STOP_REASON.SR_NONE;
        backgroundBtn.disabled = View.backgroundComp == BACKGROUND_COMPATIBLE.TRANSPARENT;
    }
}
