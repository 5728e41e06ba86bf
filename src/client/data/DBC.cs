using System.Reflection;
using System.Runtime.CompilerServices;
using client.data;
using commdef;
using dbc;
using key = dbc.key;

/// <summary>The game's design data: loaded before login, only read afterwards.</summary>
/// <remarks>Each folder beside this file holds the tables of a theme, their rows and what completes them after loading.</remarks>
public static partial class DBC
{
    /// <summary>Whether this build goes to a store's review, which is done in Chinese.</summary>
    public static bool isShenhe;
    public static LANGUAGE_TYPE _lang;

    /// <summary>Held while tables are read: rows are completed in their places. Who works with them on a thread of his own holds it too.</summary>
    public static readonly Lock tables = new();

    static readonly FieldInfo[] registry =
        [.. typeof(DBC).GetFields(BindingFlags.Public | BindingFlags.Static).Where(field => !field.IsInitOnly)];

    /// <summary>Reads what the start-up screens need.</summary>
    public static void boot()
    {
        DBCPraser.init("boot_struct");
        bootTexts = DBCPraser.parseDict<string, BootText>(DBCFiles.BOOT_TEXT, key.BOOT_TEXT.ALIAS);
    }

    /// <summary>Loads every table in a language. An error leaves all tables as they were.</summary>
    public static void init(LANGUAGE_TYPE lang)
    {
        lock (tables)
            readAll(lang);
    }

    static void readAll(LANGUAGE_TYPE lang)
    {
        var before = Array.ConvertAll(registry, field => field.GetValue(null));
        try
        {
            _lang = lang;
            DBCPraser.setLang("dbc_lang");
            loadLanguage();
            _createDefine();
            _createData();
            _createTextMap();
            _createErrorMsgMap();
            _additionalProcess();
        }
        catch
        {
            for (var i = 0; i < registry.Length; i++)
                registry[i].SetValue(null, before[i]);
            throw;
        }
    }

    static void _createData()
    {
        foreach (var table in Table.all)
            table.place.SetValue(null, DBCPraser.parse(table));
    }

    /// <summary>Completes the rows and builds the indexes. Some steps need what earlier ones made.</summary>
    static void _additionalProcess()
    {
        _getMaxValue();
        _createMonsterSchool();
        _applyMonsterStance();
        _setAlmightyRuneDesc();
        _createEnemy();
        _createSkillEffect();
        _createChapterIndex();
        _setSiegeKeepPreset();
        _sortSiegeNotify();
        _applyChallengeGroup();
        _setGuildTeches();
        _applyWeeklyQuestData();
        _createTrainStage();
        _createScrollAttaches();
        _createSkillLabelSituations();
        _createRuneTypeToSchool();
        _createSiegeRewardList();
        _applyCheckinRewards();
        _checkTierMaxPctRank();
        _extractDialogBranch();
        _checkGuideDialog();
        _createBossEnemy();
        _createPaymentPackMap();
        _createBuffAlias();
        _createTrophyDescription();
        _createMissionGroup();
        _createRecipeGroup();
        _checkTalentMaxLevel();
        _applyGoodsFestivalId();
        _createRelicAffixByType();
        _replaceBuffNames();
        _deleteDumpArrayElement();
    }

    static void _getMaxValue()
    {
        userMaxLevel = userLevels.Keys.DefaultIfEmpty().Max();
        guildQuestPointMax = 0;
        var previous = 0;
        foreach (var progress in guildQuestProgresses)
        {
            (progress.prevPoint, previous) = (previous, progress.point);
            guildQuestPointMax = Math.Max(guildQuestPointMax, progress.point);
        }
    }

    /// <summary>Tables give some arrays a fixed number of places; this cuts them at the first that is empty.</summary>
    static void _deleteDumpArrayElement()
    {
        foreach (var row in monsters.Values)
            cut(ref row.tags, tag => tag == 0);
        foreach (var row in paymentPacks.Values)
            cut(ref row.items, item => item.type == 0);
        foreach (var row in paymentPointRewards.Values)
            cut(ref row.items, item => item.type == 0);
        foreach (var row in craftRecipes.Values)
            cut(ref row.essences, isEmpty);
        foreach (var row in runeEssences)
            cut(ref row.essences, isEmpty);
        foreach (var row in essenceGoods.Values)
            cut(ref row.essences, isEmpty);
        foreach (var row in summonScopes.Values)
            cut(ref row.schools, school => school == 0);
        foreach (var row in dungeons.Values)
            cut(ref row.lootRuneType, rune => rune == 0);
        foreach (var row in scenes.Values)
            cut(ref row.terrains, number => number == 0);
        foreach (var row in monsterDecomposes.Values)
        {
            cut(ref row.essences, isEmpty);
            cut(ref row.schools, school => school == 0);
        }
        foreach (var row in talentEvolves.Values.SelectMany(stars => stars.Values))
            cut(ref row.materials, isEmpty);
        foreach (var row in summonBoosts.Values)
            cut(ref row.families, family => family == 0);
        foreach (var row in summonWishlists.Values)
        {
            cut(ref row.schools, school => school == 0);
            cut(ref row.stars, star => star == 0);
        }
        foreach (var row in festivalQuests.Values)
            cut(ref row.rewards, reward => reward.type == 0);
        foreach (var row in relicAffixes.Values)
            cut(ref row.spells, spell => spell == 0);
        foreach (var row in festivalLinearBattles.Values)
        {
            cut(ref row.enemyIds, id => id == 0);
            cut(ref row.supportSpells, spell => spell == 0);
        }

        static bool isEmpty(EssenceEntity essence) => essence.id == 0;

        static void cut<T>(ref T[] array, Predicate<T> isEmpty)
        {
            if (Array.FindIndex(array, isEmpty) is >= 0 and var end)
                Array.Resize(ref array, end);
        }
    }

    /// <summary>The row that a row of another table points to.</summary>
    static V find<K, V>(Dictionary<K, V> table, K id, string file, int row, [CallerArgumentExpression(nameof(table))] string name = "")
        where K : notnull =>
        table.TryGetValue(id, out var found) ? found
        : throw new TableError($"{file}: row {row} points to {id} in {fileOf(name)}, which does not exist");

    static string fileOf(string field) => Table.all.FirstOrDefault(table => table.place.Name == field)?.file ?? field;

    static V groupOf<K, V>(Dictionary<K, V> groups, K id) where K : notnull where V : new() =>
        groups.TryGetValue(id, out var group) ? group : groups[id] = new();
}
