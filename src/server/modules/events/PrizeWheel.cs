/*
 * Answers a single request, a paid draw on the wheel. A random row of the table either pays out
 * the reward of its slot or, if it is an upgrade row, raises the level of another slot. Levels are
 * kept in the player's Prizewheel state, which draw reads into a dictionary, changes and writes
 * back whole.
 */
using commdef;
using pb_common;
using pb_loopevent;
using server.game;

namespace server.modules.events;

/// <summary>A wheel whose prizes grow until they are won. Its levels count from 0 here, and from 1 on the screen.</summary>
sealed class PrizeWheel(Random random) : IFairGame
{
    /// <summary>
    /// Only slots below this are raised, so 1 can still become 2, which pays reward3.
    /// </summary>
    const int bestLevel = 2;

    public void register(Router router) => router.on<C_PW_DRAW>(draw);

    S_PW_DRAW draw(Player player, C_PW_DRAW request)
    {
        Fair.enter(player, LOOPEVENT_TYPE.LET_PRIZE_WHEEL);
        if (!Fair.pay(player, DBC.loopeventConstants.PWCost)) throw new Refused(S_PW_DRAW.Types.ERROR_CODE.NOT_ENOUGH_POINT);
        var levels = player.get<Prizewheel>().SlotList.ToDictionary(static slot => slot.Slot, static slot => slot.Level);
        var drawn = DBC.prizewheels.Values.ElementAt(random.Next(DBC.prizewheels.Count));
        var answer = S_PW_DRAW.CreateBuilder().SetSlot(drawn.slot);
        if (drawn.isUpgrade)
        {
            // A slot missing from the dictionary reads as level 0 and can be raised. With all of
            // them at bestLevel nothing is left to pick, and the answer names no raised slot.
            int[] others = [.. DBC.prizewheels.Values.Where(row => !row.isUpgrade && levels.GetValueOrDefault(row.slot) < bestLevel).Select(static row => row.slot)];
            if (others.Length > 0)
            {
                int raised = others[random.Next(others.Length)];
                levels[raised] = levels.GetValueOrDefault(raised) + 1;
                answer.SetUpgradeSlot(raised);
            }
        }
        else
        {
            var won = levels.GetValueOrDefault(drawn.slot) switch { 0 => drawn.reward1, 1 => drawn.reward2, _ => drawn.reward3 };
            // Without its entry the slot is back at level 0 and pays reward1 again until it is
            // raised.
            levels.Remove(drawn.slot);
            var loot = Goods.give(player, won.type, won.param, won.count).loot.Build();
            if (!loot.Equals(Loot.DefaultInstance)) answer.SetLoot(loot);
        }
        player.set(Prizewheel.CreateBuilder().AddRangeSlot(levels.OrderBy(static slot => slot.Key)
            .Select(static slot => UpgradeSlot.CreateBuilder().SetSlot(slot.Key).SetLevel(slot.Value).Build())).Build());
        return answer.Build();
    }
}
