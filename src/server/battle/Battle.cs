using commdef;
using server.battle.deeds;

namespace server.battle;

/// <summary>
/// A battle by itself: the same chance and the same commands give the same battle. It goes on until somebody has to tell a
/// fighter what to do, or until it is over.
/// </summary>
sealed class Battle
{
    const int whole = 100, firstSapling = 1_000_000;

    readonly IReadOnlyList<Round> rounds;
    readonly Rules rules;
    readonly Ground ground;
    readonly Turns order;
    readonly List<int> winners = [];
    int index = -1, wave, turns, ownTurns, turnsBefore, skills, saplings;
    Fighter? acting;

    public Battle(Random random, IReadOnlyList<Round> rounds, Rules? rules = null)
    {
        (this.rounds, this.rules) = (rounds, rules ?? Rules.usual);
        ground = new(random, this.rules);
        order = new(ground);
    }

    public bool isOver { get; private set; }

    /// <summary>The camp that has won more than the other; 0 for none.</summary>
    public int winner => winners.Count(static camp => camp == 1).CompareTo(winners.Count(static camp => camp == 2)) switch { > 0 => 1, < 0 => 2, _ => 0 };
    /// <summary>Who has won, for each own team that was sent; 0 for a draw.</summary>
    public IReadOnlyList<int> results => winners;

    /// <summary>Waits for a command.</summary>
    public Fighter? waiting => isOver ? null : acting;

    /// <summary>Since this team came, and those of the first camp among them.</summary>
    public int turnCount => turns;
    public int ownTurnCount => ownTurns;
    /// <summary>From 1.</summary>
    public int waveCount => wave;
    /// <summary>Dropped on the field. Only who wins takes them along.</summary>
    public int scrolls => ground.scrolls;

    public IEnumerable<Fighter> standing => ground.standing;

    /// <summary>All of the player's side, in whatever round.</summary>
    public IEnumerable<Fighter> own => rounds.SelectMany(static round => round.own).Distinct();

    /// <summary>Plays until somebody is needed again.</summary>
    public IEnumerable<BattleStep> advance()
    {
        while (!isOver && acting == null)
            foreach (var step in next()) yield return step;
    }

    IEnumerable<BattleStep> next() =>
        index < 0 ? begin()
        : hasFallen(2) ? follow()
        : hasFallen(1) ? end(2)
        : turns >= rules.mostTurns || ownTurns >= rules.mostOwnTurns ? end(rules.winnerAtLimit)
        : beginTurn();

    IEnumerable<int> stages => ground.fighters.Select(static fighter => fighter.stage).Distinct().Order();

    /// <summary>A side has lost as soon as nobody of it stands on one of the stages.</summary>
    bool hasFallen(int camp) => stages.Any(stage => !standing.Any(fighter => fighter.camp == camp && fighter.stage == stage));

    IEnumerable<BattleStep> begin()
    {
        var before = ground.fighters;
        var round = rounds[++index];
        // Who fell in an earlier round stays away.
        ground.fighters = [.. round.own.Concat(round.others).Where(static fighter => fighter.alive)];
        wave = index + 1;
        ground.phase = 0;
        if (isNewTeam) turns = ownTurns = 0;
        turnsBefore = turns;
        Fighter[] newcomers = [.. ground.fighters.Except(before)];
        greet(newcomers);
        if (rules.theme == RTA_SEASON_THEME.RST_DAYNIGHT_SWITCH) ground.daylight = Daylight.at(turns + 1);
        yield return view() with { outcomes = meet(newcomers) };
    }

    bool isNewTeam => index == 0 || rounds[index].own != rounds[index - 1].own;

    /// <summary>What the battle gives to those who come. They have it when they are first seen.</summary>
    void greet(IReadOnlyList<Fighter> newcomers)
    {
        if (rules.modifier is not { } modifier) return;
        if (modifier.type != CAMP_MODIFIER_TYPE.CMT_BATTLE_BEGIN_BUFF) throw new NotSupportedException($"No battle of this game has a {modifier.type}.");
        foreach (var fighter in newcomers.Where(fighter => fighter.camp == 1 ? modifier.applyAllyCamp : modifier.applyEnemyCamp))
        {
            var effect = ground.add(fighter, (BUFF_TYPE)modifier.param1, modifier.param2, out _);
            effect.manner.come(ground, fighter, effect);
        }
    }

