using System.Globalization;
using client.data;
using commdef;

namespace dbc;

public class TechTemplate
{
    public int id;
    [Localized] public string name;
    [Refers(DBCFiles.TECH_EFFECT_GLORY)][Refers(DBCFiles.TECH_EFFECT_GUILD)] public int effect;
    public SCHOOL school;
    [Localized] public string description;
    public string icon;
    [Derived] public bool isGuild;
    public int sortIndex;

    public static int compare(TechTemplate a, TechTemplate b) => a.sortIndex - b.sortIndex;
}

public class TechEffect
{
    public int id;
    public TECH_TYPE type;
    public int level, param, cost;

    public string value => type is TECH_TYPE.TECH_MAX_ENERGY or TECH_TYPE.TECH_SPEED
        ? param.ToString(CultureInfo.InvariantCulture) : strutil.percentize(param, true, false);
}
