/*
 * Keeps events and announced previews by id, in two separate dictionaries. Nothing here removes an
 * event when its time ends, so getEvent may return an ended one, while getActiveEvent checks the
 * countdown and returns null for it.
 */
using dbc;

namespace runtime.flashevent;

/// <summary>Short events with points of their own. Those that are over stay until the next login.</summary>
public sealed class Data
{
    public readonly OrderedDictionary<int, FlashEventVO> eventDict = [];
    /// <summary>Those that are announced.</summary>
    public readonly OrderedDictionary<int, FlashPreviewVO> previewDict = [];

    public FlashEventVO? getEvent(int id) => eventDict.GetValueOrDefault(id);
    public FlashEventVO? getActiveEvent(int id) => getEvent(id) is { endTime.expired: false } running ? running : null;

    public List<FlashEventVO> getEvents()
    {
        // Sorts a copy, so the dictionary keeps its own order.
        List<FlashEventVO> events = [.. eventDict.Values];
        events.Sort(FlashEventVO.comparer);
        return events;
    }

    /// <summary>
    /// Ended events are asked too.
    /// </summary>
    public bool hasReward() => eventDict.Values.Any(static flash => flash.hasReward());
}

public sealed class FlashPreviewVO(pb_flashevent.FlasheventPreview message)
{
    public int id = message.Id;
    public FlasheventTemplate template = DBC.flashevents[message.Id];
    public Countdown startTime = Runtime.time.until(message.StartUtc);
    public long startUTC = message.StartUtc;
}
