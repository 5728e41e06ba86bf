using commdef;
using pb_chat;
using pb_guild;
using server.game;
using server.modules.siege;
using Guild = server.game.Guild;

namespace server.modules.guild;

/// <summary>What members with an office can do for their guild.</summary>
sealed class OfficeModule(Players players, Guilds guilds) : IServerModule
{
    const int farewellText = 7;

    readonly Portraits portraits = new(players, guilds);

    public void register(Router router)
    {
        router.on<C_JOIN_AGREE>(welcome);
        router.on<C_JOIN_REFUSE>(refuse);
        router.on<C_JOIN_REFUSE_ALL>(refuseAll);
        router.on<C_DELETE_MEMBER>(sendAway);
        router.on<C_APPOINT_LEADER>(handOver);
        router.on<C_APPOINT_VICE_LEADER>(promote);
        router.on<C_DEMOTE_VICE_LEADER>(demote);
        router.on<C_LEADER_REPLACE>(takeOver);
        router.on<C_SET_INTRODUCTION>(introduce);
        router.on<C_SET_NOTICE>(write);
        router.on<C_JOIN_SETTING>(openDoor);
        router.on<C_SET_NAME>(rename);
    }

    /// <summary>The guild in which a player may do this. The reasons have the same names in all answers.</summary>
    Guild mine(Player player, GUILD_OFFICIAL least)
    {
        var guild = guilds.of(player.id) ?? throw new Refused(S_SET_NOTICE.Types.ERROR_CODE.NOT_IN_GUILD);
        return guild.officeOf(player.id) >= least ? guild : throw new Refused(S_SET_NOTICE.Types.ERROR_CODE.OFFICIAL_LIMIT);
    }

    Guild ledBy(Player player) => mine(player, GUILD_OFFICIAL.GO_LEADER);
    Guild ranBy(Player player) => mine(player, GUILD_OFFICIAL.GO_VICE_LEADER);

    string nameOf(long userId) => players.about(userId)?.name ?? "";

    S_JOIN_AGREE welcome(Player player, C_JOIN_AGREE asked)
    {
        var guild = ranBy(player);
        if (guilds.of(asked.UserId) is { } joined && joined != guild) throw new Refused(S_JOIN_AGREE.Types.ERROR_CODE.TARGET_JOINED_ANOTHER_GUILD);
        // Another officer was faster, or he has changed his mind.
        if (guild.knocking.find((int)asked.UserId) == null) return S_JOIN_AGREE.DefaultInstance;
        if (guild.isFull) throw new Refused(S_JOIN_AGREE.Types.ERROR_CODE.MEMBER_IS_FULL);
        guilds.admit(guild, asked.UserId);
        GuildRoomModule.note(guild, GUILD_EVENT.GE_MEMBER_JOIN, nameOf(asked.UserId));
        return S_JOIN_AGREE.DefaultInstance;
    }

    S_JOIN_REFUSE refuse(Player player, C_JOIN_REFUSE asked)
    {
        ranBy(player).knocking.remove((int)asked.UserId);
        return S_JOIN_REFUSE.DefaultInstance;
    }

    S_JOIN_REFUSE_ALL refuseAll(Player player, C_JOIN_REFUSE_ALL asked)
    {
        var knocking = ranBy(player).knocking;
        foreach (int id in knocking.Select(static knock => knock.Key).ToList()) knocking.remove(id);
        return S_JOIN_REFUSE_ALL.DefaultInstance;
    }

    S_DELETE_MEMBER sendAway(Player player, C_DELETE_MEMBER asked)
    {
        if (asked.UserId == player.id) throw new Refused(S_DELETE_MEMBER.Types.ERROR_CODE.CANT_BE_SELF);
        var guild = ranBy(player);
        if (guild.officeOf(asked.UserId) is not { } office) throw new Refused(S_DELETE_MEMBER.Types.ERROR_CODE.MEMBER_NOT_EXISTS);
        if (office != GUILD_OFFICIAL.GO_NONE) throw new Refused(S_DELETE_MEMBER.Types.ERROR_CODE.CANT_DELETE_OFFICIAL);
        int today = guild.diary.Day == Now.day ? guild.diary.SentAway : 0;
        if (today >= DBC.guildConstants.deleteMemberLimitDaily) throw new Refused(S_DELETE_MEMBER.Types.ERROR_CODE.COUNT_LIMIT);
        guild.diary = guild.diary.ToBuilder().SetDay(Now.day).SetSentAway(today + 1).Build();
        Departure.leave(players, guild, asked.UserId);
        if (players.open(asked.UserId) is { } gone) MailModule.write(gone, farewellText);
        return S_DELETE_MEMBER.DefaultInstance;
    }

    S_APPOINT_LEADER handOver(Player player, C_APPOINT_LEADER asked)
    {
        if (asked.UserId == player.id) throw new Refused(S_APPOINT_LEADER.Types.ERROR_CODE.CANT_BE_SELF);
        var guild = ledBy(player);
        if (guild.officeOf(asked.UserId) == null) throw new Refused(S_APPOINT_LEADER.Types.ERROR_CODE.MEMBER_NOT_EXISTS);
        lead(guild, asked.UserId);
        if (guild.deputies < DBC.guildConstants.viceleaderCount) guild.appoint(player.id, GUILD_OFFICIAL.GO_VICE_LEADER);
        return S_APPOINT_LEADER.DefaultInstance;
    }

