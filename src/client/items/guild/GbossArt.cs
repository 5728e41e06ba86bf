using dbc;

/// <summary>How the bosses of the guilds look, and how much of them is left.</summary>
static class GbossArt
{
    static readonly string[] families = ["hollowgrum", "brinegarth", "kilnmaw"], dens = ["hollow", "shore", "ridge"];

    static int kind(MonsterTemplate boss) => Math.Max(0, Array.IndexOf(families, boss.display.Split('_')[0]));

    public static Sprite? whole(MonsterTemplate boss) => Art.find($"guild_foe {kind(boss)} {boss.display.Split('_')[^1]}");
    public static Sprite? den(MonsterTemplate boss) => Art.find($"guild_den {kind(boss)} {dens[kind(boss)]}");
    public static Sprite? field(MonsterTemplate boss) => Art.find($"guild_field {dens[kind(boss)]}");

    /// <summary>Of nothing there is nothing left.</summary>
    public static float part(int left, int whole) => whole > 0 ? (float)left / whole : 0;

    public static string percent(float part) => strutil.percentize(strutil.precision(part * 100, 1), true, false);
}
