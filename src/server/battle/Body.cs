namespace server.battle;

/// <summary>What can be hurt, healed and bewitched. Fighters that are one creature share it.</summary>
sealed class Body(int maxHp, int whole)
{
    public int maxHp { get; } = maxHp;

    /// <summary>The HP of which effects take or give their share. With those of a giant one flame would do more than a whole team.</summary>
    public int whole { get; } = whole;

    public int hp = maxHp, shield;
    public List<Effect> effects { get; } = [];
}
