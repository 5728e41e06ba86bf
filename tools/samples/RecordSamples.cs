/*
 * Opens the windows for repeated battles, clear records, saved decks and shared replays, filled
 * with made-up messages. prepare renews the runtime state and supplies the runes and the loot box
 * that the battle results refer to by id. Records take a common path: a fixed list of players is
 * turned into summaries, and show opens the window, stores the records and dispatches the
 * notification a little later. Teams are cut from the main list of monsters, so that list must be
 * long enough to fill them.
 */
using commdef;
using pb_chat;
using pb_common;
using pb_continuous;
using pb_walkthr;
using runtime.common;
using runtime.walkthrough;

namespace samples;

/// <summary>What stands around battles: repeating them, and looking at those of others.</summary>
sealed class RecordSamples : Samples
{
    protected internal override void prepare()
    {
        (Runtime.dungeon, Runtime.attrgeon, Runtime.religeon, Runtime.rift, Runtime.raid, Runtime.tower) = (new(), new(), new(), new(), new(), new());
        (Runtime.continuous, Runtime.stone) = (new(), new());
        Runtime.rune.all = new();
        foreach (var rune in SampleGame.runes(9)) SampleGame.own(rune);
        // The id ties this box to the fourth repeated battle, whose loot names pick 5.
        Runtime.loot.boxes.Add(new(Picking.CreateBuilder().SetId(5).SetFrom(LOOT_FROM.LF_BATTLE).Build()));
    }

    public void background() => openRow(6, STOP_REASON.SR_NONE);
    public void backgroundOver() => openRow(3, STOP_REASON.SR_SERVER_STOP, "LOOT_COUNT_FULL");
    public void backgroundEmpty() => openRow(0, STOP_REASON.SR_NONE);

    static void openRow(int done, STOP_REASON end, string refusal = "")
    {
        Runtime.continuous.begin(ContinuousInfo.CreateBuilder().SetDungeon(DungeonInfo.CreateBuilder().SetType(DUNGEON_TYPE.DUNG_GIANT).SetFloor(7))
            .SetIsBackground(true).SetMaxCount(10).SetCompleteCount(done).SetRound(3).SetStopReason(end).SetRefusal(refusal).Build());
        var team = Runtime.monster.getMainList().Skip(8).Take(4).ToList();
        Setting.dungeon.getFormation(DUNGEON_TYPE.DUNG_GIANT).monsters = [.. team.Select(static monster => monster.id)];
        // The results are numbered 1 to done, in step with the complete count given to begin. With
        // done at 0 the range is empty, which gives backgroundEmpty its view without a special
        // case.
        Runtime.continuous.results.AddRange(Enumerable.Range(1, done).Select(static i => new runtime.continuous.RepeatedResult(result(i))));
        open(WINDOW_ID.BACKGROUND);
    }

    /// <summary>
    /// Varies the battles by their number so that the list is not uniform. Times fall by 610 a run,
    /// from 51530 for the first to 48480 for the sixth; the second is lost, and the fourth brings
    /// box 5 where the others bring a scroll.
    /// </summary>
    static ContinuousResult result(int number) => ContinuousResult.CreateBuilder().SetResult(BattleResult.CreateBuilder().SetNumber(number).SetClearMs(52140 - 610 * number)
        .SetResult(number == 2 ? BATTLE_RESULT.BR_LOSE : BATTLE_RESULT.BR_WIN).SetLootBase(LootBase.CreateBuilder().SetGold(1240).SetDiamond(0).SetEnergy(0))
        .AddLoot(BattleLoot.CreateBuilder().SetRuneId(number)).AddLoot(number == 4 ? BattleLoot.CreateBuilder().SetPickId(5) : BattleLoot.CreateBuilder().SetScroll(ScrollInfo.CreateBuilder().SetId(1).SetCount(1)))).Build();

