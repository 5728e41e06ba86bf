/// <summary>
/// Holds the text keys that tell the messages of the arena and the aiarena apart; there is no logic
/// or state here. Whoever raises a message and whoever listens for it meet only through equal text,
/// so both should use the constant and not a literal. Being const, a text is copied into the code
/// that uses it, so a changed value needs every assembly that uses it to be rebuilt.
/// </summary>
public static class ArenaEvent
{
    public const string REFRESH_MATCH = "ArenaEvent.REFRESH_MATCH", NEW_MATCH = "ArenaEvent.NEW_MATCH",
        SET_FORMATION = "ArenaEvent.SET_FORMATION", QUERY_FORMATION = "ArenaEvent.QUERY_FORMATION";
}

public static class ArenaNotification
{
    /// <summary>
    /// MATCH_USER_UPDATE and MATCH_USER_REFRESH are separate keys, as are NPC_UPDATEH and
    /// NPC_REFRESH: listening for one of a pair does not bring the other.
    /// </summary>
    public const string UPDATE = "ArenaNotification.UPDATE", MATCH_USER_UPDATE = "ArenaNotification.MATCH_USER_UPDATE",
        MATCH_USER_REFRESH = "ArenaNotification.MATCH_USER_REFRESH", RECORD_UPDATE = "ArenaNotification.RECORD_UPDATE",
        TALLY_RESULT = "ArenaNotification.TALLY_RESULT", USER_QUERY_RESULT = "ArenaNotification.USER_QUERY_RESULT",
        RANK_QUERY_RESULT = "ArenaNotification.RANK_QUERY_RESULT", NPC_UPDATEH = "ArenaNotification.NPC_UPDATEH",
        NPC_REFRESH = "ArenaNotification.NPC_REFRESH", DEFENSE_SET_COMPLETE = "ArenaNotification.DEFENSE_SET_COMPLETE";
}

public static class AiarenaEvent
{
    /// <summary>
    /// SET_FORMATION also exists in ArenaEvent. Only the class name at the front of the text keeps
    /// the two apart.
    /// </summary>
    public const string SET_FORMATION = "AiarenaEvent.SET_FORMATION", GET_REWARD = "AiarenaEvent.GET_REWARD",
        ATTACK = "AiarenaEvent.ATTACK";
}

public static class AiarenaNotification
{
    /// <summary>
    /// UPDATE, RECORD_UPDATE and DEFENSE_SET_COMPLETE have namesakes in ArenaNotification with
    /// other texts, so a view that serves both modes has to listen for both sets.
    /// </summary>
    public const string UPDATE = "AiarenaNotification.UPDATE", DEFENSE_SET_COMPLETE = "AiarenaNotification.DEFENSE_SET_COMPLETE",
        USER_UPDATE = "AiarenaNotification.USER_UPDATE", PHASE_UPDATE = "AiarenaNotification.PHASE_UPDATE",
        START = "AiarenaNotification.START", RECORD_UPDATE = "AiarenaNotification.RECORD_UPDATE",
        REFRESH_REWARD = "AiarenaNotification.REFRESH_REWARD", REWARD_GOT = "AiarenaNotification.REWARD_GOT";
}
