/*
 * Picks the rows of battleIntros that belong to the current training and shows each at most once
 * per battle. Code elsewhere reports moments as IntroEvent.OCCUR; onOccur looks for a row that is
 * due, and after its delay show sends it out as IntroEvent.DISPLAY. The battle's info must be
 * filled before the watcher awakes, since the rows are chosen by its trainId.
 */
using commdef;
using dbc;

/// <summary>Watches a training battle for the moments that its lessons explain.</summary>
public sealed class IntroWatcher : Component
{
    static IntroWatcher? _instance;

    List<BattleIntro> intros = [];

    public static void startup() => _instance = new Node("IntroWatcher", module.Main.body).add<IntroWatcher>();

    public static void shutdown()
    {
        _instance?.node.destroy();
        _instance = null;
    }

    /// <summary>
    /// The list is a new one, so removing from it leaves the table whole. The rows themselves are
    /// shared with the table and keep curTimes between battles, hence the reset.
    /// </summary>
    protected override void onAwake()
    {
        intros = [.. DBC.battleIntros.Values.Where(static row => row.trainId == Runtime.battle.info.trainId)];
        foreach (var row in intros) row.curTimes = 0;
    }

    protected override void onStart() => sys.listen(IntroEvent.OCCUR, onOccur);
    protected override void onRemoved() => sys.unlistenOf(this);

    /// <summary>
    /// The search itself counts: a row with appearTimes 2 goes to 1 at its first fitting moment and
    /// is passed over, then reaches 2 and is due. Moments before afterTurn are not counted.
    /// </summary>
    void onOccur(INTRO_ELEMENT element, int value1, int value2)
    {
        if (Runtime.battle.getStage(Runtime.battle.myStageId) is not { } stage) return;
        // Each moment explains at most one thing; later rows have to wait for the next.
        var due = intros.Find(row => stage.turn >= row.afterTurn && fits(row, element, value1, value2) && ++row.curTimes >= row.appearTimes);
        if (due == null) return;
        intros.Remove(due);
        UIClock.invoke(due.delayMs / 1000f, show, due);
    }

    static void show(BattleIntro row) => sys.dispatch(IntroEvent.DISPLAY, row);

    /// <summary>
    /// Both damage limits include the value itself: with param1 1000, a hit of 1000 fits either
    /// kind.
    /// </summary>
    static bool fits(BattleIntro row, INTRO_ELEMENT element, int value1, int value2) => row.type switch
    {
        BATTLE_INTRO_TYPE.BIT_BUFF => element == INTRO_ELEMENT.BUFF && value1 == row.param1,
        BATTLE_INTRO_TYPE.BIT_GLANCING => element == INTRO_ELEMENT.GLANCING,
        BATTLE_INTRO_TYPE.BIT_SKILL => element == INTRO_ELEMENT.SKILL && (value1, value2) == (row.param1, row.param2),
        BATTLE_INTRO_TYPE.BIT_DAMAGE_OVER => element == INTRO_ELEMENT.DAMAGE && value1 >= row.param1,
        BATTLE_INTRO_TYPE.BIT_DAMAGE_BELOW => element == INTRO_ELEMENT.DAMAGE && value1 <= row.param1,
        BATTLE_INTRO_TYPE.BIT_CRITICAL => element == INTRO_ELEMENT.CRITICAL,
        BATTLE_INTRO_TYPE.BIT_ATTACK => element == INTRO_ELEMENT.ATTACK && (value1, value2) == (row.param1, row.param2),
        _ => false,
    };
}
