/*
 * Runs the fights of the tower as one kind of Expedition. A request becomes a Start with the
 * difficulty as its id and the enemy groups of the floor's theme as its options, from which waves
 * builds the enemies. Progress, the highest floors ever and the themes of the month are kept in
 * the player's S_INIT. renew starts a new month there, on arrival or at a tick, and remember
 * raises the progress after a fight. What remember returns, whether a floor was cleared for the
 * first time ever, is what reward needs as isFirst.
 */
using commdef;
using dbc;
using pb_common;
using pb_tower;
using protocol;
using server.game;
using server.modules.chat;
using Encounter = pb_kept.Encounter;
using Start = pb_kept.Start;

namespace server.modules.battles;

/// <summary>
/// The tower, in two difficulties. Each month other monsters move in, and the climb begins anew.
/// </summary>
sealed class TowerModule(Random random) : Expedition(BATTLE_TYPE.BTL_TOWER, random)
{
    protected override int teamSize => DBC.towerConstants.battleMonsterMax;

    /// <summary>
    /// The enemy groups are written into the start itself, and waves reads them from there. So a
    /// battle that is still going on when the month changes keeps its enemies. A floor without a
    /// theme gets no options.
    /// </summary>
    public override void register(Router router) =>
        router.on<C_FIGHT>((player, request) => begin(player, Start.CreateBuilder().SetId((int)request.Difficulty).SetFloor(request.Floor)
            .AddRangeOption(read(player).getTheme(request.Difficulty, request.Floor)?.enemies ?? []).AddLineup(Formation.lineup(request.MonsterList)).Build(),
            S_FIGHT.DefaultInstance));

    /// <summary>
    /// Whether anything was renewed doesn't matter here; unlike tick, it sends no word of it.
    /// </summary>
    public override void arrive(Player player) => renew(player);

    public override IEnumerable<Message> initial(Player player)
    {
        yield return player.get<S_INIT>();
    }

    public override void tick(Player player)
    {
        // Ends here at each tick until the reset time is reached. Only then are the new themes and
        // the zeros told.
        if (!renew(player)) return;
        // Read after renew, so that it holds the new themes and the next reset time.
        var tower = player.get<S_INIT>();
        player.tell(S_RESET.CreateBuilder().AddRangeNormalTheme(tower.NormalThemeList).AddRangeHardTheme(tower.HardThemeList)
            .SetNextResetTime(tower.NextResetTime).Build());
        // Both zeros are set outright, because a difficulty left unset means no change: remember
        // sends only the one that moved.
        player.tell(S_PROGRESS_UPDATE.CreateBuilder().SetNormalProgress(0).SetHardProgress(0).Build());
    }

    /// <summary>The highest floors ever reached stay.</summary>
    static bool renew(Player player)
    {
        var tower = player.get<S_INIT>();
        // A record without a reset time reads as 0, so a new player gets his first themes here at
        // once.
        if (Now.seconds < tower.NextResetTime) return false;
        // The first day of this month: on the 17th, 16 days are taken off.
        var month = Now.today.AddDays(1 - Now.today.Day);
        // The old themes have to be cleared, since AddRange would append to them. The two
        // histories aren't touched and so outlast the month. The next reset is at the first day of
        // the following month.
        player.set(tower.ToBuilder().SetNormalProgress(0).SetHardProgress(0)
            .ClearNormalTheme().AddRangeNormalTheme(themes(TOWER_DIFFICULTY.TD_NORMAL, month)).ClearHardTheme().AddRangeHardTheme(themes(TOWER_DIFFICULTY.TD_HARD, month))
            .SetNextResetTime(Now.at(month.AddMonths(1))).Build());
        return true;
    }

