using commdef;

namespace runtime.common;

/// <summary>How the player or the guild stands or stood in one season of a contest.</summary>
public class PvpHistory(PVP_HISTORY_TYPE type)
{
    public PVP_HISTORY_TYPE type = type;
    public TIER tier;
    public int rank, score;
    /// <summary>The rank as a share of the whole ranking, in ten-thousandths.</summary>
    public int rankRate10000;

    /// <summary>In percent with one decimal.</summary>
    public float rankPct => strutil.precision(rankRate10000 / 100f, 1);
}
