namespace server.battle;

/// <summary>How a fighter behaves. Most do it like this; some bosses have a nature of their own.</summary>
class Nature
{
    public static readonly Nature usual = new();

    /// <summary>Which skill it uses when nobody tells it; null to let the turn pass.</summary>
    public virtual Move? decide(Fighter fighter, IReadOnlyCollection<Fighter> standing) => Choice.move(fighter, standing);

    /// <summary>Something has hurt it.</summary>
    public virtual void suffer(Fighter fighter, int points) { }

    /// <summary>What clients see of it.</summary>
    public virtual Vitals show(Fighter fighter) => new(fighter.hp, fighter.shield, (int)Math.Min(Fighter.fullGauge, fighter.gauge));
}
