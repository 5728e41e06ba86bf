using dbc;

namespace runtime.flashevent;

/// <summary>Its reward can be collected several times, each time for more.</summary>
public sealed class FlashQuestVO(FlasheventQuestTemplate row)
{
    public int id = row.id;
    public FlasheventQuestTemplate template = row;
    public int curValue, collectTimes;

    /// <summary>Which collection comes next, from 1.</summary>
    public int nextTimes => Math.Min(collectTimes + 1, template.maxCollectCount);
    public int maxValue => template.condition.count * nextTimes;
    public bool canClaim => curValue >= maxValue;
    public string name => nextTimes < 2 ? template.name : $"{template.name} {strutil.roman(nextTimes)}";

    public void update(pb_flashevent.EventQuestData message) => (curValue, collectTimes) = (message.CurrentValue, message.CollectTimes);

    public static int compare(FlashQuestVO a, FlashQuestVO b) => a.id - b.id;
}
