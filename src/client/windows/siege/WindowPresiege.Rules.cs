using commdef;
using runtime.monster;

/// <summary>Who may fight: the keep has a rule, and charges are few.</summary>
public sealed partial class WindowPresiege
{
    const int nat4 = 4;

    SIEGE_KEEP_LIMIT _keepType;

    int curEnergyCost => _isTest ? 0 : _builder!.members.OfType<Monster>().Sum(costOf);
    int getUseCount(Monster monster) => _isTest ? 0 : war?.usedMonsters.GetValueOrDefault(monster.id) ?? 0;
    int costOf(Monster monster) => 1 + getUseCount(monster);

    bool checkNatLimit(Monster monster) => _keepType == SIEGE_KEEP_LIMIT.SKL_NAT4 && monster.template.defaultStar > nat4;
    bool checkStarLimit(Monster monster, int stars) =>
        _keepType == SIEGE_KEEP_LIMIT.SKL_12_STAR && monster.template.defaultStar + stars > DBC.siegeConstants.keepLimitStar;
    bool checkCostLimit(Monster monster) => !_isTest && Runtime.siege?.getRemainToken() < curEnergyCost + costOf(monster);

    /// <summary>What the keep has against somebody beside others with so many stars.</summary>
    string? ruleAgainst(Monster monster, int stars) =>
        checkNatLimit(monster) ? DBC.text.siege_nat4_prompt : checkStarLimit(monster, stars) ? DBC.text.siege_12star_prompt : null;

    protected override bool oneOfKind => true;

    protected override string? refusal(Monster monster) => checkCostLimit(monster) ? DBC.text.siege_energy_not_enough
        : base.refusal(monster) is { } reason ? reason
        : ruleAgainst(monster, _builder!.totalNatStar) is { } rule ? rule
        : Setting.gameplay.siegeUsedFilter && getUseCount(monster) > 0 ? DBC.text.siege_monster_used : null;

    protected override bool staysAway(Monster monster)
    {
        _builder!.update();
        string? reason = ruleAgainst(monster, _builder.totalNatStar);
        if (reason != null) View.prompt(reason);
        return reason != null || checkCostLimit(monster);
    }

    /// <summary>The team of the last battle, without those whom this keep does not let in; the player is told why.</summary>
    int[] getLastTeam()
    {
        int stars = 0;
        return [.. Setting.formation.getFormation(scene).monsters.Select(id =>
        {
            if (Runtime.monster.bag.get(id) is not { } monster) return 0;
            if (ruleAgainst(monster, stars) is { } reason)
            {
                View.prompt(reason);
                return 0;
            }
            stars += monster.template.defaultStar;
            return id;
        })];
    }

    protected override void updateListLock() => updateLocks();

    /// <summary>Also when the player no longer wants to see who has fought before.</summary>
    public void updateLocks()
    {
        bool hidesUsed = Setting.gameplay.siegeUsedFilter;
        foreach (var monster in Runtime.monster.bag)
        {
            var choice = monster.getPrepareData();
            choice.isBanned = checkNatLimit(monster);
            choice.isNotavailable = isFull || refusal(monster) != null;
            choice.siegeUsedCount = hidesUsed ? 0 : getUseCount(monster);
        }
    }
}
