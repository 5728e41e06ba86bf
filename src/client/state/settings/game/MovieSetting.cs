namespace setting.game;

public sealed class MovieSetting : RoamingData
{
    public List<int> watched = [];

    public bool isWatched(int id) => watched.Contains(id);

    public void addWatched(int id)
    {
        if (!isWatched(id)) watched.Add(id);
    }

    public void removeDup() => watched = [.. watched.Distinct()];
}
