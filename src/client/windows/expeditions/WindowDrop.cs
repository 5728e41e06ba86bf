using commdef;
using dbc;
using runtime.stone;

/// <summary>Which stones come out of a rift.</summary>
public sealed class WindowDrop : WindowBase
{
    [Part] DataListVirtual bossList, grid1, grid2, grid3;
    [Part] HorizontalGroup[] hgroups;
    [Part] Text title1Label, title2Label, title3Label;
    [Part] Image icon1Image, icon2Image, icon3Image;
    [Part] VerticalGroup vGroup;
    [Part] ScrollView scroller;

    PanelGem gemPanel;
    RiftTemplate? _rift;

    protected override void onAwake()
    {
        base.onAwake();
        gemPanel = PanelBase.createModal<PanelGem>("panel_gem", node);
        gemPanel.cantOperate = true;
        bossList.type = LIST_SELECT_TYPE.ONE_SELECT;
        bossList.onSelect = onSelectBoss;
        grid1.onItemClick = grid2.onItemClick = grid3.onItemClick = showDropItem;
    }

    protected override void onOpen()
    {
        _rift = initParam as RiftTemplate ?? DBC.rifts.Values.First();
        initBoss();
        showDropInfo();
    }

    void initBoss()
    {
        bossList.fill([.. DBC.rifts.Values.Select(static rift => rift.boss)]);
        bossList.setSelectIndexMute(Math.Max(0, DBC.rifts.Values.ToList().FindIndex(rift => rift.id == _rift!.id)));
    }

    void onSelectBoss(int index)
    {
        if (!DBC.rifts.TryGetValue(((Enemy)bossList.datas![index]!).template, out var rift)) return;
        _rift = rift;
        showDropInfo();
    }

    void showDropInfo()
    {
        var (text, sprites) = (DBC.text, Config.sprite);
        title1Label.text = text.converter;
        title2Label.text = strutil.aside(text.reforger, text.low_chance);
        title3Label.text = strutil.aside(text.reseter, text.low_chance);
        icon1Image.sprite = sprites.converters[0];
        icon2Image.sprite = sprites.reforgers[0];
        icon3Image.sprite = sprites.reseters[0];
        show(grid1, STONE_TYPE.STONE_CONVERTER);
        show(grid2, STONE_TYPE.STONE_REFORGER);
        show(grid3, STONE_TYPE.STONE_RESETER);
        vGroup.layout();
        foreach (var group in hgroups) group.layout();
        scroller.position = Vector2.One;
    }

    void show(DataListVirtual grid, STONE_TYPE type) =>
        grid.fill([.. _rift!.runeTypes.Select(rune => new Stone(type, rune, RUNE_QUALITY.RQ_MAGIC) { quality2 = RiftTemplate.bestOf(type) })]);

    void showDropItem(object? item)
    {
        if (item is not Stone stone) return;
        gemPanel.data = stone;
        gemPanel.refresh();
        gemPanel.popup();
    }
}
