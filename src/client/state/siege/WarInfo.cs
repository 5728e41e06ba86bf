using pb_siege;

namespace runtime.siege;

/// <summary>The current war.</summary>
public sealed class WarInfo
{
    /// <summary>How often each of the player's monsters has fought, by its id.</summary>
    public readonly Dictionary<int, int> usedMonsters = [];
    /// <summary>Guilds that have left the war come last.</summary>
    public readonly List<Camp> camps = [];
    public readonly List<Keep> keeps;
    public WAR_STATUS status;
    public readonly Dictionary<SIEGE_CAMP, int> campDict;
    /// <summary>The player's guild is always blue; -1 if it is in no camp.</summary>
    public readonly int blueCampId = -1;
    /// <summary>The camps after and before the blue one.</summary>
    public readonly int redCampId, yellowCampId;
    /// <summary>Members of the guild who are fighting now, by user id.</summary>
    public Dictionary<long, AttackingMember> attackingList = [];
    /// <summary>Attacks that members have announced.</summary>
    public List<AttackingMember> reserveList = [];
    public List<PostAttacked> postList = [];
    /// <summary>How many keeps the guild has marked.</summary>
    public int markCount;
    /// <summary>Until the attacks after the war end.</summary>
    public Countdown postwarEnd;

    public WarInfo(pb_siege.WarInfo message)
    {
        (status, postwarEnd) = (message.Status, Runtime.time.until(message.PostwarEndUtc));
        foreach (var monster in message.MonsterUsedCountList) usedMonsters[monster.MonsterId] = monster.Count;
        foreach (var camp in message.CampList)
        {
            camps.Add(new(camp));
            if (camp.GuildId == Runtime.guild.id) blueCampId = camp.CampId;
        }
        camps.AddRange(message.CampEscapeList.Select(static camp => new Camp(camp)));
        (redCampId, yellowCampId) = getOppositeCamps(blueCampId);
        campDict = new() { [SIEGE_CAMP.BLUE] = blueCampId, [SIEGE_CAMP.RED] = redCampId, [SIEGE_CAMP.YELLOW] = yellowCampId };
        keeps = [.. message.KeepList.Select(static keep => new Keep(keep))];
    }

    public Camp? getCamp(int campId) => camps.Find(camp => camp.campId == campId);
    public Keep? getKeep(int keepId) => keeps.Find(keep => keep.keepId == keepId);

    /// <summary>0 for no colour.</summary>
    public int getCampId(SIEGE_CAMP camp) => campDict.GetValueOrDefault(camp);
    public SIEGE_CAMP getCampType(int campId) => campDict.FirstOrDefault(colour => colour.Value == campId).Key;

    /// <summary>The camps after and before this one, where 1 follows 3.</summary>
    public (int next, int previous) getOppositeCamps(int campId) => (campId >= 3 ? 1 : campId + 1, campId <= 1 ? 3 : campId - 1);

    public bool isPostAttacked(int campId, long userId, int formationId) =>
        postList.Exists(attack => attack.campId == campId && attack.userId == userId && attack.formationId == formationId);
}

/// <summary>An attack on one defence of a keep, or the announcement of one.</summary>
public sealed class AttackingMember(Attacking message)
{
    /// <summary>Whose turn it is among those who wait for the same defence, from 1.</summary>
    public int number;
    /// <summary>The attacker.</summary>
    public long userId = message.PlayerId;
    public int keepId = message.Keep;
    /// <summary>The defence, by its owner and its id.</summary>
    public long slotUserId = message.SlotUserId;
    public int slotFormationId = message.SlotFormationId;

    public bool isAt(int keepId, long slotUserId, int slotFormationId) =>
        this.keepId == keepId && this.slotUserId == slotUserId && this.slotFormationId == slotFormationId;
}

/// <summary>A defence that a camp has attacked after the war.</summary>
public sealed class PostAttacked(PostwarAttacked message)
{
    /// <summary>The attacking camp.</summary>
    public int campId = message.CampId;
    /// <summary>The owner of the defence.</summary>
    public long userId = message.UserId;
    public int formationId = message.FormationId;
}
