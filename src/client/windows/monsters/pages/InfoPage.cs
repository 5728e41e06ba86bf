/*
 * Fills the page with the level, soul level, stars, physique, tags and attributes of the chosen
 * monster. bind sets the tooltips that are the same for all monsters, and refresh writes
 * everything else anew. refresh needs a chosen monster, which the window checks before it calls.
 */
using commdef;
using runtime.common;
using runtime.monster;

/// <summary>Who the monster is: level, stars and attributes. They stand above what it wears.</summary>
public sealed class InfoPage : MonsterPage
{
    [Part] Text levelLabel, soulLabel;
    [Part] Button starBtn, levelBtn, soulBtn, tagBtn, physiqueBtn;
    [Part] PhysiqueRect physique;
    [Part] DataListVirtual mainAttrs, subAttrs;

    protected override void bind()
    {
        levelBtn.tooltip = leftOf(DBC.text.level, DBC.text.level_desc);
        soulBtn.tooltip = leftOf(DBC.text.soulevel, DBC.text.soulevel_desc);
        physiqueBtn.tooltip = leftOf(DBC.text.physique, DBC.text.physique_tooltip);
    }

    public override void refresh()
    {
        var monster = curMonster!;
        var template = monster.template;
        levelLabel.text = $"{monster.level}/{monster.maxLevel}";
        soulLabel.text = $"{monster.soulLevel}/{DBC.monsterConstants.soulLevelMax}";
        starBtn.selected = monster.isAwaken;
        // Built anew each time, because the subtext below is set only for templates with an awaken
        // effect. A tooltip that was kept would carry it over to the next monster.
        starBtn.tooltip = leftOf(DBC.text.star_grade, DBC.text.star_desc);
        if (template.awakenEffect != AWAKEN_EFFECT.AE_NONE)
            starBtn.tooltip.subtext = strutil.format(strutil.format(DBC.text.s6_effect_long, MonsterHelper.getAwakeStr(template)));
        physique.setPhysique(monster.physique);
        tagBtn.node.active = template.tags.Length > 0;
        // Tags without an entry in DBC.montags are filtered out before the lookup. The button goes
        // by the template's tags alone, so it can show with fewer items than there are tags.
        tagBtn.tooltip = new()
        {
            position = TOOLTIP_POSITION.LEFT,
            items = [.. template.tags.Where(DBC.montags.ContainsKey).Select(static id => DBC.montags[id])
                .Select(static tag => new TooltipItemData { name = tag.name, description = tag.description, icon = Atlas.symbol?.get(tag.icon) })],
        };
        mainAttrs.fill(MonsterHelper.getMainAttrs(monster, null, null));
        subAttrs.fill([.. MonsterHelper.getSub1Attrs(monster, true, null, null), .. MonsterHelper.getSub2Attrs(monster, true, null, null)]);
    }
}
