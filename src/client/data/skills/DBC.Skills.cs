/*
 * Keeps the tables of skills, buffs and battle rules, and links them once they are loaded.
 * _createSkillEffect hands each skill its effects, _createSkillLabelSituations groups situations
 * by label, and _createBuffAlias fills buffNames, from which nameBuffs puts coloured names into
 * texts. Until _createBuffAlias has run, nameBuffs finds nothing to replace.
 */
using client.data;
using commdef;
using dbc;
using key = dbc.key;

public static partial class DBC
{
    [Table(DBCFiles.SKILL_TEMPLATE, key.SKILL_TEMPLATE.ID)]
    public static Dictionary<int, SkillTemplate> skills = [];
    [Table(DBCFiles.SKILL_FORMULA, key.SKILL_FORMULA.TYPE)]
    public static Dictionary<SPELL_VALUE_TYPE, SkillFormula> skillFormulas = [];
    /// <summary>
    /// The outer dictionary goes by skill and the inner one by monster, in the order in which the
    /// attribute names the keys.
    /// </summary>
    [Table(DBCFiles.SKILL_EFX_REPLACE, key.SKILL_EFX_REPLACE.SKILL_ID, key.SKILL_EFX_REPLACE.MONSTER_ID)]
    public static Dictionary<int, Dictionary<int, SkillEfxReplace>> skillEfxReplacements = [];
    [Table(DBCFiles.SKILL_RESOURCE, key.SKILL_RESOURCE.ID)]
    public static Dictionary<int, SkillResource> skillResources = [];
    [Table(DBCFiles.SKILL_EFFECT, key.SKILL_EFFECT.SKILL_ID)]
    public static Dictionary<int, List<SkillEffect>> skillEffects = [];
    /// <summary>Only whoever fights a battle asks for them.</summary>
    [Table(DBCFiles.SKILL_TRIGGER, key.SKILL_TRIGGER.SKILL_ID)]
    public static Dictionary<int, List<SkillTrigger>> skillTriggers = [];
    [Table(DBCFiles.SKILL_LEADER, key.SKILL_LEADER.ID)]
    public static Dictionary<int, SkillLeader> skillLeaders = [];
    [Table(DBCFiles.SKILL_LEVELUP, key.SKILL_LEVELUP.TYPE)]
    public static Dictionary<SPELL_LEVELUP_EFFECT, SkillLevelup> skillLevelups = [];
    [Table(DBCFiles.AI_SITUATION, key.AI_SITUATION.ID)]
    public static Dictionary<int, SkillSituation> skillSituations = [];
    [Table(DBCFiles.BUFF_TEMPLATE, key.BUFF_TEMPLATE.ID)]
    public static Dictionary<BUFF_TYPE, BuffTemplate> buffs = [];
    [Table(DBCFiles.BUFF_GROUP, key.BUFF_GROUP.ID)]
    public static Dictionary<int, BuffGroup> buffGroups = [];
    [Table(DBCFiles.BUBBLE_TEMPLATE, key.BUBBLE_TEMPLATE.ID)]
    public static Dictionary<int, BubbleTemplate> bubbles = [];
    [Table(DBCFiles.ATTACK_ORDER, key.ATTACK_ORDER.BATTLE_TYPE)]
    public static Dictionary<BATTLE_TYPE, AttackOrder> attackOrders = [];
    [Table(DBCFiles.CAMP_MODIFIER, key.CAMP_MODIFIER.ID)]
    public static Dictionary<int, CampModifier> campModifiers = [];

    public static Dictionary<SPELL_LABEL, List<SkillSituation>> skillLabelSituations = [];
    /// <summary>The icon of each buff in braces, and the coloured name that replaces it in descriptions.</summary>
    public static Dictionary<string, string> buffNames = [];

    internal static string nameBuffs(string? text)
    {
        // Null becomes an empty text, and a text without a brace is spared the walk through all
        // buffs.
        if (string.IsNullOrEmpty(text) || !text.Contains('{'))
            return text ?? "";
        // The inserted names bring marks in braces of their own, such as {buff} and {end}. An icon
        // must not be called by one of these words, or a later round would replace the mark.
        foreach (var (alias, name) in buffNames)
            text = text.Replace(alias, name);
        return text;
    }

    static void _createSkillEffect()
    {
        // A skill without rows in skillEffects gets an empty collection and not null.
        foreach (var skill in skills.Values)
            skill.effects = [.. skillEffects.GetValueOrDefault(skill.id) ?? []];
    }

    static void _createSkillLabelSituations()
    {
        // Starts anew, as a second run would otherwise add each situation again.
        skillLabelSituations = [];
        foreach (var situation in skillSituations.Values)
            groupOf(skillLabelSituations, situation.label).Add(situation);
    }

    static void _createBuffAlias()
    {
        buffNames = [];
        // Names and brackets depend on the language, so the map has to be built again when that
        // changes. For icon x and name Haste in BFC_BUFF, the key is {x} and the value is {buff},
        // the name in angle brackets, then {end}; Arabic takes square brackets.
        var (open, close) = _lang == LANGUAGE_TYPE.LANG_AR ? ('[', ']') : ('<', '>');
        foreach (var buff in buffs.Values)
        {
            var color = buff.category switch
            {
                BUFF_CATEGORY.BFC_SPECIAL => "spbuff",
                BUFF_CATEGORY.BFC_BUFF => "buff",
                BUFF_CATEGORY.BFC_DEBUFF => "debuff",
                _ => null
            };
            // A buff of another category gets no entry, so its alias stays in texts as it is.
            if (color != null)
                buffNames[buff.alias] = $"{{{color}}}{open}{buff.name}{close}{{end}}";
        }
    }
}
