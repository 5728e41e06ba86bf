/*
 * Shows one monster on a card, in full through setMonster or without stance through setRainbowmon;
 * a growth is played on the same parts. Each of these ways starts with begin, which stops what
 * still plays, takes the new monster and resets the switches of the moment, and only then fills in
 * what is its own. The switches for stance and best level write to the monster object itself, so
 * whoever shares that object sees the change.
 */
using runtime.common;
using runtime.monster;

/// <summary>
/// The card of a monster in results, chests and small windows: who it is and what it can do. It also plays how a monster has
/// grown, step by step.
/// </summary>
[Templated]
public sealed partial class MonsterInfoRect : Component
{
    [Part] Box expGroup, starGroup;
    [Part] Image stanceImage, avatarIcon, collectBorder, uncollectBorder, attributeIcon;
    [Part] Text newLabel, nameLabel, levelLabel, awakeLabel, expLabel;
    [Part] ToggleButton stanceBtn, maxBtn;
    [Part] Button avatarBtn, physiqueBtn, tagBtn;
    [Part] Progresser expBar;
    [Part] CountBar starBar, talentBar;
    [Part] Animator[] starAnimators, talentAnimators;
    [Part] StarBar defaltStar;
    [Part] DataListVirtual attrList, skillList, tagList;
    [Part] PhysiqueRect physiqueRect;

    /// <summary>
    /// Null until begin has run for the first time; the buttons work before that, so their handlers
    /// have to check it.
    /// </summary>
    public Monster? getMonster { get; private set; }

    protected override void onAwake()
    {
        maxBtn.onClick = showAttr;
        stanceBtn.onClick = onChangeStance;
        avatarBtn.onClick = changeStance;
        physiqueBtn.tooltip = new() { position = TOOLTIP_POSITION.LEFT, text = DBC.text.physique_tooltip };
    }

    /// <summary>
    /// Also sets the preview back to its beginning. Nothing is redrawn here, so it belongs before
    /// setMonster, whose showAttr reads it.
    /// </summary>
    public bool hasMax { set => (maxBtn.node.active, maxBtn.selected) = (value, false); }
    public bool hasAwake { set => awakeLabel.node.active = value; }

    public bool hasPhysique { set => physiqueRect.node.active = value; }

    public void setMonster(Monster monster)
    {
        begin(monster, null);
        physiqueRect.setPhysique(monster.physique);
        // Without monster data the kind counts as not collected.
        bool collected = Runtime.monster?.collection.Contains(monster.templateId) == true;
        (collectBorder.enabled, uncollectBorder.enabled) = (collected, !collected);
        // The picture is a second way to switch the stance, so it is closed whenever the button is
        // hidden.
        avatarBtn.disabled = !(stanceBtn.node.active = monster.template.stance != null);
        showStance();
        showAttr();
    }

    /// <summary>Food for others: there is nothing to switch.</summary>
    public void setRainbowmon(Monster monster, int count)
    {
        begin(monster, null);
        stanceBtn.node.active = false;
        avatarBtn.disabled = true;
        showAttr();
    }

    void begin(Monster monster, Growth? growth)
    {
        // Comes first, or a waiting step of the old growth would write into the card of the new
        // monster.
        stopPlaying();
        getMonster = monster;
        this.growth = growth;
        // Without a growth there is nothing to wait for, so the card counts as finished at once.
        isPlayEnd = growth == null;
        directly = false;
        (expGroup.active, starGroup.active) = (growth is { withExp: true }, growth is not { withExp: true });
        stanceBtn.selected = false;
        avatarIcon.sprite = Atlas.chara?.get(monster.display);
        attributeIcon.sprite = Config.sprite.getSchoolIcon(monster.template.school);
        awakeLabel.text = strutil.format($"{DBC.text.s6_effect_short} {MonsterHelper.getAwakeStr(monster.template)}");
        skillList.fill([.. monster.getSkillAndLeader()]);
        showTags(monster.template);
    }

    /// <summary>With its switch the card previews a kind at its beginning or at its best. Such a monster is nobody's.</summary>
    void showAttr()
    {
        if (getMonster is not { } monster) return;
        // Only with the switch in sight are level, star and skills overwritten: 6 stars and their
        // highest level, or level 1 with the stars of the kind. A monster with values of its own
        // to keep must come with hasMax off.
        if (maxBtn.node.active)
        {
            bool best = maxBtn.selected;
            (monster.stat.level, monster.stat.star) = best ? (DBC.monsterStars[6].maxLevel, 6) : (1, monster.template.defaultStar);
            monster.stat.setDirty();
            // Runs after the star has changed and before the loop, so that the loop sets the level
            // of the skills as this check leaves them.
            monster.checkAwakenSkill();
            foreach (var skill in monster.skills) skill.level = best ? skill.template.maxLevel : 1;
        }
        nameLabel.text = monster.template.name;
        // Level 1 is not written.
        levelLabel.text = monster.level >= 2 ? strutil.param(DBC.text.lv_n, monster.level) : "";
        (starBar.count, talentBar.count) = (monster.template.defaultStar, 0);
        newLabel.enabled = monster.isNewTemplate;
        // starBar shows the stars of the kind; the monster's own appear beside it only if they
        // differ. A kind of 3 raised to 5 shows both.
        defaltStar.node.active = monster.star != monster.template.defaultStar;
        defaltStar.setStar(monster.star, monster.talentStar);
        attrList.fill(MonsterHelper.getMainAttrs(monster, null, null));
        // begin has filled this list too, but before the preview changed the skill levels.
        skillList.fill([.. monster.getSkillAndLeader()]);
    }

    void showTags(dbc.MonsterTemplate template)
    {
        tagList.fill([.. template.tags.Cast<object>()]);
        tagBtn.tooltip = new()
        {
            position = TOOLTIP_POSITION.LEFT,
            items = [.. template.tags.Select(static id => DBC.montags[id]).Select(static tag =>
                new TooltipItemData { name = tag.name, description = tag.description, icon = Atlas.symbol?.get(tag.icon) })],
        };
    }

    void changeStance()
    {
        if (!stanceBtn.node.active) return;
        // A click on the picture does not turn the button, so it is turned here before the common
        // handler reads it.
        stanceBtn.selected = !stanceBtn.selected;
        onChangeStance();
    }

    void onChangeStance()
    {
        // Touched before anybody is on the card.
        if (getMonster is not { } monster) return;
        // Has to come first: the picture and the skills below are read from the monster in its new
        // stance.
        monster.setStance(stanceBtn.selected ? 1 : 0);
        avatarIcon.sprite = Atlas.chara?.get(monster.display);
        showStance();
        skillList.fill([.. monster.getSkillAndLeader()]);
        sys.dispatch(MonsterEvent.STANCE_SWITCH);
    }

    /// <summary>The button shows the form that it leads to.</summary>
    void showStance()
    {
        if (getMonster!.template.stance is { } forms) stanceImage.sprite = Atlas.chara?.get(stanceBtn.selected ? forms.btnNormal : forms.btnStance);
    }
}
