using commdef;

namespace runtime.battle;

/// <summary>One side of a stage.</summary>
public sealed class Camp
{
    public int stageId;
    public BATTLE_CAMP camp;
    /// <summary>The server's number of it.</summary>
    public int id;
    /// <summary>In the order in which they stand, without the reserve.</summary>
    public List<Unit> units = [];
    public Unit? reserveUnit;
    public SpawnArea? area;
    /// <summary>How many began the stage here.</summary>
    public int initCount;

    /// <summary>Puts the strong ones in the middle.</summary>
    public void applyPositions()
    {
        units = [.. units.OrderBy(static unit => unit.originPosition)];
        var strong = units.FindAll(static unit => unit.type is UNIT_TYPE.UNIT_ELITE or UNIT_TYPE.UNIT_BOSS);
        if (strong.Count == 0)
        {
            foreach (var unit in units) unit.position = unit.serverPosition;
            return;
        }
        units.RemoveAll(strong.Contains);
        units.InsertRange((units.Count + 1) / 2, strong);
        for (int i = 0; i < units.Count; i++) units[i].position = i + 1;
    }
}
