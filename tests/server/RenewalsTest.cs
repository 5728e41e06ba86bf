using commdef;
using pb_welfare;
using server.game;

namespace tests.server;

public sealed class RenewalsTest(GameTables tables) : IClassFixture<GameTables>
{
    [Fact]
    public void gifts_come_again_when_their_time_has_come_and_not_before()
    {
        _ = tables;
        foreach (var gift in DBC.welfares.Values)
        {
            using var game = new TestGame();
            game.tick();
            var end = Enumerable.Range(1, 31).Select(days => Now.today.AddDays(days)).First(day => gift.refreshType switch
            {
                WELFARE_REFRESH_TYPE.WRT_DAILY => true,
                WELFARE_REFRESH_TYPE.WRT_WEEKLY => day.DayOfWeek == DayOfWeek.Monday,
                _ => day.Day == 1,
            });
            bool take() => game.ask<S_GET>(C_GET.CreateBuilder().SetId(gift.id).Build()).Result == default;
            bool takeAt(DateTime time)
            {
                Now.shift += (long)(time - Now.utc.LocalDateTime).TotalMilliseconds;
                game.tick();
                return take();
            }
            Assert.Equal((gift.id, true, false, false, true), (gift.id, take(), take(), takeAt(end.AddMinutes(-1)), takeAt(end.AddMinutes(1))));
        }
    }
}
