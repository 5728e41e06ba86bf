using pb_chat;
using SiegeNotify = runtime.chat.SiegeNotify;

/// <summary>News of the war.</summary>
public sealed class ChatSiegeRenderer : ChatBaseRenderer
{
    [Part] Text label;

    public void setData(SiegeNotify notify, int campId, bool isHistory, long time)
    {
        if (getText(notify.type, notify.value) is not { } row) return;
        string text = strutil.format(row.desc, notify.name, keepOf(notify), guildOf(campId), notify.value, strutil.warp(guildOf(notify.campId), colorOf(notify.campId)));
        // As a colour of the label it would tint those of keeps and guilds.
        text = strutil.warp(text, colorOf(campId));
        label.text = isHistory ? aged(text, time) : text;
    }

    /// <summary>The text for the highest count that has been reached.</summary>
    static dbc.SiegeNotifyText? getText(SIEGE_EVENT type, int count) => DBC.siegeNotifies.GetValueOrDefault(type)?.FindLast(row => row.count <= count);

    static string guildOf(int campId) => Runtime.siege?.warInfo?.getCamp(campId)?.guildName ?? "";

    static string keepOf(SiegeNotify notify)
    {
        if (notify.keep == null || !DBC.siegeKeeps.TryGetValue(notify.keep.keepId, out var keep)) return "";
        return strutil.warp(SiegeHelper.getSignByCamp(keep.camp) + keep.number, colorOf(notify.keep.campId));
    }
}
