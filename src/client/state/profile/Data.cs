/*
 * Holds profiles as snapshots: a UserBrief copies what it needs from one message when it is
 * created and starts a countdown at that moment. Nothing here drops a brief whose time is up, so
 * whoever reads briefCache has to look at period.
 */
using runtime.quest;

namespace runtime.profile;

/// <summary>Players whose profile was looked at.</summary>
public sealed class Data { public readonly Dictionary<long, UserBrief> briefCache = []; }

/// <summary>A player as the profile window shows him.</summary>
public sealed class UserBrief(pb_user.Profile message)
{
    /// <summary>
    /// Counted from construction, so fresh data calls for a new UserBrief.
    /// </summary>
    const int validSeconds = 60;

    public long id = message.UserId;
    public string name = message.Name;
    public int level = message.Level;
    public long createDate = message.CreateDate;
    public int playTime = message.PlayTime;
    public int repMonster = message.RepMonster;
    /// <summary>
    /// The spread makes an array of its own, here and for the other progress lists.
    /// </summary>
    public pb_user.DungeonProgress[] dungeon = [.. message.DungeonProgressList];
    public pb_user.RiftProgress[] rift = [.. message.RiftProgressList];
    public pb_user.RaidProgress[] raid = [.. message.RaidProgressList];
    public pb_user.GuildbossProgress[] guildboss = [.. message.GuildbossProgressList];
    public pb_user.AttrgeonProgress[] attrgeon = [.. message.AttrgeonProgressList];
    public pb_user.ReligeonProgress[] religeon = [.. message.ReligeonProgressList];
    public int towerNormal = message.TowerNormalProgress, towerHard = message.TowerHardProgress;
    /// <summary>0 without a guild.</summary>
    public long guildId = message.GuildId;
    public string guildName = message.GuildName;
    /// <summary>
    /// Unlike addTrophy in quest.Data, this keeps all trophies of the message without comparing
    /// them within a group.
    /// </summary>
    public List<TrophyVO> trophies = Received.read(message.TrophyList, static trophy => new TrophyVO(trophy.Id, trophy.Utc));
    /// <summary>Until it is asked for again.</summary>
    public Countdown period = new(validSeconds);
}
