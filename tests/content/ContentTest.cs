using commdef;
using content;
using server.modules.quests;

namespace tests;

public sealed class ContentTest(ContentTest.Packed packed) : IClassFixture<ContentTest.Packed>
{
    /// <summary>All content, packed once for these tests.</summary>
    public sealed class Packed : IDisposable
    {
        public readonly string folder = Directory.CreateTempSubdirectory("content").FullName;
        public readonly List<string> errors = [];

        public Packed()
        {
            var pack = Pack.all(Path.Combine(Project.folder, "content"));
            errors.AddRange(pack.errors);
            if (errors.Count == 0) pack.save(folder);
            errors.AddRange(pack.untranslated.SelectMany(static language => language.Value.Select(text => $"{text} ({language.Key} is missing)")));
        }

        public void Dispose() => Directory.Delete(folder, true);
    }

    [Fact]
    public void everything_in_the_content_folder_fits_together() => Assert.Empty(packed.errors);

    [Theory]
    [InlineData(LANGUAGE_TYPE.LANG_EN, "Fennel Hollow", ", ")]
    [InlineData(LANGUAGE_TYPE.LANG_CHS, "茴香谷", "、")]
    [InlineData(LANGUAGE_TYPE.LANG_AR, "وادي الشمر", "، ")]
    public void the_client_reads_the_packed_tables(LANGUAGE_TYPE language, string chapter, string comma)
    {
        var bundles = new Dictionary<string, Bundle>();
        DBCPraser.source = name =>
        {
            string path = DBCPraser.getBundle(name);
            if (!bundles.TryGetValue(path, out var bundle)) bundles[path] = bundle = Bundle.open(Path.Combine(packed.folder, path))!;
            return bundle.load<TextFile>(name)?.bytes;
        };
        Config.lang = Resource.load<LanguageConfig>("Lang");
        DBC.boot();
        DBC.init(language);

        Assert.Equal(chapter, DBC.scenarios[1].name);
        Assert.Contains(string.Join(comma, DBC.raidConstants.phaseHpPcts), DBC.text.two_teams_taken);
        Assert.Equal("{0}", DBC.bubbles[(int)BUBBLE_TYPE.DAMAGE].text);
        Assert.Equal(63, DBC.scenarioFloors.Count);
        Assert.All(DBC.monsters.Values, monster => Assert.NotEmpty(monster.getPossibleSkills()));
        Assert.All(DBC.monsterStars.Values, star => Assert.InRange(star.maxLevel, 1, DBC.monsterLevelStats[star.star].Count));
        Assert.All(typeof(DBC).GetFields().SelectMany(static table => enemies(table.GetValue(null))),
            static enemy => Assert.True(enemy.star == 0 || DBC.monsterLevelStats[enemy.star].ContainsKey(enemy.level), $"{enemy.template}, star {enemy.star}, level {enemy.level}"));
        Assert.All(DBC.riftTiers.Values, tier => Assert.Equal(tier.rank, DBC.getRiftRank(tier.score, tier.successKill)));

        // Residents call their guilds and lobbies as players could.
        Assert.All([.. DBC.residentGuilds.Values.Select(static guild => guild.name), DBC.text.lobby_frogs, DBC.text.lobby_upside_down],
            static name => Assert.Null(UserHelper.checkGuildName(name)));

        // Nothing waits for ever.
        Assert.Empty(DBC.weeklyQuests.Keys.Except(DBC.weeklySchedules.Values.SelectMany(static day => day.quests)));
        Assert.All(DBC.weeklyPoints.Values, static gift => Assert.InRange(gift.needPoint, 1, DBC.weeklyQuests.Count * WeeklyModule.pointsForQuest));
        Assert.All(DBC.missionGroupRewards.Values, static prize => Assert.InRange(prize.requireCount, 1, DBC.missionByGroup[prize.groupId].Count));
        Assert.All(DBC.festivalPointProgressRewards.Values, static days => Assert.Equal(Enumerable.Range(1, days.Count), days.Select(static gift => gift.day)));
        Assert.All(DBC.talents.Values.Where(static talent => talent.requireTalent > 0), static talent => Assert.Equal(talent.tag, DBC.talents[talent.requireTalent].tag));

        // Whatever players ask for in the collection, there is somebody to be found.
        dbc.MonsterTemplate[] company = [.. DBC.monsters.Values.Where(static monster => monster.canSummon)];
        Assert.Empty(PanelFilterSkill.spellEffectArray.Except(company.SelectMany(static monster => monster.getPossibleEffects())));
        Assert.Empty(PanelFilterSkill.attackModifierArray.Except(company.SelectMany(static monster => monster.getAttackModifiers())));
        Assert.All(PanelFilterSkill.attackModifierArray, static way => Assert.NotEmpty(DBC.getDefname(DEFNAMES.ATTACK_MODIFIER_NAME, way)));
        var unused = DBC.buffs.Values.Where(static buff => !buff.unaccessable).Select(static buff => buff.type).Except(company.SelectMany(static monster => monster.getPossibleBuffs()));
        Assert.True(!unused.Any(), $"No monster has a skill that brings {string.Join(", ", unused)}.");

        // A skill brings the effects that its text names, and no other.
        Assert.All(DBC.skills.Values, static skill => Assert.Equal(DBC.buffs.Values.Where(buff => skill.rawDescription.Contains($"{{buff_{buff.id}}}")).Select(static buff => buff.type).Order(),
            MonsterHelper.getSkillBuffs(skill).Distinct().Order()));

        Config.color = new();
        Assert.All([
            .. DBC.missions.Values.Select(static row => new runtime.quest.MissionQuestVO(row).description),
            .. DBC.socialQuests.Values.Select(static row => new runtime.social.SocialQuestVO(row).description),
            .. DBC.flasheventQuests.Values.Select(static row => row.condition.description),
            .. DBC.flasheventBounties.Values.Select(static row => row.condition.description),
            .. DBC.festivalQuests.Values.Select(static row => new runtime.festival.FestivalQuestVO(row).condition)
        ], static task => Assert.False(task is "" or "null"));
    }

    static IEnumerable<dbc.Enemy> enemies(object? rows) => rows switch
    {
        System.Collections.IDictionary table => table.Values.Cast<object>().SelectMany(enemies),
        dbc.Enemy enemy => [enemy],
        dbc.Enemy[] several => several,
        { } row when row.GetType().Namespace == "dbc" => row.GetType().GetFields().Where(static field => field.FieldType.Name.StartsWith(nameof(dbc.Enemy), StringComparison.Ordinal))
            .SelectMany(field => enemies(field.GetValue(row))),
        _ => [],
    };
}
