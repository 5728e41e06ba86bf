using commdef;
using dbc;

namespace server.battle.deeds;

/// <summary>One row of a skill, as it meets one fighter.</summary>
/// <param name="share">How much of its strength it has, in percent.</param>
sealed class Deed(Ground ground, Fighter caster, Move move, SkillEffect row, Fighter target, int share = 100)
{
    const int hundred = 100;

    public Ground ground { get; } = ground;
    public Fighter caster { get; } = caster;
    public Move move { get; } = move;
    public Fighter target { get; } = target;
    public Finesse finesse { get; } = Finesse.of(row);

    /// <summary>It happens by itself, because of this one and what was done to it.</summary>
    public Fighter? about { get; init; }
    public int points { get; init; }

    /// <param name="skillCount">Tells the skills of a battle apart.</param>
    public void happen(int skillCount = 0)
    {
        if (row.action == SPELL_ACTION.SA_ATTACK)
        {
            var blow = new Blow(ground, caster, target, finesse, share, skillCount);
            blow.land(row, move);
            if (blow.escape == MarkKind.dodged) return;
        }
        else if (row.action == SPELL_ACTION.SA_HEAL) ground.heal(target, raise(SPELL_LEVELUP_EFFECT.SLE_HEAL_BONUS_RATE100, Formulas.value(row, caster, target)));
        foreach (var extra in row.extraEffects)
        {
            if (!Deeds.isDeed(extra) || isVain(extra.effect) || isDrink(extra)) continue;
            if (!ground.chance(extra.ratePct + move.bonus(SPELL_LEVELUP_EFFECT.SLE_EFFECT_TRIGGER_RATE100))) continue;
            if (about != null) announce(extra.effect);
            Deeds.all[extra.effect](this, extra);
        }
    }

    /// <summary>In a blow, healing is not for whoever is hit.</summary>
    bool isDrink(SkillExtraEffect extra) => row.action == SPELL_ACTION.SA_ATTACK && extra.effect == SPELL_EFFECT.SE_HEAL;

    /// <summary>What a blow gives to whoever has struck it, once all have fallen.</summary>
    public void drink()
    {
        foreach (var extra in row.extraEffects)
            if (isDrink(extra)) Deeds.all[extra.effect](this, extra);
    }

    bool isVain(SPELL_EFFECT effect) => !target.alive && effect is not SPELL_EFFECT.SE_RESURRECT and not SPELL_EFFECT.SE_APPOINTED_SUMMON;

    /// <summary>Says which passive skill it is. What gathers has words of its own.</summary>
    void announce(SPELL_EFFECT effect)
    {
        if (effect is SPELL_EFFECT.SE_ADD_STACK or SPELL_EFFECT.SE_CHANGE_POWER) return;
        if (target == caster || effect == SPELL_EFFECT.SE_COUNTER) ground.say(caster, new SkillMark(MarkKind.triggered, move.template));
        else ground.say(target, new SkillMark(MarkKind.touched, move.template, caster.id));
    }

    /// <summary>What the levels of the skill add.</summary>
    public int raise(SPELL_LEVELUP_EFFECT by, double value) => (int)(value * share / hundred * (hundred + move.bonus(by)) / hundred);

    /// <summary>A part of the HP of whoever does it.</summary>
    public double ofCaster(int percent) => caster.body.whole * (double)percent / hundred;
}
