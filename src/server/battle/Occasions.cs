using commdef;
using dbc;
using server.battle.deeds;

namespace server.battle;

/// <summary>
/// Tells passive skills what happens. Fighters are asked by their numbers, and their skills in order; what they do waits until the
/// running skill is over.
/// </summary>
static class Occasions
{
    /// <param name="who">To whom it happens.</param>
    /// <param name="by">Who is behind it, or who else it is about.</param>
    /// <param name="points">How much it hurt.</param>
    public static void happens(this Ground ground, SPELL_OCCASION occasion, Fighter who, Fighter? by = null, int points = 0)
    {
        foreach (var owner in ground.fighters)
            if (owner.stage == who.stage && !owner.isReserve)
                foreach (var move in owner.moves)
                    for (int i = 0; i < move.triggers.Count; i++)
                        if (move.triggers[i].occasion == occasion && concerns(move.triggers[i].subject, owner, who)) speak(ground, owner, move, i, who, by, points);
    }

    static bool concerns(SPELL_OCCASION_SUBJECT subject, Fighter owner, Fighter who) => subject switch
    {
        SPELL_OCCASION_SUBJECT.SPOS_SELF => owner == who,
        SPELL_OCCASION_SUBJECT.SPOS_ALLY => owner.camp == who.camp,
        SPELL_OCCASION_SUBJECT.SPOS_ALLY_OTHER => owner.camp == who.camp && owner != who,
        SPELL_OCCASION_SUBJECT.SPOS_ENEMY => owner.camp != who.camp,
        SPELL_OCCASION_SUBJECT.SPOS_ANY => true,
        _ => throw new NotSupportedException($"No skill of this game listens to {subject}.")
    };

    static void speak(Ground ground, Fighter owner, Move move, int trigger, Fighter who, Fighter? by, int points) => ground.follow(() =>
    {
        if (!owner.alive || owner.forgets || !holds(move.triggers[trigger], owner, move)) return;
        foreach (var row in move.rowsOf(trigger).Where(row => Saplings.hasRoom(row, who)))
            foreach (var target in Aims.all[row.target].reach(ground, owner, by))
                new Deed(ground, owner, move, row, target) { about = who, points = points }.happen();
    });

    static bool holds(SkillTrigger trigger, Fighter owner, Move move) => trigger.condition switch
    {
        SPELL_CONDITION.SC_NONE => true,
        SPELL_CONDITION.SC_STACK_COUNT_LTE => move.stacks <= trigger.conditionParam,
        SPELL_CONDITION.SC_POWER_GE => owner.power >= trigger.conditionParam,
        _ => throw new NotSupportedException($"No skill of this game asks for {trigger.condition}.")
    };
}
