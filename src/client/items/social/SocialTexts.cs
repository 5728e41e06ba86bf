using runtime.user;

/// <summary>Whether somebody is here, and what he does or since when he is gone. Cards of people have a label for each.</summary>
static class SocialTexts
{
    public static void showPresence(Text online, Text offline, PlayerData player, bool withBattle = false)
    {
        (online.node.active, offline.node.active) = (player.isOnline, !player.isOnline);
        if (!player.isOnline) offline.text = away(player.loginTime);
        else online.text = withBattle && player.curBattle != commdef.BATTLE_TYPE.BTL_NONE
            ? strutil.format(DBC.text.online_doing_n, DBC.getDefname(DEFNAMES.BATTLE_TYPE, player.curBattle)) : DBC.text.online;
    }

    public static string away(long since) =>
        Runtime.time.utc - since is < timeutil.OFFLINE_SECOND and var gone ? strutil.param(DBC.text.recent_login_time, timeutil.time_ago(gone))
            : DBC.text.offline;

    public static void showMonster(Image icon, int templateId)
    {
        icon.node.active = DBC.monsters.TryGetValue(templateId, out var template);
        if (template != null) icon.sprite = Atlas.chara?.get(template.display);
    }
}
