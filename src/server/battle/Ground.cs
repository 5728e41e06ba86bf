using commdef;

namespace server.battle;

/// <summary>
/// What all rules of one battle share: who stands there, chance, and what has to be told. Chance is asked in a fixed order, or the
/// same battle would not come out the same again.
/// </summary>
sealed class Ground(Random random, Rules rules)
{
    const int hundred = 100;

    readonly Queue<Action> following = [];
    List<Outcome> outcomes = [];
    int lastEffect;

    public Rules rules { get; } = rules;
    public List<Fighter> fighters { get; set; } = [];
    /// <summary>Whose turn it is.</summary>
    public Fighter? acting;
    public Daylight daylight;
    /// <summary>Where the battle stands on its way; skills look different then.</summary>
    public int phase;

    /// <summary>How many scrolls have been dropped.</summary>
    public int scrolls;

    /// <summary>Who answers an attack, and whether a rune makes it.</summary>
    public List<(Fighter fighter, bool byRune)> answers { get; } = [];
    /// <summary>Who comes along with whoever strikes.</summary>
    public List<Fighter> friends { get; } = [];
    /// <summary>Who climbs out, and in whose place.</summary>
    public List<(Fighter fallen, int template)> saplings { get; } = [];

    public IEnumerable<Fighter> standing => fighters.Where(static fighter => fighter is { alive: true, isReserve: false });

    /// <summary>All on the same stage whom anybody can reach.</summary>
    public Fighter[] around(Fighter fighter) => [.. standing.Where(other => other.stage == fighter.stage && (!other.isAway || other == fighter))];

    /// <summary>Somebody else of its side can be reached. Otherwise nobody could be attacked.</summary>
    public bool hasCompany(Fighter fighter) => Array.Exists(around(fighter), other => other != fighter && other.camp == fighter.camp);

    public bool chance(int percent) => random.Next(hundred) < percent;
    /// <summary>The same for what few have: nobody else needs any luck.</summary>
    public bool chanceOf(int percent) => percent > 0 && chance(percent);
    /// <summary>The same for what is rare, in 1/10000.</summary>
    public bool rateOf(int rate) => rate > 0 && random.Next(hundred * hundred) < rate;
    public int roll(int least, int most) => random.Next(least, most + 1);
    public double spread(double width) => 1 + (random.NextDouble() - 0.5) * width;
    public T pick<T>(IReadOnlyList<T> from) => from[random.Next(from.Count)];

    public Effect create(BUFF_TYPE type, int turns) => new(++lastEffect, type, turns);

    public void say(Fighter fighter, MarkKind kind) => say(fighter, new Mark(kind));
    public void say(Fighter fighter, Mark mark) => open(fighter, mark.kind).add(mark);

    /// <summary>It has another figure, and other skills.</summary>
    public void sayShape(Fighter fighter) =>
        say(fighter, new ShapeMark([.. fighter.moves.Where(static move => !move.isLent).Select(MoveState.of)]));

    Outcome open(Fighter fighter, MarkKind kind)
    {
        if (outcomes.Count == 0 || !outcomes[^1].takes(fighter, kind)) outcomes.Add(new(fighter));
        return outcomes[^1];
    }

    /// <summary>It does not stand as it did, though there is nothing to say about it.</summary>
    public void see(Fighter fighter)
    {
        if (outcomes.Count > 0 && outcomes[^1].unit == fighter.id) outcomes[^1].look();
        else outcomes.Add(new(fighter));
    }

    /// <summary>Hands over what has been said since the last time.</summary>
    public List<Outcome> take()
    {
        var taken = outcomes;
        outcomes = [];
        return taken;
    }

    /// <summary>Waits until the running skill is over.</summary>
    public void follow(Action deed) => following.Enqueue(deed);

    public void settle()
    {
        while (following.TryDequeue(out var deed)) deed();
    }
}
