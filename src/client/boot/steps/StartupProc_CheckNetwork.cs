/*
 * Asks the addresses in Config.bases.configURLs for /check_network.php and stores the one that
 * answered, with its zone, region and ip, in found, where StartupProc_GetConfig picks up the
 * address and the zone. A failure is put to the player, and a retry starts this step anew.
 */
using System.Text.Json;
using runtime.startup;

/// <summary>Looks which of the build's addresses answers. That one is asked for everything else, and it suggests a zone.</summary>
public sealed class StartupProc_CheckNetwork : StartupProc
{
    public override void start()
    {
        screen.setText(DBC.getBootText("checking_network"));
        new Inquiry<CheckVersionResult>(read, onSuccess, onFailed, unreadable: "").ask(Config.bases.configURLs, "/check_network.php");
    }

    /// <summary>
    /// The JSON text null deserializes to null without an error, so it is turned into an exception
    /// here.
    /// </summary>
    static CheckVersionResult read(string text) => JsonSerializer.Deserialize<CheckVersionResult>(text, Json.options) ?? throw new JsonException("The answer is empty.");

    void onSuccess(string address, CheckVersionResult result)
    {
        (found.configURL, found.suggestZone) = (address, result.zone);
        (found.info.location, found.info.ip) = (result.region, result.ip);
        setComplete(new StartupProc_GetConfig());
    }

    void onFailed(string reason) => ask("checking_network_failed", reason, onRetry);

    void onRetry() => setComplete(new StartupProc_CheckNetwork());
}
