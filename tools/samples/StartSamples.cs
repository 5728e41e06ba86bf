using runtime.mail;

namespace samples;

/// <summary>What players meet before the game, and what tells them of it.</summary>
sealed class StartSamples : Samples
{
    protected internal override void prepare() => Config.server = new() { name = "Westmark", login_url = "http://127.0.0.1:9/sign" };

    public void login() => open(WINDOW_ID.LOGIN);

    public void entrance()
    {
        login();
        open(WINDOW_ID.ENTRANCE);
    }

    /// <summary>No page answers. A real address would be asked, which takes as long as it likes.</summary>
    public void browser() => open(WINDOW_ID.BROWSER);
    public void realname() => open(WINDOW_ID.REALNAME);
    public void child() => open(WINDOW_ID.CHILD);

    /// <summary>In the middle of the film.</summary>
    [Place("")]
    public void video()
    {
        open(WINDOW_ID.VIDEO, "opening");
        wait(19);
    }

    [Place("")]
    public void videoCandles()
    {
        open(WINDOW_ID.VIDEO, "candlewake");
        wait(11);
    }

    public void credits()
    {
        open(WINDOW_ID.CREDITS);
        wait(10);
    }

    /// <summary>There is no server to ask.</summary>
    public void notice()
    {
        open(WINDOW_ID.NOTICE);
        later(0.1, static () =>
        {
            View.close(WINDOW_ID.ALERT);
            var list = part<DataList>(WINDOW_ID.NOTICE);
            list.fill([note(DBC.text.server_notice, DBC.text.server_notice_text), note(DBC.text.server_notice_code, strutil.param(DBC.text.server_notice_code_text, "LANTERN")), null]);
        });

        static GameNotice note(string subject, string text) => new() { subject = subject, date = "2026/12/24", brief = text, content = text };
    }

    public void patchlog() => open(WINDOW_ID.PATCHLOG);
    public void aihelp() => open(WINDOW_ID.AIHELP);
    public void cutout() => open(WINDOW_ID.CUTOUT);
    public void buyPoints() => open(WINDOW_ID.BUY, new runtime.common.BuyData { content = strutil.param(DBC.text.purchase_with_n_currency, $"300 {DBC.flashevents.Values.First().pointName}", DBC.scrolls.Values.First().name), flashpoint = DBC.flashevents.Keys.First() });
    public void buy() => open(WINDOW_ID.BUY, new runtime.common.BuyData { content = strutil.param(DBC.text.buy_slot_dialog, DBC.monsterConstants.bagBuyCostGold, DBC.monsterConstants.bagBuySlots), gold = DBC.monsterConstants.bagBuyCostGold });
}