    /// <summary>What they do by themselves as soon as they see each other.</summary>
    IReadOnlyList<Outcome> meet(IReadOnlyList<Fighter> newcomers)
    {
        foreach (var fighter in newcomers)
        {
            if (fighter.gear[RUNE_SET_ATTR.RSA_SHIELD] is > 0 and var percent)
                ground.cover(fighter, fighter, fighter.maxHp * percent / whole, fighter.gear.shieldTurns, isHalf: false, 0);
            ground.happens(SPELL_OCCASION.SPO_BATTLE_BEGIN, fighter);
        }
        ground.settle();
        return ground.take();
    }

    /// <summary>The round as it stands now.</summary>
    public RoundBegun view() => new(index, wave, turns - turnsBefore, ground.phase, ground.daylight.environment,
        [.. ground.fighters.Select(FighterState.of)], []);

    /// <summary>In some battles the next enemies come at once.</summary>
    IEnumerable<BattleStep> follow()
    {
        if (rounds[index].followers?.Invoke(wave + 1) is not { Count: > 0 } fresh)
        {
            foreach (var step in end(1)) yield return step;
            yield break;
        }
        wave++;
        yield return new Left([.. ground.fighters.Where(static fighter => fighter.camp == 2).Select(static fighter => fighter.id)]);
        ground.fighters.RemoveAll(static fighter => fighter.camp == 2);
        ground.fighters.AddRange(fresh);
        greet(fresh);
        yield return new Followed(wave, [.. fresh.Select(FighterState.of)], meet(fresh));
    }

    IEnumerable<BattleStep> end(int winner)
    {
        if (isNewTeam) winners.Add(winner);
        else winners[^1] = winner;
        foreach (int stage in stages.ToList()) yield return new RoundEnded(stage, winner);
        if (index + 1 == rounds.Count || winner != 1 && rounds[index + 1].own == rounds[index].own) isOver = true;
        else foreach (var step in begin()) yield return step;
    }

    /// <summary>This round and those that would follow are lost. What is decided stays so.</summary>
    public void giveUp(int camp)
    {
        if (isOver) return;
        int teams = rounds.Select(static round => round.own).Distinct().Count();
        if (index >= 0 && !isNewTeam) winners.RemoveAt(winners.Count - 1);
        while (winners.Count < teams) winners.Add(3 - camp);
        isOver = true;
    }

    IEnumerable<BattleStep> beginTurn()
    {
        foreach (var step in changePhase()) yield return step;
        var next = order.next();
        turns++;
        if (next.camp == 1) ownTurns++;
        foreach (var step in changeTime()) yield return step;
        yield return new TurnBegun(next.id, order.begin(next));
        if (next.alive) ground.happens(SPELL_OCCASION.SPO_AFTER_TURN_BEGIN, next);
        foreach (var step in settle()) yield return step;

        if (!next.alive || next.misses) yield return order.end(next, null, acted: false);
        else if (next.effects.Select(effect => effect.manner.victims(ground, next, effect)).FirstOrDefault(static victims => victims != null) is { } victims)
        {
            if (victims.Count == 0) yield return order.end(next, null, acted: false);
            else foreach (var step in act(next, next.moves[0], ground.pick(victims))) yield return step;
        }
        else if (rules.choosing.Contains(next.camp))
        {
            acting = next;
            yield return new Awaiting(next.id);
        }
        else foreach (var step in decide(next)) yield return step;
    }

    IEnumerable<BattleStep> decide(Fighter fighter, params int[] wanted)
    {
        acting = null;
        return fighter.nature.decide(fighter, [.. ground.around(fighter), .. Aims.fallen(ground, fighter)]) is { } move
            ? act(fighter, move, Choice.target(ground, fighter, move, wanted)) : [order.end(fighter, null, acted: false)];
    }

