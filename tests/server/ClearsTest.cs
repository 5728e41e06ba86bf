using commdef;
using pb_battle;
using pb_common;
using pb_walkthr;
using protocol;
using server.modules.battles;
using C_SINGLE_START = pb_dungeon.C_SINGLE_START;

namespace tests.server;

/// <summary>How others have cleared what a player has before him.</summary>
public sealed class ClearsTest(GameTables tables) : IClassFixture<GameTables>, IDisposable
{
    readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    /// <summary>Wins the first floor of the giant with so many grown monsters, and gives what was seen.</summary>
    List<Message> win(int team)
    {
        _ = tables;
        game.give(static player =>
        {
            foreach (var (id, monster) in player.all<pb_monster.RawMonster>().ToList())
                player.all<pb_monster.RawMonster>().put(id, monster.ToBuilder().SetStar(6).SetLevel(60).Build());
        });
        var members = game.player.all<pb_monster.RawMonster>().Take(team)
            .Select(static (monster, i) => FormationMonster.CreateBuilder().SetPosition(i + 1).SetMonsterId(monster.Key).Build());
        var seen = game.send(C_SINGLE_START.CreateBuilder().SetType(DUNGEON_TYPE.DUNG_GIANT).SetFloor(1).AddRangeMonster(members).Build());
        while (seen[^1] is not S_INTERRUPT) seen.AddRange(game.send(C_AUTO.DefaultInstance));
        Assert.Equal(BATTLE_RESULT.BR_WIN, game.send(C_CONTINUE.DefaultInstance).OfType<pb_dungeon.S_SINGLE_RESULT>().Single().Result.Result);
        return seen;
    }

    static IEnumerable<Message> battle(IEnumerable<Message> told) => told.Where(static message => message is S_ACTION or S_STAGE_END);

    [Fact]
    public void others_find_a_clear_and_see_it_again()
    {
        var (first, second) = (win(3), win(2));
        var guest = game.join("Guest");
        var request = C_LIST_DUNGEON_PASS.CreateBuilder().SetType(DUNGEON_TYPE.DUNG_GIANT).SetMode(DUNGEON_MODE.DM_NORMAL).Build();
        T like<T>(T empty) where T : Message => Venue.like(empty, request);
        DungeonSummary[] clears =
        [
            .. guest.ask<S_LIST_DUNGEON_PASS>(request).DungeonSummaryList.Where(mine),
            .. guest.ask<S_LIST_DUNGEON_FAST>(like(C_LIST_DUNGEON_FAST.DefaultInstance)).DungeonSummaryList.Where(mine),
            .. guest.ask<S_LIST_DUNGEON_MF>(like(C_LIST_DUNGEON_MF.DefaultInstance)).DungeonSummaryList.Where(mine),
        ];
        bool mine(DungeonSummary clear) => clear.UserId == game.player.id;
        // In the first list stands the first clear, and a client tells lists apart by these numbers.
        Assert.Equal((3, 3), (clears.Length, clears.DistinctBy(static clear => clear.Id).Count()));
        Assert.Equal((game.player.name, 3), (clears[0].UserName, clears[0].MonsterListCount));
        Assert.Equal(3, guest.ask<S_QUERY_DETAIL>(C_QUERY_DETAIL.CreateBuilder().SetId(clears[0].Id).Build()).Detail.MonsterList1Count);

        var again = guest.send(pb_replay.C_PLAY.CreateBuilder().SetReplayId(clears[0].ReplayId).Build());
        Assert.Equal(battle(first), battle(again));
        Assert.NotEqual(battle(second), battle(again));
        Assert.Equal(BATTLE_RESULT.BR_WIN, guest.send(C_CONTINUE.DefaultInstance).OfType<pb_dungeon.S_REPLAY_RESULT>().Single().Result);

        game.send(pb_user.C_ACCOUNT_INITIALIZE.DefaultInstance);
        Assert.DoesNotContain(guest.ask<S_LIST_DUNGEON_PASS>(request).DungeonSummaryList, mine);
    }

    [Fact]
    public void residents_have_been_everywhere_before()
    {
        _ = tables;
        (long id, long replay, long user)[][] lists =
        [
            [.. game.ask<S_LIST_DUNGEON_PASS>(C_LIST_DUNGEON_PASS.CreateBuilder().SetType(DUNGEON_TYPE.DUNG_DEATH).Build()).DungeonSummaryList.Select(static clear => (clear.Id, clear.ReplayId, clear.UserId))],
            [.. game.ask<S_LIST_ATTRGEON_ENERGY>(C_LIST_ATTRGEON_ENERGY.CreateBuilder().SetSchool(SCHOOL.SCH_DARK).Build()).SummaryList.Select(static clear => (clear.Id, clear.ReplayId, clear.UserId))],
            [.. game.ask<S_LIST_RELIGEON_FAST>(C_LIST_RELIGEON_FAST.CreateBuilder().SetReligeonId(1).Build()).SummaryList.Select(static clear => (clear.Id, clear.ReplayId, clear.UserId))],
            [.. game.ask<S_LIST_TOWER_PASS>(C_LIST_TOWER_PASS.CreateBuilder().SetDifficulty(TOWER_DIFFICULTY.TD_NORMAL).SetFloor(10).Build()).TowerSummaryList.Select(static clear => (clear.Id, clear.ReplayId, clear.UserId))],
            [.. game.ask<S_LIST_RIFT_DAMAGE>(C_LIST_RIFT_DAMAGE.CreateBuilder().SetBossId(DBC.rifts.Keys.Last()).Build()).RiftSummaryList.Select(static clear => (clear.Id, clear.ReplayId, clear.UserId))],
            [.. game.ask<S_LIST_RAID_MF>(C_LIST_RAID_MF.CreateBuilder().SetSchool(SCHOOL.SCH_FIRE).SetDifficulty(DIFFICULTY.DIFF_HARD).Build()).RaidSummaryList.Select(static clear => (clear.Id, clear.ReplayId, clear.UserId))],
        ];
        foreach (var list in lists)
        {
            // Twenty are listed, but not so many win everywhere.
            Assert.InRange(list.Length, 10, 20);
            foreach (var (id, replay, user) in list.Take(3))
            {
                Assert.NotEmpty(game.ask<S_QUERY_DETAIL>(C_QUERY_DETAIL.CreateBuilder().SetId(id).Build()).Detail.MonsterList1List);
                var told = game.send(pb_replay.C_PLAY.CreateBuilder().SetReplayId(replay).Build());
                Assert.Equal(user, told.OfType<S_STAGE_BEGIN>().First().GetStage(0).Camp1.UserId);
                // He wins each time that somebody looks; in a rift all that counts is damage.
                if (list != lists[4]) Assert.Equal(1, told.OfType<S_STAGE_END>().Last().WinnerCamp);
                game.send(C_GIVE_UP.DefaultInstance);
            }
        }
        Assert.Equal(pb_replay.S_PLAY.Types.ERROR_CODE.EXPIRED, game.ask<pb_replay.S_PLAY>(pb_replay.C_PLAY.CreateBuilder().SetReplayId(1).Build()).Result);
        Assert.Empty(game.ask<S_LIST_DUNGEON_PASS>(C_LIST_DUNGEON_PASS.CreateBuilder().SetType((DUNGEON_TYPE)99).Build()).DungeonSummaryList);
    }
}
