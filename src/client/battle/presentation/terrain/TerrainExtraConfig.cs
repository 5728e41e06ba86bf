/// <summary>How the enemies appear.</summary>
[Templated]
public sealed class TerrainExtraConfig : Component
{
    public ENEMY_APPEAR_TYPE enemyAppearType;
    public float interval, battleStartDelay;

    /// <summary>When it is somebody's turn to appear, of so many.</summary>
    public float timeOf(int index, int count) => enemyAppearType switch
    {
        ENEMY_APPEAR_TYPE.ORDERED => index * interval,
        ENEMY_APPEAR_TYPE.ORDERED_REVERSE => (count - 1 - index) * interval,
        _ => 0,
    };
}
