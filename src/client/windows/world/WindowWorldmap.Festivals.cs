using runtime.common;
using runtime.festival;

/// <summary>Festivals have their own spots, which come and go. Arrows at the sides point at one that is out of sight.</summary>
public sealed partial class WindowWorldmap
{
    const double filmDelay = 0.1;

    Button? _curFestBtn;

    Button? getFestivalBtn(int festivalId) =>
        DBC.festivals.GetValueOrDefault(festivalId) is { worldmapBtnIndex: > 0 } row ? holidayBtns.ElementAtOrDefault(row.worldmapBtnIndex) : null;

    public static bool isReached(int scenarioId) => scenarioId < 1 || Runtime.scenario.isChapterClear(scenarioId);

    public void activeFestival()
    {
        _curFestBtn = null;
        foreach (var row in DBC.festivals.Values)
        {
            if (getFestivalBtn(row.id) is not { } spot) continue;
            var festival = Runtime.festival?.getFestival(row.id);
            spot.disabled = festival == null || !isReached(row.requireScenarioId) || festival.endTime.expired;
            spot.node.active = !spot.disabled;
            if (spot.disabled) continue;
            foreach (var battle in festival!.battles.Values)
                if (extras.ElementAtOrDefault(battle.template.entranceNum - 1) is { } entrance) spot.node.localPosition = entrance.localPosition;
            if (_curFestBtn != null) continue;
            _curFestBtn = spot;
            leftHintImage.sprite = rightHintImage.sprite = Atlas.symbol?.get(row.worldmapHintIcon);
        }
        checkFestivalInScreen();
    }

    void checkFestivalInScreen()
    {
        leftHintBtn.node.active = rightHintBtn.node.active = false;
        if (_curFestBtn?.node is not Box spot) return;
        float x = scrollerRect.toLocal(spot.toScreen(spot.rect.center)).X - scrollerRect.rect.center.X, half = spot.size.X / 2, side = scrollerRect.size.X / 2;
        leftHintBtn.node.active = x + half < -side;
        rightHintBtn.node.active = x - half > side;
    }

    void onFocusHoliday()
    {
        if (_curFestBtn != null) tweenToButton(_curFestBtn);
    }

    static void onHolidaySelect(int index)
    {
        leave();
        if (DBC.festivals.Values.FirstOrDefault(row => row.worldmapBtnIndex == index) is { } festival) View.open(festival.battleWindowId);
    }

    /// <summary>A film opens it that the player has not seen yet.</summary>
    public static bool hasFilm(FestivalVO festival) => !festival.endTime.expired && festival.template.movie != 0 && !Setting.movie.isWatched(festival.template.movie)
        && isReached(festival.template.requireScenarioId);

    /// <summary>True if a film begins.</summary>
    bool checkFestivalMovie()
    {
        var next = Runtime.festival?.festivals.Values.FirstOrDefault(hasFilm);
        if (next == null) return false;
        startEnterMovie(next);
        return true;
    }

    void startEnterMovie(FestivalVO festival)
    {
        block(true, festival);
        if (getFestivalBtn(festival.id) is { } spot) MapMotion.play(spot, "hide");
        invoke(filmDelay, doEnterMovie, festival);
    }

    void doEnterMovie(FestivalVO festival)
    {
        block(false, festival);
        // Whoever goes on to the next battle only passes the map. The film waits until he looks at it.
        if (View.getFirstWindowId() is not (WINDOW_ID.WORLDMAP or WINDOW_ID.WORLDUI)) initParamChecked = false;
        else View.open(WINDOW_ID.VIDEO, new MoviePlaybackData { id = festival.template.movie, handler = Handler.make(highlightFestivalSpot, festival) });
    }

    void highlightFestivalSpot(FestivalVO festival)
    {
        GuideManager.refresh();
        if (getFestivalBtn(festival.id) is not { } spot) return;
        centerButton(spot);
        MapMotion.play(spot, "show");
    }
}
