/*
 * Shows one entry that is a plain dungeon, an attribute dungeon or a religeon, and whether it is
 * open. A plain dungeon is locked or opened once in refresh, while an attribute dungeon takes its
 * state from a schedule that tickTimer reads again and again. The tick runs only while the row is
 * enabled and is cancelled by reset.
 */
using commdef;
using dbc;
using runtime.attrgeon;

/// <summary>A dungeon, grotto or shrine to choose, with the face of its keeper.</summary>
public sealed class DungeonTypeRenderer : ListItem
{
    [Part] Image iconImage;
    [Part] Text nameLabel, lockLabel, timeLabel;
    [Part] Box timeObj, lockObj;

    DungeonTemplate? dungeon;
    AttrgeonTemplate? attrdungeon;
    ReligeonTemplate? religeon;
    AttrgeonSchedule? attrgeonSchedule;

    public override void refresh()
    {
        // Must come first: a tick left from an earlier attribute dungeon would go on and overwrite
        // the lock of the new entry.
        reset();
        dungeon = data as DungeonTemplate;
        attrdungeon = data as AttrgeonTemplate;
        religeon = data as ReligeonTemplate;
        timeObj.active = false;
        // The casts leave null for the kinds that data is not, so each chain falls through to the
        // one template that is there.
        iconImage.sprite = Art.find(dungeon?.banner ?? attrdungeon?.banner ?? religeon?.banner ?? "");
        nameLabel.text = dungeon?.name ?? attrdungeon?.name ?? religeon?.name ?? "";
        if (attrdungeon != null)
        {
            attrgeonSchedule = Runtime.attrgeon.schedules.GetValueOrDefault(attrdungeon.school);
            startAttrDungeonTick();
        }
        else if (dungeon == null || Runtime.dungeon.isOpen(dungeon.type)) setOpen("");
        else setOpen(strutil.param(DBC.text.open_at_prev_dungeon_floor, DBC.dungeons[DUNGEON_TYPE.DUNG_GIANT].name, DungeonHelper.openingFloor));
    }

    /// <param name="obstacle">Nothing for what is open.</param>
    void setOpen(string obstacle)
    {
        (lockObj.active, lockLabel.text) = (obstacle != "", obstacle);
        if (button != null) button.inactive = obstacle != "";
    }

    void startAttrDungeonTick() => every(0, 1, tickTimer);

    void tickTimer()
    {
        // Without a schedule there is nothing to count, so the tick ends itself.
        if (attrgeonSchedule is not { } schedule)
        {
            cancel(tickTimer);
            return;
        }
        int left = schedule.remainTime.remainSecond;
        timeObj.active = left > 0;
        if (left > 0) timeLabel.text = timeutil.H_M_S(left);
        // With time left the entry is open and timeLabel counts down. With none left but a next
        // opening ahead, the lock label counts down to that; with neither, it just says not open.
        setOpen(left > 0 ? "" : schedule.nextTime.remainSecond > 0 ? strutil.param(DBC.text.next_open_time, timeutil.D_H_M(schedule.nextTime.remainSecond))
            : DBC.text.not_open);
    }

    public override void reset()
    {
        cancel(tickTimer);
        dungeon = null;
        attrdungeon = null;
        religeon = null;
        attrgeonSchedule = null;
    }

    protected override void onEnable()
    {
        // onDisable stops the tick but keeps the schedule, so its presence tells that the tick has
        // to start again.
        if (attrgeonSchedule != null) startAttrDungeonTick();
    }

    protected override void onDisable() => cancel(tickTimer);

    protected override void updateSelect(bool value)
    {
        if (button != null) button.selected = value;
    }
}
