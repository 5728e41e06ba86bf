/*
 * Shows one opponent's level, stars and skills, with the buffs of the selected skill. Opening
 * turns initParam (an id, a template, an enemy or a ready monster) into a Monster, which
 * setMonster draws, ending with its first skill. What only enemies have, such as idle passives and
 * the immunity button, is settled while that Monster is built, before the drawing reads it.
 * Switching the stance changes the monster and draws it all again.
 */
using commdef;
using dbc;
using runtime.monster;

/// <summary>An opponent, skill by skill, with everything that it can put on others.</summary>
public sealed class WindowMonenemy : WindowBase
{
    /// <summary>
    /// The skill list is padded with empty cells up to this many; a longer list stays whole.
    /// </summary>
    const int cells = 4;

    [Part] Node content;
    [Part] Image avatarIcon, attributeIcon, stanceNormalImage, stanceSpecialImage;
    [Part] Text nameLabel, skillNameLabel, skillDescLabel;
    [Part] CountBar starBar;
    [Part] Button immuneBtn, skillBuffBtn;
    [Part] ToggleButton stanceBtn;
    [Part] DataListVirtual skillList, buffList;
    [Part] ScrollView descScroller;

    Monster? curMonster;
    /// <summary>Passive skills that it has, but leaves at home.</summary>
    int[] idleSkills = [];

    protected override void onAwake()
    {
        base.onAwake();
        skillList.registerDeco(["show_level"]);
        // The padding added by setMonster is null, and an empty cell is nothing to choose.
        skillList.itemChecker = static skill => skill != null;
        skillList.onSelect = showSkill;
        stanceBtn.onClick = switchStance;
    }

    protected override void onOpen()
    {
        // Reset before the switch below, since meet may turn the immunity button on and fill the
        // idle skills again.
        immuneBtn.node.active = stanceBtn.selected = false;
        idleSkills = [];
        // An unknown id, or a parameter of another type, gives null, and the content is then
        // hidden instead of drawn.
        curMonster = initParam switch
        {
            int id when DBC.monsters.TryGetValue(id, out var template) => grown(template),
            MonsterTemplate template => grown(template),
            Enemy enemy => meet(enemy),
            HeroicEnemy enemy => meet(enemy),
            Monster monster => monster,
            _ => null,
        };
        content.active = curMonster != null;
        if (curMonster != null) setMonster(curMonster);
    }

    protected override void onClose() => curMonster = null;

    public void showMonster(Monster monster)
    {
        curMonster = monster;
        content.active = true;
        setMonster(monster);
    }

    static Monster grown(MonsterTemplate template)
    {
        var monster = new Monster(template.id, 1, template.defaultStar);
        monster.maximunSkill();
        return monster;
    }

    /// <summary>Some challenges ask the player to read about a boss.</summary>
    Monster meet(Enemy enemy)
    {
        var monster = new Monster(enemy.template, enemy.level, enemy.star);
        if (!enemy.usesPassives) idleSkills = [.. monster.skills.Where(static skill => skill.template.isPassive).Select(static skill => skill.templateId)];
        if (enemy.type == UNIT_TYPE.UNIT_BOSS)
        {
            monster.maximunSkill();
            // Meeting a boss here counts as having read about it. It is noted before the quests
            // are told to check again, so that they can find it.
            Runtime.rift?.infoChecked.Add(enemy.template);
            sys.dispatch(QuestNotification.RECHECK_BATTLEPASS_ALL);
        }
        // Below 1 there is no extra spell. An id without a skill is treated alike, and the button
        // stays hidden as onOpen left it.
        if (enemy.bossExtraSpell < 1 || !DBC.skills.TryGetValue(enemy.bossExtraSpell, out var extra)) return monster;
        immuneBtn.node.active = true;
        immuneBtn.tooltip = new() { position = TOOLTIP_POSITION.BOTTOM, title = extra.name, text = extra.description };
        return monster;
    }

    Monster meet(HeroicEnemy enemy)
    {
        var monster = meet(enemy.info);
        // A passive that the heroic form brings is in use, so it is idle no longer: idle 11 and 12
        // with a new skill 12 leave only 11.
        idleSkills = [.. idleSkills.Except(enemy.newSkills)];
        foreach (int skill in enemy.newSkills) monster.addSkill(skill);
        foreach (var (number, skill) in enemy.replaceSkills) monster.replaceSkill(number, skill);
        return monster;
    }

    void setMonster(Monster monster)
    {
        var template = monster.template;
        nameLabel.text = $"{strutil.param(DBC.text.lv_n, monster.level)} {monster.name}";
        avatarIcon.sprite = Atlas.chara?.get(monster.display);
        attributeIcon.sprite = Config.sprite.getSchoolIcon(template.school);
        starBar.count = monster.star;
        stanceBtn.node.active = template.stance != null;
        // Each image shows the form that a press leads to: btnStance while the button is
        // unselected, btnNormal once it is selected.
        if (template.stance is { } forms) (stanceNormalImage.sprite, stanceSpecialImage.sprite) = (Atlas.chara?.get(forms.btnStance), Atlas.chara?.get(forms.btnNormal));
        (stanceNormalImage.node.active, stanceSpecialImage.node.active) = (!stanceBtn.selected, stanceBtn.selected);
        // Three entries get one null to make four cells, while five stay five.
        List<object?> skills = [.. monster.getSkillAndLeader()];
        while (skills.Count < cells) skills.Add(null);
        skillList.fill(skills);
        skillList.decorateAll("show_level", 0);
        // The row is only marked here; showSkill is called directly to draw its details, also
        // after a switch of stance.
        skillList.setSelectIndexMute(0);
        showSkill(0);
    }

    void switchStance()
    {
        if (curMonster is not { } monster) return;
        // The template has a stance here, as setMonster shows the button only for those that do.
        // Stance 0 is the normal form.
        monster.setStance(stanceBtn.selected ? monster.template.stance!.stance : 0);
        setMonster(monster);
    }

    void showSkill(int row)
    {
        // Stays null for a leader effect or an empty row, which leaves the buff list empty and its
        // button hidden.
        SkillTemplate? cast = null;
        switch (skillList.datas?.ElementAtOrDefault(row))
        {
            case Skill skill:
                skillNameLabel.text = skill.template.uiName;
                skillDescLabel.text = strutil.format(skill.flatCooldownDesc == "" ? skill.flatDescription : $"{skill.flatDescription}\n[{skill.flatCooldownDesc}]");
                if (idleSkills.Contains(skill.templateId)) skillDescLabel.text += "\n" + strutil.param(DBC.text.passive_at_home, Enemy.levelForPassives);
                cast = skill.template;
                break;
            case LeaderEffect leader: (skillNameLabel.text, skillDescLabel.text) = (DBC.text.leader_skill, leader.description); break;
        }
        buffList.fill(cast == null ? [] : [.. MonsterHelper.getSkillBuffs(cast).Cast<object?>()]);
        skillBuffBtn.node.active = buffList.length > 0;
        skillBuffBtn.tooltip = cast == null ? null : new() { position = TOOLTIP_POSITION.TOP, items = MonsterHelper.explainBuffs(cast) };
        descScroller.position = Vector2.One;
    }
}
