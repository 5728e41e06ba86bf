namespace runtime.common;

/// <summary>A question with yes and no. The chat keeps invitations as such, with the time to answer.</summary>
public class ConfirmData
{
    public Handler? onYes, onNo;
    public string content;
    public Countdown? remain;
    /// <summary>What a sale brings, to be listed under the question.</summary>
    public List<object>? items;
}
