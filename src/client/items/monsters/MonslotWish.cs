using runtime.monster;

/// <summary>A place in the list of wishes: a certain kind of monster, or any of a school.</summary>
public sealed class MonslotWish : ListItem
{
    [Part] MonsterFace face;
    [Part] Image schoolIcon, starImage;
    /// <summary>Lit in the colour of the school as soon as somebody is wished for.</summary>
    [Part] Image? lantern = null;

    public override void refresh()
    {
        if (data is not MonsterWishVO wish) return;
        bool certain = wish.templateId > 0;
        if (!certain && wish.star <= 0) return;
        face.shown = certain;
        button?.disabled = !certain;
        lantern?.sprite = MonsterArt.lantern(certain ? DBC.monsters[wish.templateId].school : default);
        schoolIcon.node.active = starImage.node.active = !certain;
        if (certain)
        {
            face.show(DBC.monsters[wish.templateId]);
            return;
        }
        schoolIcon.sprite = Config.sprite.getSchoolSimpleIcon(wish.school);
        schoolIcon.color = Config.color.getSchoolColor(wish.school);
        setStar(wish.star);
    }

    public void setStar(int star) => starImage.sprite = Config.sprite.stars[star];
}
