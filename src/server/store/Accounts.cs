using System.Security.Cryptography;
using System.Text;
using server.game;

namespace server.store;

/// <summary>Who may play. An account has one token, of which only a hash is kept.</summary>
sealed class Accounts(Store store)
{
    /// <summary>No guest can have such a name.</summary>
    const string linkedPrefix = "lantern-";
    const int randomLetters = 16;

    /// <summary>Guests belong to a machine; linked accounts to somebody who has chosen one.</summary>
    public static bool isLinked(string account) => account.StartsWith(linkedPrefix, StringComparison.Ordinal);

    public static string newLinked() => linkedPrefix + RandomNumberGenerator.GetHexString(randomLetters, lowercase: true);

    /// <summary>Gives the account a new token, and creates it if there is none of that name. Who still plays with it can't sign in again.</summary>
    public string signIn(string account)
    {
        string token = RandomNumberGenerator.GetHexString(32, lowercase: true);
        store.execute("INSERT INTO account VALUES ($name, $token) ON CONFLICT DO UPDATE SET token = $token", ("$name", account), ("$token", hash(token)));
        return token;
    }

    public bool exists(string account) => store.value("SELECT 1 FROM account WHERE name = $name", ("$name", account)) != null;

    public bool mayEnter(string account, string token) =>
        store.value("SELECT token FROM account WHERE name = $name", ("$name", account)) is byte[] known
        && CryptographicOperations.FixedTimeEquals(known, hash(token));

    static byte[] hash(string token) => SHA256.HashData(Encoding.UTF8.GetBytes(token));

    static readonly byte[] secret = RandomNumberGenerator.GetBytes(32);
    const int proofSeconds = 600;

    /// <summary>Says that an account is linked, for some minutes.</summary>
    public static string prove(string account, long utc) => Convert.ToHexStringLower(HMACSHA256.HashData(secret, Encoding.UTF8.GetBytes($"{account} {utc}")));

    public static bool isProof(string account, long utc, string token) =>
        isLinked(account) && Math.Abs(Now.seconds - utc) < proofSeconds
            && CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(prove(account, utc)), Encoding.UTF8.GetBytes(token));

    /// <summary>Linked accounts that have a player, with his name.</summary>
    public List<(string account, string player)> linked() =>
        store.list(static row => (row.GetString(0), row.GetString(1)), "SELECT account, name FROM player WHERE account LIKE $linked ORDER BY seen DESC",
            ("$linked", linkedPrefix + "%"));
}
