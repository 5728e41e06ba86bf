using commdef;
using setting.battle;
using setting.game;

namespace tests.framework;

public sealed class SettingsTest
{
    readonly string folder = Device.dataFolder;
    readonly List<string> sent = [];

    public SettingsTest()
    {
        sys.init();
        sys.listen(UserEvent.SETTING_SAVE, onSave);
        RoamingData.serverData = [];
        Config.lang = Resource.load<LanguageConfig>("Lang");
        Setting.initLocal();
    }

    void onSave(string name, string text) => sent.Add($"{name} {text}");

    void startAgain()
    {
        // Another folder and back, so that the files are read anew.
        Device.dataFolder = folder + "/elsewhere";
        Prefs.has("");
        Device.dataFolder = folder;
        Setting.initLocal();
        Setting.loadLocal();
    }

    [Theory]
    [InlineData("zh-CN", LANGUAGE_TYPE.LANG_CHS)]
    [InlineData("ar", LANGUAGE_TYPE.LANG_AR)]
    [InlineData("fr-FR", LANGUAGE_TYPE.LANG_EN)]
    public void the_first_start_takes_the_language_of_the_system(string system, LANGUAGE_TYPE chosen)
    {
        string before = Device.language;
        Device.language = system;
        Setting.loadLocal();
        Device.language = before;
        startAgain();
        Assert.Equal(chosen, Setting.device.lang);
        Assert.Equal(["www.", ".com", ".net"], Setting.social.blockWords.values);
    }

    [Fact]
    public void what_is_stored_here_comes_back_and_the_token_is_never_readable()
    {
        Setting.loadLocal();
        Setting.account.setAccount("Ínes");
        Setting.account.token = "very secret";
        Setting.account.save();
        Setting.device.musicVol = 0.25f;
        Setting.device.save();
        startAgain();
        Assert.Equal(("ínes", "Ínes", "very secret", 0.25f), (Setting.account.account, Setting.account.displayAccount, Setting.account.token, Setting.device.musicVol));
        Assert.All(Directory.GetFiles(folder), file => Assert.DoesNotContain("very secret", File.ReadAllText(file)));
        if (!OperatingSystem.IsWindows()) Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(folder + "/secrets"));
    }

    [Fact]
    public void damaged_files_and_texts_cost_only_themselves()
    {
        Prefs.set(nameof(DeviceSetting), "{\"musicVol\":\"loud\"}");
        Prefs.set(nameof(GameplaySetting), "{\"bagSort\":1,\"unknown\":[]}");
        Prefs.save();
        File.WriteAllText(folder + "/secrets", "nonsense");
        startAgain();
        Assert.Equal((1, MONSTER_SORT.SCHOOL, "guest"), (Setting.device.musicVol, Setting.gameplay.bagSort, Setting.account.channel));
    }

    [Fact]
    public void the_server_gets_a_setting_once_for_each_change()
    {
        var setting = new MarkSetting();
        setting.markNames[2] = "für später";
        setting.save();
        setting.save();
        setting.markNames[2] = null!;
        setting.save();
        Assert.Equal(["MarkSetting {\"markNames\":{\"keys\":[2],\"values\":[\"für später\"]}}", "MarkSetting {\"markNames\":{\"keys\":[],\"values\":[]}}"], sent);
    }

    [Fact]
    public void presets_get_new_numbers_and_missing_parts()
    {
        RoamingData.serverData["RunePresetSetting"] = """{"list":[{"id":5,"name":"a","runes":[1,2,3,4,5,6]},{"id":9,"name":"b","relics":null}]}""";
        var setting = new RunePresetSetting();
        setting.load();
        Assert.Equal([1, 2], setting.list.ConvertAll(p => p.id));
        Assert.Empty(setting.getByName("b")!.relics);
        Assert.Equal(2, EquipPreset.baseId);
    }

    [Fact]
    public void teams_grow_with_the_modes_and_empty_rift_decks_are_not_stored()
    {
        (DBC.arenaConstants.battleMonsterMax, DBC.riftConstants.lineMonsterMax, DBC.clientConstants.deckPvpMaxCount) = (4, 2, 3);
        var formation = new FormationSetting();
        formation.getFormation(BATTLE_SCENE.ARENA).monsters[0] = 7;
        Assert.Equal([7, 0, 0, 0], formation.getFormation(BATTLE_SCENE.ARENA).monsters);
        DBC.arenaConstants.battleMonsterMax = 5;
        Assert.Equal([0, 0, 0, 0, 0], formation.getFormation(BATTLE_SCENE.ARENA).monsters);

        RoamingData.serverData["DeckSetting"] = """{"arenaDecks":[{"id":1,"type":4,"monsters":[8]}]}""";
        var decks = new DeckSetting();
        decks.load();
        Assert.Equal([8, 0, 0], decks.arenaDecks.Select(d => d.monsters[0]));

        var rift = new DeckAbyssSetting();
        rift.getDeck(1, 1);
        rift.getDeck(1, 2).monsters[3] = 9;
        rift.save();
        Assert.Equal([2], rift.decks.ConvertAll(d => d.id));
    }

    [Fact]
    public void support_spells_are_all_on_until_the_player_chooses()
    {
        var setting = new FestivalSetting();
        setting.setSupport(1, 3, false);
        setting.setSupport(1, 3, true);
        Assert.Equal([false, false, true], setting.getSupports(1, 3));
        Assert.Equal([true, true], setting.getSupports(2, 2));
        Assert.Equal(3, setting.supports[2]);
    }
}
