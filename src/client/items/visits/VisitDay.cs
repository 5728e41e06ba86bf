/// <summary>A day with its reward, and a mark when the player has it.</summary>
public abstract class VisitDay : ListItem
{
    [Part] Image iconImage = null!;
    [Part] Text countLabel = null!;
    [Part] protected Text dateLabel = null!;
    [Part] protected Node checkeIcon = null!;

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
