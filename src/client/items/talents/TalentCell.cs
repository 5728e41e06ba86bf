/*
 * Draws one talent of a tree from the TalentVO in data: picture, level, border colour and the
 * arrow to the talent that it requires. refresh redraws the whole cell, while the inactive
 * decoration only changes cannotModify and repaints the colours through updateLevel, which both
 * paths share.
 */
using System.Globalization;
using runtime.monster;

/// <summary>One talent in its tree. Its colours tell whether it can be learned, and an arrow comes from the talent that it needs.</summary>
public sealed class TalentCell : ChoiceItem
{
    /// <summary>The room between two rows, and how much a row more makes the arrow longer.</summary>
    public int arrowWidth, arrowHeight, lineGap;

    [Part] Box body, levelObj, arrowRect;
    [Part] Image borderImage, iconImage, levelBg;
    [Part] Image[] arrowImages;
    [Part] Text levelLabel;

    TalentVO? talent;
    bool cannotModify;
    Material? plain, grey;

    /// <summary>
    /// The icon's first material is kept, because refresh swaps it for grey at level 0 and must be
    /// able to put it back.
    /// </summary>
    protected override void onAwake() => (plain, grey) = (iconImage.material, Config.graphic.uiGray);

    public override void refresh()
    {
        talent = data as TalentVO;
        body.active = talent != null;
        arrowRect.active = talent?.template.requireTalent > 0;
        if (talent == null) return;
        iconImage.material = talent.level == 0 ? grey : plain;
        iconImage.sprite = Atlas.skill?.get(talent.template.icon);
        levelLabel.text = talent.level.ToString(CultureInfo.InvariantCulture);
        updateLevel();
        if (!arrowRect.active) return;
        int rowsBetween = talent.template.line - DBC.talents[talent.template.requireTalent].line - 1;
        arrowRect.pivot = new(0.5f, 0);
        arrowRect.sizeDelta = new(arrowWidth, arrowHeight + rowsBetween * lineGap);
        arrowRect.anchored = default;
    }

    void updateLevel()
    {
        var colors = Config.color;
        // A talent with points stays open even when cannotModify is set; the flag only closes
        // those still at level 0.
        bool isFull = talent!.isMaxed(), isOpen = talent.level > 0 || talent.canLearn() && !cannotModify;
        levelObj.active = isFull || isOpen;
        borderImage.color = isFull ? colors.golden : isOpen ? colors.lime : colors.white;
        if (levelObj.active) levelLabel.color = levelBg.color = borderImage.color;
        setArrowColor(isFull || isOpen ? colors.golden : colors.white);
    }

    void setArrowColor(Color color)
    {
        foreach (var image in arrowImages) image.color = color;
    }

    public override void reset() => cannotModify = false;

    public override void decorate(string decorater, int value)
    {
        if (decorater != "inactive") return;
        cannotModify = value > 0;
        if (talent != null) updateLevel();
    }
}
