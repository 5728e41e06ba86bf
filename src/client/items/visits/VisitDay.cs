using commdef;

/// <summary>A day with its reward, and a mark when the player has it.</summary>
public abstract class VisitDay : ListItem
{
    [Part] Image iconImage = null!;
    [Part] Text dateLabel = null!, countLabel = null!;
    [Part] protected Node checkeIcon = null!;

    protected void draw(int day, Enum type, int param, int count)
    {
        dateLabel.text = strutil.param(DBC.text.day_n, day);
        string name = type.ToString(), word = name[(name.IndexOf('_') + 1)..];
        iconImage.sprite = type switch
        {
            PUNCHIN_REWARD.PIR_RAINBOWMON4 or CHECKIN_REWARD.CR_RAINBOWMON4 => Config.sprite.iconRainbowmon,
            CHECKIN_REWARD.CR_EVOLVEMON_5 => Config.sprite.getEvolvemon(5),
            CHECKIN_REWARD.CR_RANDOM_RUNE_5STAR => Config.sprite.iconRune,
            _ => ThingIcons.of(word, param),
        };
        countLabel.text = $"{(word is "GOLD" or "DIAMOND" ? "+" : "x")}{count}";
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
