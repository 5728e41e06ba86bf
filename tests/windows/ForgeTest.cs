using server;
using tests.boot;

namespace tests.windows;

/// <summary>The whole client and a real server: what a new player does with the first runes.</summary>
public sealed class ForgeTest : IDisposable
{
    readonly LocalServer server = LocalServer.start(new(GameTables.content));
    readonly WholeClient client;
    readonly List<string> faults = [], prompts = [];

    public ForgeTest()
    {
        global::engine.Log.written += onWritten;
        client = new(server.address);
        enter();
    }

    public void Dispose()
    {
        client.Dispose();
        server.Dispose();
    }

    void onWritten(LogLevel level, string text)
    {
        if (level == LogLevel.error && text.Contains("Exception")) faults.Add(text);
    }

    void enter()
    {
        client.startWhole();
        client.signIn(server.address);
        sys.listen(GameEvent.PROMPT, prompts.Add);
        client.runUntil(static () => Runtime.dataInited && Runtime.rune?.all.count > 0);
    }

    static WindowBase? forge => View.getOpenedWindow(WINDOW_ID.REINFORCE);
    static string state => $"{Runtime.user.gold}: {string.Join(", ", Runtime.rune.all.dict.Values.Select(static rune => $"{rune.id}+{rune.level} on {rune.equipMonster}"))}";

    [Fact]
    public void runes_are_worn_and_grow_until_the_gold_runs_short_and_stay_so()
    {
        View.open(WINDOW_ID.MONSTER, WINDOW_MONSTER_TYPE.DEFAULT);
        client.tap("plusObj");
        client.tap("equipBtn");
        client.runUntil(static () => Runtime.rune.all.dict.Values.Any(static rune => rune.equipMonster > 0));
        client.runUntil(static () => !View.isOpen(WINDOW_ID.RUNEEQUIP));
        client.tap(static () => WholeClient.find("runeBoard")!.get<DataListVirtual>()!.items.Values.First(static cell => cell.data != null).rectTransform);
        client.tap("powerupBtn");
        client.runUntil(static () => View.isAnimateOpen(WINDOW_ID.REINFORCE));
        int before = Runtime.user.gold;
        while (!prompts.Contains(strutil.param(DBC.text.not_enough_currency, DBC.text.gold)))
        {
            client.tap("autoBtn");
            client.runUntil(static () => !forge!.isBlocking);
        }
        var worn = Runtime.rune.all.dict.Values.Single(static rune => rune.equipMonster > 0);
        Assert.InRange(worn.level, 3, 14);
        Assert.InRange(Runtime.user.gold, 0, DBC.runePowerups[worn.level].costGold - 1);
        Assert.True(before - Runtime.user.gold >= Enumerable.Range(0, worn.level).Sum(static level => DBC.runePowerups[level].costGold));

        var free = Runtime.rune.bag.dict.Values.First();
        int gold = Runtime.user.gold;
        View.close(WINDOW_ID.REINFORCE);
        View.open(WINDOW_ID.REINFORCE, free);
        sys.dispatch(RuneEvent.SELL, free);
        client.runUntil(static () => forge == null);
        Assert.Equal(gold + free.price, Runtime.user.gold);

        string now = state;
        enter();
        Assert.Equal(now, state);
        Assert.Empty(faults);
    }
}
