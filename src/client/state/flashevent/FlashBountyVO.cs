using dbc;

namespace runtime.flashevent;

/// <summary>A slot for bounties. After some time, or for money, it gets another one.</summary>
public sealed class FlashBountyVO
{
    public int eventId;
    /// <summary>0 for an empty slot.</summary>
    public int questId;
    public int slot;
    public FlasheventBounty? quest;
    readonly FlasheventBountySlot slotInfo;
    public int curValue, maxValue;
    public bool collected;
    /// <summary>How often the player has paid for another one.</summary>
    public int refreshTimes;
    public Countdown nextTime;
    /// <summary>The player has not seen it.</summary>
    public bool isNew;

    public bool completed => curValue >= maxValue;
    public float progress => (float)curValue / maxValue;
    public int refreshGold => getPrice(slotInfo.refreshGoldBase, slotInfo.refreshGoldIncrement);
    public int refreshDiamond => getPrice(slotInfo.refreshDiamondBase, slotInfo.refreshDiamondIncrement);

    public FlashBountyVO(int eventId, pb_flashevent.BountyData message)
    {
        this.eventId = eventId;
        questId = message.QuestId;
        slot = message.Slot;
        slotInfo = DBC.flasheventBountySlots[eventId][message.Slot];
        if (questId > 0) setQuest();
        curValue = message.CurrentValue;
        collected = message.Collected;
        refreshTimes = message.RefreshTimes;
        nextTime = Runtime.time.until(message.NextUtc);
    }

    public void reset(int questId)
    {
        this.questId = questId;
        if (questId > 0)
        {
            setQuest();
            isNew = true;
        }
        (curValue, collected) = (0, false);
    }

    void setQuest()
    {
        quest = DBC.flasheventBounties[questId];
        maxValue = quest.condition.count;
    }

    int getPrice(int first, int more) => first == 0 ? 0 : first + more * refreshTimes;
}
