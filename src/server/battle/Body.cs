namespace server.battle;

/// <summary>What can be hurt, healed and bewitched. Fighters that are one creature share it.</summary>
sealed class Body(int maxHp, int whole)
{
    public int maxHp { get; } = maxHp;

    /// <summary>The HP of which effects take or give their share. With those of a giant one flame would do more than a whole team.</summary>
    public int whole { get; } = whole;

    public int hp = maxHp, shield, halfShield, destroyed;
    public List<Effect> effects { get; } = [];

    /// <summary>How many marks on the way to its end it has passed, and what it has not felt yet of the blow that brought it there.</summary>
    public int phase, held;
}
