using commdef;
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
    readonly Dictionary<int, Vitals> known = [];

    public Message tell(BattleStep step) => step switch
    {
        RoundBegun begun => begin(begun),
        RoundEnded ended => S_STAGE_END.CreateBuilder().SetBattleId(battleId).SetStageId(ended.stage).SetWinnerCamp(ended.winner).Build(),
        Awaiting awaiting => ask(awaiting.unit),
        TurnBegun turn => action.SetTurnStart(TurnStart.CreateBuilder().SetUnitId(turn.unit).AddRangeBubble(bubbles(turn.outcomes))).Build(),
        TurnEnded turn => action.SetTurnEnd(TurnEnd.CreateBuilder().SetUnitId(turn.unit).SetActed(turn.acted).AddRangeBubble(bubbles(turn.outcomes))).Build(),
        Acted acted => action.SetCast(cast(acted)).Build(),
        Happened happened => action.AddRangeBubble(bubbles(happened.outcomes)).Build(),
        Swapped { fighter: var fighter } => action.SetSwap(Swap.CreateBuilder().SetStageId(fighter.stage).SetUnitId(fighter.id)).Build(),
        Left left => action.AddRangeUnitRemoved(left.units).Build(),
        Followed followed => follow(followed),
        Dawned dawned => action.SetEnvironment(dawned.environment).Build(),
        _ => throw new ArgumentException($"Nobody knows how to tell {step.GetType().Name}.")
    };

    S_ACTION.Builder action => S_ACTION.CreateBuilder().SetBattleId(battleId);

    /// <param name="until">When somebody else decides, in the server's milliseconds; 0 for never.</param>
    public S_WAIT_INSTRACTION ask(int unit, long until = 0) => S_WAIT_INSTRACTION.CreateBuilder().SetBattleId(battleId).SetUnitId(unit).SetEndTimeMs(until).Build();

    /// <param name="viewer">The camp of a client, which finds its own monsters by their numbers; 0 for one that only watches.</param>
    public S_STAGE_BEGIN begin(RoundBegun round, int viewer = 0)
    {
        foreach (var state in round.fighters) known[state.fighter.id] = state.vitals;
        return join(round, viewer);
    }

    /// <summary>
    /// The round for a client that comes late. It sees what the others have seen, since from now on it is told the same. But it begins
    /// the turn that is going on once more, and counts again what counts there.
    /// </summary>
    /// <param name="acting">Whose turn it is; 0 for nobody's.</param>
    public S_STAGE_BEGIN join(RoundBegun round, int viewer = 0, int acting = 0)
    {
        var told = S_STAGE_BEGIN.CreateBuilder().SetBattleId(battleId)
            .AddRangeBossBody(round.fighters.GroupBy(static state => state.fighter.body).Where(static body => body.Count() > 1)
                .SelectMany(static body => body.Select(static state => state.fighter.id)));
        foreach (var group in round.fighters.GroupBy(static state => state.fighter.stage).OrderBy(static group => group.Key))
        {
            var stage = Stage.CreateBuilder().SetStageId(group.Key).SetIndex(round.index).SetWave(round.wave).SetEnvironment(round.environment)
                .SetCamp1(camp(1, users.first, group, viewer, acting)).SetCamp2(camp(2, users.second, group, viewer, acting));
            if (round.turn > 0) stage.SetRecoverTurnCount(acting == 0 ? round.turn : round.turn - 1);
            if (group.Any(state => state.fighter.id == acting)) stage.SetRecoverActionUnit(acting);
            told.AddStage(stage);
        }
        return told.Build();
    }

    Camp.Builder camp(int number, long user, IEnumerable<FighterState> stage, int viewer, int acting)
    {
        var states = stage.Where(state => state.fighter.camp == number).ToLookup(static state => state.isReserve);
        var camp = Camp.CreateBuilder().SetCampId(number).SetUserId(user).AddRangeUnit(units(states[false], viewer, acting));
        foreach (var reserve in states[true]) camp.SetReserveUnit(unit(reserve, reserve.position, viewer, false));
        return camp;
    }

    S_ACTION follow(Followed followed)
    {
        foreach (var state in followed.fighters) known[state.fighter.id] = state.vitals;
        return action.SetSpawn(Spawn.CreateBuilder().SetStageId(followed.fighters[0].fighter.stage).SetCampId(2).SetWave(followed.wave)
            .AddRangeUnit(units(followed.fighters))).Build();
    }

    IEnumerable<Unit> units(IEnumerable<FighterState> camp, int viewer = 0, int acting = 0) =>
        camp.OrderBy(static state => state.position).Select((state, i) => unit(state, keepsPlaces ? state.position : i + 1, viewer, state.fighter.id == acting));

    Unit unit(FighterState state, int place, int viewer, bool beginsAgain)
    {
        var (fighter, vitals) = (state.fighter, known[state.fighter.id]);
        var told = Unit.CreateBuilder().SetUnitId(fighter.id).SetMonsterId(fighter.camp == viewer ? fighter.monsterId : 0).SetPosition(place)
            .SetOriginCampId(fighter.camp).SetOriginPosition(state.position).SetType(fighter.type)
            .SetMonsterTemplate(fighter.template.id).SetStar(fighter.star).SetLevel(fighter.level)
            .SetHp(vitals.hp).SetMaxHp(fighter.maxHp).SetShield(vitals.shield).SetAtb10000(vitals.gauge).SetMaxAtb10000(vitals.fullGauge)
            .AddRangeBuff(state.effects.Select(change => info(beginsAgain && change.effect.countsAtStart ? change with { duration = change.duration + 1 } : change)));
        if (vitals.stance != 0) told.SetSpecialStance(vitals.stance);
        if (vitals.fullPosture != 0) told.SetPostureMax(vitals.fullPosture).SetPostureBar(vitals.posture);
        foreach (var (move, cooldown) in fighter.moves.Zip(state.cooldowns))
        {
            var spell = SpellInfo.CreateBuilder().SetNumber(move.number).SetTemplate(move.template).SetLevel(move.level).SetMaxCooldown(move.maxCooldown)
                .SetCooldown(cooldown);
            _ = move.isLent ? told.AddExternalSpell(spell) : told.AddSpell(spell);
        }
        return told.Build();
    }

    static BuffInfo info(EffectChange change) =>
        BuffInfo.CreateBuilder().SetId(change.effect.id).SetType(change.effect.type).SetDuration(change.duration).SetHasExtra(change.hasExtra).Build();

    Cast.Builder cast(Acted acted) => Cast.CreateBuilder().SetStageId(acted.fighter.stage).AddCastInfo(CastInfo.CreateBuilder()
        .SetCasterId(acted.fighter.id).SetSpellId(acted.skill).SetManualTarget(acted.target)
        .AddRangeShoot(acted.hits.Select(hit => CastShoot.CreateBuilder().AddRangeAffect(hit.GroupBy(static outcome => outcome.unit)
            .Select(group => CastAffect.CreateBuilder().SetTargetId(group.Key).AddRangeBubble(bubbles(group)).Build())).Build())));

    IEnumerable<Bubble> bubbles(IEnumerable<Outcome> outcomes) => outcomes.Select(bubble).OfType<Bubble>();

    /// <summary>Null if there is nothing to tell.</summary>
    Bubble? bubble(Outcome outcome)
    {
        var told = Bubble.CreateBuilder().SetUnitId(outcome.unit);
        if (outcome.hit is var (damage, kind)) told.SetDamage(AttackDamage.CreateBuilder().SetType(kind switch
        {
            HitKind.critical => DAMAGE_TYPE.DMG_CRITICAL,
            HitKind.glancing => DAMAGE_TYPE.DMG_GLANCING,
            _ => DAMAGE_TYPE.DMG_NORMAL
        }).SetDamage(damage));
        if (outcome.burn is var (burnt, caster)) told.AddDotDamage(DotDamage.CreateBuilder().SetDamage(burnt).SetCasterId(caster));
        if (outcome.heal > 0) told.AddHealPoint(outcome.heal);
        if (outcome.regrowth > 0) told.AddHotPoint(outcome.regrowth);
        if (outcome.withstood is { } reason) told.AddBuffResist(reason == Withstood.immune ? BUFF_RESIST.BR_IMMUNE : BUFF_RESIST.BR_RESISTED);
        if (outcome.gaugeRose is { } rose) told.AddAtb(rose);
        if (outcome.died) told.SetAdditional(BubbleAdditional.CreateBuilder().SetNeedPlay(NeedPlayTime.CreateBuilder().SetDie(true)));
        if (events(outcome.remarks) is not 0 and var bits) told.SetEvents(bits);
        foreach (var change in outcome.changes) if (!change.isGone) told.AddBuff(change.effect.type);
        tellState(told, outcome);
        tellChanges(told, outcome);
        var whole = told.Build();
        return whole.Equals(Bubble.CreateBuilder().SetUnitId(outcome.unit).Build()) ? null : whole;
    }

    void tellState(Bubble.Builder told, Outcome outcome)
    {
        var (before, now) = (known[outcome.unit], outcome.vitals);
        if (before == now) return;
        known[outcome.unit] = now;
        var update = UnitUpdate1.CreateBuilder();
        if (now.hp != before.hp) update.SetCurHp(now.hp);
        if (now.shield != before.shield) update.SetShield(now.shield);
        if (now.gauge != before.gauge) update.SetAtb10000(now.gauge);
        if (now.stance != before.stance) update.SetSpecialStance(now.stance);
        if (now.posture != before.posture) update.SetPostureBar(now.posture);
        told.SetUnitUpdate1(update);
    }

    static void tellChanges(Bubble.Builder told, Outcome outcome)
    {
        if (outcome.changes.Count == 0 && outcome.recovery == null) return;
        var update = UnitUpdate2.CreateBuilder();
        foreach (var change in outcome.changes)
            update.AddBuffUpdate(change.isNew ? BuffUpdate.CreateBuilder().SetNewBuff(info(change))
                : change.isGone ? BuffUpdate.CreateBuilder().SetRemoveId(change.effect.id)
                : BuffUpdate.CreateBuilder().SetUpdateId(change.effect.id).SetUpdateDuration(change.duration).SetUpdateHasExtra(change.hasExtra));
        if (outcome.recovery is var (number, cooldown)) update.AddSpellUpdate(SpellUpdate.CreateBuilder().SetSpellNumber(number).SetCooldown(cooldown));
        told.SetUnitUpdate2(update);
    }

    static int events(Remark remarks) =>
        bit(remarks, Remark.shielded, BE_SHIELD) | bit(remarks, Remark.untouchable, BE_INVINCIBLE) | bit(remarks, Remark.healPrevented, BE_HEAL_PREVENTED)
        | bit(remarks, Remark.buffRemoved, BE_BUFF_REMOVE) | bit(remarks, Remark.debuffRemoved, BE_DEBUFF_REMOVE);

    static int bit(Remark remarks, Remark remark, BUBBLE_EVENT_TYPE number) => remarks.HasFlag(remark) ? 1 << (int)number : 0;
}
