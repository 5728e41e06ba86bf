namespace runtime.monster;

/// <summary>A lent monster in a team.</summary>
public sealed class AidInfo
{
    /// <summary>Its slot, from 0.</summary>
    public int position;
    public int aidId;
    /// <summary>0 outside of raids.</summary>
    public int raidTeamId;
}
