/*
 * Sends the player's guild requests and judges the answers. A public method builds one message and
 * returns at once; the answer comes later to the handler registered in listenToAnswers, which
 * start calls. The handlers check the result and then, where needed, open or close a window or
 * dispatch a notification. Except for the recommended guilds they leave the record in
 * Runtime.guild alone: profile, members and requests change when separate news reach the handlers
 * that start registers with listen.
 */
using commdef;
using op;
using pb_guild;
using runtime.guild;

namespace module.service;

/// <summary>What the player asks of a guild. Who may do what is up to the server.</summary>
public sealed partial class GuildService
{
    void listenToAnswers()
    {
        recv<S_SEARCH_BY_NAME>(searchByNameHandler);
        recv<S_SEARCH_BY_ID>(searchByIdHandler);
        recv<S_GET_RECOMMEND_GUILD>(getRecommentGuildHandler);
        recv<S_MAKE_GUILD>(makeGuildHandler);
        recv<S_SET_INTRODUCTION>(setIntroductionHandler);
        recv<S_SET_NOTICE>(setNoticeHandler);
        recv<S_SET_NAME>(setNameHandler);
        recv<S_JOIN_SETTING>(joinSettingHandler);
        recv<S_JOIN>(joinHandler);
        recv<S_JOIN_CANCEL>(joinCancelHandler);
        recv<S_JOIN_AGREE>(joinAgreeHandler);
        recv<S_JOIN_REFUSE>(joinRefuseHandler);
        recv<S_JOIN_REFUSE_ALL>(joinRefuseAllHandler);
        recv<S_DELETE_MEMBER>(deleteMemberHandler);
        recv<S_APPOINT_LEADER>(appintLeaderHandler);
        recv<S_APPOINT_VICE_LEADER>(appointViceLeaderHandler);
        recv<S_DEMOTE_VICE_LEADER>(demoteViceLeaderHandler);
        recv<S_DISBAND>(disandHandler);
        recv<S_QUIT>(quitHandler);
        recv<S_LEADER_REPLACE>(leaderReplaceHandler);
    }

    /// <summary>
    /// The type of the argument picks the search: "123" is looked up as a name, the number 123 as
    /// an id.
    /// </summary>
    public void search(string name) => send(OPCODE.GUILD_C_SEARCH_BY_NAME, C_SEARCH_BY_NAME.CreateBuilder().SetGuildName(name).Build());
    public void search(long id) => send(OPCODE.GUILD_C_SEARCH_BY_ID, C_SEARCH_BY_ID.CreateBuilder().SetGuildId(id).Build());
    public void getRecommendGuild(LANGUAGE_TYPE lang, int pageIndex) =>
        send(OPCODE.GUILD_C_GET_RECOMMEND_GUILD, C_GET_RECOMMEND_GUILD.CreateBuilder().SetPageIndex(pageIndex).SetLanguage(lang).Build());
    public void create(GuildCreation data) => send(OPCODE.GUILD_C_MAKE_GUILD,
        C_MAKE_GUILD.CreateBuilder().SetName(data.name).SetIntroduction(data.introduction).SetIsAutoJoin(data.isAutoJoin).SetLanguage(data.languageType).Build());

    public void setIntro(string text) => send(OPCODE.GUILD_C_SET_INTRODUCTION, C_SET_INTRODUCTION.CreateBuilder().SetIntroduction(text).Build());
    public void setNotice(string text) => send(OPCODE.GUILD_C_SET_NOTICE, C_SET_NOTICE.CreateBuilder().SetNotice(text).Build());
    public void setJoinType(bool autoJoin) => send(OPCODE.GUILD_C_JOIN_SETTING, C_JOIN_SETTING.CreateBuilder().SetIsAutoJoin(autoJoin).Build());
    public void rename(string newName) => send(OPCODE.GUILD_C_SET_NAME, C_SET_NAME.CreateBuilder().SetNewName(newName).Build());

