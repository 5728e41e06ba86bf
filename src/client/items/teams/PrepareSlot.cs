using System.Globalization;
using commdef;
using dbc;
using runtime.monster;

/// <summary>One place of a team that is being put together, or of its opponents.</summary>
public sealed partial class PrepareSlot : ListItem
{
    const float BOSS_SCALE = 1.4f;
    /// <summary>The sign of a skill fills its whole picture, a creature does not.</summary>
    const float skillShare = 0.56f;

    /// <summary>Its number in the formation, and whose formation that is; set by the window.</summary>
    public int slot;
    public MONPLACE place;
    /// <summary>One of these stands in it; the window sets them, or gives any of them as the data.</summary>
    public Monster? ally, rival;
    public Enemy? enemy;
    public HeroicEnemy? heroicEnemy;
    public bool noInfoMode;

    [Part] Image iconImage, selectBorder, schoolIcon, speedIcon;
    [Part] Text nameLabel, levelLabel, speedLabel;
    [Part] StarBar starBar;
    [Part] StarBlind starBlind;
    [Part] LeaderIcon leaderIcon;
    [Part] Box infoObj, leaderTipObj, skillObj, speedObj;

    /// <summary>How far the leader's sign sinks to the floor when nobody carries it.</summary>
    const float toFloor = 94;

    bool _isLeader, hasLeaderSkill, isDragging, isTipOnFloor;

    Enemy? foe => enemy ?? heroicEnemy?.info;

    public override void refresh()
    {
        if (data != null)
        {
            ally = null;
            rival = data as Monster;
            enemy = data as Enemy;
            heroicEnemy = data as HeroicEnemy;
        }
        skillObj.active = hasLeaderSkill = false;
        node.localScale = enemy?.type == UNIT_TYPE.UNIT_BOSS ? new(BOSS_SCALE, BOSS_SCALE, 1) : Vector3.One;
        if ((ally ?? rival) is { } monster) show(monster);
        else if (foe != null) show(foe);
        else showEmpty();
        showLeaderTip();
    }

    void show(Monster monster)
    {
        showBody(monster.template, monster.template.display);
        showNumbers(monster.level, monster.star, monster.talentStar);
        bool fast = place is MONPLACE.PREPARE or MONPLACE.PLACEMENT or MONPLACE.DECK && Setting.gameplay.isSpeedIconMode && !noInfoMode;
        (speedObj.active, levelLabel.node.active) = (fast, !fast);
        if (fast) MonslotMedium.showSpeed(monster, place, speedLabel, speedIcon);
        leaderIcon.setSkillEffect(monster.leaderEffect);
        if (monster.leaderEffect is not { } effect) return;
        hasLeaderSkill = true;
        leaderIcon.setActive(MonsterHelper.checkLeaderAffect(effect.scope));
        showLeaderIcon();
    }

    void show(Enemy foe)
    {
        var template = DBC.monsters[foe.template];
        bool isWard = foe.type == UNIT_TYPE.UNIT_WARD;
        showBody(template, template.display);
        showNumbers(isWard ? 0 : foe.level, isWard ? 0 : foe.star, 0);
        (speedObj.active, levelLabel.node.active) = (false, true);
        if (!isWard) return;
        // Things that are no creatures are known by what they do.
        int skill = heroicEnemy?.replaceSkills.GetValueOrDefault(1) is > 0 and var changed ? changed : template.skills[0];
        iconImage.sprite = Atlas.getSkill(DBC.skills[skill]);
        iconImage.node.localScale = new(skillShare);
    }

    void showBody(MonsterTemplate template, string display)
    {
        infoObj.active = selectBorder.node.active = iconImage.node.active = true;
        iconImage.sprite = MonsterArt.body(display);
        iconImage.node.localScale = Vector3.One;
        nameLabel.text = template.name;
        schoolIcon.sprite = Config.sprite.getSchoolIcon(template.school);
    }

    void showNumbers(int level, int star, int talentStar)
    {
        bool blind = Setting.gameplay.isColorBlind, any = star > 0 && !noInfoMode;
        levelLabel.text = level > 0 && !noInfoMode ? level.ToString(CultureInfo.InvariantCulture) : "";
        (starBar.node.active, starBlind.node.active) = (any && !blind, any && blind);
        starBar.setStar(star, talentStar);
        starBlind.setStar(star, talentStar);
    }

    public void clear()
    {
        noInfoMode = false;
        ally = null;
        rival = null;
        enemy = null;
        showEmpty();
    }

    public void showEmpty()
    {
        selectBorder.node.active = iconImage.node.active = skillObj.active = infoObj.active = false;
        showLeaderTip();
    }

    void showLeaderTip()
    {
        leaderTipObj.active = _isLeader;
        bool isEmpty = !iconImage.node.active;
        if (isTipOnFloor == isEmpty) return;
        isTipOnFloor = isEmpty;
        leaderTipObj.anchored += new Vector2(0, isEmpty ? -toFloor : toFloor);
    }

    public bool isEmpty() => ally == null && enemy == null && rival == null;

    public void setLeader(bool value)
    {
        _isLeader = value;
        showLeaderTip();
        showLeaderIcon();
    }

    public void showLeaderIcon() => skillObj.active = _isLeader && hasLeaderSkill;

    /// <summary>While the player chooses another leader, all that could lead tremble and show what they would do.</summary>
    public void shake(bool value)
    {
        button?.setBool(Trigger.Shake, value);
        if (hasLeaderSkill) skillObj.active = value || _isLeader;
    }

    public void blink(bool value)
    {
        if (button != null) button.highlighted = value;
    }

    /// <summary>It cannot be moved.</summary>
    public void setFixed(bool value) => selectBorder.color = value ? Color.clear : Color.white;

    public bool isFixPosition() => ally?.trainData is { position: > 0 };
}
