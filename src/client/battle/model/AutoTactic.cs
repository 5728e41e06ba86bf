using commdef;

namespace runtime.battle;

/// <summary>Whom automatic play attacks first, and whom it protects.</summary>
public sealed class AutoTactic
{
    /// <summary>For the last stage, and for the one with a lesser boss.</summary>
    public List<FOCUS_TARGET_TYPE> final = [], mid = [];
    /// <summary>One of the player's monsters; 0 for none.</summary>
    public int focusAlly;

    public void changeOrder(FOCUS_TARGET_TYPE order) => toggle(final, order);
    public void changeMiniOrder(FOCUS_TARGET_TYPE order) => toggle(mid, order);

    /// <summary>Taking a target back takes those chosen after it too.</summary>
    static void toggle(List<FOCUS_TARGET_TYPE> orders, FOCUS_TARGET_TYPE order)
    {
        int at = orders.IndexOf(order);
        if (at < 0) orders.Add(order);
        else orders.RemoveRange(at, orders.Count - at);
    }

    public AutoTactic clone() => new() { final = [.. final], mid = [.. mid], focusAlly = focusAlly };
}
