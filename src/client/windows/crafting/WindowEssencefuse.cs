using System.Globalization;
using dbc;

/// <summary>Fuses essences where they are missing.</summary>
public sealed class WindowEssencefuse : WindowBase
{
    [Part] Slider sliderBar;
    [Part] Button addBtn, minusBtn, okBtn;
    [Part] ItemCell prevCell, nextCell;
    [Part] Text countLabel;

    EssenceFuse? _data;

    protected override void onAwake()
    {
        base.onAwake();
        sliderBar.changed += onSlide;
        addBtn.onClick = () => sliderBar.value = sliderBar.max;
        minusBtn.onClick = () => sliderBar.value = sliderBar.min;
        okBtn.onClick = onSellClick;
        foreach (var cell in (ItemCell[])[prevCell, nextCell]) cell.button!.onClick = () => View.open(WINDOW_ID.ITEMHELP, cell.data);
    }

    protected override void onOpen()
    {
        _data = initParam is int id ? DBC.essenceFuses.GetValueOrDefault(id) : null;
        if (_data == null) return;
        (sliderBar.min, sliderBar.max) = (1, Math.Clamp(Runtime.craft.getEssenceCount(_data.material.id) / _data.material.count, 1, EssenceFuse.mostAtOnce));
        sliderBar.value = 1;
        onSlide(1);
    }

    void onSlide(float value)
    {
        if (_data == null) return;
        show(prevCell, _data.material, (int)value);
        show(nextCell, _data.reward, (int)value);
        countLabel.text = (_data.reward.count * (int)value).ToString(CultureInfo.InvariantCulture);
    }

    static void show(ItemCell cell, EssenceEntity essence, int times)
    {
        cell.data = new EssenceEntity { id = essence.id, count = essence.count * times };
        cell.refresh();
    }

    void onSellClick()
    {
        var (recipe, count) = (_data, (int)sliderBar.value);
        close();
        if (recipe != null) sys.dispatch(CraftEvent.FUSE_ESSENCE, recipe.id, count);
    }
}
