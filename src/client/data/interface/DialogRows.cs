using client.data;
using commdef;

namespace dbc;

public class DialogTemplate
{
    public int id;
    public bool repeatable;
    public DIALOG_TRIGGER_TYPE condition;
    [Refers(DBCFiles.GUIDE_TEMPLATE, nameof(condition), DIALOG_TRIGGER_TYPE.DTT_GUIDE, needed = true)]
    [Refers(DBCFiles.SCENARIO_FLOOR, nameof(condition), DIALOG_TRIGGER_TYPE.DTT_SCENARIO_SRART, DIALOG_TRIGGER_TYPE.DTT_SCENARIO_SPAWN_ENEMY,
        DIALOG_TRIGGER_TYPE.DTT_SCENARIO_VICTORY, DIALOG_TRIGGER_TYPE.DTT_SCENARIO_END, needed = true)]
    public int param1;
    public int param2;
    public DIALOG_REWARD_TYPE rewardType;
    [Goods(nameof(rewardType))] public int rewardParam;
    public int rewardCount;
    public DIALOG_OPEN_FUNCTION openContent;
}

public class DialogRole
{
    public int id;
    public bool isPortrait;
    [Localized] public string name;
    public string display;
}

/// <summary>A line of a dialog, or a point where the player chooses between branches.</summary>
public class DialogContent
{
    [Refers(DBCFiles.DIALOG_TEMPLATE, needed = true)] public int id;
    [Refers(DBCFiles.DIALOG_ROLE)] public int roleId;
    public int branchId;
    public DIALOG_TYPEWRITER typewriter;
    [Localized] public string content;
    [Derived] public Dictionary<int, DialogBranch>? branches; // only on choice entries
}

public class DialogBranch
{
    public int branchId;
    public List<DialogContent> list;

    public DialogBranch(int id) => (branchId, list) = (id, []);
}