    /// <summary>
    /// The index of a player drives the whole record. For i = 2 that is id 3, replay id 2, a best
    /// time of 48300, a total of 102 and the monsters from 10 to 13. Ids start at 1, while i % 3
    /// lets some replay ids be 0.
    /// </summary>
    public void strategy() => show(() => open(WINDOW_ID.STRATEGY, DUNGEON_TYPE.DUNG_GIANT), WalkthroughNotification.RETRIEVED_DUNGEON,
        [.. clears.Select(static (clear, i) => new WalkthroughCommonRecord(DungeonSummary.CreateBuilder().SetId(i + 1).SetUserName(clear.name).SetUserLevel(clear.level).SetReplayId(i % 3)
            .SetBestClearMs(41200 + 3550 * i).SetTotalMf(120 - 9 * i).SetUtc(Runtime.time.utc - 90000 * (i + 1)).AddRangeMonsterList(team(i, 4)).Build(),
            WALKTHROUGH_TYPE.FAST, DUNGEON_TYPE.DUNG_GIANT))]);
    public void strategyMinions()
    {
        open(WINDOW_ID.STRATEGY, DUNGEON_TYPE.DUNG_GIANT);
        later(0.3, static () => select(WINDOW_ID.STRATEGY, 1));
    }

    public void strategyTower()
    {
        Runtime.tower.normalThemes = [1, 2];
        // The empty list is dispatched all the same, so the window gets an answer that holds no
        // records.
        show(() => open(WINDOW_ID.STRATEGY, DBC.towerFloors[TOWER_DIFFICULTY.TD_NORMAL][10]), WalkthroughNotification.RETRIEVED_TOWER, []);
    }
    /// <summary>
    /// The tab is chosen from inside the opener, so that step is scheduled before show schedules
    /// its answer for the same 0.3. Damage falls from 74000 to 57600 over the five players.
    /// </summary>
    public void strategyRift() => show(static () =>
    {
        open(WINDOW_ID.STRATEGY, DBC.rifts.Keys.First());
        later(0.3, static () => select(WINDOW_ID.STRATEGY, 1));
    }, WalkthroughNotification.RETRIEVED_RIFT, [.. clears.Select(static (clear, i) => new WalkthroughCommonRecord(RiftSummary.CreateBuilder().SetId(i + 1).SetUserName(clear.name).SetUserLevel(clear.level)
        .SetReplayId(1).SetBestDamage(74000 - 4100 * i).SetLeaderSlot(2).SetUtc(Runtime.time.utc - 90000 * (i + 1)).AddRangeMonsterList(team(i, 6)).Build(),
        WALKTHROUGH_TYPE.PASS))]);
    public void towerrecord() => show(() => open(WINDOW_ID.TOWERRECORD, DBC.towerFloors[TOWER_DIFFICULTY.TD_HARD][12]), WalkthroughNotification.RETRIEVED_TOWER,
        [.. clears.Select(static (clear, i) => new WalkthroughCommonRecord(TowerSummary.CreateBuilder().SetId(i + 1).SetUserName(clear.name).SetUserLevel(clear.level).SetReplayId(1)
            .SetClearUtc(Runtime.time.utc - 90000 * (i + 1)).AddRangeMonsterList(team(i, 4)).Build(), WALKTHROUGH_TYPE.PASS))]);
    /// <summary>
    /// The second team is the next player's first one. The remainder wraps the fifth player round
    /// to the first block of monsters, and its 5 must match the length of clears.
    /// </summary>
    public void walkthrough() => show(() => open(WINDOW_ID.WALKTHROUGH, DBC.raids.Values.First()), WalkthroughNotification.RETRIEVED_RAID,
        [.. clears.Select(static (clear, i) => new WalkthroughRaidRecord(RaidSummary.CreateBuilder().SetId(i + 1).SetUserName(clear.name).SetUserLevel(clear.level).SetReplayId(1).SetLeaderSlot1(1).SetLeaderSlot2(1)
            .SetTotalMf(120 - 9 * i).SetUtc(Runtime.time.utc - 90000 * (i + 1)).AddRangeMonsterList1(team(i, 3)).AddRangeMonsterList2(team((i + 1) % 5, 3))
            .Build(), WALKTHROUGH_TYPE.PASS))]);

