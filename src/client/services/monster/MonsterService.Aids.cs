/*
 * Maintains Runtime.aid, the monsters lent by NPCs, friends, guild members and the mentor,
 * together with today's uses. Init messages fill it, updates and removals change single entries,
 * and the used messages raise the counts. Uses are kept twice: on each monster, and for players in
 * totals that outlast the monster, one for friends and guild together and one for the mentor. Each
 * change after the init goes through refreshAids, which sorts and tells the windows.
 */
using pb_monster;
using Monster = runtime.monster.Monster;

namespace module.service;

/// <summary>Monsters that others lend, and how often they were used today.</summary>
public sealed partial class MonsterService
{
    void listenToAids()
    {
        recv<S_INIT_NPC_AID>(initNpcAidHandler);
        recv<S_INIT_GUILD_AID>(initGuildAidHandler);
        recv<S_INIT_SOCIAL_AID>(initSocialAidHandler);
        recv<S_FRIEND_AID_UPDATE>(friendAidHandler);
        recv<S_GUILD_AID_UPDATE>(guildAidHandler);
        recv<S_MENTOR_AID_UPDATE>(mentorAidHandler);
        recv<S_NPC_AID_UPDATE>(npcAidHandler);
        recv<S_FRIEND_AID_REMOVE>(friendAidRemoveHandler);
        recv<S_GUILD_AID_REMOVE>(guildAidRemoveHandler);
        recv<S_MENTOR_AID_REMOVE>(mentorAidRemoveHandler);
        recv<S_GUILD_AID_CLEAR>(guildAidClearHandler);
        recv<S_FRIEND_AID_USED_ADD>(friendAidUsedHandler);
        recv<S_GUILD_AID_USED_ADD>(guildAidUsedHandler);
        recv<S_MENTOR_AID_USED_ADD>(mentorAidUsedHandler);
        recv<S_NPC_AID_USED_ADD>(npcAidUsedHandler);
        recv<S_AID_USED_RESET>(aidResetHandler);
    }

    void initNpcAidHandler(S_INIT_NPC_AID message)
    {
        foreach (var monster in Received.read(message.AidList, static aid => new Monster(aid)))
        {
            // NPCs are matched by npcId, not by a user id, and their uses enter neither of the
            // player totals.
            monster.aidData!.usedCount = message.AidUsedList.Contains(monster.aidData.npcId) ? 1 : 0;
            Runtime.aid.upsert(monster);
        }
        Runtime.aid.sort();
    }

    void initGuildAidHandler(S_INIT_GUILD_AID message)
    {
        lend(message.AidList, AID_TYPE.GUILD, message.AidUsedList);
        Runtime.aid.sort();
    }

    void initSocialAidHandler(S_INIT_SOCIAL_AID message)
    {
        lend(message.AidFriendList, AID_TYPE.FRIEND, message.FriendAidUsedList);
        // Set before the mentor's monster is lent, because that monster takes the total as its own
        // count. It also holds if no mentor monster was sent.
        Runtime.aid.mentorUsedCount = Received.count(message.MentorAidUsedCount);
        if (message.HasAidMentor) lend(message.AidMentor, AID_TYPE.MENTOR, Runtime.aid.mentorUsedCount);
        Runtime.aid.sort();
    }

    /// <param name="used">Whose monster was used today. Some of them may lend none any more, but they count.</param>
    static void lend(IReadOnlyList<AidMonsterPlayer> aids, AID_TYPE type, IReadOnlyList<long> used)
    {
        foreach (var aid in aids) lend(aid, type, used.Contains(aid.UserId) ? 1 : 0);
        // Adds the whole list, not just the lenders found. If players 5 and 9 were used and only 5
        // still lends, the monster of 5 gets 1 and the total rises by 2. It adds because friends
        // and guild come in separate messages.
        Runtime.aid.playerUsedCount += used.Count;
    }

    static Monster? lend(AidMonsterPlayer aid, AID_TYPE type, int usedCount)
    {
        // Returns null if the monster could not be built, and then leaves Runtime.aid as it was.
        // Sorting is left to the caller, so a whole list is sorted once.
        var monster = Received.part(aid, aid => new Monster(aid, type));
        if (monster == null) return null;
        monster.aidData!.usedCount = usedCount;
        Runtime.aid.upsert(monster);
        return monster;
    }

