using module.support;
using runtime.monster;
using runtime.relic;
using runtime.rune;

/// <summary>The sheet: a card with the monster, and what it can do.</summary>
public sealed partial class WindowMondetail
{
    static readonly commdef.RUNE_SLOT[] runeSlots = [.. RuneHelper.slotOrders.Skip(1)];

    [Part] Node panelAnchor, expTitle;
    [Part] Image cardImage, avatarIcon, attributeIcon;
    [Part] Text nameLabel, levelLabel, costLabel, stackLabel, expLabel;
    [Part] Button soulBtn;
    [Part] StarBar starBar;
    [Part] PhysiqueRect physiqueRect;
    [Part] DataListVirtual tagList, attr1List, attr2List, attr3List, skillList, runeGrid, relicList, runesetList, talentList;

    PanelRune runePanel;
    PanelRelic relicPanel;
    PanelTalent talentPanel;

    void bindSheet()
    {
        runePanel = PanelBase.create<PanelRune>("panel_rune", node);
        relicPanel = PanelBase.create<PanelRelic>("panel_relic", node);
        talentPanel = PanelBase.createModal<PanelTalent>("panel_talent", node);
        runePanel.setAnchor(panelAnchor);
        relicPanel.setAnchor(panelAnchor);
        runePanel.cantOperate = true;
        relicPanel.cantOperate = true;
        talentPanel.cantOperate = true;
        (runePanel.onPanelHide, relicPanel.onPanelHide) = (releaseRune, releaseRelic);
        runeGrid.type = relicList.type = LIST_SELECT_TYPE.ONE_CHECK;
        (runeGrid.onSelect, runeGrid.onUnselect) = (onRuneSelect, onRuneUnselect);
        (relicList.onSelect, relicList.onUnselect) = (onRelicSelect, onRelicUnselect);
        talentList.registerDeco(["inactive"]);
        soulBtn.tooltip = new() { position = TOOLTIP_POSITION.RIGHT, title = DBC.text.soulevel, text = DBC.text.soulevel_desc };
    }

    void hidePanels() => runePanel.visible = relicPanel.visible = talentPanel.visible = false;

    void setMonster(Monster monster)
    {
        var template = monster.template;
        cardImage.sprite = MonsterArt.card(template.school);
        avatarIcon.sprite = MonsterArt.body(monster.display);
        attributeIcon.sprite = Config.sprite.getSchoolIcon(template.school);
        (nameLabel.text, levelLabel.text) = (monster.name, $"{monster.level}/{monster.maxLevel}");
        starBar.setStar(monster.star, monster.talentStar);
        stackLabel.text = $"{monster.soulLevel}/{DBC.monsterConstants.soulLevelMax}";
        stanceBtn.node.active = template.stance != null;
        if (template.stance is { } forms) (stanceNormalImage.sprite, stanceSpecialImage.sprite) = (Atlas.chara?.get(forms.btnStance), Atlas.chara?.get(forms.btnNormal));
        (stanceNormalImage.node.active, stanceSpecialImage.node.active) = (!stanceBtn.selected, stanceBtn.selected);
        expTitle.active = monster.id != 0 && monster.level < monster.maxLevel;
        expLabel.text = expTitle.active ? strutil.progress(monster.exp, DBC.monsterExps[monster.level].expToNext) : "";
        physiqueRect.setPhysique(monster.physique);
        show(tagList, [.. template.tags.Cast<object>()]);
        showAttributes(monster);
        showGear(monster);
        show(skillList, [.. monster.getSkillAndLeader()]);
        showCost();
    }

    /// <summary>In a team it is as strong as it will be in the battle.</summary>
    void showAttributes(Monster monster)
    {
        var team = TeamBuilder.getTeam(monster, _place);
        show(attr1List, MonsterHelper.getMainAttrs(monster, team, null));
        show(attr2List, MonsterHelper.getSub1Attrs(monster, true, team, null));
        show(attr3List, MonsterHelper.getSub2Attrs(monster, true, team, null));
    }

    void showGear(Monster monster)
    {
        show(runeGrid, [.. runeSlots.Select(slot => monster.runes.GetValueOrDefault(slot))]);
        show(relicList, [.. RelicEquipslot.places.Select(slot => monster.relics.GetValueOrDefault(slot))]);
        foreach (var item in relicList.items.Values) ((RelicEquipslot)item).setHasPlus(false);
        var sets = RuneHelper.getRuneSets(monster.runes);
        runesetList.node.active = sets.Length > 0;
        show(runesetList, sets);
    }

    void showTalents(Monster monster)
    {
        show(talentList, [.. monster.getTalentGroupList()]);
        talentList.decorateAll("inactive", 1);
    }

    static void show(DataListVirtual list, object?[] rows)
    {
        list.fill(rows);
    }

    void onTalentSelect(TalentVO talent)
    {
        talentPanel.popup();
        talentPanel.showTalent(talent);
    }

    void onRuneSelect(int row)
    {
        if (runeGrid.datas![row] is not Rune rune) return;
        if (relicPanel.visible) relicPanel.hide();
        relicList.setSelectIndexMute(-1);
        if (!runePanel.visible) runePanel.popup();
        runePanel.showRune(rune);
    }

    void onRelicSelect(int row)
    {
        if (relicList.datas![row] is not Relic relic) return;
        if (runePanel.visible) runePanel.hide();
        runeGrid.setSelectIndexMute(-1);
        if (!relicPanel.visible) relicPanel.popup();
        relicPanel.showRelic(relic);
    }

    void onRuneUnselect(int row)
    {
        if (runeGrid.selectedIndex < 0 && runePanel.visible) runePanel.hide();
    }

    void onRelicUnselect(int row)
    {
        if (relicList.selectedIndex < 0 && relicPanel.visible) relicPanel.hide();
    }

    void releaseRune() => runeGrid.setSelectIndexMute(-1);
    void releaseRelic() => relicList.setSelectIndexMute(-1);
}
