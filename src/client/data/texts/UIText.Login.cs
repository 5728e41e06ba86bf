namespace dbc;

/// <summary>What players read before they are in the game.</summary>
public partial class UIText
{
    public string login_page_answer, login_version, login_slow, page_title, request_failed, signin_not_here, pay_not_here,
        realname_wrong_name, realname_wrong_number, realname_bound;
}
