using commdef;
using runtime.common;
using runtime.guild;

/// <summary>A member of the player's guild, or of one that he looks at. A lantern burns for who is here.</summary>
public sealed class GmemberRenderer : ListItem
{
    [Part] Text nameLabel, levelLabel, officialLabel, onlineLabel, offlineLabel;
    [Part] TierStar tierStar;
    [Part] Button aidBtn, delBtn, spectateBtn, chatBtn, promoteBtn, demoteBtn, infoBtn, replaceBtn;
    [Part] Image aidIcon, boardImage, lampImage;

    GuildMember? member;
    RENDERER_STATUS status;

    protected override void onAwake()
    {
        delBtn.onClick = onKickMember;
        spectateBtn.onClick = onSpectateClick;
        chatBtn.onClick = onChatClick;
        aidBtn.onClick = onAidClick;
        promoteBtn.onClick = onPromoteClick;
        demoteBtn.onClick = onDemoteClick;
        infoBtn.onClick = onInfoClick;
        replaceBtn.onClick = onReplaceClick;
    }

    public override void refresh()
    {
        member = data as GuildMember;
        if (member == null) return;
        chatBtn.node.active = member.id != Runtime.user.id && Acquaintances.nameOf(member.id) != null;
        (nameLabel.text, levelLabel.text) = (member.name, strutil.param(DBC.text.lv_n, member.level));
        officialLabel.text = member.official == GUILD_OFFICIAL.GO_NONE ? "" : DBC.getDefname(DEFNAMES.GUILD_OFFICIAL, member.official);
        showPresence(member);
        spectateBtn.node.active = member.curBattle != BATTLE_TYPE.BTL_NONE;
        tierStar.setTier(member.arenaTier);
        aidIcon.enabled = DBC.monsters.TryGetValue(member.repMonsterId, out var figure);
        if (figure != null) aidIcon.sprite = Atlas.chara?.get(figure.display);
    }

    void showPresence(GuildMember member)
    {
        (onlineLabel.enabled, offlineLabel.enabled) = (member.isOnline, !member.isOnline);
        (boardImage.sprite, lampImage.sprite) =
            (Art.find(member.isOnline ? "guild_board" : "guild_board_dim"), Art.find(member.isOnline ? "guild_lamp_on" : "guild_lamp_off"));
        onlineLabel.text = member.curBattle == BATTLE_TYPE.BTL_NONE ? DBC.text.online
            : strutil.format(DBC.text.online_doing_n, DBC.getDefname(DEFNAMES.BATTLE_TYPE, member.curBattle));
        long away = Runtime.time.utc - member.loginTime;
        offlineLabel.text = away < timeutil.OFFLINE_SECOND ? strutil.param(DBC.text.recent_login_time, timeutil.time_ago(away)) : DBC.text.offline;
        replaceBtn.node.active = !member.isOnline && member.official == GUILD_OFFICIAL.GO_LEADER && Runtime.guild.profile is { canReplaceLeader: true } own
            && own.id == member.guildId;
    }

    /// <summary>The window decides which of the four buttons a member gets.</summary>
    public override void decorate(string decorater, int value)
    {
        if (decorater != "status") return;
        status = (RENDERER_STATUS)value;
        delBtn.node.active = status == RENDERER_STATUS.DELETE;
        promoteBtn.node.active = status == RENDERER_STATUS.PROMOTE;
        demoteBtn.node.active = status == RENDERER_STATUS.DEMOTE;
        infoBtn.node.active = status == RENDERER_STATUS.INFO;
    }

    void ask(string text, string request) => View.open(WINDOW_ID.CONFIRM,
        new ConfirmData { content = strutil.param(text, member!.name), onYes = Handler.make(static (string request, long id) => sys.dispatch(request, id), request, member.id) });

    void onKickMember() => ask(DBC.text.kick_member_dialog, GuildEvent.KICK_MEMBER);
    void onSpectateClick() => ask(DBC.text.spectate_n_confirm_dialog, BattleEvent.SPECTATE);
    void onChatClick() => View.open(WINDOW_ID.CHAT, member!.id);
    void onInfoClick() => sys.dispatch(UserEvent.QUERY_BRIEF, member!.id);

    void onAidClick()
    {
        var figure = member!.id == Runtime.user.id ? Runtime.monster?.rep : Runtime.aid?.getGuild(member.id);
        if (figure != null) View.open(WINDOW_ID.MONSTER_DETAIL, figure);
    }

    /// <summary>A deputy can only become the leader.</summary>
    void onPromoteClick()
    {
        if (member!.official == GUILD_OFFICIAL.GO_NONE) ask(DBC.text.appoint_viceleader_alert, GuildEvent.APPOINT_VICELEADER);
        else if (member.official == GUILD_OFFICIAL.GO_VICE_LEADER)
            View.open(WINDOW_ID.VERIFY, new VerifyData
            {
                title = strutil.param(DBC.text.appoint_leader_verify_title, member.name), content = strutil.param(DBC.text.appoint_leader_verify, member.name),
                onYes = Handler.make(static (long id) => sys.dispatch(GuildEvent.APPOINT_LEADER, id), member.id)
            });
    }

    void onDemoteClick()
    {
        if (member!.official == GUILD_OFFICIAL.GO_VICE_LEADER) ask(DBC.text.demote_viceleader_alert, GuildEvent.DEMOTE_VICELEADER);
    }

    void onReplaceClick()
    {
        if (Runtime.guild.getLeader() is not { } leader) return;
        long days = (Runtime.time.utc - leader.loginTime) / timeutil.DAY_SECOND;
        View.confirm(strutil.param(DBC.text.guild_leader_replace_alert, days), Handler.make(static () => sys.dispatch(GuildEvent.REPLACE_LEADER)));
    }
}