    void lead(Guild guild, long userId)
    {
        SiegeRanks.keepScore(guild, () =>
        {
            guild.appoint(guild.leader, GUILD_OFFICIAL.GO_NONE);
            guild.appoint(userId, GUILD_OFFICIAL.GO_LEADER);
        });
        GuildRoomModule.note(guild, GUILD_EVENT.GE_APPOINT_LEADER, nameOf(userId));
    }

    S_APPOINT_VICE_LEADER promote(Player player, C_APPOINT_VICE_LEADER asked)
    {
        if (asked.UserId == player.id) throw new Refused(S_APPOINT_VICE_LEADER.Types.ERROR_CODE.CANT_BE_SELF);
        var guild = ledBy(player);
        if (guild.officeOf(asked.UserId) is not { } office) throw new Refused(S_APPOINT_VICE_LEADER.Types.ERROR_CODE.TARGET_NOT_EXISTS);
        if (office != GUILD_OFFICIAL.GO_NONE) throw new Refused(S_APPOINT_VICE_LEADER.Types.ERROR_CODE.IS_VICE_LEADER_ALREADY);
        if (guild.deputies >= DBC.guildConstants.viceleaderCount) throw new Refused(S_APPOINT_VICE_LEADER.Types.ERROR_CODE.COUNT_LIMIT);
        guild.appoint(asked.UserId, GUILD_OFFICIAL.GO_VICE_LEADER);
        GuildRoomModule.note(guild, GUILD_EVENT.GE_APPOINT_VICE_LEADER, nameOf(asked.UserId));
        return S_APPOINT_VICE_LEADER.DefaultInstance;
    }

    S_DEMOTE_VICE_LEADER demote(Player player, C_DEMOTE_VICE_LEADER asked)
    {
        if (asked.UserId == player.id) throw new Refused(S_DEMOTE_VICE_LEADER.Types.ERROR_CODE.CANT_BE_SELF);
        var guild = ledBy(player);
        if (guild.officeOf(asked.UserId) is not { } office) throw new Refused(S_DEMOTE_VICE_LEADER.Types.ERROR_CODE.MEMBER_NOT_EXISTS);
        if (office != GUILD_OFFICIAL.GO_VICE_LEADER) throw new Refused(S_DEMOTE_VICE_LEADER.Types.ERROR_CODE.NOT_VICE_LEADER);
        guild.appoint(asked.UserId, GUILD_OFFICIAL.GO_NONE);
        return S_DEMOTE_VICE_LEADER.DefaultInstance;
    }

    /// <summary>Any member may do this for a guild that was left alone.</summary>
    S_LEADER_REPLACE takeOver(Player player, C_LEADER_REPLACE asked)
    {
        var guild = mine(player, GUILD_OFFICIAL.GO_NONE);
        if (!portraits.canReplaceLeader(guild)) throw new Refused(S_LEADER_REPLACE.Types.ERROR_CODE.GUILD_LEADER_IS_ACTIVE);
        lead(guild, player.id);
        return S_LEADER_REPLACE.DefaultInstance;
    }

    S_SET_INTRODUCTION introduce(Player player, C_SET_INTRODUCTION asked)
    {
        var guild = ranBy(player);
        string text = asked.Introduction.Trim();
        check(text, DBC.guildConstants.introLength, GuildTexts.shortest);
        guild.info = guild.info.ToBuilder().SetIntroduction(text).Build();
        return S_SET_INTRODUCTION.DefaultInstance;
    }

    S_SET_NOTICE write(Player player, C_SET_NOTICE asked)
    {
        var guild = ranBy(player);
        string text = asked.Notice.Trim();
        check(text, DBC.guildConstants.noticeLength, 0);
        guild.info = guild.info.ToBuilder().SetNotice(text).Build();
        return S_SET_NOTICE.DefaultInstance;
    }

    static void check(string text, int most, int least)
    {
        int length = strutil.getCharLength(text);
        if (length > most) throw new Refused(S_SET_NOTICE.Types.ERROR_CODE.CONTENT_TOO_LONG);
        if (length < least || strutil.is_sensitive(text)) throw new Refused(S_SET_NOTICE.Types.ERROR_CODE.CONTENT_IS_INVALID);
    }

    S_JOIN_SETTING openDoor(Player player, C_JOIN_SETTING asked)
    {
        var guild = ranBy(player);
        guild.info = guild.info.ToBuilder().SetIsAutoJoin(asked.IsAutoJoin).Build();
        return S_JOIN_SETTING.DefaultInstance;
    }

    S_SET_NAME rename(Player player, C_SET_NAME asked)
    {
        var guild = ledBy(player);
        if (player.user.GuildRenamer < 1) throw new Refused(S_SET_NAME.Types.ERROR_CODE.HAS_NO_RENAME_CARD);
        guild.info = guild.info.ToBuilder().SetName(GuildTexts.name(asked.NewName, guilds, guild)).Build();
        player.change(user => user.GuildRenamer--);
        return S_SET_NAME.DefaultInstance;
    }
}
