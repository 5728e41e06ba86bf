/*
 * Switches between two views by the type of data: body for a Monster, empty for a RepeatMonster,
 * and neither for anything else. Each branch fills only the view that it has just made visible.
 */
using runtime.loopevent;
using runtime.monster;

/// <summary>One of several builds of a monster; or the offer to call it once more.</summary>
public sealed class PhysiqueRenderer : ChoiceItem
{
    [Part] Node empty, body;
    [Part] MonsterFace face, offered;
    [Part] PhysiqueRect physique;
    [Part] Text summonLabel;
    [Part] Image checkImage;

    public override void refresh()
    {
        (body.active, empty.active) = (data is Monster, data is RepeatMonster);
        if (data is Monster monster)
        {
            // Given the template and not the monster, the face shows the default stars and no
            // level.
            face.show(monster.template);
            physique.setPhysique(monster.physique);
        }
        else if (data is RepeatMonster repeat)
        {
            offered.show(repeat.template);
            summonLabel.text = strutil.param(DBC.text.repeat_summon_tip, repeat.cost);
            summonLabel.color = FairPrice.colorOf(repeat.cost);
        }
    }

    /// <summary>
    /// The offer is shown among the builds but can't be selected as one.
    /// </summary>
    public override bool canSelect() => data is Monster;

    public override void decorate(string decorater, int value)
    {
        if (decorater == ITEM_DECORATER.CHECKED) checkImage.node.active = value == 1;
    }
}
