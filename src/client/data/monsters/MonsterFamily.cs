using client.data;
using commdef;

namespace dbc;

public class MonsterFamily
{
    public int id;
    [Localized] public string name, description;
    public string prefab;
    public string prefabShenhe; // for store-review builds
    public string dieEffect, skillUri;
    public bool hasStanceSwitchAnimation, fixedScale;

    /// <summary>Set for builds that go to a store's review; they show the tamer models.</summary>
    public static bool isShenhe;

    public string getPrefab() => isShenhe && !string.IsNullOrEmpty(prefabShenhe) ? prefabShenhe : prefab;
    public string getDisplay(SCHOOL school) => $"{getPrefab()}_{SCHOOL_NAME.ARRAY[(int)school]}";
}
