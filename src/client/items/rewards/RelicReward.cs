/*
 * Draws a relic as a card from loot, from a Relic or from a RelicData message. refresh turns these
 * into one Relic and draw writes it, with updateAttrAffix for the attribute and the list of
 * affixes. RelicRewardStat writes a single affix, and AffixTinyRenderer inherits that unchanged.
 */
using commdef;
using pb_common;
using runtime.loot;
using Relic = runtime.relic.Relic;
using RelicAffix = runtime.relic.RelicAffix;

/// <summary>A whole relic as a card.</summary>
public sealed class RelicReward : ChoiceItem
{
    [Part] RelicSymbol symbol;
    [Part] Text qualityLabel, nameLabel, attrLabel, limitLabel;
    [Part] Image limitIcon;
    [Part] DataList affixList;
    [Part] ScrollView affixScroller;

    /// <summary>Whoever chooses one to wear also wants to know of which kind it is.</summary>
    public bool showsKind;

    LootableRelic? _data;
    Relic? _relic;

    public override void refresh()
    {
        _data = data as LootableRelic;
        _relic = _data?.relic ?? data as Relic;
        // Neither cast above matches a message, so a Relic is built from it and filled before it
        // is drawn.
        if (data is RelicData message)
        {
            _relic = new();
            _relic.updateData(message);
        }
        // Without a relic the card keeps what it showed.
        if (_relic is { } relic) draw(relic);
    }

    void draw(Relic relic)
    {
        int quality = (int)relic.quality;
        symbol.update(relic);
        (nameLabel.text, nameLabel.color) = (relic.template.name, Config.color.qualities[quality]);
        (qualityLabel.text, qualityLabel.color) = relic.template.isUnique ? (DBC.text.unique, Config.color.darkgold)
            : (DBC.getDefname(DEFNAMES.RUNE_QUALITY, relic.quality), Config.color.runeLights[quality]);
        // showsKind is read while drawing, so it must be set before refresh to have an effect.
        limitLabel.text = showsKind ? RelicHelper.getKindStr(relic.template) : strutil.param(DBC.text.equip_limit_x_monster, RelicHelper.getLimitStr(relic.template));
        limitIcon.sprite = relic.slot == RELIC_SLOT.RLS_SCHOOL ? Config.sprite.getSchoolSimpleIcon(relic.template.school)
            : DBC.montags.GetValueOrDefault(relic.template.tag) is { } tag ? Atlas.symbol?.get(tag.icon) : null;
        updateAttrAffix(relic);
        // Set once the affixes are filled in, so that the card does not stay where the last relic
        // was scrolled to.
        affixScroller.position = Vector2.One;
    }

    /// <summary>Players may want to see apart what affixes add.</summary>
    void updateAttrAffix(Relic relic)
    {
        // With a value of 50 and an extra of 8, the divided form reads +50+8 with +8 in lime, and
        // the joined form reads +58 in lime.
        var (attr, extra, divided) = (relic.attr, relic.getAttrEnhancedValue(), Setting.device.divideRelicAffix);
        attrLabel.text = extra == 0 ? $"{attr.name} +{attr.value}"
            : divided ? $"{attr.name} +{attr.value}{strutil.warp("+" + extra, Config.color.lime)}"
            : attr.name + strutil.warp($" +{attr.value + extra}", Config.color.lime);
        // Follows the same setting as the attribute above, so both parts of the card are either
        // divided or joined.
        affixList.fill(divided ? relic.affixesOrigin : relic.affixes);
    }
}

/// <summary>The same where relics are only mentioned.</summary>
public sealed class AffixTinyRenderer : RelicRewardStat;

/// <summary>An affix on such a card.</summary>
public class RelicRewardStat : ListItem
{
    /// <summary>
    /// A space at which a line does not break, so a wrapped text keeps the skill's name beside the
    /// word that follows.
    /// </summary>
    const char space = '\u00A0';

    [Part] Image dotImage;
    [Part] Text descLabel;

    public override void refresh()
    {
        if (data is not RelicAffix affix) return;
        var colors = Config.color;
        // The decorator goes first: a negative affix that is a prefix or suffix gets the colour of
        // its place.
        dotImage.color = affix.decorator switch
        {
            AFFIX_DECORATOR.SUFFIX => colors.affix_suffix,
            AFFIX_DECORATOR.PREFIX => colors.affix_prefix,
            _ => affix.template.isNegative ? colors.affix_negative : colors.affix_normal,
        };
        // Only what spells do takes several lines.
        descLabel.flow = affix.type == RELIC_AFFIX_TYPE.RAT_SPELL ? TextFlow.wrap : TextFlow.fit;
        // For a spell, value counts from 1: a value of 2 takes the second entry of spells. A value
        // out of range gives a default key, and if no skill has that key the fixed text at the end
        // is used.
        descLabel.text = affix.type != RELIC_AFFIX_TYPE.RAT_SPELL ? space + strutil.format(affix.description)
            : DBC.skills.GetValueOrDefault(affix.template.spells.ElementAtOrDefault(affix.value - 1)) is { } skill
                ? $"{space}{strutil.warp($"[{skill.name}]", colors.orange)}{space}{strutil.format(affix.description)}"
            : " Unknown Spell";
    }
}
