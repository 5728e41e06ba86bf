using dbc;

/// <summary>All essences, of which the player takes one to fuse.</summary>
public sealed class WindowHelix : WindowBase
{
    [Part] Text titleLabel;
    [Part] DataListVirtual list;

    EssenceFuseCategory? _data;
    /// <summary>Taken again the next time, if it fits.</summary>
    int curEssId;

    protected override void onOpen()
    {
        _data = initParam as EssenceFuseCategory;
        titleLabel.text = _data?.name ?? "";
        list.fill([.. DBC.essenceHelixGroups.Values]);
        selectEssence(curEssId, manual: false);
        sys.listen(CraftEvent.TRY_SELECT_ESSENCE, onSelectEssence);
    }

    void onSelectEssence(int id) => selectEssence(id, manual: true);

    void selectEssence(int id, bool manual)
    {
        if (FuseBrewing.find(_data, id) != null)
        {
            curEssId = id;
            sys.dispatch(CraftEvent.SELECT_ESSENCE, id);
            if (manual) close();
        }
        else if (manual)
        {
            View.prompt(_data?.error);
        }
    }
}
