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

    Relic? _relic;

    public Relic? data => _relic;

    protected override void onOpen()
    {
        base.onOpen();
        affixScroller.position = Vector2.One;
    }

    public void showRelic(Relic relic)
    {
        (shopData, _relic) = (null, relic);
        refresh();
    }

    public void showShopRune(EventshopDetail entry)
    {
        (shopData, _relic) = (entry, entry.relic);
        refresh();
    }

    public void clear() => (shopData, _relic) = (null, null);
    public bool isShowing(int? relicId = null) => visible && _relic != null && relicId == _relic.id;

    public override void refresh()
    {
        if ((shopData?.relic ?? _relic) is not { } relic) return;
        _relic = relic;
        hideButtons();
        if (relic.isNew) sys.dispatch(RelicEvent.REMOVE_NEW, relic);
        draw(relic);
        updateAttrAffix();
        showMark(relic.mark);
        showWearer(relic.equipMonster);
        if (cantOperate) return;
        bool fits = RelicHelper.isEquipable(relic, _targetMonster);
        if (_targetMonster != null && !fits) limitLabel.color = limitIcon.color = Config.color.red;
        showButtons(Runtime.relic.all.get(relic.id) != null, relic.equipMonster, relic.tempEquiped, fits && _targetMonster!.star >= DBC.relicConstants.equipRequireStar);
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
        limitIcon.sprite = relic.slot == RELIC_SLOT.RLS_SCHOOL ? Config.sprite.getSchoolSimpleIcon(template.school) : Atlas.symbol?.get(DBC.montags[template.tag].icon);
        limitLabel.color = limitIcon.color = Config.color.white;
    }

    /// <summary>Players may want to see apart what affixes add.</summary>
    public void updateAttrAffix()
    {
        if (_relic is not { } relic) return;
        bool divided = Setting.device.divideRelicAffix;
        attrLabel.text = describe(relic, divided);
        affixList.fill(divided ? relic.affixesOrigin : relic.affixes);
        affixScroller.position = Vector2.One;
    }

    internal static string describe(Relic relic, bool divided)
    {
        var (attr, extra) = (relic.attr, relic.getAttrEnhancedValue());
        return extra == 0 ? $"{attr.name} +{attr.value}"
            : divided ? $"{attr.name} +{attr.value}{strutil.warp("+" + extra, Config.color.lime)}"
            : attr.name + strutil.warp($" +{attr.value + extra}", Config.color.lime);
    }

    public override void changeSubAttrDisplay()
    {
        if (_relic == null) return;
        Setting.device.divideRelicAffix = !Setting.device.divideRelicAffix;
        Setting.device.save();
        updateAttrAffix();
    }

    protected override void replace() => View.open(WINDOW_ID.RELICEQUIP, _relic);
    protected override void unequip() => sys.dispatch(RelicEvent.UNEQUIP, _relic);
    protected override void sell() => sys.dispatch(RelicEvent.SELL, _relic);
    protected override void tryOn() => sys.dispatch(RelicEvent.EQUIP_TMP, _relic);
    protected override void tryOff() => sys.dispatch(RelicEvent.UNEQUIP_TMP, _relic);

    protected override void equip()
    {
        if (_targetMonster != null) sys.dispatch(RelicEvent.EQUIP, _relic, _targetMonster.id);
    }

    protected override void openMarks()
    {
        if (_relic is { id: not 0 }) View.open(WINDOW_ID.GEARMARK, _relic);
    }

    protected override void share()
    {
        if (_relic != null) View.open(WINDOW_ID.SHARE, ChatShareData.of(_relic));
    }
}
