/*
 * Fills the placeholders of template.description with the skill's values and keeps the finished
 * texts. The properties go through updated(), which rebuilds all of them together when dirty is
 * set. Code that changes the level or another input must therefore set dirty, or the old texts
 * stay.
 */
using System.Globalization;

namespace runtime.monster;

/// <summary>
/// Descriptions with the numbers of the level. The full one also tells what the last level brings, the flat one does not;
/// both mark what training has improved.
/// </summary>
public sealed partial class Skill
{
    const string upgradeColor = "{olive}";

    bool dirty = true;
    /// <summary>
    /// Names for the places {a1}, {a2} and so on, in order; when null, the loop that fills them
    /// doesn't run.
    /// </summary>
    string[]? skillGroupRef;
    int _cooldown;
    string _description, _modDescription, _flatDescription, _cooldownDesc, _flatCooldownDesc;

    public int cooldown => updated()._cooldown;
    public string description => updated()._description;
    /// <summary>With plain numbers.</summary>
    public string modDescription => updated()._modDescription;
    public string flatDescription => updated()._flatDescription;
    public string cooldownDesc => updated()._cooldownDesc;
    public string flatCooldownDesc => updated()._flatCooldownDesc;

    Skill updated()
    {
        if (dirty) checkLevelAndPrefix();
        return this;
    }

    void checkLevelAndPrefix()
    {
        dirty = false;
        SkillValues first = getValuesByLevel(1), now = getValuesByLevel(level), last = getValuesByLevel(template.maxLevel);
        // Each rebuild starts from the template, because the places are already gone from the
        // finished texts.
        _description = _modDescription = _flatDescription = template.description;
        fillIn("{p}", first.rate, now.rate, last.rate, percent);
        fillIn("{d}", first.damage, now.damage, last.damage, percent);
        fillIn("{h}", first.heal, now.heal, last.heal, percent);
        fillIn("{s}", first.shield, now.shield, last.shield, percent);
        fillIn("{l}", first.levelShield, now.levelShield, last.levelShield, static value => value.ToString(CultureInfo.InvariantCulture), "F0");
        for (int i = 0; i < skillGroupRef?.Length; i++) replace($"{{a{i + 1}}}", named(skillGroupRef[i]));
        if (monsterSkill?.monster.stance is { } stance)
        {
            replace("{f0}", named(stance.originName));
            replace("{f1}", named(stance.stanceName));
        }
        // The prefix is applied to all three cooldowns, so that the comparisons show only what
        // levels change.
        describeCooldown(applyPrefixCd(first.cooldown), applyPrefixCd(now.cooldown), applyPrefixCd(last.cooldown));
    }

    static string percent(float value) => strutil.percentize(value, true, false);
    static string improved(string text) => $"{upgradeColor}{text}{{end}}";
    static string named(string name) => $"{{orange}}[{name}]{{end}}";

    /// <summary>
    /// With first 1, now 1.2 and last 1.5, the flat text shows 1.2 in the upgrade colour, while the
    /// full text shows 1.2 uncoloured and then 1.5 coloured in brackets. At the last level both use
    /// the flat form. A given plain format affects modDescription alone.
    /// </summary>
    void fillIn(string place, float first, float now, float last, Func<float, string> write, string? plain = null)
    {
        if (!template.description.Contains(place)) return;
        string text = write(strutil.precision(now, 1)), flat = now > first ? improved(text) : text;
        _modDescription = _modDescription.Replace(place, plain == null ? text : now.ToString(plain, CultureInfo.InvariantCulture));
        _flatDescription = _flatDescription.Replace(place, flat);
        _description = _description.Replace(place, now < last ? write(now) + improved($"({write(strutil.precision(last, 1))})") : flat);
    }

    void replace(string place, string text)
    {
        _description = _description.Replace(place, text);
        _modDescription = _modDescription.Replace(place, text);
        _flatDescription = _flatDescription.Replace(place, text);
    }

    /// <summary>A skill that is ready every turn has none.</summary>
    void describeCooldown(int first, int now, int last)
    {
        // Cleared before the early return, so that values from an earlier rebuild don't survive
        // it.
        _cooldown = 0;
        _cooldownDesc = "";
        _flatCooldownDesc = "";
        if (last < 2) return;
        // Fewer turns are better, so the comparisons run opposite to fillIn: with 5, 4 and 3 the
        // flat text marks 4, and the full one shows 4 followed by a marked (3).
        string flat = now < first ? improved($"{now}") : $"{now}";
        _cooldown = now;
        _flatCooldownDesc = strutil.param(DBC.text.cooldown_n_turn, flat);
        _cooldownDesc = strutil.param(DBC.text.cooldown_n_turn, now > last ? now + improved($"({last})") : flat);
    }
}
