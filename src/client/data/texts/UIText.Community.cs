namespace dbc;

/// <summary>Of the chat and of friends.</summary>
public partial class UIText
{
    public string report_nobody, chat_too_long;
}
