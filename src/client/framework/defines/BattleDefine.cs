/// <summary>The unit length of the battle scene, and what is taken from every heading in it, in degrees.</summary>
public static class BattleDefine { public const float BASE_DISTANCE = 20, ROTATION_Y = 0; }

/// <summary>The points that the battle statistics give the acting unit for support and disruption.</summary>
public static class RECOUNT_SCORE
{
    public const int REMOVE_BUFF = 10, REMOVE_DEBUFF = 5, ADD_BUFF = 3, ADD_DEBUFF = 3, BUFF_EXTEND = 2, DEBUFF_SHORTEN = 3,
        BUFF_SHORTEN = 5, DEBUFF_EXTEND = 2, ATB_INCREASE = 1, ATB_DECREASE = 2, CD_DECREASE = 10, CD_INCREASE = 5, REVIVE = 25;
}

/// <summary>Where a battle stands inside the live room, in fractions of the screen from its upper left corner.</summary>
public static class SpectateRect
{
    public const float scale = 2f / 3, left = 0.006f, top = 0.126f;

    /// <summary>Puts what fills the screen into that place, or back.</summary>
    public static void fit(Box layer, bool inRoom)
    {
        layer.anchorMin = inRoom ? new(left + scale / 2 - 0.5f, 0.5f - top - scale / 2) : default;
        layer.anchorMax = layer.anchorMin + Vector2.One;
        layer.offsetMin = layer.offsetMax = default;
        layer.localScale = inRoom ? new(scale, scale, 1) : Vector3.One;
    }
}

/// <summary>The animations of battle units.</summary>
public static class CHARACTER_ANIM
{
    public const string IDLE = "idle", WALK = "walk", MELEE = "melee", CAST = "cast", SHOT = "shot", THROW = "throw",
        REPEAT = "repeat", HITTED = "hitted", STUN = "stun", STUN2 = "stun2", DEFEATED = "defeated", DIE = "die",
        DIE2 = "die2", VICTORY = "victory", REVIVE = "revive", BACKSWING = "backswing", FAILED = "failed",
        SPAWN = "spawn", SLEEP = "sleep", IDLE2 = "idle2", IDLE3 = "idle3", HITTED2 = "hitted2", HITTED3 = "hitted3";

    /// <summary>Effects bound to these play at normal speed, all others at the speed of the battle.</summary>
    public static bool isNormalSpeed(string name) =>
        name is IDLE or IDLE2 or IDLE3 or WALK or STUN or VICTORY or REVIVE or DIE or DIE2;

    public static bool isLoop(string name) => name is IDLE or IDLE2 or IDLE3 or WALK or STUN or STUN2;

    /// <summary>Made once: creatures ask with each of their movements.</summary>
    static readonly Dictionary<ANIM_FILTER, string> filtered = Enum.GetValues<ANIM_FILTER>().ToDictionary(static filter => filter, static filter => filter switch
    {
        ANIM_FILTER.IDLE_1_to_2 => "idletoidle2",
        ANIM_FILTER.IDLE_2_to_1 => "idle2toidle",
        ANIM_FILTER.IDLE_2_to_3 => "idle2toidle3",
        ANIM_FILTER.IDLE_3_to_2 => "idle3toidle2",
        _ => filter.ToString().Replace("_", "").ToLowerInvariant(),
    });

    /// <summary>Whether an effect with this filter shows during an animation.</summary>
    public static bool matches(this ANIM_FILTER filter, string name) => filter == ANIM_FILTER.ALL || filtered[filter] == name;
}
