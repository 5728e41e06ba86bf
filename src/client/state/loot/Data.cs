namespace runtime.loot;

/// <summary>Loot that waits: boxes to choose from, and packs to be shown.</summary>
public sealed class Data
{
    public readonly List<LootBox> boxes = [];
    public readonly List<LootPack> packs = [];
    /// <summary>Boxes that were sold since the login.</summary>
    public readonly HashSet<int> soldLoots = [];

    public int getBoxCount() => boxes.Count;
    public LootBox? getBox(int id) => boxes.Find(box => box.id == id);
    public bool isSold(int pickId) => soldLoots.Contains(pickId);

    public void removeBox(int id, PICK_STATUS status)
    {
        if (getBox(id) is not { } box) return;
        box.status = status;
        boxes.Remove(box);
    }
}
