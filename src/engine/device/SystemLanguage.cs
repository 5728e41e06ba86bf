using System.Runtime.InteropServices;

namespace engine;

/// <summary>The program computes without a culture, so the system's language must be asked for.</summary>
static class SystemLanguage
{
    public static string find()
    {
        if (OperatingSystem.IsWindows())
        {
            var name = new char[85];
            int length = GetUserDefaultLocaleName(name, name.Length);
            return length > 1 ? new string(name, 0, length - 1) : "en";
        }
        foreach (string variable in (string[])["LC_ALL", "LC_MESSAGES", "LANG"])
        {
            // Such as "zh_CN.UTF-8"; "C" and "POSIX" name no language.
            string value = (Environment.GetEnvironmentVariable(variable) ?? "").Split('.', '@')[0].Replace('_', '-');
            if (value is not ("" or "C" or "POSIX")) return value;
        }
        return "en";
    }

    [DllImport("kernel32", CharSet = CharSet.Unicode)]
    static extern int GetUserDefaultLocaleName([Out] char[] name, int length);
}