    void friendAidHandler(S_FRIEND_AID_UPDATE message) => updateAid(message.Monster, AID_TYPE.FRIEND, 0);
    void guildAidHandler(S_GUILD_AID_UPDATE message) => updateAid(message.Monster, AID_TYPE.GUILD, 0);
    /// <summary>
    /// The mentor's new monster takes over the uses already counted, while one from a friend or
    /// guild member starts at 0.
    /// </summary>
    void mentorAidHandler(S_MENTOR_AID_UPDATE message) => updateAid(message.Monster, AID_TYPE.MENTOR, Runtime.aid.mentorUsedCount);

    static void updateAid(AidMonsterPlayer aid, AID_TYPE type, int usedCount)
    {
        if (lend(aid, type, usedCount) is not { } monster) return;
        sys.dispatch(MonsterNotification.UPDATE_AID, monster);
        refreshAids();
    }

    void npcAidHandler(S_NPC_AID_UPDATE message)
    {
        // Only what the message holds is changed, in place, so references to the monster stay
        // valid. setDirty has to follow the new level and star.
        if (Runtime.aid.getNpc(message.NpcId) is not { } monster) return;
        if (message.HasLevel) monster.stat.level = message.Level;
        if (message.HasStar) monster.stat.star = message.Star;
        if (message.HasAvailable) monster.aidData!.available = message.Available;
        monster.stat.setDirty();
        refreshAids();
    }

    void friendAidRemoveHandler(S_FRIEND_AID_REMOVE message) => removeAid(Runtime.aid.getFriend(message.UserId));
    void guildAidRemoveHandler(S_GUILD_AID_REMOVE message) => removeAid(Runtime.aid.getGuild(message.UserId));
    void mentorAidRemoveHandler(S_MENTOR_AID_REMOVE message) => removeAid(Runtime.aid.getMentor());

    static void removeAid(Monster? monster)
    {
        if (monster == null) return;
        // The totals are left alone: a use still counts today after its monster is gone.
        Runtime.aid.remove(monster.aidData!.id);
        refreshAids();
    }

    void guildAidClearHandler(S_GUILD_AID_CLEAR message)
    {
        Runtime.aid.clearGuild();
        refreshAids();
    }

    void friendAidUsedHandler(S_FRIEND_AID_USED_ADD message) => usePlayerAid(Runtime.aid.getFriend(message.UserId));
    void guildAidUsedHandler(S_GUILD_AID_USED_ADD message) => usePlayerAid(Runtime.aid.getGuild(message.UserId));

    /// <summary>
    /// Friends and guild share one total. It rises only if the monster is still held, and the
    /// monster's own count rises with it in useAid.
    /// </summary>
    static void usePlayerAid(Monster? monster)
    {
        if (monster != null) Runtime.aid.playerUsedCount++;
        useAid(monster);
    }

    void mentorAidUsedHandler(S_MENTOR_AID_USED_ADD message)
    {
        var mentor = Runtime.aid.getMentor();
        // The mentor has a total of its own, which updateAid later hands to a replacement monster.
        if (mentor != null) Runtime.aid.mentorUsedCount++;
        useAid(mentor);
    }

    void npcAidUsedHandler(S_NPC_AID_USED_ADD message) => useAid(Runtime.aid.getNpc(message.NpcId));

    static void useAid(Monster? monster)
    {
        // An unknown lender changes nothing, so no event is raised either.
        if (monster == null) return;
        monster.aidData!.usedCount++;
        refreshAids();
    }

    void aidResetHandler(S_AID_USED_RESET message)
    {
        Runtime.aid.resetAll();
        refreshAids();
    }

    /// <summary>
    /// Sorts first, so that listeners to REFRESH_AID read the list in its final order. The init
    /// handlers sort by themselves and raise no event.
    /// </summary>
    static void refreshAids()
    {
        Runtime.aid.sort();
        sys.dispatch(MonsterNotification.REFRESH_AID);
    }
}
