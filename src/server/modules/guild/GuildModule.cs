/*
 * Answers players who look for, found, join, leave or close a guild, and lets residents act as
 * leaders and newcomers. Handlers check their rules first and throw Refused with a code before
 * they change anything; their answers say little more than that it worked. What has changed in the
 * guild is told by follow, which compares the portrait a client knows with the present one.
 * Requests to join wait in the knocking list of the guild until they are cancelled or answered,
 * for guilds of residents by tick.
 */
using commdef;
using pb_guild;
using protocol;
using server.game;
using Doors = pb_guild.S_JOIN.Types.ERROR_CODE;
using Founding = pb_guild.S_MAKE_GUILD.Types.ERROR_CODE;
using Guild = server.game.Guild;

namespace server.modules.guild;

/// <summary>Guilds: who founds them, who comes and who goes.</summary>
sealed class GuildModule(Players players, Guilds guilds) : IServerModule
{
    const int guildsOnPage = 8;

    /// <summary>After so many seconds residents open their door.</summary>
    const int thinking = 20;

    readonly Portraits portraits = new(players, guilds);

    /// <summary>All features of a guild, as they are for somebody who has none.</summary>
    static readonly Message[] without = [pb_guildwar.S_INIT.DefaultInstance, pb_siege.S_INIT.DefaultInstance, pb_guildboss.S_INIT.DefaultInstance,
        pb_guildquest.S_INIT.DefaultInstance];

    public void register(Router router)
    {
        router.on<C_SEARCH_BY_NAME>(search);
        router.on<C_SEARCH_BY_ID>((_, asked) => S_SEARCH_BY_ID.CreateBuilder()
            .SetGuildInfo(portraits.of(guilds.find(asked.GuildId) ?? throw new Refused(S_SEARCH_BY_ID.Types.ERROR_CODE.GUILD_NOT_EXISTS))).Build());
        router.on<C_GET_RECOMMEND_GUILD>(recommend);
        router.on<C_MAKE_GUILD>(found);
        router.on<C_JOIN>(join);
        router.on<C_JOIN_CANCEL>(cancel);
        router.on<C_QUIT>(quit);
        router.on<C_DISBAND>(close);
    }

    public void arrive(Player player)
    {
        // Some have left when monsters went on standing guard.
        if (guilds.of(player.id) == null) Departure.relieve(player);
    }

    public IEnumerable<Message> initial(Player player)
    {
        yield return portraits.known(player);
    }

    /// <summary>
    /// With the guild the client throws away all that belongs to it. Its features follow this one: they see that their client knows
    /// of no guild, and tell what they have to tell of the new one.
    /// </summary>
    public void follow(Player player)
    {
        player.follow(portraits.known(player), (before, now) =>
        {
            // True for a change from one guild to another as well as for leaving without a new
            // one. Somebody who had none before and joins one does not count as leaving, since
            // HasGuildInfo was false.
            bool leaves = before.HasGuildInfo && before.GuildInfo.Id != now.GuildInfo.Id;
            if (leaves) foreach (var state in without) player.knows(state);
            var members = now.GuildInfo.MemberList.Select(static member => member.UserId);
            // Compared as sets, so that a mere change of order among the members does not have the
            // siege told anew.
            bool sameMembers = before.GuildInfo.MemberList.Select(static member => member.UserId).ToHashSet().SetEquals(members);
            // The client counts who may go to a siege only when the siege is told as a whole.
            if (!sameMembers) player.knows(pb_siege.S_INIT.DefaultInstance);
            // The order matters: first the notice at which the client drops its guild, then the
            // empty features, and only then what is new. Were the difference sent first, the
            // notice would wipe it out again.
            return [.. leaves ? without.Prepend(S_QUIT_NOTIFY.DefaultInstance) : [], .. Portraits.difference(before, now)];
        });
    }

    /// <summary>The shortest name that has these letters in it is the one that was meant.</summary>
    S_SEARCH_BY_NAME search(Player player, C_SEARCH_BY_NAME asked)
    {
        string name = asked.GuildName.Trim();
        // Every name contains the empty text, so without this check a blank search would find the
        // guild with the shortest name of all.
        if (name.Length == 0) throw new Refused(S_SEARCH_BY_NAME.Types.ERROR_CODE.EMPTY_NAME);
        // Between names of equal length the lower id wins, so the same search gives the same
        // guild. MinBy returns null when nothing matches, which is refused below.
        var found = guilds.all.Where(guild => guild.info.Name.Contains(name, StringComparison.OrdinalIgnoreCase))
            .MinBy(static guild => (guild.info.Name.Length, guild.id));
        return S_SEARCH_BY_NAME.CreateBuilder().SetGuildInfo(portraits.of(found ?? throw new Refused(S_SEARCH_BY_NAME.Types.ERROR_CODE.GUILD_NOT_EXISTS))).Build();
    }

