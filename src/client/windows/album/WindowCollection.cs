using commdef;
using dbc;

/// <summary>The album: every kind of monster, a page for each school. The index finds those that can do something.</summary>
public sealed partial class WindowCollection : WindowBase
{
    public static readonly SCHOOL[] schools = [SCHOOL.SCH_WATER, SCHOOL.SCH_FIRE, SCHOOL.SCH_WOOD, SCHOOL.SCH_LIGHT, SCHOOL.SCH_DARK];

    [Part] DataListVirtual waterList, fireList, woodList, lightList, darkList;

    protected override void onAwake()
    {
        base.onAwake();
        foreach (var list in lists)
        {
            list.type = LIST_SELECT_TYPE.NO_SELECT;
            list.onItemClick = showModel;
        }
        bindFilters();
    }

    /// <summary>In the order of the schools.</summary>
    DataListVirtual[] lists => [waterList, fireList, woodList, lightList, darkList];

    protected override void onOpen()
    {
        sys.listen(DexEvent.FILTER_BUFF, onBuffs);
        sys.listen(DexEvent.FILTER_EFFECT, onEffects);
        sys.listen(DexEvent.FILTER_ATTACK, onAttacks);
        resetFilters();
        refreshList();
    }

    protected override void onClose() => resetFilters();

    void refreshList()
    {
        foreach (var (list, school) in lists.Zip(schools))
        {
            list.fill(DBC.collectableMonstersBySort.GetValueOrDefault(school)?.FindAll(matches) ?? []);
        }
    }

    bool matches(MonsterTemplate template) =>
        matchesLeader(template) && (curTagId == 0 || template.tags.Contains(curTagId))
        && curBuffs.All(template.getPossibleBuffs().Contains) && curEffects.All(template.getPossibleEffects().Contains)
        && curAttacks.All(template.getAttackModifiers().Contains);

    /// <summary>With all that it learns up to six stars.</summary>
    bool matchesLeader(MonsterTemplate template)
    {
        if (curLeaderType == LEADER_SPELL_EFFECT.LSE_NONE && curLeaderScope == LEADER_SPELL_SCOPE.LSS_NONE) return true;
        return DBC.skillLeaders.TryGetValue(MonsterHelper.getLeader(template.id, MonsterHelper.topStar), out var leader)
            && (curLeaderType == LEADER_SPELL_EFFECT.LSE_NONE || leader.type == curLeaderType)
            && (curLeaderScope == LEADER_SPELL_SCOPE.LSS_NONE || leader.scope == curLeaderScope);
    }

    static void showModel(object? template) => View.open(WINDOW_ID.MODEL, template);
}
