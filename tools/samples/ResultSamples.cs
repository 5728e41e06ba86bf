/*
 * Shows the result window for different kinds of battle and at different steps. The views all pass
 * through begin, which sets up an ordinary scenario battle with runes, a loot box and a team, runs
 * the given action to change that battle, and then opens the window. The action therefore has to
 * leave Runtime.battle complete, through finish for a simple outcome, through measure where damage
 * is listed, or by its own assignments. Taps are sent afterwards as delayed events, to carry the
 * window on to later steps.
 */
using commdef;
using pb_common;
using runtime.battle;
using BattleResult = runtime.battle.BattleResult;

namespace samples;

/// <summary>The end of a battle, step by step.</summary>
[Place("hollow", SCENE.BATTLE)]
sealed class ResultSamples : Samples
{
    /// <summary>
    /// Used both for the stored record and for the battle itself, so that the record belongs to the
    /// floor just fought.
    /// </summary>
    const int stage = 101;

    /// <summary>What was won, while the numbers still run or have just come to rest.</summary>
    public void result() => begin(() => finish(BATTLE_RESULT.BR_WIN));
    public void resultDefeat() => begin(() => finish(BATTLE_RESULT.BR_LOSE));
    public void resultChest() => begin(() => finish(BATTLE_RESULT.BR_WIN, gold), 2);
    public void resultRune() => begin(() => finish(BATTLE_RESULT.BR_WIN, BattleLoot.CreateBuilder().SetRuneId(1).Build()), 3);
    public void resultScroll() => begin(() => finish(BATTLE_RESULT.BR_WIN, BattleLoot.CreateBuilder().SetScroll(ScrollInfo.CreateBuilder().SetId(1).SetCount(2)).Build()), 3);
    /// <summary>
    /// Pick 5 is the box that begin adds before it runs the action.
    /// </summary>
    public void resultBox() => begin(() => finish(BATTLE_RESULT.BR_WIN, BattleLoot.CreateBuilder().SetPickId(5).Build()), 3);
    public void resultExits() => begin(() => finish(BATTLE_RESULT.BR_WIN), 2);
    public void resultStones() => choose(Picking.CreateBuilder().AddRangeLootStone(DBC.fixedStones.Values.Take(3).Select(static (row, i) => LootStone.CreateBuilder().SetId(i + 1)
        .SetStone(Stone.CreateBuilder().SetType(row.stoneType).SetRuneType(row.runeType).SetQuality(row.quality).SetCount(1)).Build())));
    public void resultRelics() => choose(Picking.CreateBuilder().AddRangeLootRelic(Enumerable.Range(1, 3).Select(static id => LootRelic.CreateBuilder().SetId(id)
        .SetData(GearSamples.anyRelic(new(id))).Build())));
    public void resultScrolls() => choose(Picking.CreateBuilder().AddRangeLootScroll(DBC.scrolls.Keys.Take(3).Select(static (id, i) => LootScroll.CreateBuilder().SetId(i + 1).SetScrollId(id).Build())));

    /// <summary>
    /// Callers fill in the offers alone; the id and the origin are added here. The id is 6 because
    /// begin has already added a box 5, and the loot must name the same number for the box to be
    /// found. The three taps go on to the step where the choice is made.
    /// </summary>
    static void choose(Picking.Builder offers) => begin(() =>
    {
        Runtime.loot.boxes.Add(new(offers.SetId(6).SetFrom(LOOT_FROM.LF_BATTLE).Build()));
        finish(BATTLE_RESULT.BR_WIN, BattleLoot.CreateBuilder().SetPickId(6).Build());
    }, 3);

    public void resultAdvice() => begin(() => finish(BATTLE_RESULT.BR_LOSE), 2);

    public void resultArena() => begin(static () =>
    {
        Runtime.battle.info.battleType = BATTLE_TYPE.BTL_ARENA_CHALLENGE;
        Runtime.arena = new();
        Runtime.arena.current.tier = TIER.TIER_GOLD2;
        Runtime.battle.arenaResult = new(pb_arena.S_DUEL_RESULT.CreateBuilder().SetResult(BATTLE_RESULT.BR_WIN).SetMyScoreNow(1512).SetRivalScoreNow(1468).SetScoreDelta(12)
            .SetGlory(6).SetRivalName("Marigold").SetRivalLevel(39).SetRivalTier(TIER.TIER_SILVER3).Build());
    });

    public void resultQuiet() => begin(static () =>
    {
        Runtime.battle.info.battleType = BATTLE_TYPE.BTL_AIARENA;
        Runtime.aiarena = new();
        Runtime.aiarena.current.tier = TIER.TIER_GOLD2;
        Runtime.battle.aiaResult = new(pb_aiarena.S_BATTLE_RESULT.CreateBuilder().SetResult(BATTLE_RESULT.BR_WIN).SetPoint(8).SetRivalName("Marigold").SetRivalLevel(39).SetRivalTier(TIER.TIER_SILVER3).Build());
    });

