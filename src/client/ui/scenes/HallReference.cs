/// <summary>What the hall's view needs of the place around it.</summary>
[Templated]
public sealed class HallReference : Component
{
    [Part] public Camera mainCamera;
    [Part] public Animator cameraAnim, npcAnim;
    [Part] public RandomStanceParam npcRandomStance;
    [Part] public Text timeText;

    /// <summary>The first film ends in front of this sign, while the view does not run yet.</summary>
    protected override void onEnable()
    {
        if (Runtime.dataInited) showTime();
    }

    public void showTime()
    {
        var now = timeutil.serverDate(Runtime.time.utc);
        timeText.text = $"{DBC.getDefname(DEFNAMES.WEEKDAY_NAME, now.DayOfWeek)} {now.Hour:00}:{now.Minute:00}";
    }
}
