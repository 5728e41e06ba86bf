using pb_guild;
using server.store;

namespace server.game;

/// <summary>A guild. It keeps only what is its own: who its members are is asked of <see cref="Players.about"/>.</summary>
sealed class Guild(Store store, long id) : Owner(store, id)
{
    public GuildInfo info
    {
        get => get<GuildInfo>();
        set => set(value);
    }

    /// <summary>By the number of the player or resident, with his office.</summary>
    public Records<MemberInfo> members => all<MemberInfo>();
}
