/// <summary>The player and what he owns, along the top of full windows. A window may choose other currencies.</summary>
[Templated]
public sealed class PlayerStrip : Component
{
    [Part] Text playerName, playerLevel;
    [Part] Image playerPortrait;
    [Part] AreaCurrency currencyArea;

    // Its window may be hidden for a while, but it is up to date whenever it is seen.
    protected override void onStart() => show();

    protected override void onEnable()
    {
        sys.listen(UserNotification.UPDATE, show);
        show();
    }

    protected override void onDisable() => sys.unlistenOf(this);

    void show()
    {
        if (Runtime.user is not { } user) return;
        (playerName.text, playerLevel.text) = (user.name, $"{user.level}");
        if (Runtime.monster?.rep is { } rep) playerPortrait.sprite = Atlas.chara?.get(rep.display) ?? playerPortrait.sprite;
        currencyArea.update();
    }
}
