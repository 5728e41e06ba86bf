// The numbers stand in tables, settings and messages: no member may be moved or renumbered.

public enum GUILD_JOIN_TYPE { NONE, AUTO, APPROVAL }

public enum SIEGE_CAMP { NONE, BLUE, RED, YELLOW }

public enum SIEGE_PHASE { PREPARATION, FIRST_HALF, HALFTIME, SECOND_HALF, POSTWAR }

public enum TIER_TYPE { GUILD_WAR, GUILD_SIEGE, GUILD_BOSS, GUILD_QUEST, AREANA, RTA }

public enum PVP_HISTORY_TYPE { CURRENT, BEST, PREV }
