using pb_flashevent;
using runtime.flashevent;

namespace tests.windows;

public sealed class QuestionsTest : WindowClient
{
    readonly List<string> asked = [];

    void onRefresh(int flash, int slot) => asked.Add($"slot {slot}");

    /// <summary>Meanwhile the list may have given the row to another bounty, or a battle behind the screen has completed this one.</summary>
    [Fact]
    public void an_answer_belongs_to_what_the_player_was_asked_about()
    {
        (Runtime.time, Runtime.user, Runtime.flashevent) = (new(), new() { gold = 1_000_000, realDiamond = 1000 }, new());
        int id = DBC.flasheventBountySlots.Keys.First();
        var message = Flashevent.CreateBuilder().SetId(id).SetEndUtc(9999).SetRewardUtc(9999);
        var quest = DBC.flasheventBounties.Values.First(row => row.eventId == id && row.condition.count > 1);
        for (int slot = 1; slot <= 2; slot++) message.AddBounty(BountyData.CreateBuilder().SetSlot(slot).SetQuestId(quest.id).SetCurrentValue(1));
        var flash = Runtime.flashevent.eventDict[id] = new(message.Build());
        Setting.user.silentPopup = true;
        sys.listen(FlasheventEvent.REFRESH_BOUNTY, onRefresh);
        var row = Templates.copy(Templates.find("renderer/flash_bounty")!, t.canvas)!.get<FlashBountyRenderer>()!;

        ask(1, 2);
        Assert.Equal(["slot 1"], asked);
        ask(2, 1, () => flash.bountyDict[2].curValue = quest.condition.count);
        Assert.Equal(["slot 1"], asked);

        void ask(int about, int next, Action? meanwhile = null)
        {
            show(about);
            row.node.below<Button>().First(static button => button.node.name == "refreshBtn").onClick!();
            show(next);
            meanwhile?.Invoke();
            t.run(0.6);
            t.tap("yesBtn");
            t.run(0.6);
        }

        void show(int slot)
        {
            row.data = flash.bountyDict[slot];
            row.refresh();
        }
    }
}
