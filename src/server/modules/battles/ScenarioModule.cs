using commdef;
using dbc;
using pb_common;
using pb_monster;
using pb_scenario;
using protocol;
using server.game;
using server.modules.monsters;
using Monster = pb_common.Monster;
using S_INIT = pb_scenario.S_INIT;
using S_UPDATE = pb_scenario.S_UPDATE;

namespace server.modules.battles;

/// <summary>The campaign: who may fight where, what it costs and how far the player has come.</summary>
sealed class ScenarioModule(Random random) : IServerModule
{
    readonly Spoils spoils = new(random);

    public void register(Router router)
    {
        router.on<C_SINGLE_START>(start);
        router.tell<S_INIT>(static (_, before, after) => after!.ProgressList.Except(before?.ProgressList ?? []).FirstOrDefault() is { } further ? S_UPDATE.CreateBuilder().SetProgress(further).Build() : null);
    }

    public IEnumerable<Message> initial(Player player)
    {
        yield return player.get<S_INIT>();
    }

    S_SINGLE_START start(Player player, C_SINGLE_START request)
    {
        if (player.all<pb_battle.S_BATTLE_START>().find(0) != null) throw new Refused(S_SINGLE_START.Types.ERROR_CODE.ALREADY_IN_BATTLE);
        if (!DBC.scenarioFloors.TryGetValue(request.BattleId, out var floor)) throw new Refused(S_SINGLE_START.Types.ERROR_CODE.INVALID_BATTLE_ID);
        if (!isOpen(player, floor)) throw new Refused(S_SINGLE_START.Types.ERROR_CODE.PROGRESS_LIMIT);
        if (player.all<Picking>().count >= DBC.constants.lootCountBattleLimit) throw new Refused(S_SINGLE_START.Types.ERROR_CODE.LOOT_COUNT_FULL);
        if (!new gear.RuneGear().hasRoom(player, 1)) throw new Refused(S_SINGLE_START.Types.ERROR_CODE.RUNE_BAG_FULL);
        Formation.check(player, request.MonsterList, DBC.scenarioConstants.battleMonsterMax, S_SINGLE_START.Types.ERROR_CODE.WRONG_FORMATION);
        int cost = energyCost(player, request);
        if (player.user.Decienergy < cost) throw new Refused(S_SINGLE_START.Types.ERROR_CODE.NOT_ENOUGH_ENERGY);
        player.user = player.user.ToBuilder().SetDecienergy(player.user.Decienergy - cost).Build();
        if (Formation.aid(player, request.MonsterList) is { } aid) AidModule.use(player, aid);

        player.set(request);
        player.set(pb_battle.S_BATTLE_START.CreateBuilder().SetBattleId(random.Next(1, int.MaxValue)).Build());
        var fight = resume(player, player.get<pb_battle.S_BATTLE_START>().BattleId);
        player.thenTell(enter(player));
        player.thenTell(player.get<pb_battle.S_BATTLE_START>());
        fight.goOn([]);
        return S_SINGLE_START.DefaultInstance;
    }

    /// <summary>The average of what the player's own monsters cost, as the client shows it; in tenths.</summary>
    static int energyCost(Player player, C_SINGLE_START request)
    {
        var own = request.MonsterList.Where(static member => member.MonsterId != 0).Select(member => player.all<RawMonster>().find(member.MonsterId)!).ToList();
        return own.Sum(monster => DBC.energyCosts[DBC.monsters[monster.Base.Template].defaultStar].cost
            + (player.all<MonsterAI>().find(monster.Id) is { IsActive: true } ? DBC.monsterConstants.aiCostEnergy : 0)) * Player.energyUnit / own.Count;
    }

    /// <summary>Floors open one after the other, difficulties after the last floor, chapters after the normal last floor.</summary>
    static bool isOpen(Player player, ScenarioFloor floor)
    {
        var road = new runtime.scenario.Data();
        foreach (var progress in player.get<S_INIT>().ProgressList) road.progresses[progress.ScenarioId] = progress;
        return road.isChapterActive(floor.chapterId)
            && (floor.floor > 1 ? road.isComplete(floor.chapterId, floor.difficulty, floor.floor - 1)
                : floor.difficulty == DIFFICULTY.DIFF_NORMAL || road.isComplete(floor.chapterId, floor.difficulty - 1, DBC.scenarios[floor.chapterId].battles.Length));
    }

    static ScenarioFloor floorOf(Player player) => DBC.scenarioFloors[player.get<C_SINGLE_START>().BattleId];

    /// <summary>Sets the fighters up as they were when the battle with this number began.</summary>
    public Fight resume(Player player, int id) =>
        new(player, id, Muster.own(Formation.members(player, player.get<C_SINGLE_START>().MonsterList)), Muster.enemies(DBC.scenarioEnemies[floorOf(player).enemyId]));

    /// <summary>Names the figures that the client has to load.</summary>
    public Message enter(Player player) => S_ENTER_BATTLE.CreateBuilder().SetBattleId(floorOf(player).id)
        .AddRangeMonsterTemplate(Formation.members(player, player.get<C_SINGLE_START>().MonsterList).Select(static m => m.monster.Base.Template).Distinct()).Build();

    /// <summary>Gives what was won, together with the end of the battle: neither can happen without the other.</summary>
    public void finish(Player player, Fight fight, bool won)
    {
        var floor = floorOf(player);
        var team = Formation.members(player, player.get<C_SINGLE_START>().MonsterList);
        int clearMs = (int)Math.Clamp(Now.milliseconds - fight.began, 1, int.MaxValue);
        bool isFirst = won && remember(player, floor, clearMs);
        if (won) MissionModule.count(player, MISSION_CONDITION.MC_SCENARIO_X_PROGRESS, floor.id);
        var result = spoils.share(player, floor, team, won, isFirst, clearMs);
        fight.end();
        player.thenTell(pb_battle.S_BATTLE_END.CreateBuilder().SetBattleId(fight.id).Build());
        player.thenTell(result);
    }

    /// <summary>True if the player had never won here. Progress only rises.</summary>
    static bool remember(Player player, ScenarioFloor floor, int clearMs)
    {
        var road = player.get<S_INIT>();
        var known = road.ProgressList.FirstOrDefault(progress => progress.ScenarioId == floor.chapterId);
        bool isFirst = known == null || (known.Difficulty, known.Floor).CompareTo((floor.difficulty, floor.floor)) < 0;
        var builder = road.ToBuilder();
        if (isFirst)
            builder.ClearProgress().AddRangeProgress(road.ProgressList.Where(progress => progress != known))
                .AddProgress(Progress.CreateBuilder().SetScenarioId(floor.chapterId).SetDifficulty(floor.difficulty).SetFloor(floor.floor));
        var best = road.BestTimeList.FirstOrDefault(time => time.BattleId == floor.id);
        if (best == null || clearMs < best.ClearMs)
            builder.ClearBestTime().AddRangeBestTime(road.BestTimeList.Where(time => time != best)).AddBestTime(BestTime.CreateBuilder().SetBattleId(floor.id).SetClearMs(clearMs));
        player.set(builder.Build());
        return isFirst;
    }
}
