using System.Diagnostics;
using System.Globalization;
using System.Net;
using System.Net.Sockets;
using commdef;
using module;
using op;
using pb_common;
using pb_login;
using pb_monster;
using pb_relic;
using pb_rune;
using protocol;
using tests;
using tests.boot;

namespace measure;

/// <summary>A large collection: built from its messages as at a login, then filtered and sorted as windows do it.</summary>
static class CollectionMeasure
{
    const double buildBudget = 250, listBudget = 5;
    const int monsters = 2000, runes = 3000, relics = 1000, batch = 100, rounds = 21;

    /// <summary>The worst share of a budget: 250 ms for the login, 5 ms for a list.</summary>
    public static double run()
    {
        GameTables.load();
        double worst = logIn() / buildBudget;
        RuneHelper.init(new() { subProp = RUNE_ATTR.RA_SPEED_VALUE, subProp2 = RUNE_ATTR.RA_CRIT_RATE100 });
        RelicHelper.init(new() { affix1 = RELIC_AFFIX_TYPE.RAT_ATTR_ATTACK });
        foreach (var (name, action) in lists())
        {
            double time = median(action);
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{name}: {time:0.00} ms"));
            worst = Math.Max(worst, time / listBudget);
        }
        return worst;
    }

    static IEnumerable<(string, Action)> lists()
    {
        foreach (var order in Enum.GetValues<MONSTER_SORT>())
            yield return ($"monsters by {order}", () =>
            {
                Setting.gameplay.bagSort = order;
                Runtime.monster.setListDirty();
                Runtime.monster.getMainList();
            }
            );
        yield return ("runes collected", static () => RuneHelper.recollect(true));
        foreach (var order in Enum.GetValues<RUNE_SORTING_TYPE>()) yield return ($"runes by {order}", () => shuffled(RuneHelper.slotRunes.Values, () => RuneHelper.sort(order)));
        yield return ("runes filtered", static () => RuneHelper.allRunes.Count(RuneHelper.checkPass));
        yield return ("relics collected", static () => RelicHelper.recollect(true));
        foreach (var order in Enum.GetValues<RELIC_SORTING_TYPE>())
            yield return ($"relics by {order}", () => shuffled(RelicHelper.schoolRelics.Values, () => RelicHelper.sort(order)));
        yield return ("relics filtered", static () => RelicHelper.allRelics.Count(RelicHelper.checkPass));
    }

    /// <summary>Lists in order would be no work.</summary>
    static void shuffled<T>(IEnumerable<List<T>> lists, Action sort)
    {
        foreach (var list in lists) list.Reverse();
        sort();
    }

    static double median(Action action)
    {
        var times = new double[rounds];
        for (int i = 0; i < rounds; i++)
        {
            long start = Stopwatch.GetTimestamp();
            action();
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        Array.Sort(times);
        return times[rounds / 2];
    }

    /// <summary>Milliseconds from the first byte on the line to the last monster in the bag, compiling included.</summary>
    static double logIn()
    {
        byte[] sent = [.. messages().Append(S_PONG.DefaultInstance).SelectMany(static message => Framing.write((int)Opcodes.of(message.GetType())!, message.ToByteArray()))];
        using var server = new TcpListener(IPAddress.Loopback, 0);
        server.Start();
        sys.init();
        (Runtime.time, Config.bases) = (new(), new());
        Setting.initLocal();
        Setting.initRoaming();
        var loop = new Loop(new BlankHost());
        new Node("main_0").add<Main>();
        View.loadingScreen = new LoadingView();
        loop.frame(0.02);
        Network.startup();
        bool done = false;
        Network.recv<S_PONG>(_ => done = true);
        Network.connect("127.0.0.1", ((IPEndPoint)server.LocalEndpoint).Port);
        using var line = server.AcceptTcpClient();
        while (!Network.connected) loop.frame(0.02);

        long start = Stopwatch.GetTimestamp();
        _ = line.GetStream().WriteAsync(sent).AsTask();
        while (!done) loop.frame(0.02);
        double time = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        if (Runtime.monster.bag.Count != monsters) throw new InvalidOperationException("Not all monsters have arrived.");
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
            $"{Runtime.monster.bag.Count} monsters, {Runtime.rune.all.count} runes, {Runtime.relic.all.count} relics from {sent.Length / 1024} kB: {time:0} ms"));
        return time;
    }

    static IEnumerable<Message> messages()
    {
        yield return pb_user.S_INIT.CreateBuilder().SetUserId(1).Build();
        yield return pb_rune.S_INIT.DefaultInstance;
        foreach (int[] ids in Enumerable.Range(1, runes).Chunk(batch)) yield return S_BATCH_INIT_RUNE.CreateBuilder().AddRangeRune(ids.Select(rune)).Build();
        yield return pb_relic.S_INIT.DefaultInstance;
        foreach (int[] ids in Enumerable.Range(1, relics).Chunk(batch)) yield return S_BATCH_INIT_RELIC.CreateBuilder().AddRangeRelic(ids.Select(relic)).Build();
        yield return pb_monster.S_INIT.DefaultInstance;
        foreach (int[] ids in Enumerable.Range(1, monsters).Chunk(batch)) yield return S_INIT_BATCH_MONSTER.CreateBuilder().AddRangeMonster(ids.Select(monster)).Build();
    }

    static T pick<T>(IEnumerable<T> rows, int number) => rows.ElementAt(number % rows.Count());

    static pb_common.Rune rune(int id)
    {
        var data = RuneData.CreateBuilder().SetType(pick(DBC.runes.Keys, id * 7)).SetPosition((RUNE_SLOT)(id % 6 + 1)).SetStar(id % 6 + 1)
            .SetLevel(pick(DBC.runePowerups.Keys, id * 5)).SetMainAttr(RUNE_ATTR.RA_ATTACK_VALUE);
        for (int i = 0; i < 4; i++)
        {
            var type = (RUNE_ATTR)((id * 3 + i * 5) % 11 + 1);
            data.AddOriginalAttr(RuneBaseAttr.CreateBuilder().SetAttrType(type).SetValue(4))
                .AddExtraAttr(pb_common.RuneAttr.CreateBuilder().SetAttrType(type).SetValue(id % 30 + i));
        }
        return pb_common.Rune.CreateBuilder().SetId(id).SetData(data).Build();
    }

    static pb_common.Relic relic(int id)
    {
        var data = RelicData.CreateBuilder().SetTemplateId(pick(DBC.relics.Keys, id * 7)).SetQuality(pick(DBC.relicQualities.Keys, id)).SetAttrValue(id % 40);
        for (int i = 0; i < 4; i++) data.AddAffix(pb_common.RelicAffix.CreateBuilder().SetId(pick(DBC.relicAffixes.Keys, id * 3 + i * 11)).SetValue(id % 9 + 1));
        return pb_common.Relic.CreateBuilder().SetId(id).SetData(data).Build();
    }

    /// <summary>A quarter of them wears everything.</summary>
    static RawMonster monster(int id)
    {
        var monster = RawMonster.CreateBuilder().SetId(id).SetStar(id % 6 + 1).SetLevel(id % 10 + 1)
            .SetBase(MonsterBase.CreateBuilder().SetTemplate(pick(DBC.monsters.Keys, id * 7)).SetPhysiqueHp(id % 9));
        for (int skill = 0; skill < 3; skill++) monster.AddSpell(MonsterSpell.CreateBuilder().SetIndex(skill).SetLevel(2));
        if (id * 6 <= runes) monster.AddRangeRune(Enumerable.Range(0, 6).Select(slot => (id - 1) * 6 + slot + 1));
        return monster.Build();
    }
}
