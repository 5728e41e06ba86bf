using System.Security.Cryptography;
using System.Text;

/// <summary>Texts that only this run of the program can read again, and digests.</summary>
public static class CryptUtil
{
    const string IV = "9081726354091827";

    static string key = "";

    /// <summary>Each start of the boot makes a new one.</summary>
    public static void generateKey() => key = string.Create(16, 0, static (text, _) =>
    {
        for (int i = 0; i < text.Length; i++) text[i] = (char)RandomNumberGenerator.GetInt32(128);
    });

    public static string encryptAES(string plainText)
    {
        using var aes = cipher();
        return Convert.ToBase64String(EncryptStringToBytes_Aes(plainText, aes));
    }

    public static string decryptAES(string code)
    {
        using var aes = cipher();
        return DecryptStringFromBytes_Aes(Convert.FromBase64String(code), aes);
    }

    public static byte[] EncryptStringToBytes_Aes(string plainText, Aes aes) => aes.EncryptCbc(Encoding.UTF8.GetBytes(plainText), aes.IV);
    public static string DecryptStringFromBytes_Aes(byte[] cipherText, Aes aes) => Encoding.UTF8.GetString(aes.DecryptCbc(cipherText, aes.IV));

    public static string encryptMD5(string plainText) => Utility.MakeMD5(plainText);

    static Aes cipher()
    {
        var aes = Aes.Create();
        (aes.Key, aes.IV) = (Encoding.ASCII.GetBytes(key), Encoding.ASCII.GetBytes(IV));
        return aes;
    }
}
