/*
 * Shows one help page, finding its sections by id in the DBC tables, and scrolls to the section
 * asked for.
 */
using dbc;
using runtime.common;

/// <summary>A page of the help. Those who ask for a section find it at the top.</summary>
public sealed class WindowHelpcont : WindowBase
{
    [Part] Text titleLabel;
    [Part] ScrollView scroller;
    [Part] DataList list;

    protected override void onOpen()
    {
        if (initParam is not GameSubhelpData { data: { } page } asked) return;
        titleLabel.text = page.name;
        // Ids without a row give null and are dropped, so places in the list may differ from those
        // in page.sections; the search below therefore goes through the list.
        list.fill([.. page.sections.Select(DBC.helpContents.GetValueOrDefault).OfType<HelpContent>()]);
        scroller.position = Vector2.One;
        int place = list.items.FindIndex(section => section.data is HelpContent content && content.id == asked.subHelpId);
        // -1 means not found, and 0 is at the top already.
        if (place > 0) scrollTo(list.items[place].rectTransform);
    }

    void scrollTo(Box section)
    {
        float room = scroller.content.size.Y - scroller.view.size.Y;
        float above = scroller.content.toLocal(section.toScreen(new(0, section.rect.top))).Y - scroller.content.rect.top;
        // The position runs from 1 at the top to 0 at the bottom. With 400 of room and a section
        // 100 below the top, above is -100 and the result 0.75. Without room there is nothing to
        // scroll.
        if (room > 0) scroller.position = new(1, Math.Clamp(above / room + 1, 0, 1));
    }
}
