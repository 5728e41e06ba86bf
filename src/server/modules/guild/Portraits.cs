using pb_guild;
using protocol;
using server.game;
using server.modules.gwar;
using server.modules.siege;
using Guild = server.game.Guild;

namespace server.modules.guild;

/// <summary>Guilds as clients see them, and what leads from one picture to the next.</summary>
sealed class Portraits(Players players, Guilds guilds)
{
    /// <summary>After so many days without him, members can do without their leader.</summary>
    const int patience = 7;

    /// <summary>As everybody may see it.</summary>
    public GuildInfo of(Guild guild) => face(guild).SetQuestPoint(Errands.of(guild).Point).Build();

    GuildInfo.Builder face(Guild guild) =>
        guild.info.ToBuilder().SetGuildwarTier(WarRanks.history(guilds, guild).Tier).SetSiegeTier(SiegeRanks.history(guilds, guild).Tier)
            .AddRangeMember(guild.members.Select(member => portrait(member.Value)).OfType<MemberInfo>());

    /// <summary>Members hear of the points with the errands, and of them only there.</summary>
    GuildInfo ofOwn(Guild guild) =>
        face(guild).SetCanReplaceLeader(canReplaceLeader(guild)).SetGuildboss(GuildBoss.CreateBuilder().AddRangeKilledBoss(Hunts.felled(guild))).Build();

    public bool canReplaceLeader(Guild guild) => players.about(guild.leader) is not { } leader || players.absence(leader) >= patience * timeutil.DAY_SECOND;

    /// <summary>Null for a player who is gone.</summary>
    MemberInfo? portrait(MemberInfo kept)
    {
        if (players.about(kept.UserId) is not { } person) return null;
        var info = kept.ToBuilder().SetName(person.name).SetLevel(person.level).SetArenaTier(person.tier).SetIsOnline(person.isHere).SetLoginTime(person.since)
            .SetRepMonsterId(person.figure);
        return info.SetSpectateInfo(person.battle).Build();
    }

    JoinUser? portrait(JoinUser kept) =>
        players.about(kept.Id) is { } person ? kept.ToBuilder().SetName(person.name).SetLevel(person.level).SetArenaTier(person.tier).Build() : null;

    /// <summary>What a player knows of guilds: his own and who knocks there, or those at whose doors he knocks himself.</summary>
    public S_INIT known(Player player)
    {
        var state = S_INIT.CreateBuilder();
        if (guilds.of(player.id) is { } own) state.SetGuildInfo(ofOwn(own)).AddRangeJoinUser(own.knocking.Select(knock => portrait(knock.Value)).OfType<JoinUser>());
        return state.AddRangeJoinGuild(guilds.wantedBy(player.id).Select(of)).Build();
    }

    /// <summary>A client that comes into a guild is told everything about it at once.</summary>
    public static IEnumerable<Message> difference(S_INIT before, S_INIT now)
    {
        if (now.HasGuildInfo && now.GuildInfo.Id != before.GuildInfo.Id) return [now];
        var doors = differenceOfDoors(before.HasGuildInfo && !now.HasGuildInfo ? [] : before.JoinGuildList, now.JoinGuildList);
        return now.HasGuildInfo ? [.. doors, .. differenceInside(before, now)] : doors;
    }

    static IEnumerable<Message> differenceInside(S_INIT before, S_INIT now)
    {
        var update = Difference.fill(S_GUILD_UPDATE.CreateBuilder(), before.GuildInfo, now.GuildInfo, nameof(GuildInfo.Id), nameof(GuildInfo.QuestPoint)).Build();
        if (!update.Equals(S_GUILD_UPDATE.DefaultInstance)) yield return update;
        foreach (var message in Difference.ofRows(before.GuildInfo.MemberList, now.GuildInfo.MemberList, static member => member.UserId,
            static member => S_MEMBER_ADD.CreateBuilder().SetMemberInfo(member).Build(), static id => S_MEMBER_REMOVE.CreateBuilder().SetUserId(id).Build(), change)) yield return message;
        var gone = before.JoinUserList.Select(static user => user.Id).Except(now.JoinUserList.Select(static user => user.Id)).ToList();
        if (gone.Count > 0) yield return S_JOIN_USER_REMOVE.CreateBuilder().AddRangeUserId(gone).Build();
        // Whoever has grown while he waits is told anew, in his old place.
        var fresh = now.JoinUserList.Except(before.JoinUserList).ToList();
        if (fresh.Count > 0) yield return S_JOIN_USER_ADD.CreateBuilder().AddRangeJoinUser(fresh).Build();
    }

    static S_MEMBER_UPDATE change(MemberInfo before, MemberInfo now)
    {
        var update = Difference.fill(S_MEMBER_UPDATE.CreateBuilder().SetUserId(now.UserId), before, now, nameof(MemberInfo.RepMonsterId));
        if (now.RepMonsterId != before.RepMonsterId) update.SetRepMonster(now.RepMonsterId);
        return update.Build();
    }

    /// <summary>They stay in their order, so all behind the first that differs are told anew.</summary>
    static IEnumerable<Message> differenceOfDoors(IReadOnlyList<GuildInfo> before, IReadOnlyList<GuildInfo> now)
    {
        int same = before.Zip(now).TakeWhile(static doors => doors.First.Equals(doors.Second)).Count();
        if (same < before.Count) yield return S_JOIN_GUILD_REMOVE.CreateBuilder().AddRangeGuildId(before.Skip(same).Select(static guild => guild.Id)).Build();
        foreach (var guild in now.Skip(same)) yield return S_JOIN_GUILD_ADD.CreateBuilder().SetGuildInfo(guild).Build();
    }
}