    /// <summary>One after the other, beginning with another one each month and in each difficulty.</summary>
    static IEnumerable<int> themes(TOWER_DIFFICULTY difficulty, DateTime month)
    {
        // The order of the keys is the order in which the themes follow each other.
        int[] all = [.. DBC.towerThemes.Keys];
        // One theme for each full block of TowerTheme.floors floors. The month and the difficulty
        // shift the beginning, and the remainder leads back to the front: with ten themes and a
        // beginning at 12, the indices are 2, 3, 4 and so on.
        return Enumerable.Range(month.Month + (int)difficulty, DBC.towerFloors[difficulty].Count / TowerTheme.floors).Select(i => all[i % all.Length]);
    }

    /// <summary>Whoever is there this month.</summary>
    public override Start start(int place, int floor)
    {
        // No player is given here, so the themes are worked out from the calendar instead of a
        // record. The month has to be reckoned as in renew, or the enemies would differ from those
        // that players meet.
        var month = Now.today.AddDays(1 - Now.today.Day);
        var tower = new runtime.tower.Data { normalThemes = [.. themes(TOWER_DIFFICULTY.TD_NORMAL, month)], hardThemes = [.. themes(TOWER_DIFFICULTY.TD_HARD, month)] };
        return base.start(place, floor).ToBuilder().AddRangeOption(tower.getTheme((TOWER_DIFFICULTY)place, floor)?.enemies ?? []).Build();
    }

    /// <summary>
    /// Copies the record into the runtime type, whose getTheme, getFloor and getHistory choose by
    /// difficulty. Changes to the copy don't reach the player; remember writes through the builder
    /// of the message.
    /// </summary>
    static runtime.tower.Data read(Player player)
    {
        var tower = player.get<S_INIT>();
        return new()
        {
            normalThemes = [.. tower.NormalThemeList], hardThemes = [.. tower.HardThemeList],
            normalProgress = tower.NormalProgress, hardProgress = tower.HardProgress,
            normalProgressHistory = tower.NormalProgressHistory, hardProgressHistory = tower.HardProgressHistory
        };
    }

    /// <summary>
    /// The id of the start is cast back to the difficulty that register put there.
    /// </summary>
    public override Message entering(Fight fight) =>
        S_ENTER_BATTLE.CreateBuilder().SetDifficulty((TOWER_DIFFICULTY)fight.met.Start.Id).SetFloor(fight.met.Start.Floor).AddRangeMonsterTemplate(fight.figures)
            .Build();
    public override Message watching(Fight fight, SpectateCommon whom) =>
        S_ENTER_SPECTATE.CreateBuilder().SetCommon(whom).SetDifficulty((TOWER_DIFFICULTY)fight.met.Start.Id).SetFloor(fight.met.Start.Floor)
            .AddRangeMonsterTemplate(fight.figures).Build();
    public override Message watched(Fight fight) => S_SPECTATE_RESULT.CreateBuilder().SetResult(fight.result).Build();
    /// <summary>
    /// The replay goes by the user of the first own team.
    /// </summary>
    public override Message replaying(Fight fight) =>
        S_ENTER_REPLAY.CreateBuilder().SetUserId(fight.met.GetOwn(0).UserId).SetDifficulty((TOWER_DIFFICULTY)fight.met.Start.Id).SetFloor(fight.met.Start.Floor)
            .AddRangeMonsterTemplate(fight.figures).Build();
    public override Message replayed(Fight fight) => S_REPLAY_RESULT.CreateBuilder().SetResult(fight.result).Build();

    protected override Message ending(Start start, ContinuousResult result) => like(S_BATTLE_RESULT.DefaultInstance, result);

    protected override void check(Player player, Start start)
    {
        // An unknown difficulty gives null and an unknown floor false; the comparison with true
        // refuses both.
        if (DBC.towerFloors.GetValueOrDefault((TOWER_DIFFICULTY)start.Id)?.ContainsKey(start.Floor) != true)
            throw new Refused(S_FIGHT.Types.ERROR_CODE.BATTLE_NOT_EXISTS);
        // With floor 7 reached, 1 to 8 are open and 9 is refused.
        if (start.Floor > read(player).getFloor((TOWER_DIFFICULTY)start.Id) + 1) throw new Refused(S_FIGHT.Types.ERROR_CODE.PROGRESS_LIMIT);
    }

