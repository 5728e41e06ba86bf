namespace tests.platform;

public sealed class PlatformTest
{
    int links;

    public PlatformTest()
    {
        sys.init();
        sys.listen(GameEvent.URL_SCHEME, onLink);
        URLSchemeHandler.clear();
    }

    void onLink() => links++;

    [Theory]
    [InlineData("x://coupon?ABC123", URL_SCHEME_METHOD.COUPON, "ABC123")]
    [InlineData("x://y://datadump?z", URL_SCHEME_METHOD.DATA_DUMP, "z")]
    [InlineData("x://invite?", URL_SCHEME_METHOD.INVITE, "")]
    public void a_link_that_opens_the_game_is_remembered(string link, URL_SCHEME_METHOD method, string param)
    {
        URLSchemeHandler.onDeepLinkActived(link);
        foreach (string senseless in (string[])["x://coupon", "x://coupon?a?b", "x://Coupon?a"]) URLSchemeHandler.onDeepLinkActived(senseless);
        Assert.Equal((method, param, 1), (URLSchemeHandler.method, URLSchemeHandler.param, links));
    }

    [Fact]
    public void an_installation_keeps_one_id_for_device_and_guest()
    {
        string id = Native.getDeviceID();
        Assert.StartsWith("Android-", id);
        Assert.Equal(id, Native.getGuestID());
        string folder = Device.dataFolder;
        Device.dataFolder += "/elsewhere";
        Prefs.has("");
        Device.dataFolder = folder;
        Assert.Equal(id, Native.getDeviceID());
    }
}
