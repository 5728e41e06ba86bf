using commdef;

/// <summary>
/// The service in which players write to the support team. It has no program for desktops, so it never becomes ready, and the
/// window of the support shows other ways to reach the team.
/// </summary>
public static class AIHelpManager
{
    public static bool isInited => false;

    public static void init(long id, string name, string server) => Log.print("AIHelp: not on a desktop");
    public static void setLang(LANGUAGE_TYPE lang) { }
    public static void showAI() { }
    public static void clearUser() { }
    public static void enableLog() { }
}
