using commdef;
using dbc;
using server.battle.deeds;

namespace server.battle;

/// <summary>A skill at work: row after row, shot after shot, and all whom they reach.</summary>
/// <param name="share">How much of its strength it has, in percent.</param>
/// <param name="number">Tells the skills of a battle apart.</param>
sealed class Casting(Ground ground, Fighter caster, Move move, Fighter? chosen, int share, int number)
{
    const int echoShare = 50;

    readonly List<Shot> shots = [];

    /// <summary>Enemies whom it has attacked, hit or not.</summary>
    public List<Fighter> attacked { get; } = [];
    public bool ignoresPassives { get; private set; }

    public Performance perform()
    {
        foreach (var row in move.deeds)
        {
            // What comes beside the blows belongs to the last of them, or it would be shot at too.
            bool joins = row.action != SPELL_ACTION.SA_ATTACK && shots.Count > 0;
            ignoresPassives |= row.action == SPELL_ACTION.SA_ATTACK && Finesse.of(row).ignoresPassives;
            for (int i = Math.Max(1, row.attackCount); i > 0 && caster.alive; i--) shoot(row, joins);
            if (!caster.alive) break;
            new Deed(ground, caster, move, row, caster, share).drink();
            follow(ground.take());
        }
        return new(caster, move.template, chosen?.id ?? 0, shots);
    }

    void shoot(SkillEffect row, bool joins)
    {
        int eyes = row.extraEffects.FirstOrDefault(static extra => extra.effect == SPELL_EFFECT.SE_CHANGE_DICE) is { } dice ? ground.roll(dice.param1, dice.param2) : 0;
        var targets = Aims.all[row.target].reach(ground, caster, chosen);
        var reached = reach(row, targets, eyes > 0 ? share * eyes : share);
        if (reached.Count == 0) return;
        if (!joins) shots.Add(new(reached, eyes));
        else if (move.attacks) follow(reached.SelectMany(static one => one.outcomes));
        else shots[^1].reached.AddRange(reached.Where(static one => one.outcomes.Count > 0));
        if (row.action == SPELL_ACTION.SA_ATTACK && ground.chanceOf(caster.gear[RUNE_SET_ATTR.RSA_EXTRA_HIT_RATE100])) echo(row, targets);
    }

    List<(int target, List<Outcome> outcomes)> reach(SkillEffect row, IReadOnlyList<Fighter> targets, int share)
    {
        var reached = new List<(int target, List<Outcome> outcomes)>();
        foreach (var target in targets)
        {
            // Whom an earlier one of them has brought down with it is out of reach.
            if (!target.alive && row.target != SPELL_TARGET.ST_ALLY_CAN_RESURRECT) continue;
            new Deed(ground, caster, move, row, target, share).happen(number);
            if (row.action == SPELL_ACTION.SA_ATTACK) strike(target);
            // It is reached, even if nothing comes of it.
            reached.Add((target.id, ground.take()));
        }
        return reached;
    }

    void strike(Fighter target)
    {
        if (target.camp != caster.camp && !attacked.Contains(target)) attacked.Add(target);
        if (!target.alive || !ground.chanceOf(caster.gear[RUNE_SET_ATTR.RSA_STUN_RATE100])) return;
        if (ground.give(caster, target, BUFF_TYPE.DEBUFF_STUN, 1) != null) ground.say(caster, MarkKind.stunRune);
    }

    /// <summary>A rune strikes once more, at whoever still stands.</summary>
    void echo(SkillEffect row, IReadOnlyList<Fighter> targets)
    {
        Fighter[] left = [.. targets.Where(static target => target.alive)];
        if (left.Length == 0 || !caster.alive) return;
        ground.say(caster, MarkKind.echoRune);
        shots.Add(new(reach(row, left, share * echoShare / 100), isEcho: true));
    }

    void follow(IEnumerable<Outcome> outcomes)
    {
        if (shots.Count > 0) shots[^1].reached[^1].outcomes.AddRange(outcomes);
    }
}
