using commdef;
using dbc;

namespace tests;

public class SkillTagsTest
{
    static SkillTemplate skill(SPELL_ACTION action, SPELL_VALUE_TYPE value, params (SPELL_EFFECT effect, int sub, int param)[] extras)
    {
        SkillEffect effect = new()
        {
            action = action,
            valueType = value,
            extraEffects = [.. extras.Select(extra => new SkillExtraEffect { effect = extra.effect, subEffect = extra.sub, param1 = extra.param })]
        };
        return new() { effects = [effect, effect] };
    }

    [Fact]
    public void shows_each_modifier_where_it_occurs()
    {
        var hit = skill(SPELL_ACTION.SA_ATTACK, SPELL_VALUE_TYPE.SV_DEFENSE,
            (SPELL_EFFECT.SE_EMBELLISH, (int)SPSUB_EMBELLISH.SUBEMB_IGNORE_DEFENSE_BY_TARGET_LOST_HP, 0));
        ATTACK_MODIFIER[] each = [ATTACK_MODIFIER.SCALE_BY_DEFENSE, ATTACK_MODIFIER.IGNORE_DEF, ATTACK_MODIFIER.TARGET_HP_WORSE_DMG];
        Assert.Equal([.. each, .. each], MonsterHelper.getAttackModifiers(hit));
    }

    [Fact]
    public void shows_effects_as_players_know_them()
    {
        var heal = skill(SPELL_ACTION.SA_HEAL, SPELL_VALUE_TYPE.SV_NONE,
            (SPELL_EFFECT.SE_CHANGE_BAR, (int)SPSUB_CHANGE_BAR.SUBCB_SET_ATB, 0), (SPELL_EFFECT.SE_ATTACK, 0, 0));
        SPELL_EFFECT[] each = [SPELL_EFFECT.SE_HEAL, SPELL_EFFECT.SE_REMOVE_HP];
        Assert.Equal([.. each, .. each], MonsterHelper.getSkillEffects(heal));
    }

    [Fact]
    public void lists_a_buff_once()
    {
        DBC.buffGroups = new() { [9] = new() { buffs = [BUFF_TYPE.BUFF_NONE, BUFF_TYPE.BUFF_SHIELD, BUFF_TYPE.BUFF_HOT] } };
        var help = skill(SPELL_ACTION.SA_NONE, SPELL_VALUE_TYPE.SV_NONE,
            (SPELL_EFFECT.SE_APPLY_SHIELD, 0, 0),
            (SPELL_EFFECT.SE_APPLY_BUFF, (int)SPSUB_APPLY_BUFF.SUBAB_APPLY_NOT_EXISTS_IN_EFFECT_BUFF_SEQUENCE, 9));
        Assert.Equal([BUFF_TYPE.BUFF_SHIELD, BUFF_TYPE.BUFF_HOT], MonsterHelper.getSkillBuffs(help));
    }
}
