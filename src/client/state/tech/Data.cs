namespace runtime.tech;

/// <summary>How far players have come with the techs of arena and guild. Others are known once their team was shown.</summary>
public sealed class Data
{
    readonly Dictionary<long, TechData> players = [];

    /// <summary>Levels that are not listed stay.</summary>
    public void add(long userId, IReadOnlyList<pb_common.Tech> arenaTeches, IReadOnlyList<pb_common.Tech> guildTeches)
    {
        if (!players.TryGetValue(userId, out var player)) players[userId] = player = new();
        foreach (var tech in arenaTeches) player.techLevels[tech.Id] = tech.Level;
        foreach (var tech in guildTeches) player.gtechLevels[tech.Id] = tech.Level;
    }

    public TechData? getTech(long userId) => players.GetValueOrDefault(userId);
    public int getTechLevel(long userId, int id) => getTech(userId)?.techLevels.GetValueOrDefault(id) ?? 0;
    public int getGuildTechLevel(long userId, int id) => getTech(userId)?.gtechLevels.GetValueOrDefault(id) ?? 0;

    public void updateArena(long userId, int techId, int level)
    {
        if (getTech(userId) is { } player) player.techLevels[techId] = level;
    }

    public void updateGuild(long userId, int techId, int level)
    {
        if (getTech(userId) is { } player) player.gtechLevels[techId] = level;
    }

    /// <summary>By how many percent the player's guild raises drops.</summary>
    public int getAdditionalMF()
    {
        int id = DBC.clientConstants.mfTechId, level = getGuildTechLevel(Runtime.user.id, id);
        return level == 0 ? 0 : DBC.techLevelGuild[DBC.guildTeches[id].effect][level].param;
    }
}

/// <summary>One player's levels by the id of the tech.</summary>
public sealed class TechData { public readonly Dictionary<int, int> techLevels = [], gtechLevels = []; }
