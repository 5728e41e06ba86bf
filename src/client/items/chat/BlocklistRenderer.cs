using runtime.user;

/// <summary>Somebody or something that the player has blocked, and when. What was blocked from the start has no age.</summary>
public sealed class BlocklistRenderer : ListItem
{
    const int firstTime = 1000;

    [Part] Text nameLabel;

    public override void refresh()
    {
        if (data is not BlockedUser blocked) return;
        string name = strutil.foreign(blocked.name);
        nameLabel.text = blocked.time < firstTime ? name : strutil.directed(strutil.aside(name, timeutil.time_ago(Runtime.time.utc - blocked.time)));
    }
}
