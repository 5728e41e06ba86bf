namespace runtime.monster;

/// <summary>What a monster was born with: bonuses in percent.</summary>
public sealed class Physique
{
    public int hp, defense, attack;
    /// <summary>Nobody said what it is, so views don't show it.</summary>
    public bool empty;

    public Physique() { }
    public Physique(int hp, int defense, int attack) => (this.hp, this.defense, this.attack) = (hp, defense, attack);
    public Physique(pb_common.MonsterPhysique message) : this(message.Hp, message.Defense, message.Attack) { }
    public Physique(pb_common.MonsterBase message) : this(message.PhysiqueHp, message.PhysiqueDefense, message.PhysiqueAttack) { }

    public float hpRate => hp / 100f + 1;
    public float defenseRate => defense / 100f + 1;
    public float attackRate => attack / 100f + 1;

    public bool isEqual(Physique? p) => p != null && (hp, defense, attack) == (p.hp, p.defense, p.attack);
}

/// <summary>A new physique that the player may take or leave.</summary>
public sealed class PendingPhysique
{
    public int monsterId;
    public Physique physique;

    public PendingPhysique(pb_monster.InitResetPhysique message) => (monsterId, physique) = (message.MonsterId, new(message.NewPhysique));
    public PendingPhysique(pb_monster.S_RESET_PHYSIQUE message) => (monsterId, physique) = (message.MonsterId, new(message.NewPhysique));
}
