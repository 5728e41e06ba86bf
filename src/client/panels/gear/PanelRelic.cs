/*
 * Draws a relic with its main attribute, affixes and equip limit, and turns button presses into
 * relic events or windows. Both showRelic and showShopRune lead to refresh, which settles the
 * relic to show, stores it in gear and redraws the panel from it. The data property is a view of
 * that same gear field, so the button handlers and the affix display act on the relic last stored
 * there. Whether affix bonuses stand apart is a saved device setting, not a state of this panel.
 */
using commdef;
using runtime.chat;
using runtime.common;
using runtime.relic;
using runtime.shop;

/// <summary>A relic in full.</summary>
public sealed class PanelRelic : GearPanel
{
    [Part] RelicSymbol symbol;
    [Part] Text nameLabel, attrLabel, limitLabel;
    [Part] Image limitIcon;
    [Part] DataList affixList;
    [Part] ScrollView affixScroller;
    [Part] Button qualityBtn;

    public Relic? data => (Relic?)gear;

    protected override void onOpen()
    {
        base.onOpen();
        affixScroller.position = Vector2.One;
    }

    public void showRelic(Relic relic) => show(relic);

    /// <summary>
    /// Takes the relic of the entry, whatever the method's name says. The entry has to be kept in
    /// shopData because refresh prefers its relic to the one in gear.
    /// </summary>
    public void showShopRune(EventshopDetail entry)
    {
        (shopData, gear) = (entry, entry.relic);
        refresh();
    }

    public override void refresh()
    {
        if ((shopData?.relic ?? data) is not { } relic) return;
        // Must come before updateAttrAffix, which reads the relic back through data.
        gear = relic;
        // Buttons go off before the cantOperate return below, so a relic that is only looked at
        // shows none left over from the last one.
        hideButtons();
        if (relic.isNew) sys.dispatch(RelicEvent.REMOVE_NEW, relic);
        draw(relic);
        updateAttrAffix();
        showState(relic);
        if (cantOperate) return;
        bool fits = RelicHelper.isEquipable(relic, _targetMonster);
        // Has to follow draw, which paints both white again. Red marks a relic that does not fit
        // the monster; too few stars do not cause it.
        if (_targetMonster != null && !fits) limitLabel.color = limitIcon.color = Config.color.red;
        // The star test runs only if the relic fits, and so relies on isEquipable being false when
        // there is no target monster.
        showButtons(relic, Runtime.relic.all.get(relic.id) != null, fits && _targetMonster!.star >= DBC.relicConstants.equipRequireStar);
    }

    void draw(Relic relic)
    {
        var template = relic.template;
        int quality = (int)relic.quality;
        symbol.update(relic);
        (nameLabel.text, nameLabel.color) = (template.name, Config.color.qualities[quality]);
        (qualityLabel.text, qualityLabel.color) = template.isUnique ? (DBC.text.unique, Config.color.darkgold)
            : (DBC.getDefname(DEFNAMES.RUNE_QUALITY, relic.quality), Config.color.runeLights[quality]);
        qualityBtn.tooltip = string.IsNullOrEmpty(template.description) ? null : new TooltipData { position = TOOLTIP_POSITION.LEFT, text = template.description };
        limitLabel.text = strutil.param(DBC.text.equip_limit_x_monster, RelicHelper.getLimitStr(template));
        // A school relic is limited by school and takes that school's icon; other slots take the
        // icon of the template's tag.
        limitIcon.sprite = relic.slot == RELIC_SLOT.RLS_SCHOOL ? Config.sprite.getSchoolSimpleIcon(template.school) : Atlas.symbol?.get(DBC.montags[template.tag].icon);
        limitLabel.color = limitIcon.color = Config.color.white;
    }

    /// <summary>Players may want to see apart what affixes add.</summary>
    public void updateAttrAffix()
    {
        if (data is not { } relic) return;
        bool divided = Setting.device.divideRelicAffix;
        attrLabel.text = describe(relic, divided);
        affixList.fill(divided ? relic.affixesOrigin : relic.affixes);
        affixScroller.position = Vector2.One;
    }

    /// <summary>
    /// With a value of 100 and an extra of 20, the divided form reads +100+20 with the second part
    /// in lime, the joined form +120 all in lime. An extra of 0 gives a plain +100 in both.
    /// </summary>
    internal static string describe(Relic relic, bool divided)
    {
        var (attr, extra) = (relic.attr, relic.getAttrEnhancedValue());
        return extra == 0 ? $"{attr.name} +{attr.value}"
            : divided ? $"{attr.name} +{attr.value}{strutil.warp("+" + extra, Config.color.lime)}"
            : attr.name + strutil.warp($" +{attr.value + extra}", Config.color.lime);
    }

    public override void changeSubAttrDisplay()
    {
        // Without a relic the saved setting is left alone too.
        if (data == null) return;
        Setting.device.divideRelicAffix = !Setting.device.divideRelicAffix;
        Setting.device.save();
        updateAttrAffix();
    }

    protected override void replace() => View.open(WINDOW_ID.RELICEQUIP, data);
    protected override void unequip() => sys.dispatch(RelicEvent.UNEQUIP, data);
    protected override void sell() => sys.dispatch(RelicEvent.SELL, data);
    protected override void tryOn() => sys.dispatch(RelicEvent.EQUIP_TMP, data);
    protected override void tryOff() => sys.dispatch(RelicEvent.UNEQUIP_TMP, data);

    protected override void equip()
    {
        if (_targetMonster != null) sys.dispatch(RelicEvent.EQUIP, data, _targetMonster.id);
    }

    protected override void share()
    {
        if (data != null) View.open(WINDOW_ID.SHARE, ChatShareData.of(data));
    }
}
