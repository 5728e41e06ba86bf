using pb_common;
using pb_guildwar;
using runtime.gwar;

namespace module.service;

/// <summary>The war of the player's guild. Requests change nothing by themselves: what has become different the server tells all members.</summary>
public sealed partial class GwarService : ModeService
{
    static Data? data => Runtime.gwar;

    public override void start()
    {
        recv<S_INIT>(initHandler);
        listen<S_PHASE_UPDATE>(phaseUpdateHandler);
        listen<S_UPDATE>(updateHandlerHandler);
        listen<S_WARRIOR_UPDATE>(warriorUpdateHandler);
        listen<S_MEMBER_SET_DEFENSE_NOTIFY>(warMemberAddHandler);
        listen<S_WAR_START>(warStartHandler);
        listen<S_ENEMY_KEEP_UPDATE>(enemyKeepUpdateHandler);
        listen<S_ALLY_KEEP_UPDATE>(allyKeepUpdateHandler);
        listen<S_ATTACKED_KEEP_ADD>(attackedKeepAddHandler);
        listen<S_ATTACKING_KEEP_ADD>(attackingKeepAddHandler);
        listen<S_ATTACKING_KEEP_REMOVE>(attackingKeepRemoveHandler);
        listen<S_NPC_RESET>(npcResetHandler);
        listen<S_NPC_KEEP_UPDATE>(npcKeepUpdateHandler);
        receiveAnswers();
        receiveBattles();
    }

    /// <summary>Without a guild the news mean nothing.</summary>
    void listen<T>(Action<Data, T> handler) where T : protocol.Message => recv<T>(message =>
    {
        if (data != null) handler(data, message);
    });

    public static bool checkInWar() => data?.situation != null;

    void initHandler(S_INIT message)
    {
        // After a new login nobody answers what was asked before it.
        waitingMonsters1 = waitingMonsters2 = null;
        var state = Runtime.gwar = new()
        {
            phase = message.Phase, phaseEnd = Runtime.time.until(message.PhaseEndUtc), isWarTally = message.IsWarTally, isEnroll = message.IsEnroll,
            failedReason = message.FailedReason
        };
        state.current.update(message.HistoryCurrent);
        state.best.update(message.HistoryBest);
        state.prev.update(message.HistoryLastWeek);
        foreach (var member in Runtime.guild?.members ?? []) state.members[member.id] = new(member);
        foreach (long id in message.DefenseMemberList) state.getMember(id)?.createDefense();
        if (message.HasWarInfo) createWarInfo(message.WarInfo);
        if (message.HasWarEndUtc) state.warEnd = Runtime.time.until(message.WarEndUtc);
        if (message.HasLastContribution) state.last = new(message.LastContribution);
        createSelfFormation(message.DefenseRound1List, message.DefenseRound2List);
        updateMonsterInDefense();
        if (message.HasNpcInfo) state.npcSituation = createNpcs(message.NpcInfo);
        sys.dispatch(GwarNotification.INIT);
        sys.dispatch(GuildNotification.UPDATE_PROFILE);
    }

    static NpcSituation createNpcs(NpcInfo info)
    {
        var npcs = new NpcSituation();
        foreach (var keep in info.NpcList.Where(static keep => DBC.gwarNpcs.ContainsKey(keep.NpcId))) npcs.keeps[keep.NpcId] = new(keep.NpcId) { hp = keep.Hp };
        npcs.attackedKeeps.UnionWith(info.AttackedNpcList);
        return npcs;
    }

    /// <summary>Whoever is not named as a warrior keeps what he had.</summary>
    public static void createWarInfo(WarInfo info)
    {
        if (data == null) return;
        var (opponent, self) = (new GwarGuild(info.OpponentGuildId, info.Number) { name = info.OpponentGuildName, tier = info.OpponentGuildTier },
            new GwarGuild(Runtime.guild?.id ?? 0, info.Number) { name = Runtime.guild?.profile?.name ?? "", tier = data.current.tier });
        opponent.initKeeps(info.EnemyKeepList);
        self.initKeeps(info.AllyKeepList);
        foreach (var warrior in info.WarriorList)
            if (data.getMember(warrior.UserId) is { } member) member.attacker = new(warrior);
        data.situation = new() { number = info.Number, opponent = opponent, self = self, attackedKeeps = [.. info.AttackedKeepList] };
    }

