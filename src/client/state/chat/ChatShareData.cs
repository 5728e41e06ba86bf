namespace runtime.chat;

public enum SHARE_TYPE { LAST_BATTLE, ARENA_DEFENSE, SIEGE_DEFENSE, TARGET_REPLAY, MONSTER, AIARENA_DEFENSE, RTA_LOBBY, RUNE, RELIC }

/// <summary>What the share window is opened with. Only the id that belongs to the type is set.</summary>
public sealed class ChatShareData
{
    public SHARE_TYPE type;
    public string title;
    /// <summary>The words that the player may change.</summary>
    public string description;
    public long replayId;
    public int monsterId, lobbyId, runeId, relicId;
    /// <summary>By position; 0 where nobody stands.</summary>
    public int[]? defenseMonsters;

    public static ChatShareData ofDefense(SHARE_TYPE type, int[] monsters) =>
        new() { type = type, title = DBC.text.share_defense, description = DBC.text.watch_my_defense, defenseMonsters = monsters };
}
