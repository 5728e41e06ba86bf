namespace runtime.battle;

public sealed partial class Data
{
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
