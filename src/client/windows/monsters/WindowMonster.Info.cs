/*
 * Describes the current monster and decides which page of it is shown. refreshTab turns the groups
 * on or off by tab, closes the cards of pages left behind and calls refreshCurrentMonster, which
 * redraws the common part and then the pages whose group is active. bindPages must come before any
 * refresh, as it also creates the panels that a refresh uses.
 */
using commdef;
using runtime.common;
using runtime.monster;

/// <summary>Who the monster is: level, stars and attributes.</summary>
public partial class WindowMonster
{
    [Part] Image schoolIcon, stanceIcon;
    [Part] Text nameLabel, levelLabel, soulLabel;
    [Part] CountBar starBar, talentBar;
    [Part] Button starBtn, levelBtn, soulBtn, tagBtn, stanceBtn, physiqueBtn;
    [Part] PhysiqueRect physique;
    [Part] Node infoGroup;
    [Part] DataListVirtual mainAttrs, subAttrs;

    void bindPages()
    {
        levelBtn.tooltip = leftOf(DBC.text.level, DBC.text.level_desc);
        soulBtn.tooltip = leftOf(DBC.text.soulevel, DBC.text.soulevel_desc);
        physiqueBtn.tooltip = leftOf(DBC.text.physique, DBC.text.physique_tooltip);
        stanceBtn.onClick = switchStance;
        bindGear();
        bindSkills();
        bindTalents();
    }

    /// <summary>Details of what is pressed on a page; hidden until then.</summary>
    static T panel<T>(string name, Node anchor) where T : PanelBase
    {
        // get asks by type alone, so the type has to be registered under its prefab name first.
        PrefabUtil.register<T>(PREFAB_TYPE.PANEL, name);
        var panel = PrefabUtil.get<T>()!;
        panel.setAnchor(anchor);
        panel.visible = false;
        return panel;
    }

    static TooltipData leftOf(string title, string text) => new() { position = TOOLTIP_POSITION.LEFT, title = title, text = text };

    void refreshTab()
    {
        var tab = (TAB_TYPE)curTab;
        // Runes and relics both change the attributes, so the two tabs share this group.
        infoGroup.active = tab is TAB_TYPE.INFO or TAB_TYPE.RELIC;
        runeGroup.active = tab == TAB_TYPE.INFO;
        relicGroup.active = tab == TAB_TYPE.RELIC;
        skillGroup.active = tab == TAB_TYPE.SKILL;
        talentGroup.active = tab == TAB_TYPE.TALENT;
        talentPanel.visible = false;
        if (tab != TAB_TYPE.INFO) closeRunes();
        if (tab != TAB_TYPE.RELIC) closeRelics();
        // Comes last, since it reads the active flags set above to choose what to draw.
        refreshCurrentMonster();
    }

    public void refreshCurrentMonster()
    {
        // Handed over before the null check, so that without a monster the panels let go of the
        // former one too.
        runePanel.setTargetMonster(curMonster);
        relicPanel.setTargetMonster(curMonster);
        if (curMonster is not { } monster) return;
        var template = monster.template;
        schoolIcon.sprite = Config.sprite.getSchoolIcon(template.school);
        nameLabel.text = monster.name;
        levelLabel.text = $"{monster.level}/{monster.maxLevel}";
        soulLabel.text = $"{monster.soulLevel}/{DBC.monsterConstants.soulLevelMax}";
        (starBar.count, talentBar.count) = (monster.star, monster.talentStar);
        starBtn.selected = monster.isAwaken;
        // Built anew each time, so that the awakening line of the former monster does not linger
        // on one without such an effect.
        starBtn.tooltip = leftOf(DBC.text.star_grade, DBC.text.star_desc);
        if (template.awakenEffect != AWAKEN_EFFECT.AE_NONE)
            starBtn.tooltip.subtext = strutil.format(strutil.format(DBC.text.s6_effect_long, MonsterHelper.getAwakeStr(template)));
        physique.setPhysique(monster.physique);
        showStance(monster);
        tagBtn.node.active = template.tags.Length > 0;
        // Tag ids that montags does not know are dropped before the lookup, which would fail on
        // them.
        tagBtn.tooltip = new()
        {
            position = TOOLTIP_POSITION.LEFT, items = [.. template.tags.Where(DBC.montags.ContainsKey).Select(static id => DBC.montags[id]).Select(static tag =>
            new TooltipItemData { name = tag.name, description = tag.description, icon = Atlas.symbol?.get(tag.icon) })]
        };
        if (infoGroup.active) showAttributes();
        if (runeGroup.active) showRunes();
        if (relicGroup.active) showRelics();
        if (skillGroup.active) showSkills();
        if (talentGroup.active) showTalents();
        if (runePanel.visible) runePanel.refresh();
        if (relicPanel.visible) relicPanel.refresh();
    }

    void showAttributes()
    {
        show(mainAttrs, MonsterHelper.getMainAttrs(curMonster!, null, null));
        show(subAttrs, [.. MonsterHelper.getSub1Attrs(curMonster!, true, null, null), .. MonsterHelper.getSub2Attrs(curMonster!, true, null, null)]);
    }

    static void show(DataListVirtual list, object?[] rows)
    {
        list.fill(rows);
    }

    /// <summary>The button shows the form that it leads to.</summary>
    void showStance(Monster monster)
    {
        stanceBtn.node.active = monster.template.stance != null;
        if (monster.template.stance is not { } forms) return;
        // Follows the monster, not the last press, so the button is also right after another
        // monster is chosen.
        stanceBtn.selected = monster.stance > 0;
        stanceIcon.sprite = Atlas.chara?.get(stanceBtn.selected ? forms.btnNormal : forms.btnStance);
    }

    void switchStance()
    {
        if (curMonster is not { } monster) return;
        monster.setStance(stanceBtn.selected ? 1 : 0);
        // Redraws its cell in both lists, and the page too, as this is the current monster. The
        // model on the stage is not part of that and is asked for separately.
        updateMonster(monster);
        showModel();
    }
}
