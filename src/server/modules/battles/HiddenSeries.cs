using pb_continuous;
using pb_kept;
using protocol;
using runtime.continuous;
using server.game;

namespace server.modules.battles;

/// <summary>
/// Battles in a row that go on behind the screen. They come before all else that a login or a second brings: their victories may belong
/// to a day or a week that is over as soon as somebody counts something of today.
/// </summary>
sealed class HiddenSeries(IEnumerable<Expedition> venues) : IServerModule
{
    /// <summary>How long a battle takes that nobody looks at.</summary>
    const int unseenMs = 30000;

    public void register(Router router) { }

    public void arrive(Player player) => goOn(player);
    public void tick(Player player) => goOn(player);

    /// <summary>Where the player's series is fought.</summary>
    public Expedition venue(Player player)
    {
        var kind = new BattleLocation(player.get<S_INIT>().Info).getBattleType();
        return venues.First(venue => venue.kind == kind);
    }

    /// <summary>Fights what was due since somebody looked last, each battle at its own time: by then there was energy again, or another day.</summary>
    void goOn(Player player)
    {
        while (Series.hidden(player) is { } met && met.BeganMs + unseenMs <= Now.milliseconds) Now.during(met.BeganMs + unseenMs, () =>
        {
            UserModule.recover(player);
            venue(player).finishUnseen(player, Series.take(player));
            UserModule.recover(player);
        });
        if (Series.hidden(player) is { } running) showWave(player, running);
    }

    void showWave(Player player, Encounter met)
    {
        int wave = 1 + (int)((Now.milliseconds - met.BeganMs) * venue(player).waveCount(met) / unseenMs);
        if (wave == player.get<S_INIT>().Info.Round) return;
        Series.change(player, info => info.SetRound(wave));
        player.tell(S_UPDATE.CreateBuilder().SetRound(wave).Build());
    }
}
