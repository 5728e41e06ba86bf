/*
 * Draws a calendar day and keeps it in a field, because isToday also answers the base class when a
 * trigger comes later.
 */
using dbc;

/// <summary>A day of the calendar.</summary>
public sealed class PunchinRenderer : VisitDay
{
    PunchinTemplate? day;

    public override void refresh()
    {
        day = data as PunchinTemplate;
        if (day == null) return;
        draw(day.day, day.rewardType, day.rewardParam, day.rewardCount);
        // Earlier days are ticked, today only once firstLogin is false: on date 5, days 1 to 4
        // have the mark.
        checkeIcon.active = Runtime.reward?.punchin is { } visits && (day.day < visits.date || isToday && !visits.firstLogin);
    }

    protected override bool isToday => day?.day == Runtime.reward?.punchin?.date;
}
