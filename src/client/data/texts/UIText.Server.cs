namespace dbc;

/// <summary>What the pages of the local server say, and how the rooms of its residents are called.</summary>
public partial class UIText
{
    public string server_terms, server_terms_text, server_policy, server_policy_text, server_welcome, server_enter, server_account, server_account_new,
        server_account_begin, server_account_known, server_account_leave, server_no_links, server_notice, server_notice_text;
    public string lobby_frogs, lobby_upside_down;
}