    static readonly (string name, int level)[] clears = [("Marigold", 58), ("Old Fenwick", 52), ("Tansy", 49), ("Bram the Late", 47), ("Yawnley", 44)];

    /// <summary>
    /// first counts blocks of five monsters: team(2, 4) takes those at 10 to 13 and gives them
    /// positions 1 to 4. If the main list runs out, the team is shorter or empty and nothing
    /// throws.
    /// </summary>
    static IEnumerable<MonsterSimple> team(int first, int count) => Runtime.monster.getMainList().Skip(5 * first).Take(count)
        .Select(static (monster, i) => MonsterSimple.CreateBuilder().SetPosition(i + 1)
        .SetMonsterBase(MonsterBase.CreateBuilder().SetTemplate(monster.templateId)).SetStar(monster.star).SetLevel(monster.level).Build());

    static void show(Action open, string answer, List<WalkthroughRecord> records)
    {
        open();
        var list = new WalkthroughList();
        foreach (var record in records)
        {
            // The dispatched list carries ids alone, so the records themselves must be stored
            // before it goes out. An id used by an earlier view is overwritten, which lets the
            // different kinds of record all count from 1.
            Runtime.walkthrough.records[record.id] = record;
            list.records.Add(record.id);
        }
        // Sent after a delay, so that the window is already open when the notification comes.
        later(0.3, () => sys.dispatch(answer, list));
    }

    public void deck() => open(WINDOW_ID.DECK, saved(Setting.deckDungeon.getDeck((int)DUNGEON_TYPE.DUNG_GIANT, 1), 3));
    public void deckRift() => open(WINDOW_ID.DECK, saved(Setting.deckAbyss.getDeck(DBC.rifts.Keys.First(), 2), 6));

    /// <summary>
    /// Writes into the deck it is given and returns that same object, so the saved deck in Setting
    /// changes too. Six monsters are read from 0 to 25 in steps of 5; slots from count on keep what
    /// they had.
    /// </summary>
    static setting.battle.Deck saved(setting.battle.Deck deck, int count)
    {
        for (int i = 0; i < count; i++) deck.monsters[i] = Runtime.monster.getMainList()[5 * i].id;
        return deck;
    }

    public void replay() => open(WINDOW_ID.REPLAY, new runtime.chat.SharedReplay(ReplayShare.CreateBuilder().SetReplayId(1).SetType(BATTLE_TYPE.BTL_DUNGEON)
        .SetPve(ReplayPveData.CreateBuilder().SetPlayer(player("Marigold", 0, 5)).SetDungeonType(DUNGEON_TYPE.DUNG_GIANT).SetDungeonFloor(7).SetClearMs(41200)).Build()));
    public void replayDuel() => open(WINDOW_ID.REPLAY, new runtime.chat.SharedReplay(ReplayShare.CreateBuilder().SetReplayId(1).SetType(BATTLE_TYPE.BTL_ARENA_CHALLENGE)
        .SetPvp(ReplayPvpData.CreateBuilder().SetPlayer1(player("Marigold", 0)).SetPlayer2(player("Old Fenwick", 2))).Build()));

    /// <summary>
    /// Turns the team into entries from position to template. In replayDuel the starts 0 and 2 are
    /// blocks of five, so the two sides use monsters 0 to 3 and 10 to 13 and share none.
    /// </summary>
    static ReplayPlayer player(string name, int first, int count = 4) => ReplayPlayer.CreateBuilder().SetName(name).SetTier(TIER.TIER_GOLD2)
        .AddRangePos2Monster(team(first, count).Select(static member => ReplayPlayer.Types.Pos2monsterEntry.CreateBuilder().SetKey(member.Position)
            .SetValue(member.MonsterBase.Template).Build())).Build();

    public void battlesetting() => open(WINDOW_ID.BATTLESETTING, new BattlePlace(BATTLE_SCENE.SCENARIO));
    public void battlesettingSiege() => open(WINDOW_ID.BATTLESETTING, BATTLE_SCENE.SIEGE);
}
