using commdef;
using dbc;
using runtime.common;
using runtime.loot;
using runtime.reward;

namespace tests.state;

public sealed class RecordsTest
{
    public RecordsTest() => SmallGame.open();

    [Fact]
    public void a_pack_lists_what_it_brings_in_a_fixed_order()
    {
        Runtime.rune.all.add(SmallGame.rune(7, 1, RUNE_SLOT.RS_1));
        Runtime.loot.boxes.Add(new(3));
        var pack = new LootPack(pb_common.Loot.CreateBuilder().SetGold(500).SetDiamond(10).SetToken(3).AddPickId(3).AddPickId(99).AddRuneId(7).AddRuneId(8)
            .AddScroll(pb_common.ScrollInfo.CreateBuilder().SetId(1).SetCount(-2)).Build());
        Assert.Equal([(PACK_TYPE.SCROLL, 0), (PACK_TYPE.DIAMOND, 10), (PACK_TYPE.GOLD, 500), (PACK_TYPE.TOKEN, 3)], pack.items.Select(static item => (item.type, item.count)));
        Assert.Equal((1, 1, 6), (pack.boxes.Count, pack.gears.Count, pack.getCount()));
    }

    [Fact]
    public void loot_tells_what_the_player_has_no_more()
    {
        Runtime.loot.soldLoots.Add(4);
        var (rune, box) = (new LootItem(loot().SetRuneId(9).Build()), new LootItem(loot().SetPickId(4).Build()));
        Assert.Equal((true, true, PICK_STATUS.SOLD, true), (rune.runeMissing, rune.isSold, box.picking!.status, box.picking.isMissing));
        Assert.Null(new LootItem(loot().SetGold(5).SetRuneId(9).Build()).rune);

        static pb_common.BattleLoot.Builder loot() => pb_common.BattleLoot.CreateBuilder();
    }

    [Theory]
    [InlineData(3, "13", "1234", true, 1)]
    [InlineData(0, "", "123", false, 0)]
    [InlineData(2, "12", "123", false, 1)]
    [InlineData(3, "1", "15", true, 0)]
    public void a_checkin_shows_the_first_reward_to_collect(int day, string collected, string rewards, bool hasUnclaimed, int first)
    {
        DBC.checkins = new() { [1] = new() { id = 1, rewards = [.. rewards.Select(static day => new CheckinReward { day = day - '0' })] } };
        var checkin = new CheckinInfo(pb_reward.Checkin.CreateBuilder().SetId(1).SetDay(day).AddRangeCollectedDay(collected.Select(static day => day - '0')).Build());
        Assert.Equal((hasUnclaimed, first), (checkin.hasUnclaimed(), checkin.getFirstIndex()));
    }

    [Fact]
    public void nothing_waits_in_a_checkin_that_is_over()
    {
        DBC.checkins = new() { [1] = new() { id = 1 } };
        Assert.False(new CheckinInfo(pb_reward.Checkin.CreateBuilder().SetId(1).SetDay(3).SetEndUtc(Runtime.time.utc).Build()).hasUnclaimed());
    }

    [Fact]
    public void scrolls_count_those_that_are_attached_to_them()
    {
        var state = new runtime.summon.Data();
        (state.scrollCounts[1], state.scrollCounts[2]) = (2, 3);
        DBC.scrollAttaches = new() { [1] = [2], [2] = [1] };
        Assert.Equal((5, 0), (state.getScrollCount(1), state.getScrollCount(9)));
    }

    [Theory]
    [InlineData(1234, 12.3)]
    [InlineData(25, 0.2)]
    [InlineData(9999, 100)]
    public void ranks_are_shown_with_one_decimal(int rate, double percent) =>
        Assert.Equal((float)percent, new PvpHistory(PVP_HISTORY_TYPE.BEST) { rankRate10000 = rate }.rankPct);

    [Theory]
    [InlineData(DIFFICULTY.DIFF_HARD, 3, true, false, DIFFICULTY.DIFF_HARD)]
    [InlineData(DIFFICULTY.DIFF_NORMAL, 7, true, false, DIFFICULTY.DIFF_HARD)]
    [InlineData(DIFFICULTY.DIFF_HELL, 7, true, true, DIFFICULTY.DIFF_HELL)]
    public void a_chapter_knows_how_far_the_player_is(DIFFICULTY difficulty, int floor, bool normalCleared, bool hardFourth, DIFFICULTY current)
    {
        var state = new runtime.scenario.Data();
        state.progresses[1] = pb_scenario.Progress.CreateBuilder().SetScenarioId(1).SetDifficulty(difficulty).SetFloor(floor).Build();
        Assert.Equal((normalCleared, hardFourth, current), (state.isComplete(1, DIFFICULTY.DIFF_NORMAL, 7), state.isComplete(1, DIFFICULTY.DIFF_HARD, 4), state.getCurDiff(1)));
    }

    [Theory]
    [InlineData(20, 1)]
    [InlineData(30, 2)]
    [InlineData(61, 1)]
    public void guilds_of_the_game_grow_with_the_player(int level, int enemies)
    {
        DBC.gwarConstants = new() { battleMonsterMax = 4 };
        DBC.gwarNpcs = new() { [1] = new() { id = 1, enemyLevels = [20, 40, 60], enemyIds = [1, 2, 3] } };
        DBC.gwarEnemies = Enumerable.Range(1, 3).ToDictionary(static id => id, static id => new GwarEnemy
        {
            id = id,
            round1 = [.. Enumerable.Repeat(new Enemy { template = SmallGame.fighter, level = 1, star = 1 }, id)],
            round2 = [.. Enumerable.Repeat(new Enemy { template = SmallGame.fighter, level = 1, star = 1 }, 4)]
        });
        var keep = new runtime.gwar.KeepNpc(1);
        keep.refreshMonster(level);
        Assert.Equal((enemies, enemies), (keep.monsters1.Count(static monster => monster != null), keep.monsters2.Count(static monster => monster != null)));
    }

    [Theory]
    [InlineData(0, 2, true)]
    [InlineData(1, 2, false)]
    [InlineData(0, 0, false)]
    public void a_fallen_keep_is_spared_while_others_stand(int left, int beside, bool isSpared)
    {
        var guild = new runtime.gwar.GwarGuild(1, 1);
        (guild.keeps[1], guild.keeps[2]) = (new(1, left, 1), new(2, beside, 2));
        Assert.Equal(isSpared, guild.isSpared(guild.keeps[1]));
    }

    [Theory]
    [InlineData(11, "", 0, 0, 0)]
    [InlineData(22, "11 12 21", 2, 1, 1)]
    [InlineData(22, "11 12 21 22", 2, 2, 2)]
    public void groups_of_missions_are_done_one_after_the_other(int current, string claimed, int first, int second, int rewards)
    {
        DBC.missionByGroup = new[] { 1, 2 }.ToDictionary(static group => group, static group => Enumerable.Range(0, 2)
            .Select(index => new MissionTemplate { id = group * 10 + index + 1, number = group * 10 + index, groupId = group, index = index, conditionCount = 1 }).ToList());
        DBC.missionGroupRewardByGroup = new[] { 1, 2 }.ToDictionary(static group => group, static group => new List<MissionGroupReward> { new() { id = group, requireCount = 2 } });
        var missions = new runtime.quest.MissionData(pb_quest.MissionData.CreateBuilder().SetQuestId(current)
            .AddRangeClaimedQuestReward(claimed.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(int.Parse)).Build());
        Assert.Equal((first, second, rewards), (missions.getProgress(1), missions.getProgress(2), missions.getCollectableCount()));
    }
}
