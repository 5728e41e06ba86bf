/*
 * Turns the steps of a battle into protocol messages, describing fighters by their difference from
 * a remembered state. tell() picks the message for a step; begin() stores the vitals of a round's
 * fighters in `known`, and later outcomes go through bubble() to update(), which compares them
 * with `known` and moves it forward. So outcomes must be told in the order in which they happened,
 * and a fighter has to be met in begin(), follow() or summon() before an outcome may name it.
 * join() builds the same round message for a latecomer without meeting the fighters anew. `places`
 * serves summons, and `bodies` keeps fighters with common HP in step.
 */
using pb_battle;
using protocol;
using server.battle;
using static pb_battle.BUBBLE_EVENT_TYPE;

namespace server.modules.battles;

/// <summary>
/// Tells clients what happens in a battle. It knows what they know of each fighter, and names only what differs. An action
/// carries one event each: of several the client plays the first and forgets the rest.
/// </summary>
/// <param name="users">To whom the camps belong; two different ones, or the client finds no side of its own.</param>
/// <param name="keepsPlaces">Otherwise those who are left close their ranks, for the client makes room for just as many.</param>
sealed class Reporter(int battleId, (long first, long second) users, bool keepsPlaces = false)
{
    /// <summary>
    /// The vitals last told, by fighter id. meet() writes them whole and update() moves them on; a
    /// lookup for a fighter that was not met throws.
    /// </summary>
    readonly Dictionary<int, Vitals> known = [];
    /// <summary>
    /// The place last told for a fighter, by id, which may differ from its own position when ranks
    /// are closed. summon() reads it to put a newcomer where another stood.
    /// </summary>
    readonly Dictionary<int, int> places = [];
    /// <summary>Bodies of one creature, by each of them: clients have only one set of HP for all.</summary>
    readonly Dictionary<int, int[]> bodies = [];

    /// <summary>
    /// Building a message is not free of effects: whatever passes through bubbles() or meet()
    /// changes `known`. Telling a step a second time would therefore leave out the changes of the
    /// first time. A step of an unlisted type throws instead of being dropped, so a new kind of
    /// step needs an arm here.
    /// </summary>
    public Message tell(BattleStep step) => step switch
    {
        RoundBegun begun => begin(begun),
        RoundEnded ended => S_STAGE_END.CreateBuilder().SetBattleId(battleId).SetStageId(ended.stage).SetWinnerCamp(ended.winner).Build(),
        Awaiting awaiting => ask(awaiting.unit),
        TurnBegun turn => action.SetTurnStart(TurnStart.CreateBuilder().SetUnitId(turn.unit).AddRangeBubble(bubbles(turn.outcomes))).Build(),
        TurnEnded turn => action.SetTurnEnd(TurnEnd.CreateBuilder().SetUnitId(turn.unit).SetActed(turn.acted).AddRangeBubble(bubbles(turn.outcomes))).Build(),
        Acted acted => action.SetCast(cast(acted)).Build(),
        Failed failed => action.SetCastFailed(CastFailed.CreateBuilder().SetStageId(failed.fighter.stage).SetCasterId(failed.fighter.id).SetSpellId(failed.skill)).Build(),
        Happened happened => action.AddRangeBubble(bubbles(happened.outcomes)).Build(),
        Swapped { fighter: var fighter } => action.SetSwap(Swap.CreateBuilder().SetStageId(fighter.stage).SetUnitId(fighter.id)).Build(),
        Left left => action.AddRangeUnitRemoved(left.units).Build(),
        Followed followed => follow(followed),
        Summoned summoned => summon(summoned),
        Crossed crossed => action.SetSwitchStage(SwitchStage.CreateBuilder().SetUnitId(crossed.unit).SetStageId(crossed.stage).SetPosition(crossed.position)).Build(),
        PhaseBegun begun => action.SetPhase(PhaseUpdate.CreateBuilder().SetStageId(begun.stage).SetPhase(begun.phase)).Build(),
        Dawned dawned => action.SetEnvironment(dawned.environment).Build(),
        _ => throw new ArgumentException($"Nobody knows how to tell {step.GetType().Name}.")
    };

