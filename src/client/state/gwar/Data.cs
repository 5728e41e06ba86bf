using pb_guildwar;

namespace runtime.gwar;

/// <summary>Two guilds against each other: every defender has a keep that fights in two rounds.</summary>
public sealed class Data
{
    /// <summary>The player's own defence.</summary>
    public SelfFormation selfDefense = new();
    /// <summary>All members of the guild by user id.</summary>
    public readonly Dictionary<long, GwarMember> members = [];
    public GLOBAL_PHASE phase;
    /// <summary>Until the phase and the war end.</summary>
    public Countdown phaseEnd = new(0), warEnd = new(0);
    /// <summary>Why the guild has no war this time.</summary>
    public FAILED_REASON failedReason;
    public bool isWarTally, isEnroll;
    public readonly WarHistory current = new(PVP_HISTORY_TYPE.CURRENT), best = new(PVP_HISTORY_TYPE.BEST), prev = new(PVP_HISTORY_TYPE.PREV);
    public LastWarInfo? last;
    /// <summary>Null without a war against another guild.</summary>
    public WarSituation? situation;
    /// <summary>Guilds played by the computer, which can be fought when there is no war.</summary>
    public NpcSituation? npcSituation;
    /// <summary>Past wars, the newest first.</summary>
    public List<WarLog> logs = [];
    public List<GwarRank> ranks = [];

    public GwarMember? getMember(long userId) => members.GetValueOrDefault(userId);
    public Keep? getEnemyKeep(long userId) => situation?.opponent.getKeep(userId) as Keep;
    /// <summary>Without a war there is nothing left to attack.</summary>
    public bool isAttacked(long userId) => situation?.attackedKeeps.Contains(userId) ?? true;
    public int defenseCount => members.Values.Count(static member => member.defenser != null);

    /// <summary>How often the player can still attack.</summary>
    public int getRemainToken() =>
        situation != null ? getMember(Runtime.user.id)?.attacker?.remainChance ?? 0 : npcSituation?.remainChance ?? 0;

    public void clearWar()
    {
        foreach (var member in members.Values) member.attacker = null;
        situation = null;
    }

    public void clear()
    {
        clearWar();
        members.Clear();
        phase = GLOBAL_PHASE.GP_NONE;
    }
}