    /// <summary>Those with room come first. A guild that has not said which language it speaks speaks all.</summary>
    S_GET_RECOMMEND_GUILD recommend(Player player, C_GET_RECOMMEND_GUILD asked)
    {
        // False sorts before true, so full guilds are still listed, but last. The order by name
        // keeps the pages from overlapping between two requests.
        List<Guild> all = [.. guilds.all.Where(guild => asked.Language == LANGUAGE_TYPE.LANG_NONE || guild.info.Language == LANGUAGE_TYPE.LANG_NONE
            || guild.info.Language == asked.Language)
            .OrderBy(static guild => guild.isFull).ThenBy(static guild => guild.info.Name, StringComparer.OrdinalIgnoreCase)];
        var page = all.Skip(Math.Max(0, asked.PageIndex) * guildsOnPage).Take(guildsOnPage);
        // Rounds up: 17 guilds make (17 + 7) / 8 = 3 pages, 16 make 2, and none make 0.
        return S_GET_RECOMMEND_GUILD.CreateBuilder().SetPageIndex(asked.PageIndex).SetPageTotal((all.Count + guildsOnPage - 1) / guildsOnPage)
            .AddRangeRecommendGuild(page.Select(guild => RecommendGuild.CreateBuilder().SetInfo(portraits.of(guild)).Build())).Build();
    }

    S_MAKE_GUILD found(Player player, C_MAKE_GUILD asked)
    {
        var (rules, introduction) = (DBC.guildConstants, asked.Introduction.Trim());
        if (player.user.Gold < rules.createCostGold) throw new Refused(Founding.NOT_ENOUGH_GOLD);
        if (player.user.Level < rules.createUserLevel) throw new Refused(Founding.USER_LEVEL_LIMIT);
        if (guilds.of(player.id) != null) throw new Refused(Founding.IN_GUILD_ALREADY);
        string name = GuildTexts.name(asked.Name, guilds);
        if (strutil.getCharLength(introduction) > rules.introLength) throw new Refused(Founding.INTRODUCTION_TOO_LONG);
        if (strutil.getCharLength(introduction) < GuildTexts.shortest || strutil.is_sensitive(introduction)) throw new Refused(Founding.INTRODUCTION_IS_INVALID);
        // The pattern always fills end, and matches only if there is a wait left. The refusal then
        // carries the time at which it ends.
        if (cooldown(player) is var end and > 0) throw new Refused(S_MAKE_GUILD.CreateBuilder().SetResult(Founding.QUIT_COOLDOWN).SetCooldownUtc(end).Build());
        // Paid only after the last check, so that whoever is refused keeps his gold.
        player.pay(gold: rules.createCostGold);
        // The founder is entered as leader directly and not through admit below, so no note of a
        // new member is written here.
        guilds.admit(guilds.found(GuildInfo.CreateBuilder().SetName(name).SetIntroduction(introduction).SetIsAutoJoin(asked.IsAutoJoin)
            .SetLanguage(asked.Language)), player.id, GUILD_OFFICIAL.GO_LEADER);
        return S_MAKE_GUILD.DefaultInstance;
    }

    /// <summary>Until when somebody who has left a guild has to do without one; 0 for those who need not wait.</summary>
    static long cooldown(Player player) => player.get<S_JOIN>().CooldownUtc is var end && end > Now.seconds ? end : 0;

    S_JOIN join(Player player, C_JOIN asked)
    {
        var guild = guilds.find(asked.GuildId) ?? throw new Refused(Doors.NO_GUILD);
        // Only guilds that decide for themselves count against the limit; one that admits at once
        // can be joined however many requests are waiting.
        if (!guild.info.IsAutoJoin && guilds.wantedBy(player.id).Count() >= DBC.guildConstants.joinRequestCount) throw new Refused(Doors.REQUEST_COUNT_LIMIT);
        if (guild.knocking.find((int)player.id) != null) throw new Refused(Doors.DUPLICATED_JOIN);
        if (guilds.of(player.id) != null) throw new Refused(Doors.IN_GUILD_ALREADY);
        if (guild.isFull) throw new Refused(Doors.GUILD_MAX_MEMBER);
        if (cooldown(player) is var end and > 0) throw new Refused(S_JOIN.CreateBuilder().SetResult(Doors.QUIT_COOLDOWN).SetCooldownUtc(end).Build());
        if (guild.info.IsAutoJoin) admit(guild, player.id);
        else knock(guild, player.id);
        // The same answer whether he is in already or has only knocked.
        return S_JOIN.DefaultInstance;
    }

    /// <summary>
    /// Kept under the id of the user, so there is one request for each user and guild. The time is
    /// what tick measures the leader's thinking from.
    /// </summary>
    static void knock(Guild guild, long userId) => guild.knocking.put((int)userId, JoinUser.CreateBuilder().SetId(userId).SetRequestTime(Now.seconds).Build());

