using commdef;

/// <summary>Shows where a match stands between day and night.</summary>
[Templated]
public sealed class RTADaynightClock : Component
{
    [Part] Node cursor;
    [Part] Button button;

    public RTA_ENV curEnv { get; set; }

    public void setTurn(int turn)
    {
        int phase = Math.Max(1, DBC.rtaSeasonConstants.daynight.dayNightTurns);
        cursor.localAngles = new(0, 0, -360f / (2 * phase) * (turn % (2 * phase)));
        string text = strutil.param(DBC.text.rta_clock_tooltip, DBC.getDefname(DEFNAMES.RTA_ENV_TYPE, curEnv), phase - turn % phase);
        button.tooltip = new() { position = TOOLTIP_POSITION.LEFT, text = text };
    }
}

/// <summary>Announces day and night.</summary>
[Templated]
public sealed class RTAAlert : Component
{
    [Part] Text label;

    public void show(string text)
    {
        label.text = text;
        node.active = true;
    }

    public void hide() => node.active = false;
}
