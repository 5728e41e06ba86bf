using protocol;
using server.game;

namespace server.modules.guild;

/// <summary>
/// What guilds remember of past weeks, by the numbers of those. Members who were away still have to get their share of them, so it is
/// the last weeks with something to remember that stay, however long ago they were.
/// </summary>
static class PastWeeks
{
    const int kept = 6;

    public static void forget<T>(Guild guild) where T : Message, new()
    {
        var weeks = guild.all<T>();
        foreach (int old in weeks.Select(static week => week.Key).Where(static week => week > 0).SkipLast(kept).ToList()) weeks.remove(old);
    }
}
