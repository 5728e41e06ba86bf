using commdef;
using runtime.battle;

namespace setting.battle;

/// <summary>Which monster the player's team attacks first.</summary>
public sealed class FocusSetting : RoamingData
{
    /// <summary>By the id of the guild boss.</summary>
    public IntIntMap guildboss = new();
    public int tower;

    /// <summary>The other modes keep this on the server.</summary>
    public void setFocusId(BattleInfo battleInfo, int focusId)
    {
        if (battleInfo.battleType == BATTLE_TYPE.BTL_TOWER) tower = focusId;
        if (battleInfo.battleType == BATTLE_TYPE.BTL_GUILDBOSS) guildboss[battleInfo.guildBossId] = focusId;
    }
}
