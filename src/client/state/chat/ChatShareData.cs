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

    // The proposed words name what is shown: who says the same again and again is not heard by the others.

    public static ChatShareData of(monster.Monster monster) =>
        new() { type = SHARE_TYPE.MONSTER, title = DBC.text.share_monster, description = strutil.param(DBC.text.watch_my_monster, monster.name), monsterId = monster.id };

    public static ChatShareData of(rune.Rune rune) =>
        new() { type = SHARE_TYPE.RUNE, title = DBC.text.share_rune, description = strutil.param(DBC.text.watch_my_rune, rune.template.name), runeId = rune.id };

    public static ChatShareData of(relic.Relic relic) =>
        new() { type = SHARE_TYPE.RELIC, title = DBC.text.share_relic, description = strutil.param(DBC.text.watch_my_relic, relic.template.name), relicId = relic.id };

    public static ChatShareData ofDefense(SHARE_TYPE type, int[] monsters) =>
        new() { type = type, title = DBC.text.share_defense, description = DBC.text.watch_my_defense, defenseMonsters = monsters };
}
