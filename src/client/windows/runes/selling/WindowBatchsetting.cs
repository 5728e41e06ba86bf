using commdef;
using setting.game;

/// <summary>What is chosen by itself when the player sells many things: for each star of runes, kind of stones or place of relics.</summary>
public sealed class WindowBatchsetting : WindowBase
{
    static readonly int[] stars = [1, 2, 3, 4, 5];

    // What the tabs and the menu offer, in this order.
    public STONE_TYPE[] stoneTypes = [];
    public RELIC_SLOT[] relicSlots = [];
    public RUNE_QUALITY[] qualityOptions = [];

    [Part] DataListVirtual tabList, qualityList;
    [Part] Button qualityBtn, exclusiveBtn, saveBtn;
    [Part] Node fixedObj, poweredObj;
    [Part] Text fixedAttrLabel;
    [Part] ToggleButton fixedAttrBtn, poweredBtn;

    BatchsellSetting newSetting;
    SellConfig curConfig;

    protected override void onAwake()
    {
        base.onAwake();
        tabList.onClick = onTabChange;
        qualityList.onClick = onQualityChange;
        qualityBtn.onClick = showQualityList;
        fixedAttrBtn.onClick = onFixedAttrChange;
        poweredBtn.onClick = onPoweredChange;
        saveBtn.onClick = onSaveClick;
        exclusiveBtn.onClick = onExclusiveClick;
        qualityList.fill([.. qualityOptions]);
    }

    BATCHSELL_TYPE type => initParam as BATCHSELL_TYPE? ?? BATCHSELL_TYPE.RUNE;

    protected override void onOpen()
    {
        duplicateSetting();
        exclusiveBtn.node.active = type == BATCHSELL_TYPE.RUNE;
        tabList.fill(type switch
        {
            BATCHSELL_TYPE.STONE => [.. stoneTypes.Select(static stone => DBC.getDefname(DEFNAMES.STONE_TYPE, stone))],
            BATCHSELL_TYPE.RELIC => [.. relicSlots.Select(static slot => slot == RELIC_SLOT.RLS_SCHOOL ? DBC.text.school_relic : DBC.text.tag_relic)],
            _ => [.. stars.Select(static star => strutil.star + star)],
        });
        tabList.setSelectIndexMute(0);
        onTabChange(0);
    }

    /// <summary>Only what is saved counts. Everything that is offered has an entry then.</summary>
    void duplicateSetting()
    {
        var stored = Setting.batchsell;
        newSetting = new() { dict = copy(stored.dict, stars), stone = copy(stored.stone, stoneTypes.Cast<int>()), relic = copy(stored.relic, relicSlots.Cast<int>()) };
    }

    static SellConfigDict copy(SellConfigDict stored, IEnumerable<int> keys)
    {
        var copied = new SellConfigDict();
        foreach (int key in keys) copied[key] = stored[key]?.clone() ?? new();
        return copied;
    }

    void onTabChange(int row)
    {
        curConfig = type switch
        {
            BATCHSELL_TYPE.STONE => newSetting.stone[(int)stoneTypes[row]],
            BATCHSELL_TYPE.RELIC => newSetting.relic[(int)relicSlots[row]],
            _ => newSetting.dict[stars[row]],
        };
        bool hasValue = type == BATCHSELL_TYPE.RUNE || type == BATCHSELL_TYPE.STONE && stoneTypes[row] is STONE_TYPE.STONE_AMPLIFIER or STONE_TYPE.STONE_CONVERTER;
        (fixedObj.active, poweredObj.active) = (hasValue, type == BATCHSELL_TYPE.RUNE);
        fixedAttrLabel.text = type == BATCHSELL_TYPE.STONE ? DBC.text.stone_attr_filter : DBC.text.main_attr_filter;
        (fixedAttrBtn.selected, poweredBtn.selected) = (curConfig.fixedAttr, curConfig.powered);
        updateQuality();
    }

    void updateQuality() => qualityBtn.label = RuneCheckRenderer.textOf((RUNE_QUALITY)curConfig.quality)!;

    void showQualityList()
    {
        qualityList.popup(qualityBtn);
        qualityList.setSelectIndexMute(Array.IndexOf(qualityOptions, (RUNE_QUALITY)curConfig.quality));
    }

    void onQualityChange(int row)
    {
        View.hidePopui();
        curConfig.quality = (int)qualityOptions[row];
        updateQuality();
    }

    void onFixedAttrChange() => curConfig.fixedAttr = fixedAttrBtn.selected;
    void onPoweredChange() => curConfig.powered = poweredBtn.selected;
    void onExclusiveClick() => View.open(WINDOW_ID.BATCHEXCLUSIVE);

    void onSaveClick()
    {
        Setting.batchsell = newSetting;
        newSetting.save();
        close();
    }
}
