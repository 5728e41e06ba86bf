namespace server.battle;

/// <summary>What one step did to one fighter, and how it stood right after.</summary>
sealed class Outcome(Fighter fighter)
{
    readonly List<Mark> written = [];

    public int unit => fighter.id;
    public Vitals vitals { get; private set; } = fighter.vitals;
    public IReadOnlyList<Mark> marks => written;

    /// <summary>Whether clients would show the next word after those that are here.</summary>
    public bool takes(Fighter next, MarkKind kind) =>
        next == fighter && (written.Count == 0 || kind > written[^1].kind || kind == written[^1].kind && comesOften(kind));

    static bool comesOften(MarkKind kind) => kind is MarkKind.burnt or MarkKind.regrown or MarkKind.gained or MarkKind.untouchable or MarkKind.changed or MarkKind.lost or MarkKind.recovering
        or MarkKind.stacked or MarkKind.triggered or MarkKind.reflected;

    public void add(Mark mark)
    {
        written.Add(mark);
        look();
    }

    public void look() => vitals = fighter.vitals;
}
