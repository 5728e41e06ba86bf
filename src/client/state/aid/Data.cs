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
    public Countdown resetRemain = new(0);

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

    /// <summary>A new day has begun where the server stands. It ends at the next midnight but one if it has not begun here yet.</summary>
    public void resetAll()
    {
        int left = timeutil.DAY_SECOND - (int)timeutil.serverDate(Runtime.time.utc).TimeOfDay.TotalSeconds;
        resetRemain.reset(left < timeutil.DAY_SECOND / 2 ? left + timeutil.DAY_SECOND : left);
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
