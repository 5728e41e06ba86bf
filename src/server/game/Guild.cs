using commdef;
using pb_guild;
using pb_kept;
using server.store;

namespace server.game;

/// <summary>A guild. It keeps only what is its own: who its members are is asked of <see cref="Players.about"/>.</summary>
sealed class Guild(Store store, long id) : Owner(store, id)
{
    /// <summary>The second of its founding is its number, so that none ever comes twice. Those of residents have been there since before all weeks.</summary>
    public long founded => id;

    public GuildInfo info
    {
        get => get<GuildInfo>();
        set => set(value);
    }

    /// <summary>By the number of the player or resident, with his office.</summary>
    public Records<MemberInfo> members => all<MemberInfo>();

    /// <summary>Who knocks at the door, by number, and since when.</summary>
    public Records<JoinUser> knocking => all<JoinUser>();

    public GuildDiary diary
    {
        get => get<GuildDiary>();
        set => set(value);
    }

    public bool isFull => members.count >= DBC.guildConstants.memberCount;

    /// <summary>Nobody for whoever does not belong to it.</summary>
    public GUILD_OFFICIAL? officeOf(long userId) => members.find((int)userId)?.Official;

    public long leader => members.First(static member => member.Value.Official == GUILD_OFFICIAL.GO_LEADER).Key;
    public int deputies => members.Count(static member => member.Value.Official == GUILD_OFFICIAL.GO_VICE_LEADER);

    public void appoint(long userId, GUILD_OFFICIAL office) => members.put((int)userId, MemberInfo.CreateBuilder().SetUserId(userId).SetOfficial(office).Build());
}
