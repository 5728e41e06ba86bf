using commdef;
using pb_kept;
using pb_loopevent;
using server.game;
using server.modules.quests;
using Fault = pb_loopevent.S_MC_GET.Types.ERROR_CODE;

namespace server.modules.events;

/// <summary>
/// How a player stands in the event of the fair: his points, and what he has made. The event itself is a record too, the message that opens
/// it, so everything about the new one reaches the client behind it.
/// </summary>
static class Fair
{
    /// <summary>What runs now. A player who still has the last event, or yesterday, begins with this one first.</summary>
    public static LoopeventDate renew(Player player)
    {
        var now = Calendar.fair(Now.day);
        if (player.get<S_OPEN>().ExpireTime < now.end) begin(player, now);
        else if (player.get<FairDay>().Day < Now.day) beginDay(player, now);
        return now;
    }

    static void begin(Player player, LoopeventDate now)
    {
        var last = player.get<S_OPEN>();
        var made = ExpiredEventInfo.CreateBuilder().SetType(last.Type).SetClaimTime(now.end);
        // The school is a part of its name.
        if (player.all<RuneCustom>().find(0) is { } order) made.SetRuneCustom(order.ToBuilder().SetThemeSchool(last.ThemeSchool));
        if (player.all<RunePowerup>().find(0) is { } raised) made.SetRunePowerup(raised.ToBuilder().SetThemeSchool(last.ThemeSchool));
        if (player.all<MonsterCustom>().find(0) is { } called) made.SetMonsterCustom(called.ToBuilder().SetThemeSchool(last.ThemeSchool));
        var ended = made.Build();

        var open = S_OPEN.CreateBuilder().SetType(now.row.type).SetExpireTime(now.end).SetThemeSchool(now.school);
        bool canWait = last.ExpireTime == now.begin && Leavings.isLeft(ended);
        if (canWait) open.SetExpiredEvent(ended);
        player.set(open.Build());

        player.all<RuneCustom>().remove(0);
        player.all<RunePowerup>().remove(0);
        player.all<MonsterCustom>().remove(0);
        player.all<Prizewheel>().remove(0);
        player.all<Fruitmachine>().remove(0);
        player.all<CardMatching>().remove(0);
        player.all<EventInfo>().remove(0);
        var earned = FairQuests.end(player, static _ => true);
        FairShop.beginAnew(player);
        // The new cards lie on the table already.
        player.all<FairDay>().put(0, FairDay.CreateBuilder().SetDay(Now.day).Build(), silent: true);
        gain(player, DBC.loopeventConstants.loginActivepoint);

        // Nobody can ask for these any more.
        if (last.HasExpiredEvent) Leavings.bringHome(player, last.ExpiredEvent);
        if (!canWait) Leavings.bringHome(player, ended);
        Prizes.forward(player, earned);
    }

    static void beginDay(Player player, LoopeventDate now)
    {
        player.set(FairDay.CreateBuilder().SetDay(Now.day).SetHasCards(now.row.game == LOOPEVENT_TYPE.LET_CARD_MATCHING).Build());
        player.all<CardMatching>().remove(0);
        Prizes.forward(player, FairQuests.end(player, static quest => quest.dailyReset));
        player.set(player.get<EventInfo>().ToBuilder().SetTodayActivepoint(0).Build());
        gain(player, DBC.loopeventConstants.loginActivepoint);
    }

    /// <summary>Points of the fair, up to what a day allows.</summary>
    public static void gain(Player player, int points)
    {
        var now = renew(player);
        var info = player.get<EventInfo>();
        if (now.row.dailyMaxPoint > 0) points = Math.Min(points, now.row.dailyMaxPoint - info.TodayActivepoint);
        if (points <= 0) return;
        player.set(info.ToBuilder().SetTodayActivepoint(info.TodayActivepoint + points).SetAccumulateActivepoint(info.AccumulateActivepoint + points).Build());
        FairQuests.count(player, LOOPEVENT_QUEST_CONDITION.LAC_ACTIVEPOINT_GAIN, 0, points);
    }

    /// <summary>False if there are too few; then nothing is paid.</summary>
    public static bool pay(Player player, int points)
    {
        renew(player);
        var info = player.get<EventInfo>();
        if (info.AccumulateActivepoint - info.UsedActivepoint < points) return false;
        player.set(info.ToBuilder().SetUsedActivepoint(info.UsedActivepoint + points).Build());
        return true;
    }

    /// <summary>Refuses a game that is not on.</summary>
    public static LoopeventDate enter(Player player, LOOPEVENT_TYPE game) =>
        renew(player) is var now && now.row.game == game ? now : throw new Refused(Fault.EVENT_EXPIRED);

    /// <summary>
    /// Changes what a player has made. Such requests name no event: the running one is meant if it has this game, and else the one before,
    /// whose clients hear it from the answer alone.
    /// </summary>
    public static void change<T>(Player player, LOOPEVENT_TYPE game, Func<ExpiredEventInfo, T> read, Action<ExpiredEventInfo.Builder, T> write,
        Func<T, T> change) where T : protocol.Message, new()
    {
        if (renew(player).row.game == game)
        {
            player.set(change(player.get<T>()));
            return;
        }
        var open = player.get<S_OPEN>();
        if (!open.HasExpiredEvent || DBC.loopevents[open.ExpiredEvent.Type].game != game) throw new Refused(Fault.EVENT_EXPIRED);
        var ended = open.ExpiredEvent.ToBuilder();
        write(ended, change(read(open.ExpiredEvent)));
        player.all<S_OPEN>().put(0, open.ToBuilder().SetExpiredEvent(ended).Build(), silent: true);
    }

    public static S_INIT told(Player player)
    {
        var now = renew(player);
        var open = player.get<S_OPEN>();
        var info = player.get<EventInfo>().ToBuilder().SetType(open.Type).SetExpireTime(open.ExpireTime);
        switch (now.row.game)
        {
            case LOOPEVENT_TYPE.LET_CUSTOM_RUNE: info.SetRuneCustom(player.get<RuneCustom>().ToBuilder().SetThemeSchool(open.ThemeSchool)); break;
            case LOOPEVENT_TYPE.LET_POWERUP_RUNE: info.SetRunePowerup(player.get<RunePowerup>().ToBuilder().SetThemeSchool(open.ThemeSchool)); break;
            case LOOPEVENT_TYPE.LET_CUSTOM_MONSTER: info.SetMonsterCustom(player.get<MonsterCustom>().ToBuilder().SetThemeSchool(open.ThemeSchool)); break;
            case LOOPEVENT_TYPE.LET_PRIZE_WHEEL: info.SetPrizeWheel(player.get<Prizewheel>()); break;
            case LOOPEVENT_TYPE.LET_FRUIT_MACHINE: info.SetFruitMachine(player.get<Fruitmachine>()); break;
            case LOOPEVENT_TYPE.LET_CARD_MATCHING: info.SetCardMatching(player.get<CardMatching>()); break;
        }
        var told = S_INIT.CreateBuilder().SetInfo(info).AddRangeQuest(player.all<QuestData>().Select(static quest => quest.Value));
        if (open.HasExpiredEvent) told.SetExpiredInfo(open.ExpiredEvent);
        return told.Build();
    }
}
