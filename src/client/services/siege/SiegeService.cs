/*
 * Keeps Runtime.siege, the client's record of the siege, in step with the server. initHandler
 * builds a new record; after that the listeners change it in place and dispatch notifications.
 * They run only while a record exists, because listen drops what comes without one. The war is a
 * part of its own inside the record: createWar sets warInfo, endWar clears it, and handlers of war
 * data check it first. A member's defenser outlives a war, while his attacker is wiped by endWar.
 */
using pb_siege;
using runtime.siege;

namespace module.service;

/// <summary>The war of three guilds over a map of keeps. Requests change nothing by themselves: what has become different the server tells all members.</summary>
public sealed partial class SiegeService : ModeService
{
    static Data? data => Runtime.siege;

    public override void start()
    {
        // Registered with recv, since this message creates the record without which listen passes
        // nothing on.
        recv<S_INIT>(initHandler);
        listen<S_PHASE_UPDATE>(phaseUpdateHandler);
        listen<S_GUILD_UPDATE>(guildUpdateHandler);
        listen<S_WAR_START>(warStartHandler);
        listen<S_WAR_UPDATE>(warUpdateHandler);
        listen<S_UPDATE_MONSTER_USED_COUNT>(usedMonsterUpdateHandler);
        listen<S_MEMBER_UPDATE>(memberUpdateHandler);
        listen<S_MEMBER_REMOVE>(memberRemoveHandler);
        listen<S_FORMATION_ADD>(formationAddHandler);
        listen<S_FORMATION_REMOVE>(formationRemoveHandler);
        listen<S_FORMATION_UPDATE>(formationUpdateHandler);
        receiveAnswers();
        receiveQueries();
        receiveBattles();
    }

    /// <summary>Without a guild the news mean nothing.</summary>
    void listen<T>(Action<Data, T> handler) where T : protocol.Message => recv<T>(message =>
    {
        if (data != null) handler(data, message);
    });

    static void initHandler(S_INIT message)
    {
        // The record is put in Runtime at once, because announceFormations below reads it through
        // the data property and not through a parameter.
        var state = Runtime.siege = new() { serverPhase = message.Phase, phaseTime = Runtime.time.until(message.PhaseEndUtc), isEnroll = message.IsEnroll };
        // Members must be in before the defences and the war are read: both look people up with
        // getMember and skip whoever is not found. Without a guild the record starts with no
        // members.
        foreach (var member in Runtime.guild?.members ?? []) state.members[member.id] = new(member);
        foreach (var defenser in message.MemberList)
            if (state.getMember(defenser.UserId) is { } member) member.defenser = new(defenser);
        state.myFormation.init(message.FormationList);
        state.presets.init(message.PresetList);
        // Attacks, reservations, post-war entries and marks live in the war record, so without a
        // war those lists are not read.
        if (message.HasWarInfo)
        {
            var war = createWar(state, message.WarInfo);
            setAttacking(war, message.AttackingList);
            war.reserveList.AddRange(message.AttackRegisterList.Select(static attack => new AttackingMember(attack)));
            war.postList.AddRange(message.PostwarAttackedList.Select(static attack => new PostAttacked(attack)));
            updateMark(war, message.MarkedKeepsList);
        }
        state.history.update(message.GuildHistory);
        if (message.HasLastContribution) state.last = new(message.LastContribution);
        announceFormations();
        sys.dispatch(SiegeNotification.UPDATE);
        sys.dispatch(GuildNotification.UPDATE_PROFILE);
    }

    /// <summary>
    /// Replaces whatever war was there. endWar runs first so that a member missing from the new
    /// PlayerList is left with no attacker instead of the one from the war before.
    /// </summary>
    static runtime.siege.WarInfo createWar(Data data, pb_siege.WarInfo message)
    {
        endWar(data);
        data.warInfo = new(message);
        foreach (var player in message.PlayerList)
            if (data.getMember(player.UserId) is { } member) member.attacker = new(player);
        return data.warInfo;
    }

    /// <summary>Nobody has charges left from it.</summary>
    static void endWar(Data data)
    {
        data.warInfo = null;
        foreach (var member in data.members.Values) member.attacker = null;
    }

