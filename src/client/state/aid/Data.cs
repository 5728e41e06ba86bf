using runtime.monster;

namespace runtime.aid;

/// <summary>Monsters that others lend to the player's team.</summary>
public sealed class Data
{
    /// <summary>Those that can be had now, in the order of lists. And all of them, in the order of arrival.</summary>
    public readonly List<Monster> displayList = [], list = [];
    public readonly Dictionary<int, Monster> dict = [];
    /// <summary>How many were used since the last daily reset, of friends and the guild together, and of the mentor.</summary>
    public int playerUsedCount, mentorUsedCount;
    readonly long midnight;

    public Data() { }
    /// <param name="midnight">One of those at which uses begin to count anew, in the server's seconds. All others follow from it.</param>
    public Data(long midnight) => this.midnight = midnight;

    /// <summary>The news of a new day may come before the clock is right, as after a long sleep, so it is no measure.</summary>
    public Countdown resetRemain => new(timeutil.DAY_SECOND - ((Runtime.time.utc - midnight) % timeutil.DAY_SECOND + timeutil.DAY_SECOND) % timeutil.DAY_SECOND);

    public Monster? getAid(int aidId) => dict.GetValueOrDefault(aidId);
    public Monster? getAid(long userId) => list.Find(monster => monster.aidData!.userId == userId);
    public Monster? getGuild(long userId) => find(AID_TYPE.GUILD, userId);
    public Monster? getFriend(long userId) => find(AID_TYPE.FRIEND, userId);
    public Monster? getNpc(int npcId) => list.Find(monster => monster.aidData!.type == AID_TYPE.NPC && monster.aidData.npcId == npcId);
    public Monster? getMentor() => list.Find(static monster => monster.aidData!.type == AID_TYPE.MENTOR);

    Monster? find(AID_TYPE type, long userId) => list.Find(monster => monster.aidData!.type == type && monster.aidData.userId == userId);

    /// <summary>Who lends another monster than before is still the same to lists and counts.</summary>
    public void upsert(Monster monster)
    {
        int at = list.FindIndex(held => monster.aidData!.isEqual(held.aidData));
        if (at < 0) list.Add(monster);
        else
        {
            monster.lendInsteadOf(list[at]);
            list[at] = monster;
        }
        dict[monster.aidData!.id] = monster;
    }

    public void remove(int aidId)
    {
        if (dict.Remove(aidId, out var monster)) list.Remove(monster);
    }

    public void clearGuild()
    {
        foreach (var monster in list.FindAll(static monster => monster.aidData!.type == AID_TYPE.GUILD)) remove(monster.aidData!.id);
    }

    /// <summary>A new day has begun where the server stands.</summary>
    public void resetAll()
    {
        playerUsedCount = mentorUsedCount = 0;
        foreach (var monster in list) monster.aidData!.usedCount = 0;
    }

    public void sort()
    {
        displayList.Clear();
        displayList.AddRange(list.Where(static monster => monster.aidData!.available));
        displayList.Sort(Monster.comparer);
    }
}
