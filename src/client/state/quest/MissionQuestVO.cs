/*
 * Pairs a mission's table row with the player's progress on it, which whoever holds the object
 * writes straight into the public fields.
 */
using dbc;

namespace runtime.quest;

public sealed partial class MissionQuestVO(MissionTemplate row)
{
    public int id = row.id;
    public MissionTemplate template = row;
    /// <summary>Not counted any more behind the current mission.</summary>
    public int curValue;
    public int maxValue = row.conditionCount;
    public bool claimed;
    public QUEST_STATUS status;

    public bool completed => curValue >= maxValue;
    /// <summary>
    /// The cast comes before the division, so 3 of 4 gives 0.75 and not 0. Nothing caps it: 6 of 4
    /// gives 1.5.
    /// </summary>
    public float progress => (float)curValue / maxValue;
    public string name => DBC.getDefname(DEFNAMES.MISSION_TYPE, template.category);
}
