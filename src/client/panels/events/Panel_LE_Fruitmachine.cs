/*
 * Spins three reels to a result that is already known. showResult passes the spin to reveal; if it
 * runs, turnTo fills each reel with a long strip of symbols, notes the start time and sets the end
 * with settle. onFrame then scrolls the strips by elapsed time and counts the reels that have
 * stopped. When the result is settled, update shows the price and the free draws left.
 */
using commdef;
using dbc;
using runtime.loopevent;
using static commdef.FRUIT_MACHINE_SYMBOL;

/// <summary>Three reels that stop one after the other.</summary>
public sealed class Panel_LE_Fruitmachine : ChancePanel
{
    /// <summary>After how many seconds each reel stops, and how often it has turned by then.</summary>
    static readonly (double seconds, int loops)[] stops = [(4, 6), (6, 8), (8, 10)];
    /// <summary>
    /// One second longer than the last reel turns, so the result can be seen.
    /// </summary>
    const double resultSeconds = 9;

    static readonly FRUIT_MACHINE_SYMBOL[] symbolOrder = [FMS_GOLD, FMS_DIAMOND, FMS_FIRE, FMS_WATER, FMS_WOOD, FMS_BOMB],
        startSymbols = [FMS_BOMB, FMS_GOLD, FMS_DIAMOND];

    [Part] Button drawBtn;
    [Part] DataListVirtual slot1List, slot2List, slot3List, sampleList;
    [Part] Node bonusObj;
    [Part] Text bonusLabel, costLabel;
    /// <summary>The lever goes down, and the lamps flicker until the last reel has stopped.</summary>
    [Part] Animator cabinet;

    /// <summary>
    /// The symbol in the middle of each reel. It must match the middle of startSymbols, or the
    /// first spin would jump.
    /// </summary>
    readonly FRUIT_MACHINE_SYMBOL[] curSymbols = [FMS_GOLD, FMS_GOLD, FMS_GOLD];
    FruitmachineInfo? _info;
    double drawBeginTime;
    int stopped = 3;
    bool inited;

    DataListVirtual[] reels => field ??= [slot1List, slot2List, slot3List];

    protected override void onAwake() => drawBtn.onClick = draw;

    static void draw() => sys.dispatch(LoopeventEvent.FM_DRAW);

    protected override void onOpen()
    {
        _info = Runtime.loopevent.fruitmachine;
        // Filled once, so that reopening the panel keeps the last result on the reels.
        if (!inited)
        {
            sampleList.fill([
                new FruitmachineTemplate { symbol = FMS_BOMB, count = 1, multiplier = 2 },
                new FruitmachineTemplate { symbol = FMS_BOMB, count = 2, multiplier = 4 },
                new FruitmachineTemplate { symbol = FMS_BOMB, count = 3, bonusTime = 3 }]);
            foreach (var reel in reels) reel.fill([.. startSymbols.Cast<object>()]);
        }
        inited = true;
        update();
    }

    public void update()
    {
        int free = _info?.bonusTimeRemain ?? 0;
        FairPrice.show(costLabel, free > 0 ? 0 : DBC.loopeventConstants.FMCost);
        bonusObj.active = free > 0;
        bonusLabel.text = strutil.param(DBC.text.fruitmachine_bombtime_desc, free);
    }

    protected override void refreshResult() => update();

    public void showResult(FRUIT_MACHINE_SYMBOL symbol1, FRUIT_MACHINE_SYMBOL symbol2, FRUIT_MACHINE_SYMBOL symbol3) =>
        reveal(() => turnTo([symbol1, symbol2, symbol3]));

    void turnTo(FRUIT_MACHINE_SYMBOL[] symbols)
    {
        foreach (var (i, symbol) in symbols.Index())
        {
            // The strip starts from the old symbol, so curSymbols may change only afterwards.
            reels[i].fill([.. getSymbols(curSymbols[i], symbol, stops[i].loops).Cast<object>()]);
            reels[i].scroller!.position = Vector2.One;
            curSymbols[i] = symbol;
        }
        (drawBeginTime, stopped) = (Time.now, 0);
        cabinet.trigger(Trigger.Play);
        settle(resultSeconds);
    }

    /// <summary>All that passes by, from the neighbour above what is seen now to the one below what will be.</summary>
    public static List<FRUIT_MACHINE_SYMBOL> getSymbols(FRUIT_MACHINE_SYMBOL begin, FRUIT_MACHINE_SYMBOL end, int loops)
    {
        // From gold (place 0) to fire (place 2) in 6 loops, first is 5 and last is 3 + 36 = 39.
        // That makes 35 symbols, from bomb, just above gold, to water, just below fire.
        int count = symbolOrder.Length, first = (placeOf(begin) + count - 1) % count, last = (placeOf(end) + 1) % count + count * loops;
        return [.. Enumerable.Range(first, last - first + 1).Select(i => symbolOrder[i % count])];
    }

    static int placeOf(FRUIT_MACHINE_SYMBOL symbol) => Math.Max(0, Array.IndexOf(symbolOrder, symbol));

    protected override void onFrame()
    {
        // Three stopped reels mean rest, which is also the state before the first draw.
        if (stopped == reels.Length) return;
        double passed = Time.now - drawBeginTime;
        for (int i = stopped; i < reels.Length; i++)
        {
            float t = (float)Math.Min(1, passed / stops[i].seconds);
            // Runs from 1 to 0, slow at both ends: a quarter of the time gives 0.9375, half gives
            // 0.5, three quarters 0.0625.
            reels[i].scroller!.position = new(0, t < 0.5f ? 1 - 4 * t * t * t : MathF.Pow(2 - 2 * t, 3) / 2);
        }
        // The loop above has already put this reel at its end. One reel is counted per frame, so
        // after a long frame the others follow in the next ones.
        if (passed < stops[stopped].seconds) return;
        stopped++;
        AudioManager.playUISound("event:/ui/tab");
        if (stopped == reels.Length) cabinet.trigger(Trigger.Complete);
    }
}
