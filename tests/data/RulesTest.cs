using commdef;
using dbc;

namespace tests;

/// <summary>What rows work out from their columns, and what the registry completes after loading.</summary>
public sealed class RulesTest
{

    [Fact]
    public void pity_raises_high_stars_and_takes_from_the_lowest()
    {
        DBC.summonConstants = new() { pity4ThresholdSchool3 = 10, pity5ThresholdSchool3 = 100, pity4BeforeIncreaseStep = 5 };
        var scope = new SummonScope
        {
            pityType = PITY_RANGE.PR_SCHOOL3,
            rates = [0, 0, 0, 8000, 1500, 500],
            pity4BeforeIncreaseRate = 100,
            pity4IncreaseRate = 2000,
            pity5IncreaseRate = 3000
        };
        Assert.Equal([0, 0, 0, 7900, 1600, 500], scope.getPityRate(7, 0));
        Assert.Equal([0, 0, 0, 0, 9500, 500], scope.getPityRate(20, 0));
        Assert.Equal([0, 0, 0, 0, 0, 10000], scope.getPityRate(20, 110));
        Assert.Same(scope.rates, new SummonScope { rates = scope.rates }.getPityRate(20, 110) is var same ? same : null);
    }

    [Theory]
    [InlineData("0 1 1 2 0", "0 (1:2 2:1) 0")]
    [InlineData("1 2 1 2", "(1:1 2:1) (1:1 2:1)")]
    [InlineData("0 1 2", "0 (1:1 2:1)")]
    public void gathers_the_lines_of_a_choice(string lines, string expected)
    {
        var text = "id\tbranchId" + string.Concat(lines.Split(' ').Select(branch => $"\n1\t{branch}"));
        Sheets.load(("dialog_content", text));
        Assert.Equal(expected, string.Join(' ', DBC.dialogContents[1].Select(show)));

        static string show(DialogContent line) => line.branches == null ? $"{line.branchId}"
            : $"({string.Join(' ', line.branches.Values.Select(branch => $"{branch.branchId}:{branch.list.Count}"))})";
    }

    [Fact]
    public void puts_bosses_into_the_middle()
    {
        Enemy[] creeps = [.. ((int[])[1, 0, 2, 3, 4]).Select(template => new Enemy { template = template })];
        var (boss, other) = (new Enemy { template = 8 }, new Enemy { template = 9 });
        foreach (var list in (Enemy[][])[
            new TowerEnemy { creeps = creeps, bosses = [boss, other] }.getList(),
            new FestivalTagteamEnemy { creeps = creeps, boss = boss, elite = other }.getList()])
            Assert.Equal([1, 2, 9, 8, 3, 4], list.Select(enemy => enemy.template));
    }

    [Fact]
    public void gives_each_dungeon_boss_the_extra_skill_of_its_mode()
    {
        Sheets.load(
            ("boot_struct", """
                file	field	keys	values
                dungeon_enemy	boss	template	bossId
                attrgeon_floor	enemyIds		enemy
                religeon_floor	enemyIds		enemy
                """),
            ("dungeon_enemy", "id\tbossId\n1\t1\n2\t1\n3\t1"),
            ("attrgeon_floor", "school\tfloor\tenemy\n1\t1\t2"),
            ("religeon_floor", "id\tfloor\tenemy\n1\t1\t3"),
            ("dungeon_constants", "bossExtraSpell\n11"),
            ("attrgeon_constants", "bossExtraSpell\n12"),
            ("religeon_constants", "bossExtraSpell\n13"));
        Assert.Equal([11, 12, 13], DBC.dungeonEnemies.Values.Select(wave => wave.getList()[0].bossExtraSpell));
    }

    [Fact]
    public void completes_rows_from_their_neighbours()
    {
        Sheets.load(
            ("trophy_template", "id\tgroupId\tdescription\n1\t5\tA\n2\t5\t\n3\t6\t\n4\t5\tB\n5\t5\t"),
            ("guild_quest_progress", "point\n10\n30\n20"),
            ("arena_tier", "tier\trankLowerBound\n1\t1\n2\t10\n3\t0\n4\t7"),
            ("mission_template", "id\tgroupId\tnumber\n1\t1\t3\n2\t1\t1\n3\t1\t2"));
        Assert.Equal(["A", "A", "", "B", "B"], DBC.trophies.Values.Select(trophy => trophy.description));
        Assert.Equal([0, 10, 30], DBC.guildQuestProgresses.Select(progress => progress.prevPoint));
        Assert.Equal((30, 10), (DBC.guildQuestPointMax, DBC.pctRankArena));
        Assert.Equal([2, 0, 1], DBC.missions.Values.Select(mission => mission.index));
    }

    [Fact]
    public void replaces_the_icons_of_buffs_by_their_names()
    {
        DBC.buffNames = new() { ["{burn}"] = "{debuff}<Burn>{end}" };
        Assert.Equal("Sets {debuff}<Burn>{end} on {0}", new SkillTemplate { rawDescription = "Sets {burn} on {0}" }.description);
    }

    [Fact]
    public void tells_what_a_flash_event_asks_for()
    {
        Config.color = new() { fontYellow = new(1, 1, 0), fontQualities = [Color.white, new(0, 1, 0)] };
        DBC.defnames = new() { names = [.. Enumerable.Repeat("common|rare", 64)] };
        DBC.defnames.names[(int)DEFNAMES.FLASHEVENT_CONDITION_NAME] = "||||Power up {0} runes of {1} quality";
        DBC.defnames.init();
        var condition = new FlasheventCondition
        {
            type = FLASHEVENT_CONDITION.FEC_POWERUP_RUNE_X_QUALITY_OR_ABOVE_N_TIMES,
            param1 = 1,
            count = 5
        };
        Assert.Equal("Power up 15 runes of <color=#00FF00FF>rare</color> quality", condition.getDesc(3));
    }

    [Fact]
    public void finds_sensitive_words_only()
    {
        strutil.sensitives.Clear();
        DBC.addSensitiveWords(["", "Bad.Word", .. Enumerable.Range(0, 501).Select(i => $"word{i}x")]);
        Assert.Equal(2, strutil.sensitives.Count);
        Assert.Equal([false, true, false, true],
            ((string[])["a fine text", "a BAD.word", "badxword", "WORD500X"]).Select(strutil.is_sensitive));
    }
}
