using commdef;
using dbc;
using runtime.monster;
using runtime.relic;
using runtime.user;

public static partial class RelicHelper
{
    public static string getAffixName(RELIC_AFFIX_TYPE type) => DBC.relicAffixInfoes.GetValueOrDefault(type)?.name ?? "";

    /// <summary>Who can wear it.</summary>
    public static string getLimitStr(RelicTemplate relic) => relic.slot switch
    {
        RELIC_SLOT.RLS_TAG => strutil.param(DBC.text.n_tag, DBC.montags[relic.tag].name),
        RELIC_SLOT.RLS_SCHOOL => strutil.param(DBC.text.n_school, DBC.getDefname(DEFNAMES.SCHOOL_TYPE, relic.school)),
        _ => ""
    };

    /// <summary>Who wears it, and what it is.</summary>
    public static string getKindStr(RelicTemplate relic)
    {
        string wearer = relic.slot == RELIC_SLOT.RLS_SCHOOL ? getLimitStr(relic) : DBC.montags[relic.tag].name;
        return $"{strutil.param(DBC.text.x_relic, wearer)} - {strutil.param(DBC.text.x_category, DBC.relicCategories[relic.category].name)}";
    }

    public static bool isEquipable(Relic? relic, Monster? monster) => relic != null && monster != null && relic.slot switch
    {
        RELIC_SLOT.RLS_SCHOOL => relic.template.school == monster.template.school,
        RELIC_SLOT.RLS_TAG => monster.template.tags.Contains(relic.template.tag),
        _ => false
    };

    /// <summary>The gold that selling brings. Relics that are worn or gone bring nothing.</summary>
    public static List<object> getSoldItems(int[] relicIds) => getSoldItems([.. relicIds.Select(Runtime.relic.bag.get).OfType<Relic>()]);
    public static List<object> getSoldItems(List<Relic> relics) =>
        [new UserCurrency { type = CURRENCY_TYPE.GOLD, count = Received.sum(relics.Select(static relic => relic.price)) }];
    public static List<object> getSoldItems(Relic relic) => getSoldItems([relic]);
}
