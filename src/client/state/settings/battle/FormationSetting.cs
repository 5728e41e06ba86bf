namespace setting.battle;

/// <summary>The last team of every battle scene that has no setting of its own.</summary>
public sealed class FormationSetting : RoamingData
{
    public BattleFormations formations = new();

    /// <summary>A team whose scene has another size now begins anew.</summary>
    public Formation getFormation(BATTLE_SCENE sceneType)
    {
        int slots = BattleHelper.getMonsterMax(sceneType);
        if (formations[sceneType] is { } old && old.monsters.Length != slots) formations[sceneType] = null!;
        return formations.getOrAdd(sceneType, slots);
    }
}