    /// <summary>
    /// A property that makes a new builder at each access, so no arm of tell() can inherit fields
    /// from another message.
    /// </summary>
    S_ACTION.Builder action => S_ACTION.CreateBuilder().SetBattleId(battleId);

    /// <param name="until">When somebody else decides, in the server's milliseconds; 0 for never.</param>
    public S_WAIT_INSTRACTION ask(int unit, long until = 0) => S_WAIT_INSTRACTION.CreateBuilder().SetBattleId(battleId).SetUnitId(unit).SetEndTimeMs(until).Build();

    /// <param name="viewer">The camp of a client, which finds its own monsters by their numbers; 0 for one that only watches.</param>
    public S_STAGE_BEGIN begin(RoundBegun round, int viewer = 0)
    {
        // Has to come before join(), because unit() takes the vitals from `known` and not from the
        // state it is given.
        meet(round.fighters);
        // Groups hold for one round. Without clearing, a fighter from an earlier round would go on
        // passing its HP to former twins. `known` and `places` are not cleared, just overwritten
        // by id.
        bodies.Clear();
        foreach (var body in bodiesOf(round))
            foreach (int id in body) bodies[id] = body;
        return join(round, viewer);
    }

    /// <summary>
    /// Overwrites what was known, so it belongs where the same message also shows these fighters in
    /// full; otherwise the clients' picture and `known` would drift apart.
    /// </summary>
    void meet(IEnumerable<FighterState> fighters)
    {
        foreach (var state in fighters) known[state.fighter.id] = state.vitals;
    }

    /// <summary>
    /// Fighters that share a body, as arrays of their ids. Groups of one are dropped: if 11 and 12
    /// share a body and 13 has its own, the result is the single array [11, 12].
    /// </summary>
    static IEnumerable<int[]> bodiesOf(RoundBegun round) =>
        round.fighters.GroupBy(static state => state.fighter.body, static state => state.fighter.id).Select(static body => body.ToArray()).Where(static body => body.Length > 1);

    /// <summary>
    /// The round for a client that comes late. It sees what the others have seen, since from now on it is told the same. But it begins
    /// the turn that is going on once more, and counts again what counts there.
    /// </summary>
    /// <param name="acting">Whose turn it is; 0 for nobody's.</param>
    public S_STAGE_BEGIN join(RoundBegun round, int viewer = 0, int acting = 0)
    {
        // The groups are flattened here into one list of ids, while begin() keeps them apart in
        // `bodies`. This method does not fill `bodies` or call meet(), so a latecomer does not
        // reset what the others have been told.
        var told = S_STAGE_BEGIN.CreateBuilder().SetBattleId(battleId).AddRangeBossBody(bodiesOf(round).SelectMany(static body => body));
        // One message carries all stages of the round, in rising order of their number.
        foreach (var group in round.fighters.GroupBy(static state => state.stage).OrderBy(static group => group.Key))
        {
            // The order in this chain matters. Both camps are built first and show the vitals as
            // `known` has them; the bubbles come after and move `known` on. The other way round,
            // units would already show the result and the bubbles would repeat it. A stage gets
            // just the outcomes of fighters that stand on it.
            var stage = Stage.CreateBuilder().SetStageId(group.Key).SetIndex(round.index).SetWave(round.wave).SetPhase(round.phase).SetEnvironment(round.environment)
                .SetCamp1(camp(1, users.first, group, viewer, acting)).SetCamp2(camp(2, users.second, group, viewer, acting))
                .AddRangeBubble(bubbles(round.outcomes.Where(outcome => group.Any(state => state.fighter.id == outcome.unit))));
            // A client that begins the running turn again counts it itself, so it is told one
            // less: in turn 5 with somebody acting it gets 4, with nobody acting 5. At turn 0
            // there is nothing to recover and the field stays unset.
            if (round.turn > 0) stage.SetRecoverTurnCount(acting == 0 ? round.turn : round.turn - 1);
            // Set on the one stage where the acting unit stands; with `acting` 0 no stage should
            // match.
            if (group.Any(state => state.fighter.id == acting)) stage.SetRecoverActionUnit(acting);
            told.AddStage(stage);
        }
        return told.Build();
    }

