using commdef;
using dbc;

namespace server.battle;

/// <summary>A skill of one fighter.</summary>
/// <param name="number">Its place, from 1; lent ones come after a gap.</param>
sealed class Move(int number, int template, int level)
{
    public int number { get; } = number;
    public int template { get; } = template;
    public int level { get; } = level;
    public SkillTemplate row { get; } = DBC.skills[template];
    /// <summary>It has it for this battle only.</summary>
    public bool isLent { get; init; }

    /// <summary>In turns of the fighter; 0 when it is ready.</summary>
    public int cooldown;
    public int maxCooldown => row.cooldown - bonus(SPELL_LEVELUP_EFFECT.SLE_DECREASE_COOLDOWN);
    public bool ready => cooldown == 0 && !row.isPassive;

    /// <summary>What its levels have brought so far, in percent or turns.</summary>
    public int bonus(SPELL_LEVELUP_EFFECT type) =>
        row.levelFixes.Where(fix => fix.type == type && fix.level <= level).Sum(static fix => DBC.skillLevelups[fix.type].param);

    /// <summary>Whom the player has to choose for it; nothing if there is no choice.</summary>
    public SPELL_TARGET choice =>
        row.effects.Select(static effect => effect.target).FirstOrDefault(static target => target is SPELL_TARGET.ST_ENEMY or SPELL_TARGET.ST_ALLY);

    /// <summary>Of use only to somebody who is hurt.</summary>
    public bool heals => row.effects.All(static effect => effect.action == SPELL_ACTION.SA_HEAL || effect.action == SPELL_ACTION.SA_NONE
        && effect.extraEffects.All(static extra => (extra.effect, extra.param1) is (SPELL_EFFECT.SE_NONE, _) or (SPELL_EFFECT.SE_APPLY_BUFF, (int)BUFF_TYPE.BUFF_HOT)));
}