    /// <summary>Players may try their teams on floors that they have cleared. A floor that was begun last month is one of them.</summary>
    protected override bool isTest(Player player, Start start) => start.Floor != read(player).getFloor((TOWER_DIFFICULTY)start.Id) + 1;

    /// <summary>The theme of the month says who, the floor how strong.</summary>
    protected override IEnumerable<IEnumerable<Enemy>> waves(Encounter met)
    {
        // Both keys must exist, which check has made sure of for a start that passed it.
        var floor = DBC.towerFloors[(TOWER_DIFFICULTY)met.Start.Id][met.Start.Floor];
        // The position of an option is the number of its wave, so the order of the options in the
        // start counts.
        return met.Start.OptionList.Select((group, i) => DBC.towerEnemies[group].at(i, floor).getList());
    }

    protected override bool remember(Player player, Start start, int clearMs)
    {
        // The builder takes the changes, while the copy keeps the state before them for both
        // comparisons below.
        var (tower, before) = (player.get<S_INIT>().ToBuilder(), read(player));
        var difficulty = (TOWER_DIFFICULTY)start.Id;
        var told = S_PROGRESS_UPDATE.CreateBuilder();
        // Progress only rises: clearing floor 5 again with 7 reached changes and tells nothing
        // here.
        if (start.Floor > before.getFloor(difficulty))
        {
            // Record and message get the same floor, and the other difficulty stays unset in the
            // message.
            if (difficulty == TOWER_DIFFICULTY.TD_HARD) (tower.HardProgress, told.HardProgress) = (start.Floor, start.Floor);
            else (tower.NormalProgress, told.NormalProgress) = (start.Floor, start.Floor);
            player.tell(told.Build());
            // The number of floors serves as that of the highest one, which needs floors numbered
            // from 1 without gaps.
            if (start.Floor == DBC.towerFloors[difficulty].Count) GreatNews.climbed(player, difficulty == TOWER_DIFFICULTY.TD_HARD);
        }
        // Measured by the highest floor ever, not by that of the month. With a history of 30,
        // floor 5 in a new month raises the progress but isn't a first time; floor 31 is.
        bool isFirst = start.Floor > before.getHistory(difficulty);
        if (isFirst && difficulty == TOWER_DIFFICULTY.TD_HARD) tower.HardProgressHistory = start.Floor;
        else if (isFirst) tower.NormalProgressHistory = start.Floor;
        // Stored once, after progress and history are both settled.
        player.set(tower.Build());
        return isFirst;
    }

    protected override void reward(Spoils spoils, Start start, bool isFirst)
    {
        // The drops go by the floor alone and are the same in both difficulties. The first reward
        // comes on top of the normal one.
        var drop = DBC.towerDrops[start.Floor];
        give(spoils, drop.normalReward);
        if (isFirst) give(spoils, drop.firstReward);
    }

    static void give(Spoils spoils, TowerReward reward)
    {
        // The param counts for scrolls only, as their id. For rainbowmons the type itself decides
        // between 3 and 4 stars. A type without a case gives nothing.
        switch (reward.type)
        {
            case TOWER_REWARD.TR_GOLD: spoils.addGold(reward.count); break;
            case TOWER_REWARD.TR_DIAMOND: spoils.addDiamonds(reward.count); break;
            case TOWER_REWARD.TR_SCROLL: spoils.addScrolls(reward.param, reward.count); break;
            case TOWER_REWARD.TR_RAINBOWMON3: spoils.addRainbowmons(3, reward.count); break;
            case TOWER_REWARD.TR_RAINBOWMON4: spoils.addRainbowmons(4, reward.count); break;
        }
    }
}
