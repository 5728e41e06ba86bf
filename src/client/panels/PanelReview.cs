/*
 * Lets the player set a star rating for a monster in one area. setData stores the area and places
 * the slider, onValueChanged keeps slider and picture in step, and onConfirm dispatches the stars
 * turned back into points.
 */
using dbc;
using runtime.monster;

/// <summary>The player's own word on a kind of monster.</summary>
public sealed class PanelReview : PanelBase
{
    const int usual = 3;

    [Part] Slider starSlider;
    [Part] Button doneBtn;
    [Part] Text descLabel;
    [Part] Image starImage;

    MonsterReviewAreaVO? _data;

    protected override void onAwake()
    {
        base.onAwake();
        starSlider.changed += onValueChanged;
        doneBtn.onClick = onConfirm;
    }

    /// <summary>Begins with what he said before.</summary>
    public void setData(MonsterReviewAreaVO area)
    {
        _data = area;
        var template = DBC.monsters[area.monsterId];
        descLabel.text = strutil.param(DBC.text.edit_review_for_x_in_y, strutil.warp(template.fullname, Config.color.getSchoolTextColor(template.school)),
            area.template.name);
        // A score of 0 means none yet and gives 3 stars. Halves round to the even number: at two
        // points a star, 5 gives 2.5 and so 2 stars.
        starSlider.value = Math.Max(1, area.myScore == 0 ? usual : MathF.Round(area.myScore / (float)ReviewConstants.pointsForStar));
        onValueChanged(starSlider.value);
    }

    void onValueChanged(float value)
    {
        // Keeps the rating at one star or more, for the picture and for what onConfirm sends.
        if (value < 1) starSlider.value = 1;
        starImage.sprite = Config.sprite.stars[(int)starSlider.value];
    }

    void onConfirm()
    {
        if (_data != null) sys.dispatch(MonsterEvent.EDIT_REVIEW, _data.monsterId, _data.areaId, (int)starSlider.value * ReviewConstants.pointsForStar);
    }
}
