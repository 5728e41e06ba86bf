/*
 * Shows one talent tree: its name with the points spent, its tag colour and icon, and a virtual
 * list of its talents. A tap on a talent goes out as a TALENT_SELECT event, and the inactive
 * decoration is handed on to the cells of the list.
 */
using runtime.monster;

/// <summary>A whole tree of talents, with the points spent in it.</summary>
public sealed class TalentGroupRenderer : ListItem
{
    const string inactive = "inactive";

    [Part] Image bgImage, iconImage;
    [Part] Text nameLabel;
    [Part] DataListVirtual talentList;

    protected override void onAwake()
    {
        talentList.registerDeco([inactive]);
        talentList.onClick = onShowTalent;
    }

    public override void refresh()
    {
        var group = data as TalentGroup;
        nameLabel.text = group == null ? "" : group.getTotalPoint() is > 0 and var points ? strutil.aside(group.template.name, points) : group.template.name;
        if (group != null)
        {
            bgImage.color = Config.color.monsterTags[group.tagId];
            iconImage.sprite = Atlas.symbol?.get(group.template.icon);
        }
        talentList.fill(group?.tree);
    }

    void onShowTalent(int index)
    {
        // A place of the tree that holds no talent fails this type test, so tapping it sends
        // nothing.
        if (talentList.datas?[index] is TalentVO talent) sys.dispatch(MonsterEvent.TALENT_SELECT, talent);
    }

    public override void decorate(string decorater, int value)
    {
        if (decorater == inactive) talentList.decorateAll(inactive, value);
    }
}