    /// <summary>Day and night come in turns, and the night begins with a present for all.</summary>
    IEnumerable<BattleStep> changeTime()
    {
        if (rules.theme != RTA_SEASON_THEME.RST_DAYNIGHT_SWITCH) yield break;
        var before = ground.daylight;
        ground.daylight = Daylight.at(turns);
        if (ground.daylight.environment == before.environment) yield break;
        yield return new Dawned(ground.daylight.environment);
        var night = DBC.rtaSeasonConstants.daynight;
        if (ground.daylight.environment != RTA_ENV.RE_NIGHT || night.nightBeginApplyBuffType == BUFF_TYPE.BUFF_NONE) yield break;
        foreach (var fighter in standing.ToArray()) ground.give(null, fighter, night.nightBeginApplyBuffType, night.nightBeginApplyBuffTurn);
        yield return new Happened(ground.take());
    }

    /// <summary>A giant on two stages passes a mark on his way to the end: the first of both teams change places.</summary>
    IEnumerable<BattleStep> changePhase()
    {
        int phase = ground.fighters.Max(static fighter => fighter.body.phase);
        if (phase <= ground.phase) yield break;
        ground.phase = phase;
        int[] both = [.. stages];
        foreach (int stage in both) yield return new PhaseBegun(stage, phase);
        if (both.Length != 2) yield break;
        Fighter first(int stage) => standing.Where(fighter => fighter.camp == 1 && fighter.stage == stage).MinBy(static fighter => fighter.position)!;
        var (one, other) = (first(both[0]), first(both[1]));
        (one.stage, other.stage, one.position, other.position) = (other.stage, one.stage, other.position, one.position);
        yield return new Crossed(one.id, one.stage, one.position);
        yield return new Crossed(other.id, other.stage, other.position);
    }

    /// <param name="camp">Who speaks.</param>
    public CommandFault command(int camp, int number, int target, List<BattleStep> into)
    {
        if (waiting is not { } fighter || fighter.camp != camp) return CommandFault.notYourTurn;
        if (Array.Find(fighter.moves, move => move.number == number) is not { } move) return CommandFault.noSkill;
        if (move.row.isPassive) return CommandFault.passive;
        if (!move.ready) return CommandFault.coolingDown;
        if (!fighter.mayUse(move)) return CommandFault.silenced;
        if (fighter.power < move.row.requirePower) return CommandFault.noPower;
        var fault = choose(fighter, move, target, out var chosen);
        if (fault != CommandFault.none) return fault;
        acting = null;
        into.AddRange(act(fighter, move, chosen));
        return fault;
    }

    /// <summary>Whom the player has pointed out. Where his client offers more than the skill can use, the fighter finds somebody by itself.</summary>
    CommandFault choose(Fighter fighter, Move move, int target, out Fighter? chosen)
    {
        chosen = ground.fighters.Find(other => other.id == target && other.stage == fighter.stage && !other.isReserve);
        if (move.choice == SPELL_TARGET.ST_NONE || move.choice == SPELL_TARGET.ST_ALLY_CAN_RESURRECT && chosen?.camp == fighter.camp)
        {
            if (move.choice == SPELL_TARGET.ST_NONE) chosen = null;
            return CommandFault.none;
        }
        if (chosen == null || chosen.camp != (Aims.all[move.choice].helps ? fighter.camp : 3 - fighter.camp)) return CommandFault.noTarget;
        if (!chosen.alive) return CommandFault.deadTarget;
        if (chosen.isAway) return CommandFault.awayTarget;
        if (chosen.camp == fighter.camp || Aims.open(ground.around(fighter).Where(other => other.camp != fighter.camp)).Contains(chosen)) return CommandFault.none;
        return chosen.has(BUFF_TYPE.BUFF_STEALTH) ? CommandFault.hiddenTarget : CommandFault.loudTarget;
    }

    /// <summary>The fighter decides for itself, and prefers whom the player has pointed out.</summary>
    public bool auto(int camp, List<BattleStep> into, int enemy = 0, int ally = 0)
    {
        if (waiting is not { } fighter || fighter.camp != camp) return false;
        into.AddRange(decide(fighter, enemy, ally));
        return true;
    }

