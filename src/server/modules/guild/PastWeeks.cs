using protocol;
using server.game;

namespace server.modules.guild;

/// <summary>What guilds remember of past weeks, by the numbers of those. Members who were away still have to get their share of them.</summary>
static class PastWeeks
{
    const int kept = 5;

    public static void forget<T>(Guild guild) where T : Message, new()
    {
        var weeks = guild.all<T>();
        foreach (int old in weeks.Select(static week => week.Key).Where(static week => week > 0 && week < Now.week - kept).ToList()) weeks.remove(old);
    }
}