    public void join(long guildId) => send(OPCODE.GUILD_C_JOIN, C_JOIN.CreateBuilder().SetGuildId(guildId).Build());
    public void joinCancel(long guildId) => send(OPCODE.GUILD_C_JOIN_CANCEL, C_JOIN_CANCEL.CreateBuilder().SetGuildId(guildId).Build());
    public void requestAccept(long userId) => send(OPCODE.GUILD_C_JOIN_AGREE, C_JOIN_AGREE.CreateBuilder().SetUserId(userId).Build());
    public void requestReject(long userId) => send(OPCODE.GUILD_C_JOIN_REFUSE, C_JOIN_REFUSE.CreateBuilder().SetUserId(userId).Build());
    /// <summary>
    /// There is nothing to fill in, so the shared empty message is sent; the same goes for
    /// replaceLeader, disband and quit.
    /// </summary>
    public void requestClear() => send(OPCODE.GUILD_C_JOIN_REFUSE_ALL, C_JOIN_REFUSE_ALL.DefaultInstance);

    public void deleteMember(long userId) => send(OPCODE.GUILD_C_DELETE_MEMBER, C_DELETE_MEMBER.CreateBuilder().SetUserId(userId).Build());
    public void appointLeader(long userId) => send(OPCODE.GUILD_C_APPOINT_LEADER, C_APPOINT_LEADER.CreateBuilder().SetUserId(userId).Build());
    public void appointViceleader(long userId) => send(OPCODE.GUILD_C_APPOINT_VICE_LEADER, C_APPOINT_VICE_LEADER.CreateBuilder().SetUserId(userId).Build());
    public void demoteViceleader(long userId) => send(OPCODE.GUILD_C_DEMOTE_VICE_LEADER, C_DEMOTE_VICE_LEADER.CreateBuilder().SetUserId(userId).Build());
    /// <summary>
    /// Names no user, unlike appointLeader, which says who is to lead.
    /// </summary>
    public void replaceLeader() => send(OPCODE.GUILD_C_LEADER_REPLACE, C_LEADER_REPLACE.DefaultInstance);
    public void disband() => send(OPCODE.GUILD_C_DISBAND, C_DISBAND.DefaultInstance);
    public void quit() => send(OPCODE.GUILD_C_QUIT, C_QUIT.DefaultInstance);

    /// <summary>A search that finds nothing has not succeeded, whatever its result says.</summary>
    void searchByNameHandler(S_SEARCH_BY_NAME message)
    {
        if (!succeededOrAlert(message, message.Result)) return;
        // A good result can come without a guild. The text is then taken from the code for a guild
        // that does not exist, as if the server had refused.
        if (message.HasGuildInfo) show(message.GuildInfo);
        else View.open(WINDOW_ID.ALERT, getReason(message, S_SEARCH_BY_NAME.Types.ERROR_CODE.GUILD_NOT_EXISTS));
    }

    /// <summary>
    /// Differs from the search by name in how it speaks: failures go through succeeded and a
    /// prompt, not through an alert window.
    /// </summary>
    void searchByIdHandler(S_SEARCH_BY_ID message)
    {
        if (!succeeded(message, message.Result)) return;
        if (message.HasGuildInfo) show(message.GuildInfo);
        else View.prompt(getReason(message, S_SEARCH_BY_ID.Types.ERROR_CODE.GUILD_NOT_EXISTS));
    }

    static void show(GuildInfo guild) => View.open(WINDOW_ID.GUILDINFO, new GuildProfile(guild));

    void getRecommentGuildHandler(S_GET_RECOMMEND_GUILD message)
    {
        // Without a record there is nowhere to keep the list, and the answer is dropped.
        if (Runtime.guild is not { } data) return;
        // Each answer replaces the list, so it holds one page and not the pages seen before. The
        // page count is set before the notification, so a listener finds both.
        data.recommendGulids = [.. message.RecommendGuildList.Select(static guild => new GuildRecommend { profile = new(guild.Info), megaphoneContent = guild.MegaphoneContent })];
        data.recommendPageCount = message.PageTotal;
        sys.dispatch(GuildNotification.RECOMMEND_RESULT);
    }

    void makeGuildHandler(S_MAKE_GUILD message)
    {
        // The cooldown is taken out first because its text needs the time left, which the general
        // alert is not given. INIT goes out only on success, and no guild is stored here.
        if (message.Result == S_MAKE_GUILD.Types.ERROR_CODE.QUIT_COOLDOWN) alertCooldown(message.CooldownUtc);
        else if (succeededOrAlert(message, message.Result)) sys.dispatch(GuildNotification.INIT);
    }

