namespace setting.game;

/// <summary>Sets of equipment that the player has saved.</summary>
public sealed class RunePresetSetting : RoamingData
{
    public List<EquipPreset> list = [];

    public EquipPreset? getById(int id) => list.Find(p => p.id == id);
    public EquipPreset? getByName(string name) => list.Find(p => p.name == name);
    public List<EquipPreset> getListByType(PLAN_CATEGORY type) => list.FindAll(p => p.type == type);

    /// <summary>Numbers them anew, so that the next one follows the last.</summary>
    protected override void afterLoad()
    {
        EquipPreset.baseId = 0;
        foreach (var preset in list) preset.id = ++EquipPreset.baseId;
    }
}

public sealed class EquipPreset
{
    /// <summary>The last id given.</summary>
    public static int baseId;

    public int id;
    public PLAN_CATEGORY type;
    public string name = "";
    /// <summary>Ids by slot, 0 for an empty one. Six runes; two relics, or none if they were not saved.</summary>
    public int[] runes = [], relics = [];
}
