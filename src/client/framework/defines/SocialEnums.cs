// The numbers stand in tables, settings and messages: no member may be moved or renumbered.

public enum CHANNEL_TYPE { COMMON, GUILD, SIEGE, LIVE, LOBBY, WHISPER }

public enum NOTIFY_TYPE { DEFAULT, ERROR, QUEST, REWARD }

public enum SELECT_PLAYER_TYPE { CHAT, SHARE }

public enum SOCIAL_REQUEST { MENTEE_PROPOSAL, FRIEND_PROPOSAL, MENTEE_REQUEST, FRIEND_REQUEST }

public enum SOCIAL_TYPE { FRIEND, MENTEE, MENTOR }
