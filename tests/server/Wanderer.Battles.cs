using commdef;
using pb_monster;
using protocol;
using server.game;
using server.modules.battles;

namespace tests.server;

/// <summary>What he fights.</summary>
sealed partial class Wanderer
{
    const int rowLength = 10, rowMs = 310_000, battleMs = 60_000, floorsBeforeDuels = 6;

    void play()
    {
        var tower = player.get<pb_tower.S_INIT>();
        foreach (var way in ways.Where(static way => way.venue is TowerModule))
            way.won = way.place(1).id == (int)TOWER_DIFFICULTY.TD_NORMAL ? tower.NormalProgress : tower.HardProgress;
        foreach (var way in ways)
            while (!way.isOver && isAwake() && isWorthIt(way) && fight(way.start(way.won + 1)) == true) way.won++;
        if (floors > floorsBeforeDuels) duel();
        farm();
    }

    /// <summary>He wins two of five there.</summary>
    bool isWorthIt(Way way) => attempts(way, way.won + 1).Take(5).Where(static won => won).Take(2).Count() == 2;

    /// <summary>Null if it was refused.</summary>
    bool? fight(Message start)
    {
        send(start);
        if (player.fight is not { } fight) return null;
        fight.playOut();
        battles++;
        longest = Math.Max(longest, fight.battle.turnCount);
        Now.shift += battleMs;
        send(pb_battle.C_CONTINUE.DefaultInstance);
        return fight.battle.winner == 1;
    }

    void duel()
    {
        if (player.get<pb_arena.S_INIT>().DefenseFormationCount == 0) send(pb_arena.C_SET_DEFENSE.CreateBuilder().AddRangeFormation(places(best(4))).Build());
        // Who has lost looks for others.
        bool lost = true;
        for (int i = 0; i < 20 && player.user.Invitation > 0; i++)
        {
            var rivals = player.get<pb_arena.S_INIT>().ChallengeListList.Where(static rival => !rival.IsVictory).ToList();
            if (rivals.Count == 0) send(pb_arena.C_NEW_CHALLENGE_LIST.DefaultInstance);
            else if (lost)
            {
                lost = false;
                send(pb_arena.C_RESET_CHALLENGE_LIST.DefaultInstance);
            }
            else
            {
                long rival = rivals.MinBy(static rival => rival.Score)!.UserId;
                if (fight(pb_arena.C_CHALLENGE.CreateBuilder().SetUserId(rival).AddRangeMonster(places(best(4))).Build()) is not { } won) return;
                duels++;
                if (won) duelsWon++;
                else lost = true;
            }
        }
    }

    /// <summary>Has the energy for whatever comes next.</summary>
    bool isAwake()
    {
        const int enough = 10 * Player.energyUnit;
        for (int i = 0; i < 5 && player.user.Battery > 0 && player.user.Decienergy < enough; i++) send(pb_user.C_USE_BATTERY.CreateBuilder().SetCount(1).Build());
        return player.user.Decienergy >= enough;
    }

    /// <summary>Runes and experience by turns, ten battles in a row behind the screen.</summary>
    void farm()
    {
        var cellar = ways.Where(static way => way.venue is DungeonModule).MaxBy(static way => way.won)!;
        int find = sure(cellar, cellar.won, best(cellar.size));
        var (lessons, lesson) = story.Where(static way => way.won > 0).Select(way => (way, step: sure(way, way.won, pupils())))
            .MaxBy(static choice => taught(choice.way, choice.step));
        for (int i = 0; i < 60 && isAwake(); i++)
        {
            if (i % 2 == 0 && cellar.won > 0)
                send(pb_dungeon.C_CONTINUOUS_START.CreateBuilder().SetType((DUNGEON_TYPE)cellar.place(find).id).SetFloor(find).SetCount(rowLength)
                    .AddRangeMonster(places(best(cellar.size))).SetIsBackground(true).Build());
            else
            {
                var team = pupils();
                lesson = sure(lessons, lesson, team);
                send(pb_scenario.C_CONTINUOUS_START.CreateBuilder().SetBattleId(lessons.place(lesson).id).SetCount(rowLength)
                    .AddRangeMonster(places(team)).SetIsBackground(true).Build());
            }
            Now.shift += rowMs;
            game.tick();
            int fought = player.get<pb_continuous.S_INIT>().Info.CompleteCount;
            battles += fought;
            send(pb_continuous.C_CLEAR.DefaultInstance);
            if (fought == 0) break;
            grow();
        }
    }

    /// <summary>The best one takes three along who will be food one day.</summary>
    List<RawMonster> pupils()
    {
        int wanted = best(companions).Min(static monster => monster.Star);
        var strong = best(1);
        return [.. strong, .. monsters.Where(monster => !isMote(monster) && !isGrown(monster) && monster.Star <= wanted && monster.Id != strong[0].Id)
            .OrderByDescending(static monster => monster.Star).ThenByDescending(static monster => monster.Level).Take(3)];
    }

    /// <summary>The last step that he has won before and is sure to win with them.</summary>
    int sure(Way way, int from, List<RawMonster> team)
    {
        int step = Math.Min(way.won, from);
        while (step > 1 && !attempts(way, step, team).Take(5).All(static won => won)) step--;
        return Math.Max(1, step);
    }

    static int taught(Way way, int step)
    {
        var floor = DBC.scenarioFloors[way.place(step).id];
        return DBC.scenarios[floor.chapterId].lootExp[(int)floor.difficulty];
    }
}
