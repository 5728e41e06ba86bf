/// <summary>Shots between two points. All answer how long it takes until they hit.</summary>
static class Shots
{
    /// <param name="isSubShot">Of those that can, it flies faster over a short way.</param>
    public static float between(ISceneBattle scene, Node from, Node to, Template? projectile, Template? chain, bool isSubShot, int dice, BattleRole caster)
    {
        if (projectile is { } shot)
        {
            var config = configOf(shot);
            var (flight, hit) = (config.duration, config.hitTime);
            if (isSubShot && config.durationScale)
            {
                float share = Math.Min(Vector3.Distance(from.position, to.position) / BattleDefine.BASE_DISTANCE, 1) * (config.subScale > 0 ? config.subScale : 1);
                (flight, hit) = (flight * share, hit * share);
            }
            scene.playProjectile(from.position, to.position, flight, dice, shot, caster.config.effectScale);
            return hit;
        }
        if (chain == null) return 0;
        scene.playChain(from, to, chain, caster.config.scale);
        return chainOf(chain).hitTime;
    }

    static readonly Dictionary<Template, ProjectileConfig> projectiles = [];
    static readonly Dictionary<Template, ChainConfig> chains = [];

    /// <summary>The values of a template, read from a copy that is never shown.</summary>
    public static ProjectileConfig configOf(Template template) => read(projectiles, template);
    public static ChainConfig chainOf(Template template) => read(chains, template);

    static T read<T>(Dictionary<Template, T> known, Template template) where T : Component, new()
    {
        if (known.TryGetValue(template, out var config) && config.alive) return config;
        var copy = Templates.copy(template, module.Main.body);
        if (copy != null) copy.active = false;
        return known[template] = copy?.get<T>() ?? new Node("", module.Main.body) { active = false }.add<T>();
    }
}
