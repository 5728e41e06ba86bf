using commdef;
using pb_guild;
using server.store;

namespace server.game;

/// <summary>All guilds, those of residents too. There is one object for each as long as the server runs.</summary>
sealed class Guilds(Store store)
{
    Dictionary<long, Guild>? known;

    public IReadOnlyCollection<Guild> all => open().Values;
    public Guild? find(long id) => open().GetValueOrDefault(id);

    /// <summary>Letters of either case make the same name.</summary>
    public Guild? find(string name) => all.FirstOrDefault(guild => guild.info.Name.Equals(name, StringComparison.OrdinalIgnoreCase));

    /// <summary>Null for somebody without a guild.</summary>
    public Guild? of(long userId) => all.FirstOrDefault(guild => guild.members.find((int)userId) != null);

    /// <summary>At whose doors somebody knocks, the longest first.</summary>
    public IEnumerable<Guild> wantedBy(long userId) =>
        from guild in all
        let knock = guild.knocking.find((int)userId)
        where knock != null
        orderby knock.RequestTime, guild.id
        select guild;

    /// <inheritdoc cref="Guild.founded"/>
    public Guild found(GuildInfo.Builder info)
    {
        long id = Now.seconds;
        while (find(id) != null) id++;
        return found(info.SetId(id).Build());
    }

    Guild found(GuildInfo info)
    {
        var guild = new Guild(store, info.Id) { info = info };
        open().Add(guild.id, guild);
        store.ifUndone(() => open().Remove(guild.id));
        return guild;
    }

    /// <summary>All that it kept goes with it.</summary>
    public void close(Guild guild)
    {
        store.execute("DELETE FROM record WHERE player = $id", ("$id", guild.id));
        open().Remove(guild.id);
        store.ifUndone(() => open().Add(guild.id, guild));
    }

    /// <summary>Whoever is in a guild knocks nowhere any more.</summary>
    public void admit(Guild guild, long userId, GUILD_OFFICIAL office = GUILD_OFFICIAL.GO_NONE)
    {
        guild.appoint(userId, office);
        foreach (var other in all) other.knocking.remove((int)userId);
    }

    Dictionary<long, Guild> open()
    {
        if (known != null) return known;
        known = store.list(static row => row.GetInt64(0), "SELECT player FROM record WHERE kind = $kind", ("$kind", Kinds.of<GuildInfo>()))
            .ToDictionary(static id => id, id => new Guild(store, id));
        store.change(known.Count == 0 ? foundThoseOfResidents : renameThoseOfResidents);
        return known;
    }

    /// <summary>Once. From then on they are guilds like others, and players may lead them.</summary>
    void foundThoseOfResidents()
    {
        foreach (var row in DBC.residentGuilds.Values)
        {
            var guild = found(GuildInfo.CreateBuilder().SetId(row.id).SetName(row.name).SetIntroduction(row.introduction).SetIsAutoJoin(row.isAutoJoin).Build());
            foreach (var resident in DBC.residents.Values.Where(resident => resident.guild == row.id)) guild.appoint(resident.id, resident.office);
        }
        store.ifUndone(() => known = null);
    }

    /// <summary>Once they had names with blanks, which no player can give a guild.</summary>
    void renameThoseOfResidents()
    {
        foreach (var row in DBC.residentGuilds.Values)
            if (find(row.id) is { } guild && guild.info.Name.Contains(' ') && find(row.name) == null) guild.info = guild.info.ToBuilder().SetName(row.name).Build();
    }
}
