using commdef;
using pb_battle;
using protocol;
using server.battle;
using static pb_battle.BUBBLE_EVENT_TYPE;

namespace server.modules.battles;

/// <summary>
/// Tells a client what happens in a battle. It knows what the client knows of each fighter, and names only what differs. An
/// action carries one event each: of several the client plays the first and forgets the rest.
/// </summary>
sealed class Reporter(int battleId, long userId)
{
    /// <summary>All waves are fought on one stage.</summary>
    const int stage = 1;

    readonly Dictionary<int, (int hp, int shield, int gauge)> known = [];

    public Message tell(BattleStep step) => step switch
    {
        WaveBegun begun => begin(begun, false),
        WaveEnded ended => S_STAGE_END.CreateBuilder().SetBattleId(battleId).SetStageId(stage).SetWinnerCamp(ended.winner).Build(),
        Awaiting awaiting => S_WAIT_INSTRACTION.CreateBuilder().SetBattleId(battleId).SetUnitId(awaiting.unit).SetEndTimeMs(0).Build(),
        TurnBegun turn => action.SetTurnStart(TurnStart.CreateBuilder().SetUnitId(turn.unit).AddRangeBubble(turn.outcomes.Select(bubble).OfType<Bubble>())).Build(),
        TurnEnded turn => action.SetTurnEnd(TurnEnd.CreateBuilder().SetUnitId(turn.unit).SetActed(turn.acted).AddRangeBubble(turn.outcomes.Select(bubble).OfType<Bubble>())).Build(),
        Acted acted => action.SetCast(cast(acted)).Build(),
        _ => throw new ArgumentException($"Nobody knows how to tell {step.GetType().Name}.")
    };

    S_ACTION.Builder action => S_ACTION.CreateBuilder().SetBattleId(battleId);

    /// <param name="goesOn">The client comes back to a battle that it has lost from sight.</param>
    public S_STAGE_BEGIN begin(WaveBegun wave, bool goesOn, int turns = 0, int acting = 0)
    {
        var told = Stage.CreateBuilder().SetStageId(stage).SetIndex(wave.wave).SetWave(wave.wave + 1)
            .SetCamp1(Camp.CreateBuilder().SetCampId(1).SetUserId(userId).AddRangeUnit(living(wave.own)))
            .SetCamp2(Camp.CreateBuilder().SetCampId(2).SetUserId(0).AddRangeUnit(living(wave.others)));
        if (goesOn) told.SetRecoverTurnCount(turns);
        if (acting != 0) told.SetRecoverActionUnit(acting);
        return S_STAGE_BEGIN.CreateBuilder().SetBattleId(battleId).AddStage(told).Build();
    }

    /// <summary>Those who are left close their ranks, for the client makes room for just as many.</summary>
    IEnumerable<Unit> living(IEnumerable<FighterState> camp) => camp.Where(static state => state.hp > 0).Select((state, i) => unit(state, i + 1));

    Unit unit(FighterState state, int place)
    {
        var fighter = state.fighter;
        known[fighter.id] = (state.hp, state.shield, state.gauge);
        return Unit.CreateBuilder().SetUnitId(fighter.id).SetMonsterId(fighter.monsterId).SetPosition(place)
            .SetOriginCampId(fighter.camp).SetOriginPosition(fighter.position).SetType(fighter.type)
            .SetMonsterTemplate(fighter.template.id).SetStar(fighter.star).SetLevel(fighter.level)
            .SetHp(state.hp).SetMaxHp(fighter.maxHp).SetShield(state.shield).SetAtb10000(state.gauge)
            .AddRangeSpell(fighter.moves.Zip(state.cooldowns, static (move, cooldown) => SpellInfo.CreateBuilder().SetNumber(move.number).SetTemplate(move.template)
                .SetLevel(move.level).SetMaxCooldown(move.maxCooldown).SetCooldown(cooldown).Build()))
            .AddRangeBuff(state.effects.Select(info)).Build();
    }

    static BuffInfo info(EffectChange change) =>
        BuffInfo.CreateBuilder().SetId(change.effect.id).SetType(change.effect.type).SetDuration(change.duration).SetHasExtra(change.hasExtra).Build();

    Cast.Builder cast(Acted acted) => Cast.CreateBuilder().SetStageId(stage).AddCastInfo(CastInfo.CreateBuilder()
        .SetCasterId(acted.unit).SetSpellId(acted.skill).SetManualTarget(acted.target)
        .AddRangeShoot(acted.hits.Select(hit => CastShoot.CreateBuilder().AddRangeAffect(hit.GroupBy(static outcome => outcome.unit)
            .Select(group => CastAffect.CreateBuilder().SetTargetId(group.Key).AddRangeBubble(group.Select(bubble).OfType<Bubble>()).Build())).Build())));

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
        var (before, now) = (known[outcome.unit], (outcome.hp, outcome.shield, outcome.gauge));
        if (before == now) return;
        known[outcome.unit] = now;
        var update = UnitUpdate1.CreateBuilder();
        if (now.hp != before.hp) update.SetCurHp(now.hp);
        if (now.shield != before.shield) update.SetShield(now.shield);
        if (now.gauge != before.gauge) update.SetAtb10000(now.gauge);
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
