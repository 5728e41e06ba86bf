using commdef;
using content;

namespace tests;

public sealed class ContentTest : IDisposable
{
    readonly string target = Directory.CreateTempSubdirectory("content").FullName;

    public void Dispose() => Directory.Delete(target, true);

    [Fact]
    public void everything_in_the_content_folder_fits_together() => Assert.Empty(Pack.all(Path.Combine(Project.folder, "content")).errors);

    [Theory]
    [InlineData(LANGUAGE_TYPE.LANG_EN, "Fennel Hollow")]
    [InlineData(LANGUAGE_TYPE.LANG_CHS, "茴香谷")]
    [InlineData(LANGUAGE_TYPE.LANG_AR, "وادي الشمر")]
    public void the_client_reads_the_packed_tables(LANGUAGE_TYPE language, string chapter)
    {
        Pack.all(Path.Combine(Project.folder, "content")).save(target);
        var bundles = new Dictionary<string, Bundle>();
        DBCPraser.source = name =>
        {
            string path = DBCPraser.getBundle(name);
            if (!bundles.TryGetValue(path, out var bundle)) bundles[path] = bundle = Bundle.open(Path.Combine(target, path))!;
            return bundle.load<TextFile>(name)?.bytes;
        };
        Config.lang = Resource.load<LanguageConfig>("Lang");
        DBC.boot();
        DBC.init(language);

        Assert.Equal(chapter, DBC.scenarios[1].name);
        Assert.Equal("{0}", DBC.bubbles[(int)BUBBLE_TYPE.DAMAGE].text);
        Assert.Equal(63, DBC.scenarioFloors.Count);
        Assert.All(DBC.monsters.Values, monster => Assert.NotEmpty(monster.getPossibleSkills()));
        Assert.All(DBC.monsterStars.Values, star => Assert.Equal(star.maxLevel, DBC.monsterLevelStats[star.star].Count));
        Assert.All(DBC.riftTiers.Values, tier => Assert.Equal(tier.rank, DBC.getRiftRank(tier.score, tier.successKill)));

        Config.color = new();
        Assert.All([
            .. DBC.missions.Values.Select(static row => new runtime.quest.MissionQuestVO(row).description),
            .. DBC.socialQuests.Values.Select(static row => new runtime.social.SocialQuestVO(row).description),
            .. DBC.flasheventQuests.Values.Select(static row => row.condition.description),
            .. DBC.flasheventBounties.Values.Select(static row => row.condition.description),
            .. DBC.festivalQuests.Values.Select(static row => new runtime.festival.FestivalQuestVO(row).condition)
        ], static task => Assert.False(task is "" or "null"));
    }
}