    Camp.Builder camp(int number, long user, IEnumerable<FighterState> stage, int viewer, int acting)
    {
        // A lookup gives an empty sequence for a missing key, so a camp without reserves, or with
        // nobody on this stage, needs no special case.
        var states = stage.Where(state => state.fighter.camp == number).ToLookup(static state => state.isReserve);
        var camp = Camp.CreateBuilder().SetCampId(number).SetUserId(user).AddRangeUnit(units(states[false], viewer, acting));
        // A reserve keeps its own position even when the others close their ranks, as it is not
        // counted among them. It does not begin a turn again, hence the false.
        foreach (var reserve in states[true]) camp.SetReserveUnit(unit(reserve, reserve.position, viewer, false));
        return camp;
    }

    S_ACTION follow(Followed followed)
    {
        // The newcomers must be in `known` before units() shows them and before bubbles() compares
        // their outcomes, both of which happen in the next statement.
        meet(followed.fighters);
        // The stage is taken from the first fighter, so the list must not be empty. Followers join
        // camp 2, and their units are built before the bubbles for the same reason as in join().
        return action.SetSpawn(Spawn.CreateBuilder().SetStageId(followed.fighters[0].stage).SetCampId(2).SetWave(followed.wave)
            .AddRangeUnit(units(followed.fighters)).AddRangeBubble(bubbles(followed.outcomes))).Build();
    }

    S_ACTION summon(Summoned summoned)
    {
        meet([summoned.fighter]);
        // The newcomer takes the place told for the one it replaces, so that one must have been
        // shown before. unit() then records the place for the newcomer too, which lets it be
        // replaced in its turn. Viewer 0 keeps its monster number out of the message.
        return action.SetSummon(Summon.CreateBuilder().SetStageId(summoned.fighter.stage).SetCampId(summoned.fighter.fighter.camp)
            .AddUnit(unit(summoned.fighter, places[summoned.insteadOf], 0, false))).Build();
    }

    /// <summary>
    /// Sorting comes first, so that closed ranks keep their order: positions 1, 3 and 4 become
    /// places 1, 2 and 3. With keepsPlaces they stay 1, 3 and 4.
    /// </summary>
    IEnumerable<Unit> units(IEnumerable<FighterState> camp, int viewer = 0, int acting = 0) =>
        camp.OrderBy(static state => state.position).Select((state, i) => unit(state, keepsPlaces ? state.position : i + 1, viewer, state.fighter.id == acting));

