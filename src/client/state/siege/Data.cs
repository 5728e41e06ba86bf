using pb_siege;

namespace runtime.siege;

/// <summary>The war of three guilds over a map of keeps, and how the player's guild prepares for it.</summary>
public sealed class Data
{
    /// <summary>How the guild stands in this season.</summary>
    public SiegeHistory history = new(PVP_HISTORY_TYPE.CURRENT);
    public LastWarInfo? last;
    public GLOBAL_PHASE serverPhase;
    public Countdown phaseTime = new(0);
    /// <summary>The guild takes part in the next war.</summary>
    public bool isEnroll;
    /// <summary>All members of the guild by user id.</summary>
    public Dictionary<long, SiegeMember> members = [];
    /// <summary>The player's own defences.</summary>
    public SelfFormationList myFormation = new();
    /// <summary>Where defences go when a war begins.</summary>
    public PresetList presets = new();
    /// <summary>Null while there is no war.</summary>
    public WarInfo? warInfo;
    /// <summary>The player has read what attacks after the war mean.</summary>
    public bool postwarAlerted;
    /// <summary>Past wars, the newest first.</summary>
    public List<WarSummary> logs = [];
    public List<SiegeRank> ranks = [];
    /// <summary>By the defender and the id of the formation.</summary>
    public readonly Dictionary<long, Dictionary<int, DefLogResult>> defLogs = [];

    public bool inWar => warInfo is { status: not WAR_STATUS.WS_END };
    /// <summary>In the war itself, not in the attacks after it.</summary>
    public bool inNormalWar => warInfo is { status: WAR_STATUS.WS_NONE };
    public bool inBattlePhase => phase is SIEGE_PHASE.FIRST_HALF or SIEGE_PHASE.SECOND_HALF;
    public bool inPostPhase => phase == SIEGE_PHASE.POSTWAR;

    /// <summary>Attacks after the war begin and end with the war's own status, whatever the server's phase.</summary>
    public SIEGE_PHASE phase => (serverPhase, warInfo?.status) switch
    {
        (GLOBAL_PHASE.GP_NONE or GLOBAL_PHASE.GP_PREPARATION, _) => SIEGE_PHASE.PREPARATION,
        (_, WAR_STATUS.WS_POSTWAR) => SIEGE_PHASE.POSTWAR,
        (GLOBAL_PHASE.GP_WAR_FIRSTHALF, WAR_STATUS.WS_NONE) => SIEGE_PHASE.FIRST_HALF,
        (GLOBAL_PHASE.GP_WAR_REST, WAR_STATUS.WS_NONE) => SIEGE_PHASE.HALFTIME,
        (GLOBAL_PHASE.GP_WAR_SECONDHALF, WAR_STATUS.WS_NONE) => SIEGE_PHASE.SECOND_HALF,
        _ => SIEGE_PHASE.PREPARATION
    };

    public SiegeMember? getMember(long userId) => members.GetValueOrDefault(userId);
    public void removeMember(long userId) => members.Remove(userId);

    /// <summary>How often the player can still attack.</summary>
    public int getRemainToken() => getMember(Runtime.user.id)?.attacker?.energy ?? 0;

    public SiegeFormation? getAllyFormation(long userId, int formationId) => getMember(userId)?.defenser?.getFormation(formationId);

    /// <summary>Who of the guild attacks this defence now.</summary>
    public AttackingMember? getAttacking(int keepId, long slotUserId, int slotFormationId) =>
        warInfo?.attackingList.Values.FirstOrDefault(attack => attack.isAt(keepId, slotUserId, slotFormationId));

    /// <summary>Who of the guild wants to attack this defence; null without a war.</summary>
    public List<AttackingMember>? getRegisterList(int keepId, long slotUserId, int slotFormationId) =>
        warInfo?.reserveList.FindAll(attack => attack.isAt(keepId, slotUserId, slotFormationId));

    public bool isSelfRegistered() => warInfo?.reserveList.Exists(static attack => attack.userId == Runtime.user.id) == true;

    /// <param name="campId">Below 1 for any camp.</param>
    /// <returns>An unknown player if there is none with this id.</returns>
    public SiegeParticipant getParticipant(long userId, int campId)
    {
        var camps = warInfo == null ? [] : campId < 1 ? warInfo.camps : warInfo.camps.Where(camp => camp.campId == campId).Take(1);
        return camps.Select(camp => camp.getParticipant(userId)).FirstOrDefault(static player => player != null) ?? new();
    }

    public DefLogResult getDefLog(long userId, int formationId)
    {
        if (!defLogs.TryGetValue(userId, out var formations)) defLogs[userId] = formations = [];
        if (!formations.TryGetValue(formationId, out var log)) formations[formationId] = log = new();
        return log;
    }
}
