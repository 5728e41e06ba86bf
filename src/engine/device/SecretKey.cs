using System.Security.Cryptography;

namespace engine;

/// <summary>
/// Encrypts with a random key in a file of its own, so that a copy of the preferences alone tells nothing. The key is made
/// on first use.
/// </summary>
sealed class SecretKey(string path)
{
    const int nonce = 12, tag = 16;

    public byte[] close(byte[] content)
    {
        byte[] closed = new byte[nonce + tag + content.Length];
        RandomNumberGenerator.Fill(closed.AsSpan(0, nonce));
        using var cipher = new AesGcm(key(), tag);
        cipher.Encrypt(closed.AsSpan(0, nonce), content, closed.AsSpan(nonce + tag), closed.AsSpan(nonce, tag));
        return closed;
    }

    public byte[] open(byte[] closed)
    {
        if (closed.Length < nonce + tag) throw new CryptographicException("The file is too short.");
        byte[] content = new byte[closed.Length - nonce - tag];
        using var cipher = new AesGcm(key(), tag);
        cipher.Decrypt(closed.AsSpan(0, nonce), closed.AsSpan(nonce + tag), closed.AsSpan(nonce, tag), content);
        return content;
    }

    byte[] key()
    {
        if (File.Exists(path) && File.ReadAllBytes(path) is { Length: 32 } kept) return kept;
        byte[] made = RandomNumberGenerator.GetBytes(32);
        SafeFile.replace(path, made, secret: true);
        return made;
    }
}