    /// <summary>
    /// Describes a fighter in full. With `beginsAgain`, effects that count at the start of a turn
    /// are told one turn longer, because the client will count them down once more: 2 turns left
    /// are told as 3 and end up as 2 again.
    /// </summary>
    Unit unit(FighterState state, int place, int viewer, bool beginsAgain)
    {
        // Vitals come from `known`, so a latecomer starts from what the others were last told and
        // the next differences fit both. Effects and moves are not kept here and come from the
        // state.
        var (fighter, vitals) = (state.fighter, known[state.fighter.id]);
        places[fighter.id] = place;
        // The monster number goes out just to the viewer whose camp the fighter is in; others get
        // 0. Place and origin position are both sent, since they differ when ranks are closed.
        var told = Unit.CreateBuilder().SetUnitId(fighter.id).SetMonsterId(fighter.camp == viewer ? fighter.monsterId : 0).SetPosition(place)
            .SetOriginCampId(fighter.camp).SetOriginPosition(state.position).SetType(fighter.type)
            .SetMonsterTemplate(vitals.template).SetStar(fighter.star).SetLevel(fighter.level)
            .SetHp(vitals.hp).SetMaxHp(fighter.maxHp).SetHpDestroyed(vitals.destroyed).SetShield(vitals.shield).SetSpShield(vitals.halfShield)
            .SetAtb10000(vitals.gauge).SetMaxAtb10000(vitals.fullGauge).SetPower(vitals.power)
            .SetIsDead(vitals.hp == 0).SetCantRevive(vitals.staysDown).SetUnselectable(vitals.isAway)
            .AddRangeBuff(state.effects.Select(change => info(change, beginsAgain && change.effect.row.countsAtStart ? 1 : 0)));
        // No stance is left out here, whereas update() does send a 0 when a stance ends, because
        // there it is a change.
        if (vitals.stance != 0) told.SetSpecialStance(vitals.stance);
        // A full posture of 0 marks a fighter without such a bar, and then neither value is sent.
        if (vitals.fullPosture != 0) told.SetPostureMax(vitals.fullPosture).SetPostureBar(vitals.posture);
        // Lent moves go into a list apart from the fighter's own. The discard is there because a
        // conditional expression cannot stand as a statement.
        foreach (var move in state.moves)
            _ = move.move.isLent ? told.AddExternalSpell(info(move)) : told.AddSpell(info(move));
        return told.Build();
    }

    /// <summary>
    /// `more` lengthens the told duration for a turn that is begun again; it is 0 wherever the
    /// effect is told as it is.
    /// </summary>
    static BuffInfo info(EffectChange change, int more = 0) =>
        BuffInfo.CreateBuilder().SetId(change.effect.id).SetType(change.effect.type).SetDuration(change.duration + more).SetHasExtra(change.hasExtra).Build();

    static SpellInfo info(MoveState state) => SpellInfo.CreateBuilder().SetNumber(state.move.number).SetTemplate(state.move.template).SetLevel(state.move.level)
        .SetMaxCooldown(state.move.maxCooldown).SetCooldown(state.cooldown).SetStackCount(state.stacks).Build();

    /// <summary>
    /// The parts are evaluated as written: what came before, the performances, what came after.
    /// bubbles() needs that order, since each part is compared with the state that the previous one
    /// left in `known`.
    /// </summary>
    Cast.Builder cast(Acted acted) => Cast.CreateBuilder().SetStageId(acted.stage).AddRangeBeginBubble(bubbles(acted.before))
        .AddRangeCastInfo([.. acted.performances.Select(performance => CastInfo.CreateBuilder().SetCasterId(performance.fighter.id).SetSpellId(performance.skill)
            .SetManualTarget(performance.target).AddRangeShoot(performance.shots.Select(shoot)).Build())])
        .AddRangeEndBubble(bubbles(acted.after));

    /// <summary>
    /// A target reached several times by one shot gets a single entry with its outcomes joined in
    /// order. Reached as 21, 22, 21, the shot yields two entries, and that for 21 holds the
    /// outcomes of both hits.
    /// </summary>
    CastShoot shoot(Shot shot)
    {
        var told = CastShoot.CreateBuilder().AddRangeAffect(shot.reached.GroupBy(static one => one.target, static one => one.outcomes)
            .Select(one => CastAffect.CreateBuilder().SetTargetId(one.Key).AddRangeBubble(bubbles(one.SelectMany(static outcomes => outcomes))).Build()));
        if (shot.isEcho) told.SetFlag(SHOOT_FLAG.SF_RUNE_ADDITIONAL);
        // Clients number the sides of a die from 0.
        if (shot.eyes > 0) told.SetDice(shot.eyes - 1);
        return told.Build();
    }

    /// <summary>Told at once and in this order, or what clients know would not fit.</summary>
    List<Bubble> bubbles(IEnumerable<Outcome> outcomes) => [.. outcomes.Select(bubble).OfType<Bubble>()];

