/*
 * Lets the player choose one kind of monster, filtered by school, stars and whether it can be
 * summoned. The request from initParam carries both the filters and the answer: selecting a row
 * writes its id there, and the select button hands that id to the callback and closes. Missing
 * filters are filled in on the same object, so the caller's request changes.
 */
using commdef;
using dbc;
using runtime.common;

/// <summary>Asks for a kind of monster, school by school.</summary>
public sealed class WindowMonselect : WindowBase
{
    /// <summary>
    /// The buttons follow this order: schoolBtns[i] stands for schools[i].
    /// </summary>
    public static readonly SCHOOL[] schools = [SCHOOL.SCH_WATER, SCHOOL.SCH_FIRE, SCHOOL.SCH_WOOD, SCHOOL.SCH_LIGHT, SCHOOL.SCH_DARK];

    /// <summary>One for each school.</summary>
    [Part] Button[] schoolBtns;
    [Part] DataListVirtual list;
    [Part] Button selectBtn;

    MonsterSelectData request = new();

    protected override void onAwake()
    {
        base.onAwake();
        for (int i = 0; i < schoolBtns.Length; i++)
        {
            // Declared inside the loop so that each handler keeps its own school; capturing i
            // would give them all its final value.
            var school = schools[i];
            schoolBtns[i].onClick = () => show(school);
        }
        list.type = LIST_SELECT_TYPE.ONE_CHECK;
        list.onSelect = onSelected;
        list.onUnselect = onUnselected;
        selectBtn.onClick = onDone;
    }

    protected override void onOpen()
    {
        request = initParam as MonsterSelectData ?? new();
        request.schools ??= [.. schools];
        request.stars ??= [1, 2, 3, 4, 5];
        for (int i = 0; i < schoolBtns.Length; i++) schoolBtns[i].disabled = !request.schools.Contains(schools[i]);
        // A known earlier choice opens its own school; otherwise the first allowed one in the
        // order of schools is shown.
        if (DBC.monsters.TryGetValue(request.defaultMonsterId, out var chosen))
        {
            show(chosen.school);
            int row = list.datas!.ToList().IndexOf(chosen);
            list.selectedIndex = row;
            list.scrollTo(row);
        }
        else if (Array.Find(schools, request.schools.Contains) is var first && first != default) show(first);
    }

    /// <summary>The best first.</summary>
    void show(SCHOOL school)
    {
        for (int i = 0; i < schoolBtns.Length; i++) schoolBtns[i].selected = schools[i] == school;
        list.selectedIndex = -1;
        var kinds = DBC.collectableMonstersBySort.GetValueOrDefault(school) ?? [];
        list.fill([.. kinds.Where(kind => request.stars!.Contains(kind.defaultStar) && (!request.canSummonOnly || kind.canSummon)).Reverse()]);
        list.scrollTo(0);
    }

    void onSelected(int row) => request.defaultMonsterId = ((MonsterTemplate)list.datas![row]!).id;
    /// <summary>
    /// 0 stands for no choice, and onDone passes it on as it is.
    /// </summary>
    void onUnselected(int row) => request.defaultMonsterId = 0;

    void onDone()
    {
        request.onSelect?.Invoke(request.defaultMonsterId);
        close();
    }
}
