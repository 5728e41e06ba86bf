using runtime.battle;

/// <summary>What the players of skills, triggers and numbers need of a scene.</summary>
public interface ISceneBattle
{
    BattleRole? getRole(int unitId);

    /// <summary>At a point, looking into a direction in degrees.</summary>
    /// <returns>Where chains to the effect begin.</returns>
    Node[]? playEffect(Vector3 position, float direction, Template? template);

    /// <param name="dice">The number that the shot shows.</param>
    void playProjectile(Vector3 from, Vector3 to, float duration, int dice, Template template, float scale);
    void playChain(Node from, Node to, Template template, float scale);
    void playChain(Node from, Vector3 to, Template template, float scale);

    void vibrate(int level);
    void moveUnit(int unitId, float forward, float seconds);
    Vector3 getCampCenter(Camp camp, bool local);
    Node node { get; }
}