    /// <summary>The reserve takes the place of the fighter that waits, and its turn is over.</summary>
    public CommandFault swap(int camp, List<BattleStep> into)
    {
        if (waiting is not { } fighter || fighter.camp != camp) return CommandFault.notYourTurn;
        if (ground.fighters.Find(other => other.camp == camp && other.isReserve) is not { alive: true } reserve) return CommandFault.noReserve;
        if (!order.canSwap(camp) || fighter.has(BUFF_TYPE.DEBUFF_ENSNARE)) return CommandFault.tiredReserve;
        (fighter.isReserve, reserve.isReserve) = (true, false);
        (fighter.position, reserve.position) = (reserve.position, fighter.position);
        order.swap(camp);
        acting = null;
        into.Add(new Swapped(fighter));
        return CommandFault.none;
    }

    /// <summary>Lets all fighters choose for themselves, up to the end.</summary>
    public void playOut()
    {
        while (!isOver)
        {
            foreach (var _ in advance()) { }
            if (waiting is { } fighter) auto(fighter.camp, []);
        }
    }

    IEnumerable<BattleStep> act(Fighter fighter, Move move, Fighter? target)
    {
        if (fighter.effects.Exists(static effect => effect.manner.spoils(effect)))
        {
            yield return new Failed(fighter, move.template);
            yield return order.end(fighter, null, acted: true);
            yield break;
        }
        foreach (var step in use(fighter, move, target)) yield return step;
        yield return order.end(fighter, move, acted: true);
    }

    /// <summary>A skill with all that follows from it.</summary>
    /// <param name="answers">It answers an attack, and so is not answered itself.</param>
    IEnumerable<BattleStep> use(Fighter fighter, Move move, Fighter? target, bool answers = false)
    {
        var before = ground.take();
        var attacked = new List<Fighter>();
        var performances = new List<Performance> { perform(fighter, move, target, answers ? Answers.share : whole, attacked, out bool ignoresPassives) };
        foreach (var friend in ground.friends.ToArray())
            if (friend.alive && target is { alive: true }) performances.Add(perform(friend, friend.moves[0], target, Answers.share, attacked, out _));
        ground.friends.Clear();

        foreach (var actor in performances.Select(static performance => performance.fighter))
            foreach (var effect in actor.effects.ToArray()) effect.manner.act(ground, actor, effect, actor == fighter ? move : actor.moves[0]);
        if (!answers && !ignoresPassives)
            foreach (var victim in attacked) ground.happens(SPELL_OCCASION.SPO_AFTER_BE_ATTACK_SPELL, victim, fighter);
        ground.settle();
        yield return new Acted(fighter.stage, performances, before, ground.take());
        foreach (var step in settle()) yield return step;
        var back = Answers.to(ground, fighter, answers ? [] : attacked);
        foreach (var (other, byRune) in answers ? [] : back)
        {
            if (!fighter.alive || !other.alive || other.misses || other.isAway) continue;
            ground.say(other, MarkKind.answers);
            if (byRune) ground.say(other, MarkKind.answerRune);
            foreach (var step in use(other, other.moves[0], fighter, answers: true)) yield return step;
        }
    }

    Performance perform(Fighter fighter, Move move, Fighter? target, int share, List<Fighter> attacked, out bool ignoresPassives)
    {
        var casting = new Casting(ground, fighter, move, target, share, ++skills);
        var performance = casting.perform();
        attacked.AddRange(casting.attacked.Except(attacked));
        ignoresPassives = casting.ignoresPassives;
        return performance;
    }

    /// <summary>What is left to tell, beside any skill: whoever is one creature with somebody who has died dies too, and some places are taken anew.</summary>
    IEnumerable<BattleStep> settle()
    {
        ground.settle();
        foreach (var twin in ground.fighters.Where(static fighter => fighter is { alive: false, isDown: false }).ToArray()) ground.checkFall(twin, null);
        if (ground.take() is { Count: > 0 } outcomes) yield return new Happened(outcomes);
        foreach (var (fallen, template) in ground.saplings.ToArray())
            if (fallen.isDown && ground.fighters.Remove(fallen))
            {
                var sapling = Saplings.grow(firstSapling + ++saplings, fallen, template);
                yield return new Left([fallen.id]);
                ground.fighters.Add(sapling);
                yield return new Summoned(FighterState.of(sapling), fallen.id);
            }
        ground.saplings.Clear();
    }
}
