using Microsoft.Data.Sqlite;
using pb_battle;
using pb_rune;
using pb_scenario;
using server;
using server.game;
using server.store;
using Rune = pb_common.Rune;
using S_INIT = pb_battle.S_INIT;

namespace tests.server;

public sealed class CrashTest(GameTables tables, KilledServer server) : IClassFixture<GameTables>, IClassFixture<KilledServer>, IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("players").FullName;

    public void Dispose() => Directory.Delete(folder, true);

    [Fact]
    public void a_power_up_is_done_as_a_whole_or_not_at_all()
    {
        _ = tables;
        var (gold, rune) = (0, Rune.DefaultInstance);
        using (var peer = new Peer(server.start(), "smith"))
        {
            (gold, rune) = read(peer);
            for (int i = 0; i < 40; i++) peer.send(C_POWERUP.CreateBuilder().SetRuneId(rune.Id).Build());
            for (int i = 0; i < 5; i++) peer.next<S_POWERUP>();
            server.kill();
        }
        using var again = new Peer(server.start(), "smith");
        var (goldNow, runeNow) = read(again);
        Assert.True(goldNow < gold);
        Assert.True(canReach(gold, rune.Data.Level, goldNow, runeNow.Data.Level), $"{gold - goldNow} gold for {runeNow.Data.Level - rune.Data.Level} levels is no sum of prices.");
    }

    /// <summary>The program dies in the middle of the battle, and once more as soon as it has told the result.</summary>
    [Fact]
    public void a_battle_goes_on_and_is_paid_once()
    {
        _ = tables;
        int gold;
        using (var peer = new Peer(server.start(), "fighter"))
        {
            var state = peer.logIn("Fighter");
            gold = state.OfType<pb_user.S_INIT>().Single().Gold;
            var team = state.OfType<pb_monster.S_INIT_BATCH_MONSTER>().SelectMany(static batch => batch.MonsterList).Take(3);
            peer.send(C_SINGLE_START.CreateBuilder().SetBattleId(101)
                .AddRangeMonster(team.Select(static (monster, i) => pb_common.FormationMonster.CreateBuilder().SetPosition(i + 1).SetMonsterId(monster.Id).Build())).Build());
            for (int turn = 0; turn < 3; turn++)
            {
                peer.next<S_WAIT_INSTRACTION>();
                peer.send(C_AUTO.DefaultInstance);
            }
            server.kill();
        }
        int energy;
        S_SINGLE_RESULT? result = null;
        using (var peer = new Peer(server.start(), "fighter"))
        {
            var state = peer.logIn("Fighter");
            energy = state.OfType<pb_user.S_INIT>().Single().Decienergy;
            Assert.Equal(commdef.BATTLE_TYPE.BTL_SCENARIO, state.OfType<S_INIT>().Single().HasRecovery);
            peer.send(C_RECOVER.DefaultInstance);
            while (result == null)
                switch (peer.next())
                {
                    case S_WAIT_INSTRACTION: peer.send(C_AUTO.DefaultInstance); break;
                    case S_INTERRUPT: peer.send(C_CONTINUE.DefaultInstance); break;
                    case S_SINGLE_RESULT told: result = told; break;
                }
            server.kill();
        }
        using var again = new Peer(server.start(), "fighter");
        var stored = again.logIn("Fighter");
        var user = stored.OfType<pb_user.S_INIT>().Single();
        Assert.Equal(default, stored.OfType<S_INIT>().Single().HasRecovery);
        Assert.Equal(gold + result.Result.LootBase.Gold, user.Gold);
        Assert.True(user.Decienergy >= energy, "The battle was paid for twice.");
    }

    /// <summary>The program dies after each step of a purchase, and the page on which somebody pays is opened twice at once.</summary>
    [Fact]
    public async Task what_is_paid_comes_once_and_what_is_not_never_comes()
    {
        _ = tables;
        const int handful = 1, basket = 2;
        using var web = new HttpClient();
        string account, paidPage, laterPage, address = server.start();
        int diamonds;
        using (var peer = new Peer(address, linked: ""))
        {
            var user = peer.logIn("Buyer").OfType<pb_user.S_INIT>().Single();
            (account, diamonds) = (peer.account, user.Diamond);
            (paidPage, laterPage) = (await order(user.UserId, handful), await order(user.UserId, basket));
            await order(user.UserId, 3);
            server.kill();
        }
        address = server.start();
        await Task.WhenAll(pay(paidPage), pay(paidPage));
        server.kill();
        using (var peer = new Peer(address = server.start(), linked: account))
        {
            peer.logIn();
            Assert.Equal(handful, peer.next<pb_payment.S_PURCHASE>().PaymentId);
            server.kill();
        }
        using var again = new Peer(address = server.start(), linked: account);
        Assert.Equal(diamonds + gems(handful), again.logIn().OfType<pb_user.S_INIT>().Single().Diamond);
        // Orders are delivered one after the other: the first would come again before this one.
        await pay(laterPage);
        Assert.Equal(basket, again.next<pb_payment.S_PURCHASE>().PaymentId);
        Assert.Equal(diamonds + gems(handful) + gems(basket), again.logIn().OfType<pb_user.S_INIT>().Single().Diamond);

        static int gems(int payment) => DBC.payments[payment].refundDiamond;

        async Task<string> order(long player, int payment)
        {
            var form = new Dictionary<string, string> { ["user_id"] = $"{player}", ["product_id"] = DBC.payments[payment].marketId, ["param"] = "0" };
            string answer = await (await web.PostAsync(address + "/pay", new FormUrlEncodedContent(form))).Content.ReadAsStringAsync();
            return Json.tryRead<runtime.payment.WxNativeResponse>(answer)!.code_url.Replace(address, "").Replace("/till?", "/till/pay?");
        }

        async Task pay(string page) => await web.GetStringAsync(address + page);
    }

    [Fact]
    public void damaged_players_are_left_as_they_are()
    {
        string file = Path.Combine(folder, "players.db");
        byte[] damaged = [.. Enumerable.Range(0, 5000).Select(static i => (byte)i)];
        File.WriteAllBytes(file, damaged);
        Assert.Throws<IOException>(() => LocalServer.start(new(GameTables.content, file)));
        Assert.Equal(damaged, File.ReadAllBytes(file));
    }

    /// <summary>As the first version wrote it, with somebody in the middle of a battle, which nobody can set up any more.</summary>
    [Fact]
    public void players_of_the_first_version_are_still_there()
    {
        string file = Path.Combine(folder, "players.db");
        using (var old = new SqliteConnection($"Data Source={file};Pooling=False"))
        {
            old.Open();
            using var command = old.CreateCommand();
            command.CommandText = """
                CREATE TABLE account (name TEXT PRIMARY KEY, token BLOB NOT NULL) WITHOUT ROWID;
                CREATE TABLE player (id INTEGER PRIMARY KEY AUTOINCREMENT, account TEXT NOT NULL UNIQUE REFERENCES account,
                    name TEXT NOT NULL UNIQUE COLLATE NOCASE, created INTEGER NOT NULL, played INTEGER NOT NULL DEFAULT 0, last_record INTEGER NOT NULL DEFAULT 0);
                CREATE TABLE record (player INTEGER NOT NULL, kind TEXT NOT NULL, id INTEGER NOT NULL, data BLOB NOT NULL, PRIMARY KEY (player, kind, id)) WITHOUT ROWID;
                INSERT INTO account VALUES ('old', x'00');
                INSERT INTO player (account, name, created, played) VALUES ('old', 'Oldtimer', 1, 3600);
                INSERT INTO record VALUES (1, 'pb_battle.S_BATTLE_START', 1, x'0807'), (1, 'pb_user.S_INIT', 0, x'0801');
                PRAGMA user_version = 1;
                """;
            command.ExecuteNonQuery();
        }
        using var store = new Store(file);
        var player = new Players(store, new Random(1)).open(1)!;
        Assert.Equal(("Oldtimer", 3600, 0, 1), (player.name, player.played, player.seen, player.all<pb_user.S_INIT>().count));
        Assert.Equal(1L, store.value("SELECT count(*) FROM record"));
    }

    static (int gold, Rune rune) read(Peer peer)
    {
        var state = peer.logIn("Smith");
        return (state.OfType<pb_user.S_INIT>().Single().Gold, state.OfType<S_BATCH_INIT_RUNE>().First().GetRune(0));
    }

    /// <summary>Each try costs what its level costs, and brings a level or none.</summary>
    static bool canReach(int gold, int level, int goldThen, int levelThen)
    {
        if (gold <= goldThen || level > levelThen) return gold == goldThen && level == levelThen;
        int left = gold - DBC.runePowerups[level].costGold;
        return canReach(left, level + 1, goldThen, levelThen) || canReach(left, level, goldThen, levelThen);
    }

    [Fact]
    public void the_last_days_are_kept_in_copies_and_those_of_a_wrong_clock_are_not()
    {
        string file = Path.Combine(folder, "players.db");
        using (var store = new Store(file))
            foreach (int day in (int[])[1, 2, 3, 4, 5, 6, 7, 8, 9, 6])
            {
                store.execute("INSERT OR IGNORE INTO account VALUES ($name, x'00')", ("$name", $"{day}"));
                store.keep(new(2100, 1, day));
            }
        string[] copies = [.. Directory.GetFiles(Path.Combine(folder, "copies")).Order(StringComparer.Ordinal)];
        Assert.Equal([3, 4, 5, 6], copies.Select(static copy => int.Parse(Path.GetFileNameWithoutExtension(copy)[^2..])));
        using var found = new Store(copies[^1]);
        Assert.Equal(9L, found.value("SELECT count(*) FROM account"));
    }
}
