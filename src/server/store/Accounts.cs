using System.Security.Cryptography;
using System.Text;

namespace server.store;

/// <summary>Who may play. An account has one token, of which only a hash is kept.</summary>
sealed class Accounts(Store store)
{
    /// <summary>Gives the account a new token, and creates it if there is none of that name.</summary>
    public string signIn(string account)
    {
        string token = RandomNumberGenerator.GetHexString(32, lowercase: true);
        store.execute("INSERT INTO account VALUES ($name, $token) ON CONFLICT DO UPDATE SET token = $token", ("$name", account), ("$token", hash(token)));
        return token;
    }

    public bool mayEnter(string account, string token) =>
        store.value("SELECT token FROM account WHERE name = $name", ("$name", account)) is byte[] known
        && CryptographicOperations.FixedTimeEquals(known, hash(token));

    static byte[] hash(string token) => SHA256.HashData(Encoding.UTF8.GetBytes(token));
}
