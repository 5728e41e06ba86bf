using commdef;
using pb_attrgeon;
using protocol;

namespace tests.windows;

public sealed class DungeonTest : WindowClient
{
    static void hear(Message message) => Network.receiverOf(Opcodes.of(message.GetType())!.Value)!(message);

    /// <summary>Midnight comes while the player stands before it.</summary>
    [Fact]
    public void a_grotto_that_opens_lets_the_player_in()
    {
        (Runtime.user, Runtime.newbie, Runtime.time) = (new() { level = 47 }, new(), new());
        hear(S_INIT.CreateBuilder().AddSchedule(Schedule.CreateBuilder().SetSchool(SCHOOL.SCH_WATER).SetOpenUtc(Runtime.time.utc + 60)).Build());
        View.open(WINDOW_ID.DUNGEON, BATTLE_TYPE.BTL_ATTRGEON);
        t.run(0.6);
        bool isOpen() => View.getFirstWindow()!.node.below<Button>().Any(static button => button.node is { name: "battleBtn", shown: true });
        Assert.False(isOpen());
        hear(S_UPDATE.CreateBuilder().SetSchedule(Schedule.CreateBuilder().SetSchool(SCHOOL.SCH_WATER).SetCloseUtc(Runtime.time.utc + 60)).Build());
        Assert.True(isOpen());
    }
}