    public void resultWar() => begin(static () =>
    {
        // Guild points are ten times the lost hp, so the two rounds below give 20 and 10.
        static pb_guildwar.BattleRoundResult round(int hp) => pb_guildwar.BattleRoundResult.CreateBuilder().SetBattleResult(BATTLE_RESULT.BR_WIN).SetKeepHpLost(hp).SetGuildpoint(10 * hp).Build();
        Runtime.battle.info.battleType = BATTLE_TYPE.BTL_GUILDWAR;
        Runtime.guild = new() { profile = new(pb_guild.GuildInfo.CreateBuilder().SetId(1).SetName("Silver Lanterns").Build()) };
        Runtime.battle.gwarResult = new(pb_guildwar.S_BATTLE_RESULT.CreateBuilder().SetOpponentGuildName("Ashen Crown").SetRivalName("Maudlin").SetRivalLevel(50).SetRound1(round(2)).SetRound2(round(1)).Build());
    });

    public void resultGuildBoss() => begin(static () =>
    {
        // measure is wanted for its table of damage, but it also leaves an ordinary battle result.
        // That one is cleared right after, and gbossResult takes its place, so the order of the
        // two steps matters.
        measure(new() { battleType = BATTLE_TYPE.BTL_GUILDBOSS, guildBossId = DBC.guildbosses.Keys.First() });
        (Runtime.battle.results, Runtime.battle.bossTurnCount, Runtime.battle.gbossResult) = (null, 34, new() { damage = 148200 });
    });

    /// <summary>Others have fought.</summary>
    public void resultWatched() => begin(static () =>
    {
        // Level and score follow from the arguments: 801 with -12 gets level 41 and score 1488,
        // 802 with 12 gets level 42 and score 1512.
        static pb_rta.ResultPlayer player(int id, string name, int delta) => pb_rta.ResultPlayer.CreateBuilder().SetUserId(id).SetName(name).SetLevel(id % 100 + 40)
            .SetTier(TIER.TIER_GOLD2).SetScoreNow(1500 + delta).SetScoreDelta(delta).Build();
        Runtime.battle.info.battleType = BATTLE_TYPE.BTL_RTA_LADDER;
        (Runtime.battle.isSpectate, Runtime.battle.myUserId) = (true, 801);
        // The last argument repeats myUserId, the side from which the battle is watched. The
        // winner, 802, is the one whose score rises.
        Runtime.battle.rtaResult = new(pb_rta.S_SPECTATE_RESULT.CreateBuilder().SetPlayer1(player(801, "Dozewell", -12)).SetPlayer2(player(802, "Marigold", 12)).SetWinnerUser(802).Build(), 801);
    });

    public void resultSeveral() => begin(() =>
    {
        int[] times = [62000, 51230, 70110];
        // The first two battles are won and the third is lost. result hands back a builder, so the
        // number can still be set before Build.
        Runtime.battle.results = [.. times.Select(static (ms, i) => new BattleResult(result(i < 2 ? BATTLE_RESULT.BR_WIN : BATTLE_RESULT.BR_LOSE, ms, gold).SetNumber(i + 1).Build()))];
    });

    public void resultLoot() => begin(() =>
    {
        var finds = new[] { gold, BattleLoot.CreateBuilder().SetRuneId(1).Build(), BattleLoot.CreateBuilder().SetRuneId(2).Build(), BattleLoot.CreateBuilder().SetPickId(5).Build() };
        // Each find goes into a battle of its own, numbered 1 to 4, so the loot is spread over
        // several results.
        Runtime.battle.results = [.. finds.Select(static (find, i) => new BattleResult(result(BATTLE_RESULT.BR_WIN, 50000, find).SetNumber(i + 1).Build()))];
    }, 3);

    public void resultRift() => begin(() => measure(new() { battleType = BATTLE_TYPE.BTL_RIFT, riftBossId = DBC.rifts.Keys.First() }), 3);
    public void resultRifts() => begin(static () =>
    {
        measure(new() { battleType = BATTLE_TYPE.BTL_RIFT, riftBossId = DBC.rifts.Keys.First() });
        // Replaces the single result that measure has just stored and keeps its table of damage.
        // The scores are 48200, 96400 and 144600.
        Runtime.battle.results = [.. Enumerable.Range(1, 3).Select(static i => new BattleResult(result(BATTLE_RESULT.BR_WIN, 90000, gold).SetRiftScore(48200 * i).SetRiftRank(RIFT_RANK.RR_S).SetNumber(i).Build()))];
    });
    public void resultRaid() => begin(() => measure(new() { battleType = BATTLE_TYPE.BTL_RAID, raidSchool = SCHOOL.SCH_WOOD }), 2);

