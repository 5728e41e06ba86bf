/// <summary>People to whom the player can speak alone: his guild, his friends, his mentor and his pupils.</summary>
public static class Acquaintances
{
    /// <summary>Nothing for somebody whom the player does not know, or not any more.</summary>
    public static string? nameOf(long userId) => Runtime.guild?.getMember(userId)?.name ?? Runtime.social?.getPlayer(userId)?.name;
}
