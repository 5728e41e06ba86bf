/// <summary>Marks that its owner gives to the data, shown by whichever row object draws them.</summary>
public sealed partial class DataListVirtual
{
    readonly Decorations decorations = new();

    /// <summary>Names the marks that may be set, and forgets all that were.</summary>
    public void registerDeco(string[] decoraters) => decorations.registerDeco(decoraters);

    public void decorate(object data, string decorater, bool value) => decorate(data, decorater, value ? 1 : 0);

    public void decorate(object data, string decorater, int value)
    {
        if (!decorations.ready() || !decorations.knows(decorater) || datas.placeOf(data) is not (>= 0 and var place)) return;
        decorations.set(data, decorater, value);
        getItemAt(place)?.decorate(decorater, value);
    }

    /// <summary>The same for many data at once, without looking for their places one by one.</summary>
    public void decorateMany(IEnumerable<object> some, string decorater, int value)
    {
        if (!decorations.ready() || !decorations.knows(decorater)) return;
        foreach (var data in some) decorations.set(data, decorater, value);
        foreach (var item in items.Values)
            if (item.data != null) item.decorate(decorater, decorations.get(item.data, decorater));
    }

    public int getDecorate(object data, string decorater) => decorations.ready() && datas.placeOf(data) >= 0 ? decorations.get(data, decorater) : 0;

    public void decorateAll(string decorater, int value)
    {
        if (datas == null || !decorations.knows(decorater)) return;
        foreach (var data in datas)
            if (data != null) decorations.set(data, decorater, value);
        foreach (var item in items.Values) item.decorate(decorater, value);
    }

    public void clearDecorate()
    {
        if (datas == null) return;
        decorations.clear();
        foreach (var item in items.Values) decorations.applyNothing(item);
    }

    public void redecorateAll()
    {
        if (!decorations.any) return;
        foreach (var item in items.Values) decorations.apply(item);
    }
}
