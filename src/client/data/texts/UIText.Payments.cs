namespace dbc;

/// <summary>Payments, and pages of the server that comes with the game: its till, and what can be read there.</summary>
public partial class UIText
{
    public string nothing_paid;
    public string till_title, till_offer, till_pay, till_leave, till_paid, till_delivered, till_over, till_refused, till_back, till_absent;
    public string server_lamps, server_lamps_text, server_notice_code, server_notice_code_text, server_account_play, server_account_name;
}
