using client.data;

namespace dbc;

/// <summary>The changes of one version. Kept as JSON beside the tables; the window that shows it reads it.</summary>
public class PatchLogList
{
    public PatchLog[] data = [];
    public string version, release;
}

public class PatchLog
{
    public PATCH_TYPE type;
    public PATCH_LABEL label;
    public string icon;
    public int groupId;
    public bool[] school = [];
    public LangString title = new(), desc = new();
    [Derived] public List<PatchLog> children = [];
}
