using runtime.monster;

/// <summary>Somebody who fights for a boss, with all that he can do.</summary>
public sealed class MinionRenderer : ListItem
{
    [Part] Image iconImage, schoolIcon;
    [Part] Text nameLabel, descLabel;
    [Part] DataList skillList;

    public override void refresh()
    {
        if (data is not Monster minion) return;
        (iconImage.sprite, schoolIcon.sprite) = (Atlas.chara?.get(minion.display), Config.sprite.getSchoolIcon(minion.template.school));
        (nameLabel.text, descLabel.text) = (minion.template.name, strutil.format(minion.template.family.description));
        skillList.fill(minion.skills);
    }
}