    /// <summary>
    /// Takes the full list, not a change: whoever is not in it no longer attacks. Entries are keyed
    /// by player, so the later of two for the same player stays.
    /// </summary>
    static void setAttacking(runtime.siege.WarInfo war, IEnumerable<Attacking> attacks)
    {
        war.attackingList.Clear();
        foreach (var attack in attacks) war.attackingList[attack.PlayerId] = new(attack);
    }

    /// <param name="keeps">All that the guild has marked; the others lose their mark.</param>
    static void updateMark(runtime.siege.WarInfo war, IReadOnlyList<int> keeps)
    {
        // Counted from the message, so an id that matches no keep on the map counts as well.
        war.markCount = keeps.Count;
        foreach (var keep in war.keeps)
        {
            bool marked = keeps.Contains(keep.keepId);
            // Only a keep whose mark turns is announced. If 3 and 4 are marked and [4, 7] arrives,
            // 3 loses its mark, 7 gets one, and 4 is passed over silently.
            if (keep.marked == marked) continue;
            keep.marked = marked;
            sys.dispatch(SiegeNotification.KEEP_STATUS_UPDATE, keep);
        }
    }

    /// <summary>
    /// Sets inSiege on every monster in the bag from one set of all ids in the player's own
    /// formations. Because it starts afresh each time, a monster from a disbanded formation is
    /// freed, and one still standing in another formation stays flagged. Without a record the set
    /// is empty and all are freed.
    /// </summary>
    static void updateMonsterInDefense()
    {
        var guards = data?.myFormation.list.SelectMany(static formation => formation.monsterIds).ToHashSet() ?? [];
        foreach (var monster in Runtime.monster.bag) monster.inSiege = guards.Contains(monster.id);
    }

    static void phaseUpdateHandler(Data data, S_PHASE_UPDATE message)
    {
        if (message.HasPhase)
        {
            data.serverPhase = message.Phase;
            // Of the phases only preparation ends the war here; any other leaves warInfo and the
            // attackers in place.
            if (message.Phase == GLOBAL_PHASE.GP_PREPARATION) endWar(data);
        }
        if (message.HasPhaseEndUtc) data.phaseTime = Runtime.time.until(message.PhaseEndUtc);
        sys.dispatch(SiegeNotification.UPDATE);
    }

    /// <summary>
    /// A field the message does not have leaves the old value standing. The preset list has no such
    /// flag and is handed on even when empty.
    /// </summary>
    static void guildUpdateHandler(Data data, S_GUILD_UPDATE message)
    {
        if (message.HasIsEnroll)
        {
            data.isEnroll = message.IsEnroll;
            sys.dispatch(SiegeNotification.UPDATE);
        }
        data.presets.update(message.PresetUpdateList);
        if (message.HasGuildHistory) data.history.update(message.GuildHistory);
        if (message.HasLastContribution) data.last = new(message.LastContribution);
        if (data.warInfo != null) updateAttacks(data.warInfo, message);
    }

    /// <summary>
    /// Attacking, AttackRegister and Mark wrap whole lists, so a missing wrapper means unchanged
    /// and an empty one means nobody is left. PostwarAttacked is different: it brings a single
    /// entry, which is appended.
    /// </summary>
    static void updateAttacks(runtime.siege.WarInfo war, S_GUILD_UPDATE message)
    {
        if (message.HasAttacking)
        {
            setAttacking(war, message.Attacking.AttackingList);
            sys.dispatch(SiegeNotification.ATTACKING_UPDATE);
        }
        if (message.HasAttackRegister)
        {
            war.reserveList = [.. message.AttackRegister.AttackingList.Select(static attack => new AttackingMember(attack))];
            sys.dispatch(SiegeNotification.REGISTER_UPDATE);
        }
        if (message.HasPostwarAttacked)
        {
            war.postList.Add(new(message.PostwarAttacked));
            sys.dispatch(SiegeNotification.ATTACKING_UPDATE);
        }
        if (message.HasMark) updateMark(war, message.Mark.MakedKeepsList);
    }

