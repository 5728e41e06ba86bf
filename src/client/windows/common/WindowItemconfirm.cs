/// <summary>The same question with what the answer brings.</summary>
public sealed class WindowItemconfirm : WindowConfirm
{
    [Part] DataListVirtual itemList;

    protected override void onOpen()
    {
        base.onOpen();
        itemList.datas = data?.items;
        itemList.node.active = data?.items?.Count > 0;
        itemList.refresh();
    }
}
