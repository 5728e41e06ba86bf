/*
 * Answers what the shared battle flow asks about the open place: how to identify it, whether it
 * can be repeated, which event starts it and where its team is kept. In each member the first of
 * scenario, dungeon, attrgeon and religeon that isn't null decides, so a new kind of place needs a
 * branch in all of them.
 */
using runtime.common;

/// <summary>Leads to the battle, once or several times in a row.</summary>
public sealed partial class WindowPrepare
{
    protected override BattlePlace battlePlace => new(curScene) { dungeonType = dungeon?.type ?? 0, school = attrgeon?.school ?? 0, id = religeon?.id ?? 0 };

    /// <summary>
    /// A floor can be repeated once the progress has reached it: with progress 7, floor 7 passes
    /// and floor 8 doesn't. Without a place the answer is false.
    /// </summary>
    protected override bool canRepeat => scenario != null ? Runtime.scenario.isComplete(scenario.chapterId, scenario.difficulty, scenario.floor)
        : dungeon != null ? Runtime.dungeon.getFloor(dungeon.type) >= dungeon.floor
        : attrgeon != null ? Runtime.attrgeon.getFloor(attrgeon.school) >= attrgeon.floor
        : religeon != null && Runtime.religeon.getFloor(religeon.id) >= religeon.floor;

    protected override void enterBattle()
    {
        if (scenario != null) sys.dispatch(PrepareEvent.ENTER_SCENARIO, scenario.id);
        else if (dungeon != null) sys.dispatch(PrepareEvent.ENTER_DUNGEON, dungeon.type, dungeon.floor, useSuperdrop);
        else if (attrgeon != null) sys.dispatch(PrepareEvent.ENTER_ATTRGEON, attrgeon.school, attrgeon.floor);
        else if (religeon != null) sys.dispatch(PrepareEvent.ENTER_RELIGEON, religeon.id, religeon.floor, useSuperdrop);
    }

    protected override void enterRepeated()
    {
        if (scenario != null) sys.dispatch(PrepareEvent.REPEAT_SCENARIO, scenario.id);
        else if (dungeon != null) sys.dispatch(PrepareEvent.REPEAT_DUNGEON, dungeon.type, dungeon.floor, useSuperdrop);
        else if (attrgeon != null) sys.dispatch(PrepareEvent.REPEAT_ATTRGEON, attrgeon.school, attrgeon.floor);
        else if (religeon != null) sys.dispatch(PrepareEvent.REPEAT_RELIGEON, religeon.id, religeon.floor, useSuperdrop);
    }

    protected override void saveFormation()
    {
        // Needs a builder. The formation is filled in before the setting it belongs to is saved.
        curFormation.monsters = _builder!.getFormation();
        var aid = _builder.aidInfo;
        if (scenario != null) (Runtime.scenario.aidInfo, _) = (aid, save(Setting.formation));
        else if (dungeon != null) (Runtime.dungeon.aidInfo, _) = (aid, save(Setting.dungeon));
        else if (attrgeon != null) (Runtime.attrgeon.aidInfo, _) = (aid, save(Setting.attrgeon));
        else if (religeon != null) (Runtime.religeon.aidInfo, _) = (aid, save(Setting.religeon));
    }

    /// <summary>
    /// The constant result lets the call stand in a tuple beside aid. The right side is evaluated
    /// first, so the setting is saved before aidInfo is assigned.
    /// </summary>
    static bool save(RoamingData setting)
    {
        setting.save();
        return true;
    }
}
