/// <summary>What all battles share in looks, sounds and times. Distances are in steps of the field, times in seconds.</summary>
[Templated]
public sealed class BattleConfig : Component
{
    /// <summary>How far fighters walk into a stage and out of it, and how long that takes.</summary>
    public float stagePassDistance = 10, stagePassSecond = 1;
    public float stanceSwitchTime = 0.25f;
    /// <summary>How skills and revivals look that have no look of their own.</summary>
    public string defaultSkillPrefab = "", defaultRevivePrefab = "";

    public Template? hitEffect, healEffect, hotEffect, shieldEffect;
    /// <summary>Circles under who acts, who is attacked first and who is helped first.</summary>
    public Template? auraTurn, auraFocus, auraSupport, auraSummon;
    public Template? bombEffect, freezeEffect;
    public Template? procBombEffect, procTurnEffect, atbUpEffect, atbDownEffect;
    /// <summary>By school.</summary>
    public Template[] spawnEffects = [], bornEffects = [], dieEffects = [];
    public Guid shieldProcSound, bombProcSound, coinSound, burnSound, poisonSound;

    /// <summary>What fighters can be made of.</summary>
    public readonly Material stoneMat = surface(new(0.82f, 0.8f, 0.86f), 1, 1), freezeMat = surface(new(0.75f, 1.1f, 1.5f), 0.45f, 1),
        reviveMat = surface(new(0.7f, 1.1f, 1.3f), 0.6f, 0.55f), reviveBlockMat = surface(new(1.1f, 0.5f, 0.5f), 0.8f, 0.5f),
        stealthMat = surface(new(0.8f, 0.85f, 1.2f), 0.3f, 0.42f);

    /// <param name="grey">How much of its colours is lost.</param>
    static Material surface(Color color, float grey, float alpha)
    {
        var material = new Material("skin") { queue = alpha < 1 ? Material.transparent : 2000 };
        material.set("_Color", color);
        material.set("_Grey", grey);
        material.set("_Alpha", alpha);
        return material;
    }
}