    static void createSelfFormation(IReadOnlyList<FormationMonster> round1, IReadOnlyList<FormationMonster> round2) => createSelfFormation(place(round1), place(round2));

    static int[] place(IReadOnlyList<FormationMonster> round) =>
        Received.place(round, DBC.gwarConstants.battleMonsterMax, static monster => monster.Position, static monster => monster.MonsterId);

    /// <param name="round1">Ids by position; 0 where nobody stands.</param>
    static void createSelfFormation(int[] round1, int[] round2)
    {
        if (data != null) data.selfDefense = new() { userId = Runtime.user.id, monsters1 = Array.ConvertAll(round1, Runtime.monster.bag.get), monsters2 = Array.ConvertAll(round2, Runtime.monster.bag.get) };
    }

    static void updateMonsterInDefense()
    {
        var guards = data == null ? [] : data.selfDefense.monsters1.Concat(data.selfDefense.monsters2).ToHashSet();
        foreach (var monster in Runtime.monster.bag) monster.inGwar = guards.Contains(monster);
    }

    /// <summary>Each phase ends what the client sees of a war. The next one begins with news of its own.</summary>
    static void phaseUpdateHandler(Data data, S_PHASE_UPDATE message)
    {
        data.situation = null;
        data.phase = message.Phase;
        data.phaseEnd = Runtime.time.until(message.PhaseEndUtc);
        data.isWarTally = message.IsWarTally;
        sys.dispatch(GwarNotification.PHASE_UPDATE);
    }

    static void updateHandlerHandler(Data data, S_UPDATE message)
    {
        if (message.HasIsEnroll)
        {
            data.isEnroll = message.IsEnroll;
            sys.dispatch(GwarNotification.ENROLL_UPDATE);
        }
        if (message.HasHistoryBest) data.best.update(message.HistoryBest);
        if (message.HasHistoryCurrent) data.current.update(message.HistoryCurrent);
        if (message.HasHistoryLastWeek) data.prev.update(message.HistoryLastWeek);
        if (message.HasHistoryBest || message.HasHistoryCurrent || message.HasHistoryLastWeek) sys.dispatch(GwarNotification.HISTORY_UPDATE);
        if (message.HasWarEndUtc) data.warEnd = Runtime.time.until(message.WarEndUtc);
        if (message.HasLastContribution) data.last = new(message.LastContribution);
    }

    static void warMemberAddHandler(Data data, S_MEMBER_SET_DEFENSE_NOTIFY message)
    {
        if (data.getMember(message.UserId) is not { } member) return;
        member.createDefense();
        if (member.id == Runtime.user.id) (member.defenser!.monsters1, member.defenser.monsters2) = (copy(data.selfDefense.monsters1), copy(data.selfDefense.monsters2));
        sys.dispatch(GwarNotification.MEMBER_UPDATE, member);
        sys.dispatch(GwarNotification.MEMBER_REFRESH);
    }

    static runtime.monster.Monster?[] copy(runtime.monster.Monster?[] monsters) =>
        Array.ConvertAll(monsters, static monster => monster == null ? null : new runtime.monster.Monster(monster));

    static void warriorUpdateHandler(Data data, S_WARRIOR_UPDATE message)
    {
        if (data.getMember(message.UserId) is not { } member) return;
        (member.attacker ??= new(member.id)).remainChance = message.RemainChance;
        // The player's own attacks are shown where his money is.
        if (member.id == Runtime.user.id) sys.dispatch(UserNotification.UPDATE);
        sys.dispatch(GwarNotification.MEMBER_UPDATE, member);
    }

    static void warStartHandler(Data data, S_WAR_START message)
    {
        if (message.HasWarInfo) createWarInfo(message.WarInfo);
        else data.clearWar();
        if (message.HasEndUtc) data.warEnd = Runtime.time.until(message.EndUtc);
        if (message.HasFailedReason) data.failedReason = message.FailedReason;
        sys.dispatch(GwarNotification.WAR_START);
    }
}
