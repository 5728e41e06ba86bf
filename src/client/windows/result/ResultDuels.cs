using commdef;

/// <summary>After battles between players: both names, and what changed hands.</summary>
public sealed class ResultDuels : ResultPart
{
    [Part] ResultInfoArena arenaInfo;
    [Part] ResultInfoRTA rtaInfo;
    [Part] ResultInfoGwar gwarInfo;
    [Part] ResultInfoSiege siegeInfo;
    [Part] ResultInfoAia aiaInfo;

    public void hide()
    {
        foreach (var block in (Component[])[arenaInfo, rtaInfo, gwarInfo, siegeInfo, aiaInfo]) block.node.active = false;
    }

    /// <summary>Gives whether it can be watched again and shared; null if it was no such battle.</summary>
    public (bool? replay, bool? share)? show()
    {
        switch (info.battleType)
        {
            case BATTLE_TYPE.BTL_ARENA_NPC or BATTLE_TYPE.BTL_ARENA_CHALLENGE when battle.arenaResult is { } result:
                arenaInfo.node.active = true;
                arenaInfo.setResult(result);
                return (true, info.battleType != BATTLE_TYPE.BTL_ARENA_NPC);
            case BATTLE_TYPE.BTL_GUILDWAR or BATTLE_TYPE.BTL_GUILDWAR_NPC when battle.gwarResult is { } result:
                gwarInfo.node.active = true;
                gwarInfo.setResult(result);
                return (true, info.battleType == BATTLE_TYPE.BTL_GUILDWAR);
            case BATTLE_TYPE.BTL_SIEGE when battle.siegeResult is { } result:
                siegeInfo.node.active = true;
                siegeInfo.setResult(result);
                return (true, true);
            case BATTLE_TYPE.BTL_RTA_LADDER when battle.rtaResult is { } result:
                rtaInfo.node.active = true;
                rtaInfo.setResult(result);
                return (null, null);
            case BATTLE_TYPE.BTL_AIARENA when battle.aiaResult is { } result:
                aiaInfo.node.active = true;
                aiaInfo.setResult(result);
                return (true, true);
            default:
                return null;
        }
    }
}
