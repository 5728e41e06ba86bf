/// <summary>A trophy, without a word about it.</summary>
public sealed class TrophyIconRenderer : ListItem
{
    [Part] Image icon;

    public override void refresh()
    {
        if (data is int id && DBC.trophies.TryGetValue(id, out var trophy) && Atlas.trophy?.get(trophy.icon) is { } picture) icon.sprite = picture;
    }
}
