using commdef;
using dbc;
using runtime.monster;

namespace server.battle;

/// <summary>One unit of a battle.</summary>
sealed class Fighter
{
    public const int fullGauge = 10000;
    const int usualRate = 100;

    readonly MonsterAttr attributes;

    public int id { get; }
    /// <summary>1 for the player's side, 2 for the other.</summary>
    public int camp { get; }
    /// <summary>In its camp, from 1.</summary>
    public int position { get; }
    public UNIT_TYPE type { get; init; }
    /// <summary>The player's monster that it is; 0 for all others.</summary>
    public int monsterId { get; init; }
    public MonsterTemplate template { get; }
    public int star { get; }
    public int level { get; }
    public Move[] moves { get; }
    public List<Effect> effects { get; } = [];

    public int maxHp { get; }
    public int hp, shield;
    public double gauge;

    /// <param name="extraSkill">One that its kind does not have; 0 for none.</param>
    public Fighter(int id, int camp, int position, MonsterTemplate template, int star, int level, MonsterAttr attributes, IEnumerable<int> skillLevels, int extraSkill = 0)
    {
        (this.id, this.camp, this.position, this.template, this.star, this.level, this.attributes) = (id, camp, position, template, star, level, attributes);
        int[] levels = [.. skillLevels];
        moves = [.. template.skills.Append(extraSkill).Where(static skill => skill != 0).Select((skill, i) => new Move(i + 1, skill, Math.Max(1, levels.ElementAtOrDefault(i))))];
        hp = maxHp = attributes.hp;
    }

    public bool alive => hp > 0;
    public double attack => attributes.attack * rate(BUFF_TYPE.BUFF_ATTACK, BUFF_TYPE.DEBUFF_ATTACK);
    public double defense => attributes.defense * rate(BUFF_TYPE.BUFF_DEFENSE, BUFF_TYPE.DEBUFF_DEFENSE);
    public double speed => attributes.speed * rate(BUFF_TYPE.BUFF_SPEED, BUFF_TYPE.DEBUFF_SPEED);
    public int critRate => attributes.critRate + valueOf(BUFF_TYPE.BUFF_CRIT);
    public int critDamage => attributes.critDamage;
    public int accuracy => attributes.accuracy;
    public int resistance => attributes.resistance;
    public bool misses => has(BUFF_TYPE.DEBUFF_STUN) || has(BUFF_TYPE.DEBUFF_SLEEP);

    public bool has(BUFF_TYPE type) => effects.Exists(effect => effect.type == type);

    int valueOf(BUFF_TYPE type) => has(type) ? DBC.buffs[type].value1 : 0;
    double rate(BUFF_TYPE more, BUFF_TYPE less) => (usualRate + valueOf(more) - valueOf(less)) / (double)usualRate;
}