    /// <summary>Null if there is nothing to tell.</summary>
    Bubble? bubble(Outcome outcome)
    {
        // Runs even when the outcome has no marks, because it also moves `known` on. Marks alone
        // are reason enough for a bubble: a dodge changes no vitals and still has to be seen.
        var state = update(outcome);
        if (state == null && outcome.marks.Count == 0) return null;
        var told = Bubble.CreateBuilder().SetUnitId(outcome.unit);
        if (state != null) told.SetUnitUpdate1(state);
        // Marks of one outcome gather in these three before anything is attached, since several
        // marks may add to the same part.
        var (more, changes, events) = (BubbleAdditional.CreateBuilder(), UnitUpdate2.CreateBuilder(), 0);
        foreach (var mark in outcome.marks) tell(mark, told, more, changes, ref events);
        if (events != 0) told.SetEvents(events);
        // Comparing with the default instance keeps empty parts out of the bubble; a part that is
        // set but empty would still count as present.
        if (!more.Build().Equals(BubbleAdditional.DefaultInstance)) told.SetAdditional(more);
        if (!changes.Build().Equals(UnitUpdate2.DefaultInstance)) told.SetUnitUpdate2(changes);
        return told.Build();
    }

    /// <summary>
    /// Sorts one mark into the parts of a bubble. Types that carry data have a case of their own;
    /// the rest are told by their kind alone.
    /// </summary>
    static void tell(Mark mark, Bubble.Builder told, BubbleAdditional.Builder more, UnitUpdate2.Builder changes, ref int events)
    {
        switch (mark)
        {
            case PointsMark points:
                tell(points, told, more);
                break;
            case EffectMark effect:
                // A gained effect is told twice: its type in the bubble itself, and its id and
                // duration among the updates. Lost or changed effects appear just among the
                // updates.
                if (mark.kind == MarkKind.gained) told.AddBuff(effect.change.effect.type);
                changes.AddBuffUpdate(update(effect));
                break;
            case SkillMark skill:
                tell(skill, told, more);
                break;
            case RestMark rest:
                changes.AddSpellUpdate(SpellUpdate.CreateBuilder().SetSpellNumber(rest.number).SetCooldown(rest.turns));
                break;
            case StackMark stack:
                changes.AddSpellUpdate(SpellUpdate.CreateBuilder().SetSpellNumber(stack.number).SetStackCount(stack.stacks));
                break;
            case ShapeMark shape:
                // The whole list of moves is sent, not the difference.
                changes.SetSpellReset(SpellReset.CreateBuilder().AddRangeSpell(shape.moves.Select(info)));
                break;
            case GoldMark found:
                more.SetKillLoot(KillLoot.CreateBuilder().SetGoldTotal(found.gold).SetGoldHeapCount(found.heaps));
                break;
            case ScrollMark found:
                more.SetKillLoot(KillLoot.CreateBuilder().SetMysticScroll(found.count));
                break;
            default:
                tell(mark.kind, told, more);
                break;
        }
        // Stands after the switch so that marks of any type can raise an event. The enum value is
        // the position of the bit, so a value of 3 sets 8, and it must stay below 32, where a
        // shift of an int wraps around. Equal events merge into one bit.
        if (eventOf(mark.kind) is { } bit) events |= 1 << (int)bit;
    }

