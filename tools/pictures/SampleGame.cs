using commdef;
using runtime.monster;
using runtime.relic;
using runtime.rune;

namespace pictures;

/// <summary>The tables and settings of the game without a server, for views that draw real records.</summary>
static class SampleGame
{
    /// <summary>Once for a run: the packed content is read.</summary>
    public static void load(string packed, LANGUAGE_TYPE language)
    {
        AssetBundleLoader.assetPath = packed;
        Config.bases = new();
        Config.lang = Resource.load<LanguageConfig>("Lang");
        DBC.boot();
        DBC.init(language);
        StartupProc_InitPrefabs.setStringCurture(language);
        Config.loadPresentation();
        Atlas.init();
        Setting.initLocal();
        Setting.device.lang = language;
        Setting.initRoaming();
        InterfaceClasses.register();
        // Templates that were read without these classes are read again.
        Templates.texts = Templates.texts;
        Runtime.monster = new();
        Runtime.rune = new() { all = new(), bag = new() };
        Runtime.stone = new();
        Runtime.loot = new();
    }

    /// <summary>The player has it in the bag.</summary>
    public static void own(Rune rune) => Runtime.rune.all.add(rune);

    public static IEnumerable<Relic> relics(int count) => Enumerable.Range(0, count).Select(i => new Relic { id = i + 1, template = DBC.relics.Values.ElementAt(i * 5 % DBC.relics.Count), quality = (RUNE_QUALITY)(i % 6) });

    static readonly Random chance = new(7);

    /// <summary>All that players can have, the strongest first; always the same.</summary>
    public static List<Monster> monsters() => [.. DBC.monsters.Values.Where(template => template.canObtain).Reverse().Select((template, i) =>
    {
        int star = Math.Max(template.defaultStar, 6 - i / 8);
        return new Monster(template.id, Math.Max(1, DBC.monsterStars[star].maxLevel - i), star)
        {
            id = i + 1, talentStar = i % 3 == 0 ? star - 2 : 0, mark = i % 5 == 1 ? 5 : 0, isNew = i % 7 == 2, isRep = i == 4,
        };
    })];

    public static List<Rune> runes(int count) => [.. Enumerable.Range(0, count).Select(i =>
    {
        int type = DBC.runes.Keys.ElementAt(i % DBC.runes.Count);
        var rune = new Rune
        {
            id = i + 1, type = type, school = DBC.getRuneSchool(type), template = DBC.runes[type], slot = (RUNE_SLOT)(i % 6 + 1), star = 6 - i % 3, level = Math.Max(0, 15 - i),
            mainAttr = new(RUNE_ATTR.RA_ATTACK_RATE100) { value = 51 },
        };
        for (int j = 0; j < 5 - i % 6; j++) rune.originAttrs.Add(new((RUNE_ATTR)(2 + j * 2)) { value = chance.Next(4, 20) });
        rune.subAttrs.AddRange(rune.originAttrs);
        return rune;
    })];
}
