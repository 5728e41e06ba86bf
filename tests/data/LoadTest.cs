using System.Text;
using client.data;
using commdef;
using dbc;

namespace tests;

public sealed class LoadTest
{
    readonly Dictionary<string, byte[]> files = SampleTables.make(rows: 2);

    public LoadTest()
    {
        Sheets.feed(files);
        DBC.boot();
    }

    [Fact]
    public void reads_tables_from_their_bundles()
    {
        var folder = Directory.CreateTempSubdirectory("tables");
        foreach (var bundle in files.GroupBy(file => DBCPraser.getBundle(file.Key)))
        {
            var writer = new BundleWriter();
            foreach (var (name, bytes) in bundle)
                writer.add("text", name, bytes);
            writer.save(Path.Combine(folder.FullName, bundle.Key));
        }
        // Tests before may have opened those of the game.
        AssetBundleLoader.release("boot");
        AssetBundleLoader.release("dbc");
        AssetBundleLoader.assetPath = folder.FullName;
        Config.bases = new() { useAssetBundle = true };
        Sheets.restore();
        DBC.monsters = [];
        try
        {
            DBC.boot();
            DBC.init(LANGUAGE_TYPE.LANG_EN);
        }
        finally
        {
            AssetBundleLoader.unload("boot", "");
            AssetBundleLoader.unload("dbc", "");
            folder.Delete(true);
        }
        Assert.Equal([1, 2], DBC.monsters.Keys);
    }

    [Fact]
    public void fills_every_column_of_every_table()
    {
        DBC.init(LANGUAGE_TYPE.LANG_EN);
        var problems = new List<string>();
        // The lines of dialogs are gathered into choices.
        foreach (var table in Table.all.Where(table => table.file != DBCFiles.DIALOG_CONTENT))
        {
            var row = table.rows.Last();
            foreach (var column in table.columns)
            {
                var value = row.GetType().GetField(column.name)!.GetValue(row)!;
                if (column.isArray ? ((Array)value).Length != SampleTables.slots : column.isPlain && isDefault(value))
                    problems.Add($"{table.file}.{column.name} is {value}");
            }
        }
        Assert.Empty(problems);
        Assert.Equal(264, Table.all.Select(table => table.file).Distinct().Count());
    }

    static bool isDefault(object value) => value is "" or null or false or 0 || value is Enum && Convert.ToInt32(value) == 0;

    [Theory]
    [InlineData("skill_template", "1\t", "x\t", "skill_template(2): id")]
    [InlineData("monster_template", "1\t1\t1\t1", "1\t9\t1\t1", "monster_template: row 1 points to 9 in monster_family, which does not exist")]
    public void keeps_the_old_tables_when_a_new_one_is_wrong(string file, string cells, string wrong, string message)
    {
        DBC.init(LANGUAGE_TYPE.LANG_EN);
        var (monsters, text) = (DBC.monsters, DBC.text);
        var sheet = Encoding.UTF8.GetString(files[file]);
        files[file] = Encoding.UTF8.GetBytes(sheet.Replace("\r\n" + cells, "\r\n" + wrong));
        Assert.StartsWith(message, Assert.Throws<TableError>(() => DBC.init(LANGUAGE_TYPE.LANG_EN)).Message);
        Assert.Same(monsters, DBC.monsters);
        Assert.Same(text, DBC.text);
    }

    [Fact]
    public void shows_the_key_of_a_missing_text()
    {
        files["ui_text"] = Encoding.UTF8.GetBytes("gold\tdiamond\r\n1\t0");
        DBC.init(LANGUAGE_TYPE.LANG_EN);
        Assert.Equal(["one", "diamond", "energy"], [DBC.text.gold, DBC.text.diamond, DBC.text.energy]);
        Assert.Equal(["one", "diamond", "Energy"], [DBC.getLoc("Gold"), DBC.getLoc("diamond"), DBC.getLoc("Energy")]);
        Assert.Equal(["one", "UNKNOWN"], [DBC.getErrorMsg("ERROR"), DBC.getErrorMsg("UNKNOWN")]);
        Assert.Equal(["first", ""], [DBC.getDefname(DEFNAMES.RUNE_QUALITY, 1), DBC.getDefname(DEFNAMES.RUNE_QUALITY, 2)]);
    }

    [Fact]
    public void has_a_text_for_every_condition()
    {
        DBC.init(LANGUAGE_TYPE.LANG_EN);
        Config.color = new() { fontYellow = Color.white, fontQualities = [Color.white, Color.black] };
        DBC.defnames.prasedNames = [.. Enumerable.Repeat<string?[]>([.. Enumerable.Repeat("named", 100)], 64)];
        DBC.challengeTargets = Enum.GetValues<CHALLENGE_TARGET>()
            .ToDictionary(type => type, _ => new ChallengeTargetTemplate { description = "told", tips = "tip" });

        var challenges = Enum.GetValues<CHALLENGE_TARGET>().Select(type =>
            new ChallengeTemplate { condition = new() { type = type, param1 = 1, param2 = 1, param3 = 1 } }.description);
        var flashevents = Enum.GetValues<FLASHEVENT_CONDITION>().Select(type =>
            new FlasheventCondition { type = type, param1 = 1, param2 = 1 }.description);
        var trophies = Enum.GetValues<TROPHY_CONDITION>().Select(type =>
            new TrophyTemplate { conditionType = type, conditionParam1 = 1, conditionParam2 = 1 }.condition);
        Assert.All(challenges, text => Assert.Equal("told", text));
        Assert.All(flashevents.Concat(trophies), text => Assert.Equal("named", text));
    }

    [Fact]
    public void shows_start_up_texts_in_english_where_the_language_lacks_them()
    {
        Sheets.use(
            ("boot_struct", "file\tfield\tkeys\tvalues\nboot_text\tstr\ten,fr\ten,fr"),
            ("boot_text", "alias\ten\tfr\nok\tOK\tD'accord\nwait\tWait\t"));
        DBC.boot();
        Setting.device = new() { lang = LANGUAGE_TYPE.LANG_FR };
        Config.lang = new() { languages = [new() { type = LANGUAGE_TYPE.LANG_FR, name = "fr" }] };
        Assert.Equal(["D'accord", "Wait", "unknown"], ((string[])["ok", "wait", "unknown"]).Select(DBC.getBootText));
    }

    [Theory]
    [InlineData("monster_template", "familyId", 0, 0, "monster_family")]
    [InlineData("monster_template", "skills", 0, 0, "")]
    [InlineData("monster_template", "skills", 7, 0, "skill_template")]
    [InlineData("guild_tech", "effect", 7, 0, "tech_effect_glory tech_effect_guild")]
    [InlineData("trophy_template", "conditionParam1", 7, (int)TROPHY_CONDITION.TC_USER_LEVEL, "")]
    [InlineData("trophy_template", "conditionParam1", 7, (int)TROPHY_CONDITION.TC_RTA_TALLY, "tier_template")]
    [InlineData("diamond_goods", "param", 7, (int)DIAMONDSHOP_GOODS.DSG_SCROLL, "scroll_template")]
    [InlineData("diamond_goods", "param", 7, (int)DIAMONDSHOP_GOODS.DSG_GOLD, "")]
    public void knows_which_tables_a_value_refers_to(string file, string name, int value, int kind, string tables)
    {
        var column = Table.all.First(table => table.file == file).columns.First(column => column.name == name);
        Assert.Equal(tables, string.Join(' ', column.getTables(value, _ => kind)));
    }
}
