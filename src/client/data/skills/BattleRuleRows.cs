/*
 * Holds the focus options of each battle type and the modifiers that act on camps. A modifier's
 * description is built on first read and kept, so buffs, buffNames and texts must be filled
 * before.
 */
using client.data;
using commdef;

namespace dbc;

public class AttackOrder
{
    public BATTLE_TYPE battleType;
    public FOCUS_TARGET_TYPE[] options = [], minioptions = [];
}

public class CampModifier
{
    public int id;
    [Localized] public string name;
    public string icon;
    public CAMP_MODIFIER_TYPE type;
    [Refers(DBCFiles.BUFF_TEMPLATE, nameof(type), CAMP_MODIFIER_TYPE.CMT_BATTLE_BEGIN_BUFF, needed = true)]
    public int param1;
    public int param2;
    public bool applyAllyCamp, applyEnemyCamp;
    string? _description;

    public string description =>
        _description ??= strutil.param(DBC.getDefname(DEFNAMES.CAMP_MODIFIER_NAME, type), side, getEffect(), param2);

    string side => (applyAllyCamp, applyEnemyCamp) switch
    {
        (true, true) => DBC.text.both_side,
        (true, false) => DBC.text.ally_side,
        (false, true) => DBC.text.enemy_side,
        _ => ""
    };

    /// <summary>
    /// For this type param1 is the id of a buff, which must have an entry in buffNames; for others
    /// it is shown as a number.
    /// </summary>
    object getEffect() =>
        type == CAMP_MODIFIER_TYPE.CMT_BATTLE_BEGIN_BUFF ? DBC.buffNames[DBC.buffs[(BUFF_TYPE)param1].alias] : param1;
}
