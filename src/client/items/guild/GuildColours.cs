/// <summary>House and banner by which players know a guild before they read its name. Both follow from its number.</summary>
static class GuildColours
{
    static readonly string[] cloths = ["copper", "sky", "moss", "rose", "violet", "teal"];

    static int number(long guildId) => (int)(guildId % cloths.Length);

    public static Sprite? banner(long guildId) => Art.find($"guild_banner {number(guildId)} {cloths[number(guildId)]}");
    public static Sprite? home(long guildId) => Art.find($"guild_home {number(guildId)}");
}
