/*
 * Holds the player's settings in static fields, in two groups: local ones, and roaming ones that
 * take over what the server sent. Each group must first be created, by initLocal or initRoaming,
 * and then filled by loadLocal or loadRoaming; until its creation the fields are null. The arrays
 * local and roaming decide what gets loaded, so a new setting needs a field, a line in the
 * matching init method and a place in one array.
 */
using commdef;
using setting.battle;
using setting.game;

/// <summary>The player's choices. Whoever changes one saves its object at once.</summary>
public static class Setting
{
    public static AccountSetting account;
    public static DeviceSetting device;
    public static GameplaySetting gameplay;
    public static BattleSetting battle;
    public static FormationSetting formation;
    public static DungeonSetting dungeon;
    public static AttrgeonSetting attrgeon;
    public static ReligeonSetting religeon;
    public static FestivalSetting festival;
    public static FocusSetting focus;
    public static GbossSetting gboss;
    public static RiftSetting rift;
    public static GwarSetting gwar;
    public static RaidSetting raid;
    public static DifficultySetting difficulty;
    public static DeckSetting deck;
    public static DeckDungeonSetting deckDungeon;
    public static DeckAbyssSetting deckAbyss;
    public static UserSetting user;
    public static MovieSetting movie;
    public static MarkSetting mark;
    public static RunePresetSetting runePreset;
    public static SocialSetting social;
    public static PaymentSetting payment;
    public static NetworkSetting network;
    public static BatchsellSetting batchsell;
    public static SellExclusiveSetting exclusivesell;
    public static RepeatSetting repeat;
    public static RtaSetting rta;

    /// <summary>
    /// Built anew at each read, so it holds the objects of the latest initLocal; a stored array
    /// would keep loading the replaced ones.
    /// </summary>
    static LocalData[] local => [device, gameplay, account, social, network];
    static RoamingData[] roaming =>
    [
        battle, difficulty, deck, deckDungeon, deckAbyss, formation, dungeon, religeon, attrgeon, rift, gwar, raid, gboss, festival, payment, user,
        runePreset, batchsell, exclusivesell, repeat, focus, movie, rta, mark,
    ];

    public static void initLocal()
    {
        device = new();
        gameplay = new();
        account = new();
        social = new();
        network = new();
        account.reset();
    }

    public static void loadLocal()
    {
        foreach (var setting in local) setting.load();
        // chooseLanguage saves its pick, so later starts find a language here and leave it alone,
        // even if the system's has changed.
        if (device.lang == LANGUAGE_TYPE.LANG_NONE) chooseLanguage();
        if (!social.inited) giveFirstWords();
    }

    /// <summary>The tables must be loaded: they say how many teams can be saved.</summary>
    public static void initRoaming()
    {
        battle = new();
        difficulty = new();
        deck = new();
        deckDungeon = new();
        deckAbyss = new();
        formation = new();
        dungeon = new();
        religeon = new();
        attrgeon = new();
        rift = new();
        gwar = new();
        raid = new();
        gboss = new();
        festival = new();
        payment = new();
        user = new();
        runePreset = new();
        batchsell = new();
        exclusivesell = new();
        repeat = new();
        focus = new();
        movie = new();
        rta = new();
        mark = new();
    }

    /// <summary>Takes over what the server sent at the login.</summary>
    public static void loadRoaming()
    {
        foreach (var setting in roaming) SafeCall.run(setting.load);
        // Works on the loaded entries, so it has to follow the loop.
        movie.removeDup();
    }

    /// <summary>
    /// Can be asked before initLocal too: a missing account object counts as no account.
    /// </summary>
    public static bool hasAccountInfo() => !string.IsNullOrEmpty(account?.account);

    /// <summary>The last language that names the system's; English if none does.</summary>
    static void chooseLanguage()
    {
        // Where several entries cover the system's language, their order in Config.lang.languages
        // decides, so a more special entry must stand after a general one to win.
        device.lang = Config.lang.languages.FindLast(static l => l.covers(Device.language))?.type ?? LANGUAGE_TYPE.LANG_EN;
        device.save();
    }

    /// <summary>
    /// Saving inited along with the words makes this happen once; otherwise words that the player
    /// has removed would return at the next start.
    /// </summary>
    static void giveFirstWords()
    {
        // Assigning by index needs these three places to exist already in a new SocialSetting.
        social.blockWords[0] = "www.";
        social.blockWords[1] = ".com";
        social.blockWords[2] = ".net";
        social.inited = true;
        social.save();
    }
}
