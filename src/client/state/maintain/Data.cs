namespace runtime.maintain;

/// <summary>When the server is going to rest, and what players are told about it.</summary>
public sealed class Data
{
    public bool hasPlan;
    /// <summary>Seconds of the server's clock. Without an end it only starts anew.</summary>
    public long startTime, endTime;
    public string message = "";

    /// <param name="plan">Null once there is none any more.</param>
    public void update(pb_maintain.Maintain? plan)
    {
        hasPlan = plan != null;
        if (plan != null) (startTime, endTime) = (plan.MaintainTime, plan.RecoverTime);
        createMessage();
    }

    public void createMessage() => message =
        !hasPlan ? ""
        : endTime == 0 ? strutil.format(DBC.text.server_restart_notice, write(startTime))
        : strutil.format(DBC.text.server_maintain_notice, write(startTime), write(endTime));

    static string write(long utc) => timeutil.datefmt(utc, true, false, ' ');
}
