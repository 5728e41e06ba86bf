/*
 * Shows either a letter with its attachments or a reminder of unopened chests. The refresh keeps
 * the data in one of two fields, and collect uses them to receive the letter or open the chest
 * window. The remaining time is kept current by updateTime, which schedules itself again near the
 * end until reset cancels it.
 */
using commdef;
using runtime.mail;

/// <summary>A letter with what it holds, or the one that reminds of chests that are still closed.</summary>
public sealed class MailRenderer : ListItem
{
    [Part] Text titleLabel, remainLabel;
    [Part] Button getBtn;
    [Part] Node newIcon;
    [Part] DataListVirtual itemList;

    LootLetter? loot;
    MailLetter? letter;

    protected override void onAwake()
    {
        getBtn.onClick = collect;
        itemList.onClick = explain;
    }

    void collect()
    {
        if (letter != null) sys.dispatch(MailEvent.RECEIVE, letter.id);
        else if (loot != null) View.open(WINDOW_ID.LOOT, Runtime.loot.boxes);
    }

    void explain(int index)
    {
        // The reminder has no attachments, and an index outside the list gives null, so both end
        // here.
        if (letter?.attachments.ElementAtOrDefault(index) is not { } thing) return;
        if (thing.type == MAIL_ITEM_TYPE.MI_MONSTER) View.open(WINDOW_ID.MONSTER_BRIEF, thing.monsterTemplateId);
        else View.open(WINDOW_ID.ITEMHELP, thing);
    }

    public override void refresh()
    {
        // The timer of the former letter must stop first, or it would run beside the one that
        // updateTime may start below.
        reset();
        (loot, letter) = (data as LootLetter, data as MailLetter);
        if (loot == null && letter == null) return;
        newIcon.active = letter?.isNew == true;
        // A letter with nothing in it is only acknowledged; one with attachments, and the chest
        // reminder, are collected.
        getBtn.label = letter is { attachments.Count: 0 } ? DBC.text.ok : DBC.text.collect;
        titleLabel.text = letter == null ? DBC.text.unopened_chest : DBC.mailDescs.GetValueOrDefault(letter.descId)?.description ?? DBC.text.default_mail_desc;
        itemList.fill(letter?.attachments ?? []);
        updateTime();
    }

    void updateTime()
    {
        // The reminder counts as 0 seconds but shows the text for never, and the null test below
        // keeps it from starting a timer.
        int seconds = letter?.remain.remainSecond ?? 0;
        remainLabel.text = strutil.param(DBC.text.expired_in_n_time, letter == null ? DBC.text.never : timeutil.dayfmt(seconds));
        // In the last hour each second counts.
        if (letter != null && seconds < timeutil.HOUR_SECOND) later(1, updateTime);
    }

    public override void reset() => cancel(updateTime);
}
