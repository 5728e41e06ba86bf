using commdef;
using dbc;
using static commdef.DIALOG_TRIGGER_TYPE;

/// <summary>The talks of the story that begin in the hall.</summary>
static class HallDialogs
{
    /// <summary>The first that is due. The one after a rift only comes if there is no other.</summary>
    public static DialogTemplate? find(bool isFirstEnter)
    {
        DialogTemplate? afterRift = null;
        foreach (var dialog in DBC.dialogs.Values)
        {
            if (Runtime.newbie == null || Runtime.newbie.isDialogComplete(dialog)) continue;
            if (dialog.condition == DTT_ANY_RIFT_END)
            {
                if (hasKilledInRift()) afterRift = dialog;
            }
            else if (isDue(dialog, isFirstEnter)) return dialog;
        }
        return afterRift;
    }

    static bool isDue(DialogTemplate dialog, bool isFirstEnter) => dialog.condition switch
    {
        DTT_ENTER_HALL => isFirstEnter && Runtime.train.isBeginner(),
        DTT_TRAIN_END => Runtime.train.clearedIds.Contains(dialog.param1),
        DTT_GAIN_TROPHY => Runtime.quest?.getTrophy(dialog.param1) != null,
        DTT_DUNGEON_END => Runtime.dungeon?.getFloor((DUNGEON_TYPE)dialog.param1) >= dialog.param2,
        DTT_SCENARIO_END => Runtime.scenario?.isComplete(dialog.param1) == true,
        DTT_ARENA_TALLY_TIER_REACH => Runtime.arena != null && (int)Runtime.arena.best.tier >= dialog.param1,
        _ => false,
    };

    static bool hasKilledInRift() => Runtime.rift?.records.Values.Any(static record => DBC.riftTiers.GetValueOrDefault(record.rank) is { successKill: true }) == true;
}
