using client.data;
using commdef;

namespace dbc;

public class GameHelp
{
    public int id;
    [Localized] public string name;
    [Refers(DBCFiles.HELP_CONTENT)] public int[] sections = [];
}

public class HelpContent
{
    public int id;
    [Localized] public string name, description;
    public BUFF_CATEGORY showBuffCategory;
    public bool showRtaBuff;
    public SCHOOL showRuneSchool;
    public bool showAlmightyRune;
}

public class CreditsTemplate
{
    [Localized] public string title, name;
}