    void joinHandler(S_JOIN message)
    {
        // Success needs no further step: joinGuildAddHandler adds the guild to those asked when
        // its news arrive.
        if (message.Result == S_JOIN.Types.ERROR_CODE.QUIT_COOLDOWN) alertCooldown(message.CooldownUtc);
        else succeededOrAlert(message, message.Result);
    }

    /// <summary>
    /// The server sends the moment at which the cooldown ends, and the player is told how long that
    /// is from now: an end 90000 seconds away is passed on as 90000 seconds, not as a date.
    /// </summary>
    static void alertCooldown(long utc) =>
        View.open(WINDOW_ID.ALERT, strutil.param(DBC.text.guild_join_cooldown_limit, timeutil.D_H_M(Runtime.time.until(utc).remainSecond)));

    void deleteMemberHandler(S_DELETE_MEMBER message)
    {
        // The daily limit has its own text with the number in it. This branch skips endEditing, so
        // MEMBER_MODIFIED is not sent.
        if (message.Result == S_DELETE_MEMBER.Types.ERROR_CODE.COUNT_LIMIT)
            View.open(WINDOW_ID.ALERT, strutil.param(DBC.text.guild_delete_member_limit, DBC.guildConstants.deleteMemberLimitDaily));
        else endEditing(succeededOrAlert(message, message.Result));
    }

    /// <summary>
    /// From here to joinRefuseAllHandler the outcome is dropped: a failure is alerted, and a
    /// success shows when the changed guild or the removed request is sent as news.
    /// </summary>
    static void setIntroductionHandler(S_SET_INTRODUCTION message) => succeededOrAlert(message, message.Result);
    static void setNoticeHandler(S_SET_NOTICE message) => succeededOrAlert(message, message.Result);
    static void setNameHandler(S_SET_NAME message) => succeededOrAlert(message, message.Result);
    static void joinSettingHandler(S_JOIN_SETTING message) => succeededOrAlert(message, message.Result);
    static void joinCancelHandler(S_JOIN_CANCEL message) => succeededOrAlert(message, message.Result);
    static void joinAgreeHandler(S_JOIN_AGREE message) => succeededOrAlert(message, message.Result);
    static void joinRefuseHandler(S_JOIN_REFUSE message) => succeededOrAlert(message, message.Result);
    static void joinRefuseAllHandler(S_JOIN_REFUSE_ALL message) => succeededOrAlert(message, message.Result);
    /// <summary>
    /// Passes the outcome straight on, so the notification follows a success only. The new rank
    /// itself comes to memberUpdateHandler.
    /// </summary>
    static void appintLeaderHandler(S_APPOINT_LEADER message) => endEditing(succeededOrAlert(message, message.Result));
    static void appointViceLeaderHandler(S_APPOINT_VICE_LEADER message) => endEditing(succeededOrAlert(message, message.Result));
    static void demoteViceLeaderHandler(S_DEMOTE_VICE_LEADER message) => endEditing(succeededOrAlert(message, message.Result));
    /// <summary>
    /// Closes the window alone; the record is emptied by quitNotifyHandler when the server says
    /// that the guild is left.
    /// </summary>
    static void disandHandler(S_DISBAND message) => closeSettings(succeededOrAlert(message, message.Result));
    static void quitHandler(S_QUIT message) => closeSettings(succeededOrAlert(message, message.Result));
    /// <summary>
    /// Uses succeeded and not succeededOrAlert, and sends no MEMBER_MODIFIED as the other changes
    /// of rank do.
    /// </summary>
    static void leaderReplaceHandler(S_LEADER_REPLACE message) => succeeded(message, message.Result);

    /// <summary>
    /// Does nothing on failure, so an editing window gets no signal that the change went through.
    /// </summary>
    static void endEditing(bool done)
    {
        if (done) sys.dispatch(GuildNotification.MEMBER_MODIFIED);
    }

    static void closeSettings(bool done)
    {
        if (done) View.close(WINDOW_ID.GUILD_SETTING);
    }
}
