using commdef;
using dbc;
using pb_user;

namespace runtime.user;

/// <summary>A bonus for the account that ends with a time or after some uses.</summary>
public sealed class PlayerBuff
{
    public int id;
    /// <summary>Null for a buff that this version does not know. It is kept, but changes nothing.</summary>
    public UserbuffTemplate? template;
    /// <summary>In percent.</summary>
    public int value;
    /// <summary>Null for one without an end.</summary>
    public Countdown? remainTime;
    /// <summary>0 if uses don't count.</summary>
    public int remainCount;

    public USERBUFF_TYPE type => template?.type ?? USERBUFF_TYPE.UBT_NONE;

    public bool avialable => remainTime != null ? !remainTime.expired : remainCount > 0;

    public void update(Userbuff message)
    {
        id = message.Id;
        template = DBC.userbuffs.GetValueOrDefault(id);
        value = message.HasValue ? message.Value : template?.valuePct ?? 0;
        remainTime = message.HasEndTime ? Runtime.time.until(message.EndTime) : null;
        remainCount = message.EndCount;
    }

    public static int compare(PlayerBuff a, PlayerBuff b) => a.id - b.id;
}
