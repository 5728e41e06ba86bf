/// <summary>
/// The things of one page that the player is about to sell together. What the player's rules name is chosen already, and taps
/// change the choice.
/// </summary>
/// <param name="refusal">Why a thing must stay; nothing if it can go.</param>
/// <param name="isUnwanted">The rules name it.</param>
sealed class SellSelection<T>(DataListVirtual list, Func<T, int> idOf, Func<T, string?> refusal, Func<T, bool> isUnwanted) where T : class
{
    readonly HashSet<int> ids = [];

    public int count => ids.Count;
    public int[] toArray() => [.. ids];

    /// <summary>Only what is listed is looked at, so that nothing goes unseen.</summary>
    public void begin()
    {
        list.registerDeco([ITEM_DECORATER.CHECKED, ITEM_DECORATER.INACTIVE]);
        ids.UnionWith(list.datas!.OfType<T>().Where(isUnwanted).Select(idOf));
        mark();
    }

    /// <summary>The list was made anew: what is not there any more cannot be sold, and the rest stays as the player has chosen.</summary>
    public void keep()
    {
        ids.IntersectWith(list.datas!.OfType<T>().Select(idOf));
        mark();
    }

    void mark()
    {
        var things = list.datas!.OfType<T>().ToList();
        list.decorateMany(things.Where(thing => ids.Contains(idOf(thing))), ITEM_DECORATER.CHECKED, 1);
        list.decorateMany(things.Where(thing => refusal(thing) != null), ITEM_DECORATER.INACTIVE, 1);
    }

    public void toggle(T thing)
    {
        bool isChosen = ids.Remove(idOf(thing));
        if (!isChosen && refusal(thing) is { } reason)
        {
            View.prompt(reason);
            return;
        }
        if (!isChosen) ids.Add(idOf(thing));
        list.decorate(thing, ITEM_DECORATER.CHECKED, !isChosen);
    }

    /// <summary>It is gone already.</summary>
    public void forget(int id) => ids.Remove(id);

    public void end()
    {
        ids.Clear();
        list.clearDecorate();
    }
}
