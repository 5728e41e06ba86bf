/*
 * Gathers stateless helpers for formatting, hashing, comparing and copying, which can be called in
 * any order. Times are built in steps: TimeFormat hands longer spans to LongTimeFormat, which adds
 * the seconds to what TimeFormatHM gives. Both methods that compute an MD5 end in Hash2MD5. The
 * setters write through a reference to the caller's own variable and return whether they did.
 */
using System.Globalization;
using System.Security.Cryptography;
using System.Text;

public static class Utility
{
    public static string GetPlatformName() =>
        OperatingSystem.IsWindows() ? "Windows"
        : OperatingSystem.IsMacOS() ? "OSX"
        : OperatingSystem.IsAndroid() ? "Android"
        : OperatingSystem.IsIOS() ? "iOS"
        : OperatingSystem.IsBrowser() ? "WebGL"
        : "";

    /// <summary>Brings a number into 0 to <paramref name="max"/> - 1, as if it went round.</summary>
    public static int RepeatValue(int val, int max) => max < 1 ? 0 : (val % max + max) % max;

    /// <summary>
    /// 125 gives 02:05; from HOUR_SECOND on the hours come in front.
    /// </summary>
    public static string TimeFormat(int seconds) => seconds < timeutil.HOUR_SECOND ? clock(seconds / 60, seconds % 60) : LongTimeFormat(seconds);
    public static string LongTimeFormat(int seconds) => $"{TimeFormatHM(seconds)}:{Math.Max(0, seconds) % 60:00}";
    public static string TimeFormatHM(int seconds) => clock(seconds / timeutil.HOUR_SECOND, seconds / 60 % 60);
    /// <summary>
    /// A negative span shows as zeros, since each part is clamped; hours past 99 take more digits.
    /// </summary>
    static string clock(int large, int small) => $"{Math.Max(0, large):00}:{Math.Max(0, small):00}";

    public static string B2KB(long B) => decimals(B / 1024) + "KB";
    public static string B2MB(long B) => decimals(B / 1024.0 / 1024) + "MB";
    public static string KB2MB(double KB) => decimals(KB / 1024) + "MB";
    /// <summary>
    /// 1536 gives 1.50KB and 1048576 gives 1.00MB.
    /// </summary>
    public static string B2KBOrMB(long B) => B / 1024.0 < 1024 ? decimals(B / 1024.0) + "KB" : B2MB(B);
    /// <summary>
    /// The invariant culture keeps the decimal point on devices whose language writes a comma.
    /// </summary>
    static string decimals(double value) => value.ToString("F2", CultureInfo.InvariantCulture);

    public static string MakeFileMD5(string path)
    {
        using var file = File.OpenRead(path);
        return Hash2MD5(MD5.HashData(file));
    }

    public static string MakeMD5(string text) => Hash2MD5(MD5.HashData(Encoding.UTF8.GetBytes(text)));
    /// <summary>
    /// Computes no hash, only writes the one it gets in lower-case hex: 16 bytes become 32
    /// characters.
    /// </summary>
    public static string Hash2MD5(byte[] bytes) => Convert.ToHexStringLower(bytes);
    public static string Bin2Hex(string input) => Convert.ToHexString(Encoding.UTF8.GetBytes(input));
    public static string ToBase64(string input) => Convert.ToBase64String(Encoding.UTF8.GetBytes(input));
    /// <summary>
    /// Throws a FormatException if the input is no valid Base64.
    /// </summary>
    public static string FromBase64(string input) => Encoding.UTF8.GetString(Convert.FromBase64String(input));

    public static long GetUtcNow() => (WallClock.utc - DateTime.UnixEpoch).Ticks / TimeSpan.TicksPerSecond;

    /// <summary>Right also when the count of milliseconds has passed its largest value and begun anew.</summary>
    public static bool IsTimeUp(int msNow, int msLast, int msSpan) => unchecked((uint)(msNow - msLast)) >= unchecked((uint)msSpan);

    /// <summary>Whether the text contains one of these, whatever the case.</summary>
    public static bool ValueContainsArray(string value, string[] array) => Array.Exists(array, a => contains(value, a));
    /// <summary>Whether one of these contains the text, whatever the case.</summary>
    public static bool ValueInArray(string value, string[] array) => Array.Exists(array, a => contains(a, value));
    /// <summary>
    /// An empty part is found in every text, so one empty entry makes ValueContainsArray true.
    /// </summary>
    static bool contains(string text, string part) => text.ToLowerInvariant().Contains(part.ToLowerInvariant(), StringComparison.Ordinal);

    /// <summary>Digits of every script count.</summary>
    public static bool IsNumeric(string? s) => !string.IsNullOrEmpty(s) && s.All(char.IsDigit);

    /// <summary>These store a value and tell whether it is new, so that a view refreshes only then.</summary>
    public static bool SetColor(ref Color currentValue, Color newValue) => SetStruct(ref currentValue, newValue);

    public static bool SetClass<T>(ref T? currentValue, T? newValue) where T : class
    {
        // Equals cannot be called on null, hence the first case. The same object, changed in place
        // and set again, counts as unchanged.
        if (currentValue == null ? newValue == null : currentValue.Equals(newValue)) return false;
        currentValue = newValue;
        return true;
    }

    public static bool SetStruct<T>(ref T currentValue, T newValue) where T : struct
    {
        // Goes by Equals, so a float that stays NaN counts as unchanged.
        if (EqualityComparer<T>.Default.Equals(currentValue, newValue)) return false;
        currentValue = newValue;
        return true;
    }

    public static T[] CopyArray<T>(int length, T[] src)
    {
        // The length must be at least that of src, or CopyTo throws; places beyond it keep the
        // default value.
        var copy = new T[length];
        src.CopyTo(copy, 0);
        return copy;
    }
}
