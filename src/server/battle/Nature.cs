namespace server.battle;

/// <summary>How a fighter behaves. Most do it like this; some bosses have a nature of their own.</summary>
class Nature
{
    public static readonly Nature usual = new();

    /// <summary>Which skill it uses when nobody tells it; null to let the turn pass.</summary>
    /// <param name="near">All on its stage, and fallen friends who can return.</param>
    public virtual Move? decide(Fighter fighter, IReadOnlyCollection<Fighter> near) => Choice.move(fighter, near);

    /// <summary>Something has hurt it.</summary>
    public virtual void suffer(Fighter fighter, int points) { }

    /// <summary>What clients see of it.</summary>
    public virtual Vitals show(Fighter fighter) => new(fighter.hp, fighter.shield, (int)Math.Min(Fighter.fullGauge, fighter.gauge))
    {
        halfShield = fighter.body.halfShield,
        destroyed = fighter.body.destroyed,
        power = fighter.power,
        stance = fighter.stance,
        template = fighter.template.id,
        isAway = fighter.isAway,
        staysDown = fighter.staysDown
    };
}