    static void tell(PointsMark mark, Bubble.Builder told, BubbleAdditional.Builder more)
    {
        var (points, by) = (mark.points, mark.by);
        // Kinds that use Add may occur several times in one bubble and are listed one by one.
        // Those that use Set have a single field, so a later mark replaces an earlier one; struck,
        // critical and glancing share the same field.
        switch (mark.kind)
        {
            case MarkKind.burnt: told.AddDotDamage(DotDamage.CreateBuilder().SetDamage(points).SetCasterId(by)); break;
            case MarkKind.regrown: told.AddHotPoint(points); break;
            case MarkKind.struck: told.SetDamage(damage(DAMAGE_TYPE.DMG_NORMAL, mark)); break;
            case MarkKind.critical: told.SetDamage(damage(DAMAGE_TYPE.DMG_CRITICAL, mark)); break;
            case MarkKind.glancing: told.SetDamage(damage(DAMAGE_TYPE.DMG_GLANCING, mark)); break;
            case MarkKind.extra: told.AddSpellDamage(points); break;
            case MarkKind.guarded: told.AddGuardDamage(damage(DAMAGE_TYPE.DMG_NORMAL, mark)); break;
            case MarkKind.linked: told.AddShareAttackDamage(points); break;
            case MarkKind.healed: told.AddHealPoint(points); break;
            case MarkKind.drunk: told.AddLeechPoint(points); break;
            case MarkKind.exploded: more.AddBombDamage(BombDamage.CreateBuilder().SetDamage(points).SetCasterId(by)); break;
            case MarkKind.worn: more.SetGameplayDamage(points); break;
            case MarkKind.reflected: more.AddReflectDamage(ReflectDamage.CreateBuilder().SetDamage(points).SetCasterId(by)); break;
            case MarkKind.poisoned: more.SetDebuffPoisonHpDestroy(points); break;
            case MarkKind.scorched: more.SetDebuffBurnDamage(points); break;
            case MarkKind.frostbitten: more.SetDebuffFrostbiteDamage(points); break;
            default: throw new ArgumentException($"Clients have no points of the kind {mark.kind}.");
        }
    }

    static void tell(SkillMark mark, Bubble.Builder told, BubbleAdditional.Builder more)
    {
        // `template` names the skill in all three cases, while `by` is sent just for touched and
        // revived.
        switch (mark.kind)
        {
            case MarkKind.triggered: told.AddTriggerSpell(mark.template); break;
            case MarkKind.touched: told.AddTriggerEffect(EffectTrigger.CreateBuilder().SetCasterId(mark.by).SetSpellId(mark.template)); break;
            case MarkKind.revived: more.SetNeedPlay(NeedPlayTime.CreateBuilder().SetRevive(Revive.CreateBuilder().SetCasterId(mark.by).SetSpellId(mark.template))); break;
            default: throw new ArgumentException($"Clients have no skill for {mark.kind}.");
        }
    }

    static void tell(MarkKind kind, Bubble.Builder told, BubbleAdditional.Builder more)
    {
        // There is deliberately no throwing default: kinds that have nothing but an event, such as
        // dodged, come through here unmatched and get their bit from eventOf() afterwards.
        switch (kind)
        {
            case MarkKind.resisted: told.AddBuffResist(BUFF_RESIST.BR_RESISTED); break;
            case MarkKind.refused: told.AddBuffResist(BUFF_RESIST.BR_BUFF_PREVENTED); break;
            case MarkKind.immune: told.AddBuffResist(BUFF_RESIST.BR_IMMUNE); break;
            case MarkKind.hastened: told.AddAtb(true); break;
            case MarkKind.delayed: told.AddAtb(false); break;
            case MarkKind.died: more.SetNeedPlay(NeedPlayTime.CreateBuilder().SetDie(true)); break;
        }
    }

    static BuffUpdate.Builder update(EffectMark mark)
    {
        var (told, change) = (BuffUpdate.CreateBuilder(), mark.change);
        // A lost effect needs its id, a new one its full description, and a known one its id with
        // the values that can change. Lost is asked first, so it wins over isNew.
        return mark.kind == MarkKind.lost ? told.SetRemoveId(change.effect.id)
            : change.isNew ? told.SetNewBuff(info(change))
            : told.SetUpdateId(change.effect.id).SetUpdateDuration(change.duration).SetUpdateHasExtra(change.hasExtra);
    }

    static AttackDamage.Builder damage(DAMAGE_TYPE type, PointsMark mark)
    {
        var damage = AttackDamage.CreateBuilder().SetType(type).SetDamage(mark.points);
        // The flag is set just for piercing damage and is otherwise absent instead of false.
        return mark.isPiercing ? damage.SetIgnoreDefense(true) : damage;
    }

