/*
 * Lists the formations in the home base of the camp given as initParam. The blue base is built at
 * once from the guild's members, while an enemy base may first have to be queried; enemyBaseResult
 * then runs showEnemyBase a second time to fill the list.
 */
using runtime.siege;

/// <summary>The defences at a guild's home, which stand in no keep. Those of others can be attacked once the war is over.</summary>
public sealed class WindowSiegebase : WindowBase
{
    [Part] SiegeReactorLabel siegeLabel;
    [Part] DataListVirtual formationList;
    [Part] Node emptyObj;

    SIEGE_CAMP _camp;

    protected override void onOpen()
    {
        if (Runtime.guild?.inGuild != true || initParam is not SIEGE_CAMP camp) return;
        (emptyObj.active, _camp) = (false, camp);
        // Removes the rows of an earlier camp, which would otherwise stay visible while an enemy
        // base is being queried.
        show([]);
        refresh();
    }

    void refresh()
    {
        if (_camp == SIEGE_CAMP.BLUE) showOwnBase();
        else showEnemyBase();
    }

    void show(IReadOnlyList<SiegeFormation> formations)
    {
        formationList.fill(formations);
    }

    void showOwnBase()
    {
        siegeLabel.setBase((int)SIEGE_CAMP.BLUE, Runtime.guild!.profile!.name);
        var members = Runtime.siege?.members.Values.ToList() ?? [];
        members.Sort(SiegeMember.sortByMember);
        show([.. members.SelectMany(static member => member.defenser?.formations ?? []).Where(static formation => !isPlaced(formation))]);
        emptyObj.active = formationList.length == 0;
    }

    /// <summary>
    /// During a war the real keeps decide, at other times the planned ones.
    /// </summary>
    static bool isPlaced(SiegeFormation formation) =>
        Runtime.siegeInWar ? SiegeHelper.getUsingKeep(formation.userId, formation.id) != null : SiegeHelper.getUsingPreset(formation.userId, formation.id) != null;

    void showEnemyBase()
    {
        if (!Runtime.siegeInWar || Runtime.siege!.warInfo is not { } war || war.getCamp(war.getCampId(_camp)) is not { } camp) return;
        siegeLabel.setBase((int)_camp, camp.guildName);
        // Null means that the base is not known yet and has to be asked for; an empty list is an
        // answer, and only that shows emptyObj.
        if (camp.baseFormations == null)
        {
            sys.dispatch(SiegeEvent.QUERY_ENEMY_BASE, camp.campId);
            return;
        }
        show(camp.baseFormations);
        emptyObj.active = camp.baseFormations.Count == 0;
    }

    public void onMemberUpdate()
    {
        if (_camp == SIEGE_CAMP.BLUE) showOwnBase();
    }

    public void onAttackUpdate()
    {
        if (_camp != SIEGE_CAMP.BLUE) formationList.refresh();
    }

    /// <summary>
    /// An answer for a camp other than the one on display is ignored.
    /// </summary>
    public void enemyBaseResult(int campId)
    {
        if (_camp != SIEGE_CAMP.BLUE && Runtime.siege?.warInfo?.getCampId(_camp) == campId) showEnemyBase();
    }
}
