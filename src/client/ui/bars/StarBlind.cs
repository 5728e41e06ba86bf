using System.Globalization;

/// <summary>The stars of a monster in little room: a star with a number, or both numbers if only some are awakened.</summary>
[Templated]
public sealed class StarBlind : Component
{
    [Part] Image starImage;
    [Part] Text starLabel;
    [Part] HorizontalGroup layout;

    /// <param name="star1">All of them.</param>
    /// <param name="star2">Those that are awakened.</param>
    public void setStar(int star1, int star2)
    {
        bool mixed = star2 != 0 && star2 != star1;
        starImage.node.active = !mixed;
        starImage.sprite = star2 != 0 ? Config.sprite.starAwaken : Config.sprite.starYellow;
        string all = star1.ToString(CultureInfo.InvariantCulture);
        starLabel.text = mixed ? $"{strutil.warp(star2, Config.color.starAwaken)}/{strutil.warp(all, Config.color.starNormal)}" : all;
        layout.layout();
    }
}