    /// <summary>
    /// Kinds that show as an event bit. Null means that the kind has none, which is the normal case
    /// for points, effects and skills.
    /// </summary>
    static BUBBLE_EVENT_TYPE? eventOf(MarkKind kind) => kind switch
    {
        MarkKind.buffsLost => BE_BUFF_REMOVE,
        MarkKind.debuffsLost => BE_DEBUFF_REMOVE,
        MarkKind.shielded => BE_SHIELD,
        MarkKind.untouchable => BE_INVINCIBLE,
        MarkKind.dodged => BE_EVADE,
        MarkKind.extraTurn => BE_GAIN_TURN,
        MarkKind.answers => BE_COUNTER,
        MarkKind.givesUp => BE_SUICIDE,
        MarkKind.healPrevented => BE_HEAL_PREVENTED,
        MarkKind.endured => BE_ENDURE,
        MarkKind.cooldownsRaised => BE_COOLDOWN_ADD,
        MarkKind.cooldownsLowered => BE_COOLDOWN_REMOVE,
        MarkKind.lengthened => BE_BUFF_DURATION_ADD,
        MarkKind.shortened => BE_BUFF_DURATION_REMOVE,
        MarkKind.staysDown => BE_CANT_REVIVE,
        MarkKind.escorted => BE_ESCORT,
        MarkKind.outright => BE_KILLED,
        MarkKind.stuck => BE_ENSNARED,
        MarkKind.stunRune => BE_RUNE_TRIGGER_STUN,
        MarkKind.answerRune => BE_RUNE_TRIGGER_COUNTER,
        MarkKind.echoRune => BE_RUNE_TRIGGER_EXTRA_HIT,
        MarkKind.cooldownRune => BE_RUNE_TRIGGER_REFRESH,
        _ => null
    };

    /// <summary>What is new about how it stands; null if nothing is.</summary>
    UnitUpdate1? update(Outcome outcome)
    {
        // `==` compares the vitals by value here, so an outcome that leaves them as they were
        // produces no update.
        var (before, now) = (known[outcome.unit], outcome.vitals);
        if (before == now) return null;
        known[outcome.unit] = now;
        // A hit on one twin changes the HP and shields that clients show for all of them. If 11
        // and 12 share a body and 11 falls to 500 HP, `known` gets 500 for 12 as well, and a later
        // outcome of 12 with 500 does not name it again. Gauge, power and the like stay each
        // twin's own. The unit itself is in the array too, which does no harm.
        foreach (int twin in bodies.GetValueOrDefault(outcome.unit, []))
            known[twin] = known[twin] with { hp = now.hp, shield = now.shield, halfShield = now.halfShield, destroyed = now.destroyed };
        var told = UnitUpdate1.CreateBuilder();
        // A field is set if it differs, even when its new value is 0 or false, so clients can tell
        // "now 0" from "unchanged". The full gauge and full posture have no line here; they are
        // told in unit().
        if (now.template != before.template) told.SetTemplate(now.template);
        if (now.hp != before.hp) told.SetCurHp(now.hp);
        if (now.destroyed != before.destroyed) told.SetHpDestroyed(now.destroyed);
        if (now.shield != before.shield) told.SetShield(now.shield);
        if (now.halfShield != before.halfShield) told.SetSpShield(now.halfShield);
        if (now.gauge != before.gauge) told.SetAtb10000(now.gauge);
        if (now.power != before.power) told.SetPower(now.power);
        if (now.stance != before.stance) told.SetSpecialStance(now.stance);
        if (now.posture != before.posture) told.SetPostureBar(now.posture);
        if (now.isAway != before.isAway) told.SetUnselectable(now.isAway);
        if (now.staysDown != before.staysDown) told.SetCantRevive(now.staysDown);
        return told.Build();
    }
}
