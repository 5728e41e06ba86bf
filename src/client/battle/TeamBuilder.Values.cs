using commdef;
using dbc;
using runtime.monster;
using runtime.user;

namespace module.support;

/// <summary>What follows from who is in the team.</summary>
public sealed partial class TeamBuilder
{
    /// <summary>The first empty slot; -1 for a full team.</summary>
    public int curSlot { get; private set; }
    /// <summary>What the battle costs on average for each of the player's monsters, in tenths.</summary>
    public int decienergyCost { get; private set; }
    /// <summary>By how many percent the team raises drops.</summary>
    public int mf { get; private set; }
    /// <summary>None of the player's own monsters is in it.</summary>
    public bool isEmpty { get; private set; }
    public bool isFull { get; private set; }
    public int totalNatStar { get; private set; }
    /// <summary>-1 for none.</summary>
    public int leaderSlot { get; private set; }

    public Monster? leader;
    public LeaderEffect? leaderEffect;
    /// <summary>The leader's skill works in this battle.</summary>
    public bool leaderEnable;
    public AidInfo? aidInfo;
    /// <summary>The complete rune sets of all monsters; some of them help the whole team.</summary>
    public List<RuneTemplate>? allAuras;

    public void setManualLeader(int slot)
    {
        leaderSlot = slot;
        checkLeaderEffect();
    }

    /// <summary>The drops come last: they need leader and auras.</summary>
    public void update()
    {
        checkFullEmpty();
        checkAid();
        checkLeaderEffect();
        allAuras = [.. members.OfType<Monster>().SelectMany(static monster => RuneHelper.getRuneSets(monster.runes))];
        int own = getMyCount();
        decienergyCost = own == 0 ? 0 : members.Where(isMine).Sum(static monster => monster!.energyCost) * User.energyUnit / own;
        checkMF();
    }

    void checkFullEmpty()
    {
        totalNatStar = members.OfType<Monster>().Sum(static monster => monster.template.defaultStar);
        isEmpty = getMyCount() == 0;
        isFull = getCount() == length;
        curSlot = isFull ? -1 : getMonsterSlot(null);
    }

    void checkAid()
    {
        int slot = Array.FindLastIndex(members, static monster => monster is { aidData: not null });
        aidInfo = slot < 0 ? null : new() { position = slot, aidId = members[slot]!.aidData!.id };
    }

    void checkLeaderEffect()
    {
        leader = getMonsterIn(leaderSlot);
        leaderEffect = leader?.leaderEffect;
        leaderEnable = leaderEffect != null && MonsterHelper.checkLeaderAffect(_scene, leaderEffect.scope);
    }

    void checkMF()
    {
        mf = 0;
        if (_scene is not (BATTLE_SCENE.SCENARIO or BATTLE_SCENE.DUNGEON or BATTLE_SCENE.RIFT or BATTLE_SCENE.RAID or BATTLE_SCENE.TRAIN or BATTLE_SCENE.RELIGEON)) return;
        foreach (var monster in members.OfType<Monster>()) mf += getMF(monster);
    }

    /// <summary>By how many percent one of the team raises drops.</summary>
    public int getMF(Monster monster) => monster.baseAttr.mfRate + (monster.extraAttr?.mfRate ?? 0) + getTeamAttr(monster).mfRate;

    /// <summary>What leader and auras give to a monster, whether it is in the team or not.</summary>
    public MonsterAttr getTeamAttr(Monster monster)
    {
        var sum = new MonsterAttr();
        if (leaderEnable && (leaderEffect!.scope != LEADER_SPELL_SCOPE.LSS_SCHOOL || leaderEffect.school == monster.template.school))
            sum += MonsterHelper.calcLeaderAttr(monster, leaderEffect.skill, leaderEffect.star);
        return allAuras == null ? sum : sum + MonsterHelper.calcAuraAttr(monster, allAuras);
    }
}
