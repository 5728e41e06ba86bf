/*
 * Holds one skill's data and works out what is shown of it and when automatic play may use it.
 * Derived values are computed on first reading and kept in private fields, so the texts and label
 * situations in DBC have to be loaded before that. Later changes to the source fields do not reach
 * a value already kept.
 */
using client.data;
using commdef;

namespace dbc;

public class SkillTemplate
{
    public int id;
    [Localized] public string name, rawDescription;
    public bool always1xSpeed;
    [Localized] public string rawAwakenDesc;
    public string icon;
    public bool isAttrIcon, isDisableIcon;
    public string stackIcon, effect, triggerEffect;
    public bool hasStanceEffect, isPassive, isHeroic, isHidden;
    public int hpAnchorPct;
    public bool isExternal, fromRelic, hideStack, hideStackBubble;
    public int cooldown, requirePower;
    public SkillHighlight highlight = new();
    public SkillLevelFix[] levelFixes = [];
    [Derived] public SkillEffect[] effects = [];
    public SPELL_LABEL[] labels = [];
    string? _uiName;
    int _maxLevel;
    string? _awakenDescription, _description;
    List<SkillSituation>? _allSituations;

    public string uiName => _uiName ??= isPassive ? strutil.param(DBC.text.n_passive, name) : name;
    public string description => _description ??= DBC.nameBuffs(rawDescription);
    public string awakenDescription => _awakenDescription ??= DBC.nameBuffs(rawAwakenDesc);

    /// <summary>
    /// Level 1 plus one for each fix before the first SLE_NONE: two fixes, then SLE_NONE, give 3.
    /// The result is at least 1, so a kept 0 can only mean not counted yet.
    /// </summary>
    public int maxLevel =>
        _maxLevel != 0 ? _maxLevel : _maxLevel = 1 + levelFixes.TakeWhile(fix => fix.type != SPELL_LEVELUP_EFFECT.SLE_NONE).Count();

    /// <summary>When the automatic play may use the skill: the situations of its labels, each kind once.</summary>
    public List<SkillSituation> getSituations()
    {
        // Callers share this one list, so a change made by one is seen by the others.
        if (_allSituations != null)
            return _allSituations;
        _allSituations = [];
        // Labels are read in order: of two situations that isSame takes for equal, the first found
        // stays, with its own importance.
        foreach (var label in labels)
            if (label != SPELL_LABEL.SL_NONE && DBC.skillLabelSituations.TryGetValue(label, out var situations))
                foreach (var situation in situations)
                    if (!_allSituations.Exists(situation.isSame))
                        _allSituations.Add(situation);
        return _allSituations;
    }
}
