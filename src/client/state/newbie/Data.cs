using commdef;
using dbc;
using static commdef.DIALOG_TRIGGER_TYPE;

namespace runtime.newbie;

/// <summary>How far the player has come with the story's talks and the guides, and what a running guide forbids.</summary>
public sealed class Data
{
    /// <summary>Since the start; and ever, as the server keeps it.</summary>
    public readonly HashSet<int> playedDialogs = [], completeDialogs = [], completeGuides = [];
    public bool monsterPowerupUsed, monsterEvolveUsed;
    /// <summary>Since the start; and at this moment.</summary>
    public bool runeBoardDisplayed, runeBoardDisplaying;
    public readonly HashSet<GUIDE_PREVENT> preventedFunctions = [];

    /// <summary>These play in each battle anew.</summary>
    public static bool isRepeatDialog(DialogTemplate dialog) => dialog.condition is
        DTT_SCENARIO_SRART or DTT_SCENARIO_VICTORY or DTT_SCENARIO_SPAWN_ENEMY
        or DTT_TRAIN_SRART or DTT_TRAIN_VICTORY or DTT_TRAIN_TURN or DTT_TRAIN_SPAWN_ENEMY;

    public bool isDialogComplete(DialogTemplate dialog) =>
        !isRepeatDialog(dialog) && (playedDialogs.Contains(dialog.id) || !dialog.repeatable && completeDialogs.Contains(dialog.id));

    /// <summary>The story opens parts of the game one after the other.</summary>
    public bool isContentOpen(DIALOG_OPEN_FUNCTION content) =>
        completeDialogs.Any(id => DBC.dialogs.GetValueOrDefault(id)?.openContent == content);

    public bool isGuideComplete(int id) => completeGuides.Contains(id);

    public void addPrevent(GUIDE_PREVENT type) => preventedFunctions.Add(type);
    public bool isPrevent(GUIDE_PREVENT type) => preventedFunctions.Contains(type);
    public void clearPrevent() => preventedFunctions.Clear();
}
