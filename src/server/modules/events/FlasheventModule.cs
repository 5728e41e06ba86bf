using pb_flashevent;
using protocol;
using server.game;

namespace server.modules.events;

/// <summary>The events of a week. The one before may still have rewards, and the next one is announced before it begins.</summary>
sealed class FlasheventModule : IServerModule
{
    public void register(Router router) { }

    public IEnumerable<Message> initial(Player player)
    {
        yield return state();
    }

    public void follow(Player player) => player.follow(state(), changes);

    /// <summary>Clients keep what they were told until something newer takes its place, so others hear of what is over as well.</summary>
    static S_INIT state()
    {
        int week = Now.week;
        return S_INIT.CreateBuilder().AddEvent(show(week - 1)).AddEvent(show(week)).AddPreview(announce(week))
            .AddPreview(announce(Now.day % Now.daysInWeek >= Calendar.announcedOn ? week + 1 : week - 1)).Build();
    }

    static FlasheventPreview announce(int week) => FlasheventPreview.CreateBuilder().SetId(Calendar.flash(week).id).SetStartUtc(Calendar.begin(week)).Build();

    static Flashevent show(int week)
    {
        long end = Calendar.begin(week + 1);
        return Flashevent.CreateBuilder().SetId(Calendar.flash(week).id).SetAccumulatePoint(0).SetConsumedPoint(0)
            .SetEndUtc(end).SetRewardUtc(end + Calendar.daysForRewards * 86400).Build();
    }

    static IEnumerable<Message> changes(S_INIT before, S_INIT now)
    {
        // There is always one. Who knows of none has not logged in.
        if (before.EventCount == 0) yield break;
        foreach (var flash in now.EventList.Except(before.EventList)) yield return S_OPEN.CreateBuilder().SetEvent(flash).Build();
        foreach (var coming in now.PreviewList.Except(before.PreviewList)) yield return S_NEW_PREVIEW.CreateBuilder().SetPreview(coming).Build();
    }
}
