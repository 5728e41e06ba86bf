namespace runtime.battle;

public sealed partial class Data
{
    /// <summary>An error of wars and guild bosses.</summary>
    public const int notInGuild = 1;

    /// <summary>One for each battle when several followed each other.</summary>
    public BattleResult[]? results;
    public List<UsingMonster>? usingMonsters;
    public TestResult? resultTest;
    public TestResultGwar? resultTestGwar;
    public ArenaResult? arenaResult;
    public AiarenaResult? aiaResult;
    public GwarResult? gwarResult;
    public SiegeResult? siegeResult;
    public GuildbossResult? gbossResult;
    public RTAResult? rtaResult;
    public FriendlyResult? friendlyResult;
    public SpectateResult? spectateResult;
    public ReplayResult? replayResult;

    /// <summary>The end of a battle for a guild has said that the player isn't in it any more.</summary>
    public bool toldOfLostGuild => gwarResult is { error: notInGuild } || gbossResult is { error: notInGuild }
        || siegeResult is { error: pb_siege.S_BATTLE_RESULT.Types.ERROR_CODE.NOT_IN_GUILD };

    void clearResults()
    {
        results = null;
        usingMonsters = null;
        resultTest = null;
        resultTestGwar = null;
        arenaResult = null;
        aiaResult = null;
        gwarResult = null;
        siegeResult = null;
        gbossResult = null;
        rtaResult = null;
        friendlyResult = null;
        spectateResult = null;
        replayResult = null;
    }
}
