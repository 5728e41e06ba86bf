using commdef;
using dbc;
using server.battle.deeds;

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
    /// <summary>What has gathered on it.</summary>
    public int stacks;
    public int maxCooldown => row.cooldown - bonus(SPELL_LEVELUP_EFFECT.SLE_DECREASE_COOLDOWN);
    public bool ready => cooldown == 0 && !row.isPassive;

    /// <summary>What its levels have brought so far, in percent or turns.</summary>
    public int bonus(SPELL_LEVELUP_EFFECT type) =>
        row.levelFixes.Where(fix => fix.type == type && fix.level <= level).Sum(static fix => DBC.skillLevelups[fix.type].param);

    /// <summary>What it does when somebody uses it. The other rows wait for their occasion.</summary>
    public IReadOnlyList<SkillEffect> deeds { get; } = [.. DBC.skills[template].effects.Where(static effect => effect.isActive)];

    /// <summary>What it does for its owner all the time, once or for each stack.</summary>
    public List<(SkillExtraEffect extra, bool byStack)> enhancements { get; } = [.. DBC.skills[template].effects.SelectMany(static effect => effect.extraEffects)
        .Where(static extra => extra.effect == SPELL_EFFECT.SE_PASSIVE_ENHANCE).Select(static extra => (extra, (SPSUB_ENHANCE)extra.subEffect == SPSUB_ENHANCE.SUBENH_ATTACK_BY_STACK))];

    /// <summary>When it speaks up by itself.</summary>
    public IReadOnlyList<SkillTrigger> triggers { get; } = DBC.skillTriggers.GetValueOrDefault(template) ?? [];

    /// <summary>What such a moment sets off: the first the first row, and the last all that are left.</summary>
    public IEnumerable<SkillEffect> rowsOf(int trigger) => row.effects.Skip(trigger).Take(trigger == triggers.Count - 1 ? row.effects.Length : 1);

    /// <summary>Whom the player has to choose for it; nothing if there is no choice.</summary>
    public SPELL_TARGET choice => deeds.Select(static effect => effect.target).FirstOrDefault(static target => Aims.all[target].isChosen);

    public bool attacks => deeds.Any(static effect => effect.action == SPELL_ACTION.SA_ATTACK);
}
