using pb_guild;
using server.store;

namespace server.game;

/// <summary>All guilds, those of residents too. There is one object for each as long as the server runs.</summary>
sealed class Guilds(Store store)
{
    Dictionary<long, Guild>? known;

    public IReadOnlyCollection<Guild> all => open().Values;
    public Guild? find(long id) => open().GetValueOrDefault(id);

    /// <summary>Null for somebody without a guild.</summary>
    public Guild? of(long userId) => all.FirstOrDefault(guild => guild.members.find((int)userId) != null);

    /// <param name="info">With its number, which no guild ever had.</param>
    public Guild found(GuildInfo info)
    {
        var guild = new Guild(store, info.Id) { info = info };
        open().Add(guild.id, guild);
        store.ifUndone(() => open().Remove(guild.id));
        return guild;
    }

    Dictionary<long, Guild> open()
    {
        if (known != null) return known;
        known = store.list(static row => row.GetInt64(0), "SELECT player FROM record WHERE kind = $kind", ("$kind", typeof(GuildInfo).FullName!)).ToDictionary(static id => id, id => new Guild(store, id));
        if (known.Count == 0) store.change(foundThoseOfResidents);
        return known;
    }

    /// <summary>Once. From then on they are guilds like others, and players may lead them.</summary>
    void foundThoseOfResidents()
    {
        foreach (var row in DBC.residentGuilds.Values)
        {
            var guild = found(GuildInfo.CreateBuilder().SetId(row.id).SetName(row.name).SetIntroduction(row.introduction).SetIsAutoJoin(row.isAutoJoin).Build());
            foreach (var resident in DBC.residents.Values.Where(resident => resident.guild == row.id))
                guild.members.put(resident.id, MemberInfo.CreateBuilder().SetUserId(resident.id).SetOfficial(resident.office).Build());
        }
        store.ifUndone(() => known = null);
    }
}
