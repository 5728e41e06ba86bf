/*
 * Three rows for essences: a group of one school, a single essence with its count, and a category
 * of fusing. The group turns its ids into EssenceEntity objects for its inner list, and a click
 * there dispatches the essence chosen.
 */
using dbc;

/// <summary>The essences of a school, and how many the player has of each.</summary>
public sealed class EssenceHelixGroupRenderer : ListItem
{
    [Part] Image attrIcon;
    [Part] Text nameLabel;
    [Part] DataListVirtual essList;

    EssenceHelixGroup? _data;

    protected override void onAwake() => essList.onClick = onEssSelect;

    public override void refresh()
    {
        _data = data as EssenceHelixGroup;
        if (_data == null) return;
        (attrIcon.sprite, nameLabel.text) = (Config.sprite.getSchoolIcon(_data.school), _data.name);
        // One entry for each id, in the same order and without gaps, because onEssSelect uses the
        // index in the list to look up the id in _data.essences. Leaving any out here would select
        // the wrong one.
        essList.fill([.. _data.essences.Select(static id => new EssenceEntity { id = id, count = Runtime.craft?.getEssenceCount(id) ?? 0 })]);
    }

    void onEssSelect(int index) => sys.dispatch(CraftEvent.TRY_SELECT_ESSENCE, _data!.essences[index]);
}

/// <summary>One of them.</summary>
public sealed class EssenceHelixRenderer : ChoiceItem
{
    [Part] Image iconImage;
    [Part] Text countLabel;

    public override void refresh()
    {
        if (data is EssenceEntity essence) (iconImage.sprite, countLabel.text) = (ThingIcons.essence(essence.id), strutil.times(essence.count));
    }
}

/// <summary>Which essences may become others.</summary>
public sealed class EssenceFuseCategoryRenderer : ChoiceItem
{
    [Part] Text nameLabel, descLabel;
    [Part] Image iconImage;

    public override void refresh()
    {
        if (data is not EssenceFuseCategory category) return;
        nameLabel.text = category.name;
        descLabel.text = category.description;
        iconImage.sprite = Atlas.symbol?.get(category.icon);
        updateSelect(selected);
    }
}
