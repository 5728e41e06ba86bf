using System.Globalization;
using commdef;
using dbc;
using runtime.monster;

/// <summary>
/// What all lists show of a monster: its portrait in a frame that tells how rare it is, school, stars and level. Players who
/// cannot tell the colours get signs and numbers instead.
/// </summary>
[Templated]
public sealed class MonsterFace : Component
{
    [Part] Image iconImage, frameImage, schoolIcon, blindSchoolIcon;
    [Part] Text levelLabel;
    [Part] StarBar starBar;
    [Part] StarBlind starBlind;
    [Part] Box normalGroup, blindGroup;

    public bool shown { get => node.active; set => node.active = value; }
    public bool levelShown { set => levelLabel.node.active = value; }
    public bool starShown { set => (starBar.node.active, starBlind.node.active) = (value, value); }
    public Color color { set => iconImage.color = value; }

    /// <summary>After the cell around it has changed its size.</summary>
    public void fit() => ((Box)node).fitAround();

    public void show(Monster monster) => show(monster.display, monster.template, monster.star, monster.talentStar, monster.level);

    /// <summary>As it is born, without a level.</summary>
    public void show(MonsterTemplate template) => show(template.display, template, template.defaultStar, 0, 0);

    public void show(Enemy enemy)
    {
        var template = DBC.monsters[enemy.template];
        show(template.display, template, enemy.star, 0, enemy.level);
    }

    /// <param name="level">0 hides it.</param>
    public void show(string display, MonsterTemplate template, int star, int talentStar, int level)
    {
        fit();
        shown = iconImage.enabled = schoolIcon.enabled = true;
        bool blind = Setting.gameplay.isColorBlind;
        (normalGroup.active, blindGroup.active) = (!blind, blind);
        iconImage.sprite = Atlas.chara?.get(display);
        frameImage.sprite = QualityFrame.of((RUNE_QUALITY)(template.defaultStar - 1));
        schoolIcon.sprite = Config.sprite.getSchoolIcon(template.school);
        showTiny(blindSchoolIcon, template.school);
        starBar.setStar(star, talentStar);
        starBlind.setStar(star, talentStar);
        levelLabel.text = level > 0 ? level.ToString(CultureInfo.InvariantCulture) : "";
    }

    /// <summary>A picture that stands in the place of a monster.</summary>
    /// <param name="level">0 hides it.</param>
    public void show(Sprite? picture, int level = 0)
    {
        fit();
        shown = true;
        iconImage.enabled = true;
        normalGroup.active = false;
        blindGroup.active = false;
        (iconImage.sprite, levelLabel.text) = (picture, level > 0 ? level.ToString(CultureInfo.InvariantCulture) : "");
        frameImage.sprite = QualityFrame.of(RUNE_QUALITY.RQ_GENERAL);
    }

    /// <summary>Only what is asked for.</summary>
    public void expect(int star, int level)
    {
        show((Sprite?)null, level);
        iconImage.enabled = false;
        schoolIcon.enabled = false;
        normalGroup.active = true;
        starBar.setStar(star, 0);
    }

    /// <summary>The sign of a school in its colour.</summary>
    public static void showTiny(Image icon, SCHOOL school)
    {
        icon.sprite = Config.sprite.getSchoolTinyIcon(school);
        icon.color = Config.color.tinySchools[(int)school];
    }
}
