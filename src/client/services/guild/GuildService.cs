/*
 * Keeps the record of the player's guild in Runtime.guild, with its members, those who ask to join
 * and the guilds he has asked himself. S_INIT makes the record anew; the handlers registered
 * through listen then change it, and they run only while it exists. They change the data first,
 * sort where order matters, and notify last, so listeners read a finished state. When the guild is
 * left, quitNotifyHandler empties the record and drops the state of the modes that depend on a
 * guild.
 */
using commdef;
using pb_guild;
using runtime.guild;

namespace module.service;

/// <summary>The player's guild, and the guilds at whose doors he knocks. Only the server's news change the record, never a request by itself.</summary>
public sealed partial class GuildService : ServiceBase
{
    public override void start()
    {
        // Must be recv and not listen: this handler makes the record that listen waits for.
        recv<S_INIT>(initHandler);
        listen<S_JOIN_GUILD_ADD>(joinGuildAddHandler);
        listen<S_JOIN_GUILD_REMOVE>(joinGuildRemoveHandler);
        listen<S_JOIN_USER_ADD>(joinUserAddHandler);
        listen<S_JOIN_USER_REMOVE>(joinUserRemoveHandler);
        listen<S_GUILD_UPDATE>(guildUpdateHandler);
        listen<S_MEMBER_ADD>(memberAddHandler);
        listen<S_MEMBER_REMOVE>(memberRemoveHandler);
        listen<S_MEMBER_UPDATE>(memberUpdateHandler);
        listen<S_QUIT_NOTIFY>(quitNotifyHandler);
        recv<S_ENTER_NOTIFY>(enterNotifyHandler);
        listenToAnswers();
    }

    /// <summary>News that come before the first state mean nothing yet.</summary>
    void listen<T>(Action<Data, T> handler) where T : protocol.Message => recv<T>(message =>
    {
        // The record is looked up for each message and not at registration, so after a new S_INIT
        // the handlers get the new one.
        if (Runtime.guild is { } data) handler(data, message);
    });

    static void enterNotifyHandler(S_ENTER_NOTIFY message) => recheckMissions();
    static void recheckMissions() => sys.dispatch(QuestNotification.RECHECK_MISSION_BY_CATEGORY, MISSION_CATEGORY.GUILD);

    /// <summary>Without a guild there are only doors to knock at.</summary>
    static void initHandler(S_INIT message)
    {
        var data = Runtime.guild = new();
        if (message.HasGuildInfo)
        {
            data.profile = new(message.GuildInfo);
            foreach (var member in message.GuildInfo.MemberList) data.addMember(member);
            // Sorted once after all are added, not after each.
            data.sortMembers();
            foreach (var user in message.JoinUserList) data.addRequester(user);
            data.sortRequester();
        }
        // Filled with or without a guild, since a player who has none may have asked several.
        data.requestingGuilds = [.. message.JoinGuildList.Select(static guild => new GuildProfile(guild))];
        sys.dispatch(GuildNotification.INIT);
    }

    static void joinGuildAddHandler(Data data, S_JOIN_GUILD_ADD message)
    {
        data.requestingGuilds.Add(new(message.GuildInfo));
        sys.dispatch(GuildNotification.REFRESH_REQUESTING_GUILD);
    }

    static void joinGuildRemoveHandler(Data data, S_JOIN_GUILD_REMOVE message)
    {
        data.requestingGuilds.RemoveAll(guild => message.GuildIdList.Contains(guild.id));
        sys.dispatch(GuildNotification.REFRESH_REQUESTING_GUILD);
    }

    static void joinUserAddHandler(Data data, S_JOIN_USER_ADD message)
    {
        foreach (var user in message.JoinUserList)
        {
            // When addRequester returns false, the chat line is skipped for this user; the others
            // still get theirs.
            if (!data.addRequester(user)) continue;
            // Built from the inside out: the level goes into its own text, and that goes with the
            // name into the second one.
            string who = strutil.param(DBC.text.level_and_name, strutil.param(DBC.text.lv_n, user.Level), strutil.foreign(user.Name));
            sys.dispatch(ChatNotification.GUILD_NOTIFY, strutil.param(DBC.text.new_guild_request_notify, who));
        }
        data.sortRequester();
        sys.dispatch(GuildNotification.REFRESH_REQUESTING_USER);
    }

    static void joinUserRemoveHandler(Data data, S_JOIN_USER_REMOVE message)
    {
        data.requesters.RemoveAll(user => message.UserIdList.Contains(user.id));
        sys.dispatch(GuildNotification.REFRESH_REQUESTING_USER);
    }

    static void guildUpdateHandler(Data data, S_GUILD_UPDATE message)
    {
        // The profile stays null while the player has no guild, and there is nothing to update.
        if (data.profile == null) return;
        data.profile.update(message);
        sys.dispatch(GuildNotification.UPDATE_PROFILE);
    }

    static void memberAddHandler(Data data, S_MEMBER_ADD message)
    {
        var member = data.addMember(message.MemberInfo);
        data.sortMembers();
        sys.dispatch(GuildNotification.ADD_MEMBER, member);
        sys.dispatch(GuildNotification.REFRESH_MEMBER);
    }

    static void memberRemoveHandler(Data data, S_MEMBER_REMOVE message)
    {
        // An unknown id removes nothing, yet both notifications go out. REMOVE_MEMBER carries the
        // id, because the member is no longer in the list.
        if (data.getMember(message.UserId) is { } member) data.members.Remove(member);
        sys.dispatch(GuildNotification.REMOVE_MEMBER, message.UserId);
        sys.dispatch(GuildNotification.REFRESH_MEMBER);
    }

    static void memberUpdateHandler(Data data, S_MEMBER_UPDATE message)
    {
        if (data.getMember(message.UserId) is not { } member) return;
        member.update(message);
        // An update may change what the order depends on, so the list is sorted before anyone is
        // told.
        data.sortMembers();
        sys.dispatch(GuildNotification.REFRESH_MEMBER);
        sys.dispatch(GuildNotification.UPDATE_MEMBER, member);
        // The battle is read after the update. A message with spectate info for a member in
        // BTL_SIEGE sends ATTACKING_UPDATE alone; one without that info sends neither.
        if (message.HasSpectateInfo && member.curBattle == BATTLE_TYPE.BTL_GUILDWAR) sys.dispatch(GwarNotification.ATTACKING_ADD);
        if (message.HasSpectateInfo && member.curBattle == BATTLE_TYPE.BTL_SIEGE) sys.dispatch(SiegeNotification.ATTACKING_UPDATE);
        if (message.HasOfficial && member.id == Runtime.user.id) sys.dispatch(GuildNotification.SELF_OFFICIAL_CHANGED);
    }

    /// <summary>With the guild goes all that belongs to it.</summary>
    static void quitNotifyHandler(Data data, S_QUIT_NOTIFY message)
    {
        // The record is emptied, not set to null, so listen still lets later news through, such as
        // a new request to join a guild.
        data.clear();
        Runtime.gwar = null;
        Runtime.siege = null;
        // GbossService ignores updates while this is null, until its own S_INIT builds a new
        // record.
        Runtime.gboss = null;
        Runtime.gquest = null;
        // Comes after all the clearing, so a window that redraws on INIT finds no guild left.
        sys.dispatch(GuildNotification.INIT);
        sys.dispatch(GuildNotification.QUIT);
        recheckMissions();
    }
}
