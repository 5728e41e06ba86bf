/// <summary>A day with its reward, and a mark when the player has it.</summary>
public abstract class VisitDay : ListItem
{
    [Part] Image iconImage;
    [Part] Text countLabel, dateLabel;
    [Part] protected Node checkeIcon;

    protected void draw(int day, Enum type, int param, int count)
    {
        dateLabel.text = strutil.param(DBC.text.day_n, day);
        iconImage.sprite = ThingIcons.of(type, param);
        countLabel.text = ThingIcons.amount(type, count);
    }

    /// <summary>The reward has just come.</summary>
    public override void trigger(int trigger)
    {
        if (trigger != Trigger.Play || !isToday) return;
        checkeIcon.active = true;
        button?.setTrigger(trigger);
    }

    protected virtual bool isToday => true;
}