    /// <summary>Six monsters, three on each stage of a raid, and what each has done.</summary>
    static void measure(BattleInfo info)
    {
        Runtime.battle.info = info;
        Runtime.battle.results = [new(result(BATTLE_RESULT.BR_WIN, 92340).SetRiftScore(148200).SetRiftRank(RIFT_RANK.RR_S).Build())];
        // finish walks this list when a battle is lost, so it cannot be used for a defeat after
        // measure.
        Runtime.battle.usingMonsters = null;
        (Runtime.recount, Runtime.raid) = (new(), new());
        // Integer division puts the first three monsters on stage 1 and the others on stage 2.
        // Damage falls from 41000 to 9500 while healing rises from 0 to 10500, so the two orders
        // run against each other.
        foreach (var (i, monster) in Runtime.monster.getMainList().Take(6).Index())
        {
            var deeds = Runtime.recount.overall.getData(i + 1);
            (deeds.templateId, deeds.stageId, deeds.heal) = (monster.templateId, 1 + i / 3, i * 2100);
            deeds.addDamage(41000 - i * 6300);
            // The total is added up by hand: each row's damage and healing must go in here as
            // well, or the shares would not match the rows.
            Runtime.recount.overall.total.addDamage(deeds.damage);
            Runtime.recount.overall.total.heal += deeds.heal;
        }
    }

    /// <summary>
    /// A property, so each read builds a new message; gold below is built once and shared by the
    /// views that use it.
    /// </summary>
    static LootRune sample => LootRune.CreateBuilder().SetData(RuneData.CreateBuilder().SetType(DBC.runes.Keys.First()).SetPosition(RUNE_SLOT.RS_1).SetMainAttr(RUNE_ATTR.RA_HP_VALUE)).Build();
    static readonly BattleLoot gold = BattleLoot.CreateBuilder().SetGold(800).Build();

    /// <summary>
    /// Returns the builder unbuilt, so that callers can add a number or a rift score. A defeat gets
    /// 0 base gold, but loot passed in is kept.
    /// </summary>
    static pb_common.BattleResult.Builder result(BATTLE_RESULT outcome, int ms, params BattleLoot[] loots) => pb_common.BattleResult.CreateBuilder().SetResult(outcome).SetClearMs(ms)
        .SetLootBase(LootBase.CreateBuilder().SetGold(outcome == BATTLE_RESULT.BR_WIN ? 1240 : 0).SetDiamond(0).SetEnergy(0)).AddRangeLoot(loots);

    static void finish(BATTLE_RESULT outcome, params BattleLoot[] loots)
    {
        Runtime.battle.results = [new(result(outcome, 52340, loots).Build())];
        // begin gives the team 400 experience before the action runs; a defeat has to take it back
        // here.
        if (outcome == BATTLE_RESULT.BR_LOSE)
            foreach (var monster in Runtime.battle.usingMonsters!) monster.gainExp = 0;
    }

    /// <param name="taps">How far the player has gone on.</param>
    static void begin(Action fight, int taps = 0)
    {
        (Runtime.scenario, Runtime.train, Runtime.rift) = (new(), new(), new());
        // Lower than the 52340 that finish sets as clear time, so the plain win does not beat it.
        Runtime.scenario.records[stage] = 48000;
        Runtime.scenario.setProgressUpdated(pb_scenario.Progress.DefaultInstance);
        Runtime.rune.all = new();
        foreach (var rune in SampleGame.runes(3, 0)) SampleGame.own(rune);
        // The runes of the box are wrapped around the same sample data and then given their own
        // rune. The 5 they carry must be the id of the box.
        Runtime.loot.boxes.Add(new(Picking.CreateBuilder().SetId(5).SetFrom(LOOT_FROM.LF_BATTLE).Build()) { runes = [.. SampleGame.runes(3, 0).Select(static rune => new runtime.loot.LootableRune(5, sample) { rune = rune })] });
        Runtime.battle.info = new() { battleType = BATTLE_TYPE.BTL_SCENARIO, scenarioFloorId = stage };
        // Takes the monsters at 8, 14, 20 and 26: every sixth from 2 on, without the first. A main
        // list shorter than 27 gives a smaller team.
        Runtime.battle.usingMonsters = [.. Runtime.monster.getMainList().Where(static (_, i) => i % 6 == 2).Skip(1).Take(4).Select(static monster => new UsingMonster(monster) { level = 4, exp = 20, gainExp = 400 })];
        // Runs after the defaults, so that it can replace them, and before the window opens on the
        // outcome.
        fight();
        open(WINDOW_ID.RESULT);
        // The gaps grow, with taps at 2.2, 2.6 and 3.8, so a later step gets more time. Three taps
        // fit into the 5 given to wait below; a fourth would come at 5.8.
        for (int i = 0; i < taps; i++) later(2.2 + i * i * 0.4, static () => sys.dispatch(RTALobbyEvent.CLOSE_RESULT));
        wait(5);
    }
}
