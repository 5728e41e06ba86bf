/*
 * Gives the tour's account a rich past on the local server before it enters the town.
 * Traveller.signIn calls settle once the login window is open and before it touches the guest
 * button. settle signs the account in, creates its player and has furnish fill it in through the
 * world's router. furnish sets the user record and currencies, then calls collect for belongings
 * and travel for progress.
 */
using commdef;
using pb_monster;
using server;
using server.game;
using server.modules;
using server.modules.events;
using server.modules.gear;
using server.modules.monsters;

namespace tour;

/// <summary>A player who has come far, so that every door is open to him. The tour's own server knows him before he signs in.</summary>
static class Veteran
{
    const string name = "Wanderer";
    /// <summary>
    /// 100 * plenty has to fit an int: 100,000,000 does, but with plenty above 21,474,836 the
    /// product no longer compiles. some is also the tower progress in travel, not just an amount.
    /// </summary>
    const int level = 50, plenty = 1_000_000, some = 50, kinds = 30, runes = 60, relics = 12;

    /// <param name="account">That of the guests of this machine.</param>
    public static void settle(LocalServer server, string account)
    {
        ((server.http.IDoorkeeper)server).signIn(account).Wait();
        // Blocks until the world has done the work, so the player is complete when settle returns
        // and the sign-in on the screen can go on.
        server.ask(world =>
        {
            world.create(account, name);
            // create has to come first: an account that find does not know ends here in an
            // exception.
            world.router.act(() => furnish(world.players.open(world.players.find(account)!.Value)!));
            return true;
        }).Wait();
    }

    static void furnish(Player player)
    {
        // A built message cannot be altered, so a changed copy takes its place, and fields not
        // named here keep their values.
        player.user = player.user.ToBuilder().SetLevel(level).SetGlory(plenty).SetGuildpoint(plenty).SetRtapoint(plenty).SetToken(plenty).SetLuckycharm(some).SetMushroomCount(some)
            .SetEvolvemon3Count(some).SetBattery(some).SetRenameCard(some).Build();
        player.gain(gold: 100 * plenty, diamond: plenty);
        player.gainEnergy(some * 10);
        Fair.gain(player, plenty);
        collect(player);
        travel(player);
    }

    static void collect(Player player)
    {
        // The fixed seed repeats the same draws; another use of it further up would shift those
        // after it.
        var random = new Random(1);
        // The strongest first: teams are chosen from the front.
        foreach (var row in DBC.monsters.Values.Where(static row => row.canObtain).OrderByDescending(static row => row.defaultStar).Take(kinds))
            player.obtain(MonsterRecords.body(row.id), 6, 60);
        foreach (var row in DBC.monsters.Values.Where(static row => row.canSummon).Take(10))
        {
            var resting = player.obtain(MonsterRecords.body(row.id), row.defaultStar);
            player.all<RawMonster>().put(resting.Id, resting.ToBuilder().SetReserve(true).Build());
        }
        int[] types = [.. DBC.runeSchools.Values.SelectMany(static school => school.types).Distinct().Where(static type => type != 0)];
        // The remainders spread the runes over types, grades and slots. For i = 7 that is 4 + 1 =
        // 5, quality 1 + 3 = 4 and slot 1 + 1 = 2.
        for (int i = 0; i < runes; i++) player.obtain(RuneRules.create(random, types[i % types.Length], 4 + i % 3, (RUNE_QUALITY)(1 + i % 4), (RUNE_SLOT)(1 + i % 6)));
        for (int i = 0; i < relics; i++) player.obtain(RelicRules.create(random, DBC.relics.Keys.ElementAt(i % DBC.relics.Count), RUNE_QUALITY.RQ_RARE));
        foreach (int scroll in DBC.scrolls.Keys) player.obtainScrolls(scroll, some);
        foreach (int essence in DBC.essences.Keys) player.gainEssence(essence, some * 10);
        foreach (var stone in (STONE_TYPE[])[STONE_TYPE.STONE_CONVERTER, STONE_TYPE.STONE_RESETER, STONE_TYPE.STONE_AMPLIFIER])
            player.obtain(StoneRules.create(random, stone, 1, RUNE_QUALITY.RQ_RARE, count: 3));
    }

    static void travel(Player player)
    {
        // Each chapter's floor is its number of battles, so one with seven gets 7.
        player.set(pb_scenario.S_INIT.CreateBuilder().AddRangeProgress(DBC.scenarios.Values.Select(static chapter =>
            pb_scenario.Progress.CreateBuilder().SetScenarioId(chapter.id).SetDifficulty(DIFFICULTY.DIFF_HELL).SetFloor(chapter.battles.Length).Build())).Build());
        player.set(player.get<pb_tower.S_INIT>().ToBuilder().SetNormalProgress(some).SetNormalProgressHistory(some).Build());
        foreach (var venue in (BATTLE_TYPE[])[BATTLE_TYPE.BTL_DUNGEON, BATTLE_TYPE.BTL_ATTRGEON])
            player.all<pb_religeon.S_INIT>().put((int)venue, pb_religeon.S_INIT.CreateBuilder()
                .AddRangeProgress(Enumerable.Range(1, 5).Select(static place => pb_religeon.Progress.CreateBuilder().SetId(place).SetFloor(10).Build()))
                .AddRangeBestTime(Enumerable.Range(1, 5)
                    .Select(static place => pb_religeon.BestTime.CreateBuilder().SetId(place).SetFloor(10).SetClearMs(60_000).Build())).Build());
    }
}
