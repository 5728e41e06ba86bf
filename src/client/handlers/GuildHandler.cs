using commdef;
using module.service;
using runtime.guild;

namespace module.handler;

/// <summary>Passes on what players want of guilds, and brings those out of a guild's rooms who have no guild any more.</summary>
public sealed class GuildHandler : HandlerBase
{
    static readonly WINDOW_ID[] rooms = [WINDOW_ID.GUILDWAR, WINDOW_ID.SIEGE, WINDOW_ID.GUILDBOSS];

    [Inject] readonly GuildService service = null!;

    bool hasQuitInBattle;

    public override void start()
    {
        sys.listen(GuildEvent.EIDT_INTRO, onEditIntro);
        sys.listen(GuildEvent.EIDT_NOTICE, onEditNotice);
        sys.listen(GuildEvent.EIDT_JOINTYPE, onEditJoinType);
        sys.listen(GuildEvent.GET_RECOMMEND, onGetRecommendGuild);
        sys.listen(GuildEvent.JOIN, onJoin);
        sys.listen(GuildEvent.CANCEL_JOIN, onCancelJoin);
        sys.listen(GuildEvent.KICK_MEMBER, onKickMember);
        sys.listen(GuildEvent.ACCEPT_REQUEST, onAcceptRequest);
        sys.listen(GuildEvent.REJECT_REQUEST, onRejectRequest);
        sys.listen(GuildEvent.CLEAR_REQUEST, onClearRequest);
        sys.listen(GuildEvent.CREATE, onCreate);
        sys.listen(GuildEvent.APPOINT_LEADER, onAppointLeader);
        sys.listen(GuildEvent.APPOINT_VICELEADER, onAppointViceleader);
        sys.listen(GuildEvent.DEMOTE_VICELEADER, onDemoteViceleader);
        sys.listen(GuildEvent.QUIT, onQuit);
        sys.listen(GuildEvent.DISBAND, onDisband);
        sys.listen(GuildEvent.RENAME, onRename);
        sys.listen(GuildEvent.SEARCH_ID, onSearchId);
        sys.listen(GuildEvent.SEARCH_NAME, onSearchName);
        sys.listen(GuildEvent.REPLACE_LEADER, onReplaceLeader);
        sys.listen(GuildNotification.QUIT, guildQuitHandler);
        sys.listen(ViewEvent.SCENE_ACTIVE, onScene);
    }

    void onEditIntro(string text) => service.setIntro(text);
    void onEditNotice(string text) => service.setNotice(text);
    void onEditJoinType(bool autoJoin) => service.setJoinType(autoJoin);
    void onGetRecommendGuild(LANGUAGE_TYPE lang, int pageIndex) => service.getRecommendGuild(lang, pageIndex);
    void onJoin(long guildId) => service.join(guildId);
    void onCancelJoin(long guildId) => service.joinCancel(guildId);
    void onKickMember(long userId) => service.deleteMember(userId);
    void onAcceptRequest(long userId) => service.requestAccept(userId);
    void onRejectRequest(long userId) => service.requestReject(userId);
    void onClearRequest() => service.requestClear();
    void onCreate(GuildCreation data) => service.create(data);
    void onAppointLeader(long userId) => service.appointLeader(userId);
    void onAppointViceleader(long userId) => service.appointViceleader(userId);
    void onDemoteViceleader(long userId) => service.demoteViceleader(userId);
    void onQuit() => service.quit();
    void onDisband() => service.disband();
    void onSearchId(long id) => service.search(id);
    void onSearchName(string name) => service.search(name);
    void onReplaceLeader() => service.replaceLeader();

    void onRename(string name)
    {
        if ((UserHelper.checkContent(name, DBC.guildConstants.nameLength) ?? UserHelper.checkLetters(name)) is { } fault) View.open(WINDOW_ID.ALERT, fault);
        else service.rename(name);
    }

    /// <summary>After a battle the windows before it come back.</summary>
    void onScene(SCENE scene)
    {
        if (scene == SCENE.UI && hasQuitInBattle) UIClock.callLater(guildQuitHandler);
    }

    /// <summary>A battle that has begun goes on. While it loads, the rooms are parked for it already.</summary>
    void guildQuitHandler()
    {
        if (View.holdBack(guildQuitHandler)) return;
        bool isTold = hasQuitInBattle && Runtime.battle is { toldOfLostGuild: true };
        hasQuitInBattle = LevelManager.curScene != SCENE.UI || LevelManager.getBattleLevels().Count > 0;
        if (hasQuitInBattle || Runtime.guild.inGuild || !Array.Exists(rooms, View.isOpen)) return;
        View.closeAll();
        View.open(WINDOW_ID.WORLDMAP);
        View.open(WINDOW_ID.WORLDUI);
        if (!isTold) View.open(WINDOW_ID.ALERT, DBC.text.battle_not_in_guild);
    }
}
