namespace dbc;

/// <summary>What players read before they are in the game.</summary>
public partial class UIText
{
    public string signin_not_here, pay_not_here;
}