    /// <summary>
    /// The user has to be one whom players can tell about, because the name for the note is taken
    /// without a check for null.
    /// </summary>
    void admit(Guild guild, long userId)
    {
        guilds.admit(guild, userId);
        GuildRoomModule.note(guild, pb_chat.GUILD_EVENT.GE_MEMBER_JOIN, players.about(userId)!.name);
    }

    /// <summary>
    /// An unknown guild gives null and a missing request gives false; both are refused with the
    /// same code.
    /// </summary>
    S_JOIN_CANCEL cancel(Player player, C_JOIN_CANCEL asked) =>
        guilds.find(asked.GuildId)?.knocking.remove((int)player.id) == true ? S_JOIN_CANCEL.DefaultInstance
            : throw new Refused(S_JOIN_CANCEL.Types.ERROR_CODE.NOT_IN_JOIN_LIST);

    S_QUIT quit(Player player, C_QUIT asked)
    {
        var guild = guilds.of(player.id) ?? throw new Refused(S_QUIT.Types.ERROR_CODE.NOT_IN_GUILD);
        if (guild.leader == player.id) throw new Refused(S_QUIT.Types.ERROR_CODE.IS_LEADER);
        Departure.leave(players, guild, player.id);
        // The wait is kept in the player's own S_JOIN, where cooldown reads it for joining and
        // founding alike. Players below the level can go on to another guild at once.
        if (player.user.Level >= DBC.guildConstants.quitCooldownLevel)
            player.set(S_JOIN.CreateBuilder().SetCooldownUtc(Now.seconds + DBC.guildConstants.quitCooldownHours * timeutil.HOUR_SECOND).Build());
        return S_QUIT.DefaultInstance;
    }

    S_DISBAND close(Player player, C_DISBAND asked)
    {
        var guild = guilds.of(player.id) ?? throw new Refused(S_DISBAND.Types.ERROR_CODE.NOT_IN_GUILD);
        // Also refuses a leader who still has members, with the same code as for somebody who is
        // no leader.
        if (guild.leader != player.id || guild.members.count > 1) throw new Refused(S_DISBAND.Types.ERROR_CODE.ONLY_LEADER);
        // Has to come before the departure: the chests of the week go only to somebody who is
        // still a member, and the guild must still be found among the others.
        Errands.close(player, guilds, guild);
        Departure.leave(players, guild, player.id);
        guilds.close(guild);
        return S_DISBAND.DefaultInstance;
    }

    public void tick(Player player)
    {
        // Copied first, because admitting can change the list that is being walked. The request is
        // looked up again for each guild, so one that has gone in the meantime is not answered.
        // One made at second 100 is answered from second 120 on.
        foreach (var guild in guilds.wantedBy(player.id).ToList())
            if (!guild.isFull && Residents.find(guild.leader) is { daysAway: 0 } && guild.knocking.find((int)player.id) is { } knock
                && knock.RequestTime + thinking <= Now.seconds)
            {
                players.call(guild.leader);
                admit(guild, player.id);
            }
        // Visitors come only to guilds not led by a resident, and only while a member with an
        // office is there.
        if (guilds.of(player.id) is { } own && own.officeOf(player.id) > GUILD_OFFICIAL.GO_NONE && Residents.find(own.leader) == null) invite(own);
    }

    const int secondsBetweenVisits = 120, enough = 10;

    /// <summary>So that a new guild does not stay empty, residents without one find their way to it while somebody is there to welcome them.</summary>
    void invite(Guild guild)
    {
        // Requests count like members: 7 members and 3 who knock make 10, and nobody else is sent.
        if (guild.members.count + guild.knocking.count >= enough || Now.seconds < guild.diary.VisitedUtc + secondsBetweenVisits) return;
        bool isFirst = guild.diary.VisitedUtc == 0;
        // Noted before anybody is looked for, so that a search that finds no one also waits for
        // the next turn. The very first call only starts the clock.
        guild.diary = guild.diary.ToBuilder().SetVisitedUtc(Now.seconds).Build();
        if (isFirst) return;
        var homeless = DBC.residents.Values.Where(resident => resident.daysAway == 0 && guilds.of(resident.id) == null
            && guild.knocking.find(resident.id) == null).ToList();
        if (homeless.Count == 0) return;
        // The time picks the visitor, so no state is needed: at second 1200 with 4 homeless, 1200
        // / 120 % 4 = 2 takes the third. The check above keeps the divisor from being 0.
        int visitor = homeless[(int)(Now.seconds / secondsBetweenVisits % homeless.Count)].id;
        players.call(visitor);
        if (guild.info.IsAutoJoin) admit(guild, visitor);
        else knock(guild, visitor);
    }

    /// <summary>Whoever begins anew knocks nowhere.</summary>
    public void leave(Player player)
    {
        // Requests of players who merely go away stay where they are.
        if (!player.isDeleted) return;
        foreach (var guild in guilds.wantedBy(player.id).ToList()) guild.knocking.remove((int)player.id);
    }
}
