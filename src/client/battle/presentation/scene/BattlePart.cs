using runtime.battle;

/// <summary>
/// A part of the battle's scene. It alone knows what it keeps; what it needs of the others it asks of the scene.
/// </summary>
public abstract class BattlePart(SceneBattle scene)
{
    protected readonly SceneBattle scene = scene;

    protected static Data battle => Runtime.battle;
    protected Node node => scene.node;

    protected BattleRole? getRole(int unitId) => scene.getRole(unitId);

    /// <summary>The battle goes on in another place, and whoever stood in the old one is gone.</summary>
    public virtual void forget() { }
}
