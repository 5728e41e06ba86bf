using runtime.rune;

/// <summary>What a rune is worth, and what its next levels will bring.</summary>
[Templated]
public sealed class RuneDetailRect : Component
{
    [Part] Node subNextObj, mainNextObj, prefixObj;
    [Part] Text subNextLabel, mainAttrTypeLabel, mainAttrValueLabel, mainNextValueLabel, prefixAttrTypeLabel, prefixAttrValueLabel;
    [Part] Image mainAttrIcon, prefixAttrIcon;
    [Part] DataListVirtual powerupAttrList;

    Rune? _data;

    protected override void onAwake() => powerupAttrList.registerDeco(["dosth", "size", "locked"]);

    public void update(Rune rune)
    {
        _data = rune;
        refresh();
    }

    public void refresh()
    {
        if (_data is not { } rune) return;
        prefixObj.active = rune.prefixAttr != null;
        if (rune.prefixAttr is { } prefix) show(prefix, prefixAttrIcon, prefixAttrTypeLabel, prefixAttrValueLabel);
        show(rune.mainAttr, mainAttrIcon, mainAttrTypeLabel, mainAttrValueLabel);
        mainNextObj.active = subNextObj.active = rune.level < rune.maxLevel;
        if (rune.level < rune.maxLevel) showNext(rune);
        powerupAttrList.fill(rune.subAttrs);
        powerupAttrList.decorateAll("size", (int)rune.quality);
    }

    /// <summary>Puts a mark on values that stay as they are.</summary>
    public void markHeld(ICollection<commdef.RUNE_ATTR> held)
    {
        foreach (var attr in _data?.subAttrs ?? []) powerupAttrList.decorate(attr, ITEM_DECORATER.LOCKED, held.Contains(attr.type));
    }

    /// <summary>Lets the values run up from what they were, where the rows can do that.</summary>
    public void countFrom(Rune before)
    {
        foreach (var item in powerupAttrList.items.Values)
        {
            if (item is not AttrIncreaseRenderer { data: RuneAttr attr } row) continue;
            row.setAttrValue(before.getValue(attr.type));
            row.animateValue(attr);
        }
    }

    static void show(RuneAttr attr, Image icon, Text type, Text value)
    {
        icon.sprite = ThingIcons.attribute(attr.type);
        (type.text, value.text) = (attr.name, strutil.percentize(attr.value, attr.isPercentType, false));
    }

    /// <summary>At each third level a value rises; once all that it was born with have risen, new ones come.</summary>
    void showNext(Rune rune)
    {
        mainNextValueLabel.text = strutil.percentize(DBC.runePowerups[rune.level + 1].getValue(rune.mainAttr.type), rune.mainAttr.isPercentType, false);
        bool bringsNew = rune.nextMilestone > DBC.runeConstants.qualityLevelSection * (int)rune.quality;
        subNextLabel.text = strutil.param(bringsNew ? DBC.text.powerup_new_property : DBC.text.powerup_bonus_property, rune.nextMilestone);
    }
}
