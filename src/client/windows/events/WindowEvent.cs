/*
 * Gathers the loop event, its expired form, festivals, flash events and their previews from
 * Runtime into one sorted list, and opens the window behind the row that is clicked. Opening
 * rebuilds everything and starts a timer that revalidates the rows each second.
 * WindowEventListener asks for a rebuild when the set of events may have changed, and for less
 * when only points or rows did.
 */
using runtime.evenz;
using static EVENT_ENTITY_TYPE;

/// <summary>All that goes on, was announced, or still has rewards. It only leads there.</summary>
public sealed class WindowEvent : WindowBase
{
    const int boxes = 4;

    [Part] AreaCurrency areaCurrency;
    [Part] DataListVirtual eventList;

    protected override void onAwake()
    {
        base.onAwake();
        eventList.onClick = onEventClick;
    }

    protected override void onOpen()
    {
        refreshAll();
        // Cancelled first, so that opening again without a close does not leave two timers
        // running.
        cancel(updateList);
        every(1, 1, updateList);
    }

    protected override void onClose() => cancel(updateList);

    /// <summary>Points of the fair, and then those of what runs: festivals first.</summary>
    public void refreshCurrency()
    {
        (CURRENCY_TYPE type, int id)[] running = [(CURRENCY_TYPE.LOOPEVENT_POINT, 0),
            .. (Runtime.festival?.festivals.Values ?? Enumerable.Empty<runtime.festival.FestivalVO>()).Where(static festival => !festival.endTime.expired)
                .Select(static festival => (CURRENCY_TYPE.FESTIVAL_POINT, festival.id)),
            .. (Runtime.flashevent?.getEvents() ?? []).Where(static flash => !flash.endTime.expired).Select(static flash => (CURRENCY_TYPE.FLASHPOINT, flash.id))];
        // Always four entries: missing ones become the default pair, and surplus ones drop off the
        // end. Festival 7 and flash event 3 give the loop event's points, festival 7, flash event
        // 3 and one default.
        var shown = Enumerable.Range(0, boxes).Select(running.ElementAtOrDefault).ToList();
        areaCurrency.setParam(shown[0].id, shown[1].id, shown[2].id, shown[3].id);
        areaCurrency.setStyle(shown[0].type, shown[1].type, shown[2].type, shown[3].type);
        areaCurrency.update();
    }

    public void refreshAll()
    {
        refreshCurrency();
        List<EventEntity> events = [];
        if (Runtime.loopevent is { hasEvent: true }) events.Add(new() { type = LOOPEVENT });
        if (Runtime.loopevent_expired != null) events.Add(new() { type = LOOPEVENT_EXPIRED });
        foreach (var festival in Runtime.festival?.festivals.Values ?? Enumerable.Empty<runtime.festival.FestivalVO>())
            events.Add(new() { type = FESTIVAL, id = festival.id, closed = festival.endTime.expired });
        // A flash event stays until its reward time ends. Between endTime and rewardTime it is
        // listed as closed, yet a click still opens it.
        foreach (var flash in Runtime.flashevent?.getEvents() ?? [])
            if (!flash.rewardTime.expired)
                events.Add(new() { type = FLASHEVENT, id = flash.id, sortingOrder = flash.template.sortingOrder, closed = flash.endTime.expired });
        // A preview is listed only until its start; remaining seconds plus the current time give
        // the fixed moment of opening.
        foreach (var preview in Runtime.flashevent?.previewDict.Values ?? Enumerable.Empty<runtime.flashevent.FlashPreviewVO>())
            if (!preview.startTime.expired)
                events.Add(new() { type = FLASHPREVIEW, id = preview.id, closed = true, openTime = Runtime.time.utc + preview.startTime.remainSecond });
        events.Sort(EventEntity.compare);
        eventList.fill(events);
    }

    /// <summary>Only what the rows show has changed.</summary>
    public void updateList() => eventList.validate();

    void onEventClick(int index)
    {
        if (eventList.datas![index] is not EventEntity entity) return;
        // Times are checked again here, because a row may have run out since the list was built. A
        // festival or flash event that fails its guard falls to the default and is reported as
        // ended.
        switch (entity.type)
        {
            case LOOPEVENT: View.open(WINDOW_ID.LOOPEVENT); break;
            case LOOPEVENT_EXPIRED: View.open(WINDOW_ID.LOOPEXPIRED); break;
            case FESTIVAL when Runtime.festival?.getFestival(entity.id) is { rewardTime.expired: false } festival: View.open(festival.template.eventWindowId); break;
            case FLASHEVENT when Runtime.flashevent.getEvent(entity.id) is { rewardTime.expired: false } flash: View.open(WINDOW_ID.FLASHEVENT, flash); break;
            default: View.open(WINDOW_ID.ALERT, entity.type == FLASHPREVIEW ? DBC.text.not_open : DBC.text.ended); break;
        }
    }
}
