using commdef;
using runtime.common;
using runtime.monster;

/// <summary>Who the monster is: level, stars, attributes, and the runes and relics that it wears.</summary>
public partial class WindowMonster
{
    [Part] Image schoolIcon, stanceIcon;
    [Part] Text nameLabel, levelLabel, soulLabel, setLabel;
    [Part] CountBar starBar, talentBar;
    [Part] Button starBtn, levelBtn, soulBtn, tagBtn, setBtn, stanceBtn;
    [Part] PhysiqueRect physique;
    [Part] Node infoGroup, runeGroup, relicGroup, relicLimit;
    [Part] DataList affixList;
    [Part] ScrollView affixScroll;
    [Part] Node noAffix;
    [Part] DataListVirtual mainAttrs, subAttrs, runeBoard, relicBoard;

    void bindPages()
    {
        levelBtn.tooltip = leftOf(DBC.text.level, DBC.text.level_desc);
        soulBtn.tooltip = leftOf(DBC.text.soulevel, DBC.text.soulevel_desc);
        stanceBtn.onClick = switchStance;
        runeBoard.onClick = onRuneSlot;
        relicBoard.onClick = onRelicSlot;
        bindSkills();
        bindTalents();
    }

    /// <summary>Details of what is pressed on a page; hidden until then.</summary>
    static T panel<T>(string name, Node anchor) where T : PanelBase
    {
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
        infoGroup.active = tab is TAB_TYPE.INFO or TAB_TYPE.RELIC;
        runeGroup.active = tab == TAB_TYPE.INFO;
        relicGroup.active = tab == TAB_TYPE.RELIC;
        skillGroup.active = tab == TAB_TYPE.SKILL;
        talentGroup.active = tab == TAB_TYPE.TALENT;
        talentPanel.visible = false;
        refreshCurrentMonster();
    }

    public void refreshCurrentMonster()
    {
        if (curMonster is not { } monster) return;
        var template = monster.template;
        schoolIcon.sprite = Config.sprite.getSchoolIcon(template.school);
        nameLabel.text = monster.name;
        levelLabel.text = $"{monster.level}/{monster.maxLevel}";
        soulLabel.text = $"{monster.soulLevel}/{DBC.monsterConstants.soulLevelMax}";
        (starBar.count, talentBar.count) = (monster.star, monster.talentStar);
        starBtn.tooltip = leftOf(DBC.text.star_grade, DBC.text.star_desc);
        if (template.awakenEffect != AWAKEN_EFFECT.AE_NONE)
            starBtn.tooltip.subtext = strutil.format(strutil.format(DBC.text.s6_effect_long, MonsterHelper.getAwakeStr(template)));
        physique.setPhysique(monster.physique);
        showStance(monster);
        tagBtn.node.active = template.tags.Length > 0;
        tagBtn.tooltip = new() { position = TOOLTIP_POSITION.LEFT, items = [.. template.tags.Where(DBC.montags.ContainsKey).Select(static id => DBC.montags[id]).Select(static tag =>
            new TooltipItemData { name = tag.name, description = tag.description, icon = Atlas.symbol?.get(tag.icon) })] };
        if (infoGroup.active) showAttributes();
        if (runeGroup.active) showRunes();
        if (relicGroup.active) showRelics();
        if (skillGroup.active) showSkills();
        if (talentGroup.active) showTalents();
    }

    void showAttributes()
    {
        show(mainAttrs, MonsterHelper.getMainAttrs(curMonster!, null, null));
        show(subAttrs, [.. MonsterHelper.getSub1Attrs(curMonster!, true, null, null), .. MonsterHelper.getSub2Attrs(curMonster!, true, null, null)]);
    }

    static void show(DataListVirtual list, object?[] rows)
    {
        list.datas = rows;
        list.refresh();
    }

    void showRunes()
    {
        var slots = Enumerable.Range(1, 6).Select(static number => (RUNE_SLOT)number).ToArray();
        show(runeBoard, [.. slots.Select(slot => curMonster!.runes.GetValueOrDefault(slot))]);
        foreach (var (index, item) in runeBoard.items)
        {
            var cell = (RuneEquipslot)item;
            cell.slot = slots[index];
            cell.setHasPlus(isOwn && cell.data == null && Runtime.rune.bag.getBySlot(cell.slot).Count > 0);
        }
        var sets = RuneHelper.getRuneSets(curMonster!.runes);
        setLabel.text = string.Join("   ", sets.Select(static set => set.name));
        setBtn.node.active = sets.Length > 0;
        setBtn.tooltip = sets.Length == 0 ? null : new()
        {
            position = TOOLTIP_POSITION.TOP,
            text = string.Join("\n", sets.Select(static set => $"{set.name} : {strutil.param(set.description, set.setAttr.value1, set.setAttr.value2)}")),
        };
    }

    void onRuneSlot(int row) => fillRune((RUNE_SLOT)(row + 1));

    void fillRune(RUNE_SLOT slot)
    {
        if (isOwn) View.open(WINDOW_ID.RUNEEQUIP, slot);
    }

    void showRelics()
    {
        bool allowed = curMonster!.star >= DBC.relicConstants.equipRequireStar;
        (relicLimit.active, relicBoard.node.active) = (!allowed, allowed);
        affixScroll.node.active = noAffix.active = false;
        if (!allowed) return;
        var slots = new[] { RELIC_SLOT.RLS_SCHOOL, RELIC_SLOT.RLS_TAG };
        show(relicBoard, [.. slots.Select(slot => curMonster.relics.GetValueOrDefault(slot))]);
        foreach (var (index, item) in relicBoard.items)
        {
            var cell = (RelicEquipslot)item;
            cell.setSlot(slots[index]);
            cell.setHasPlus(isOwn && cell.data == null && fits(slots[index]));
        }
        affixList.datas = RelicHelper.mergeAffixes(curMonster.relics, true);
        affixList.refresh();
        affixScroll.position = Vector2.One;
        bool hasAffixes = affixList.datas.Count > 0;
        (affixScroll.node.active, noAffix.active) = (hasAffixes, !hasAffixes);
    }

    bool fits(RELIC_SLOT slot) => slot == RELIC_SLOT.RLS_SCHOOL
        ? Runtime.relic.bag.hasRelic(curMonster!.template.school) : curMonster!.template.tags.Any(Runtime.relic.bag.hasRelic);

    void onRelicSlot(int row) => fillRelic((RELIC_SLOT)(row + 1));

    void fillRelic(RELIC_SLOT slot)
    {
        if (isOwn) View.open(WINDOW_ID.RELICEQUIP, slot);
    }

    /// <summary>The button shows the form that it leads to.</summary>
    void showStance(Monster monster)
    {
        stanceBtn.node.active = monster.template.stance != null;
        if (monster.template.stance is not { } forms) return;
        stanceBtn.selected = monster.stance > 0;
        stanceIcon.sprite = Atlas.chara?.get(stanceBtn.selected ? forms.btnNormal : forms.btnStance);
    }

    void switchStance()
    {
        if (curMonster is not { } monster) return;
        monster.setStance(stanceBtn.selected ? 1 : 0);
        updateMonster(monster);
        showModel();
    }
}