    static void warStartHandler(Data data, S_WAR_START message)
    {
        createWar(data, message.WarInfo);
        // The flag sits in Data and not in warInfo, so the new war record does not reset it.
        data.postwarAlerted = false;
        sys.dispatch(SiegeNotification.UPDATE);
    }

    /// <summary>
    /// Does nothing outside a war. The status comes last, so its UPDATE is dispatched when members,
    /// camps and keeps already have their new values.
    /// </summary>
    static void warUpdateHandler(Data data, S_WAR_UPDATE message)
    {
        if (data.warInfo is not { } war) return;
        foreach (var player in message.PlayerUpdateList)
        {
            if (data.getMember(player.UserId) is not { } member) continue;
            // The attacker is replaced whole, while camps and keeps below are updated in place.
            member.attacker = new(player);
            sys.dispatch(SiegeNotification.MEMBER_UPDATE, member);
        }
        foreach (long id in message.PlayerRemoveList) data.removeMember(id);
        // One refresh serves all removals, after the last of them.
        if (message.PlayerRemoveList.Count > 0) sys.dispatch(SiegeNotification.MEMBER_REFRESH);
        foreach (var update in message.CampUpdateList)
        {
            if (war.getCamp(update.CampId) is not { } camp) continue;
            camp.update(update);
            sys.dispatch(SiegeNotification.CAMP_UPDATE, camp);
        }
        foreach (var update in message.KeepUpdateList)
        {
            if (war.getKeep(update.KeepId) is not { } keep) continue;
            keep.update(update);
            sys.dispatch(SiegeNotification.KEEP_UPDATE, keep);
        }
        if (message.HasPostwarEndUtc) war.postwarEnd = Runtime.time.until(message.PostwarEndUtc);
        if (message.HasStatus)
        {
            war.status = message.Status;
            sys.dispatch(SiegeNotification.UPDATE);
        }
    }

    /// <summary>
    /// Counts are totals that overwrite the old number: 2 followed by 3 leaves 3, not 5. Monsters
    /// not in the list keep their count.
    /// </summary>
    static void usedMonsterUpdateHandler(Data data, S_UPDATE_MONSTER_USED_COUNT message)
    {
        if (data.warInfo == null) return;
        foreach (var monster in message.MonsterUsedCountList) data.warInfo.usedMonsters[monster.MonsterId] = monster.Count;
    }

    static void memberUpdateHandler(Data data, S_MEMBER_UPDATE message)
    {
        if (data.getMember(message.UserId) is not { } member) return;
        // A member who was not in the defence list of S_INIT has no defenser yet, so an empty one
        // is made to take the formation.
        member.defenser ??= new(member.id);
        if (message.HasFormationUpdate) member.defenser.update(message.FormationUpdate);
        if (message.HasFormationRemove) member.defenser.remove(message.FormationRemove);
        sys.dispatch(SiegeNotification.MEMBER_UPDATE, member);
    }

    static void memberRemoveHandler(Data data, S_MEMBER_REMOVE message)
    {
        data.removeMember(message.UserId);
        sys.dispatch(SiegeNotification.MEMBER_REFRESH);
    }

    /// <summary>
    /// Concerns the player's own formations. The defences shown for members are kept in
    /// member.defenser and come with S_MEMBER_UPDATE.
    /// </summary>
    static void formationAddHandler(Data data, S_FORMATION_ADD message)
    {
        data.myFormation.add(message.Id, message.MonsterList);
        announceFormations();
    }

    static void formationRemoveHandler(Data data, S_FORMATION_REMOVE message)
    {
        data.myFormation.remove(message.Id);
        announceFormations();
    }

    static void formationUpdateHandler(Data data, S_FORMATION_UPDATE message)
    {
        data.myFormation.update(message.Id, message.MonsterList);
        announceFormations();
    }

    /// <summary>
    /// The flags are set before the dispatch, so a listener that reads inSiege finds the new state.
    /// Any further code that changes myFormation has to call this too.
    /// </summary>
    static void announceFormations()
    {
        updateMonsterInDefense();
        sys.dispatch(SiegeNotification.SELF_FORMATION_UPDATE);
    }
}
