namespace dbc;

/// <summary>What the result says while the player chooses where to go.</summary>
public partial class UIText
{
    public string result_onward, result_advice, result_winner;
}
