using runtime.rtawatch;

namespace runtime.rta;

/// <summary>What a player has picked.</summary>
public sealed class RTAFormation
{
    public long userId;
    /// <summary>By slot, from 1; null where nothing has been picked yet.</summary>
    public readonly Dictionary<int, BanpickMonster?> monsters = [];
    /// <summary>0 while there is none. The opponent chooses the banned one.</summary>
    public int banSlot, leaderSlot, reserveSlot;

    public RTAFormation(long userId)
    {
        this.userId = userId;
        for (int slot = 1; slot <= DBC.rtaConstants.pickCount; slot++) monsters[slot] = null;
    }

    public RTAFormation(RTAReplayCamp camp)
    {
        userId = camp.id;
        banSlot = camp.banSlot;
        leaderSlot = camp.leaderSlot;
        reserveSlot = camp.reserveSlot;
        foreach (var (i, monster) in camp.formation.Index()) monsters[i + 1] = new(monster);
    }

    public bool isFormationed => banSlot != 0 && leaderSlot != 0;

    /// <summary>The ban that the message names is one in the other formation.</summary>
    public void update(pb_banpick.PlayerSituation message)
    {
        userId = message.UserId;
        foreach (var monster in Received.read(message.MonsterList, static monster => new BanpickMonster(monster)))
        {
            // Ids of others could be taken for the player's own.
            if (userId != Runtime.user.id) monster.id = 0;
            monsters[monster.slot] = monster;
        }
        (leaderSlot, reserveSlot) = (message.LeaderSlot, message.ReserveSlot);
    }
}
