namespace engine;

/// <summary>The program computes without a culture, so the language must be read from the environment.</summary>
static class SystemLanguage
{
    public static string find()
    {
        foreach (string variable in (string[])["LC_ALL", "LC_MESSAGES", "LANG"])
        {
            // Such as "zh_CN.UTF-8"; "C" and "POSIX" name no language.
            string value = (Environment.GetEnvironmentVariable(variable) ?? "").Split('.', '@')[0].Replace('_', '-');
            if (value is not ("" or "C" or "POSIX")) return value;
        }
        return "en";
    }
}
