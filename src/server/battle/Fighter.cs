using commdef;
using dbc;
using pb_common;
using runtime.monster;

namespace server.battle;

/// <summary>One unit of a battle.</summary>
sealed class Fighter
{
    public const int fullGauge = 10000;
    const int usualRate = 100, firstLentSkill = 10;

    readonly MonsterAttr attributes;

    /// <summary>No two of a battle have the same, not even in different rounds.</summary>
    public int id { get; }
    public int camp { get; }
    /// <summary>In its camp, from 1.</summary>
    public int position { get; set; }
    /// <summary>Where it stands. Fighters see and hit only those on the same stage.</summary>
    public int stage { get; init; } = 1;
    /// <summary>It waits beside the field.</summary>
    public bool isReserve { get; set; }
    public UNIT_TYPE type { get; init; }
    /// <summary>The monster that it is, if it belongs to somebody; 0 for all others.</summary>
    public int monsterId { get; init; }
    public MonsterTemplate template { get; }
    public int star { get; }
    public int level { get; }
    public Move[] moves { get; private set; }
    /// <summary>How its owner wants it to choose; nothing for the usual way.</summary>
    public IReadOnlyList<SpellAI> settings { get; init; } = [];

    public Nature nature { get; set; } = Nature.usual;
    public Body body { get; private set; }
    public double gauge;
    /// <summary>What it has done to enemies so far, as the client counts it.</summary>
    public int damage;

    /// <param name="extraSkill">One that its kind does not have; 0 for none.</param>
    /// <param name="whole">The HP of which effects take their share, if those of all are too many.</param>
    public Fighter(int id, int camp, int position, MonsterTemplate template, int star, int level, MonsterAttr attributes, IEnumerable<int> skillLevels,
        int extraSkill = 0, int whole = int.MaxValue)
    {
        (this.id, this.camp, this.position, this.template, this.star, this.level, this.attributes) = (id, camp, position, template, star, level, attributes);
        int[] levels = [.. skillLevels];
        moves = [.. template.skills.Append(extraSkill).Where(static skill => skill != 0)
            .Select((skill, i) => new Move(i + 1, skill, Math.Max(1, levels.ElementAtOrDefault(i))))];
        body = new(attributes.hp, Math.Min(attributes.hp, whole));
    }

    /// <summary>Skills that it has for this battle only. Its own ones stay out, for the client knows skills by their kind.</summary>
    public void lend(IEnumerable<int> skills) =>
        moves = [.. moves, .. skills.Where(skill => !Array.Exists(moves, move => move.template == skill))
            .Select(static (skill, i) => new Move(firstLentSkill + i, skill, 1) { isLent = true })];

    /// <summary>From now on both are bodies of one creature, with the HP of both.</summary>
    public void join(Fighter other) => body = other.body = new(maxHp + other.maxHp, body.whole + other.body.whole);

    public ref int hp => ref body.hp;
    public ref int shield => ref body.shield;
    public int maxHp => body.maxHp;
    public List<Effect> effects => body.effects;

    public bool alive => body.hp > 0;
    public double attack => attributes.attack * rate(BUFF_TYPE.BUFF_ATTACK, BUFF_TYPE.DEBUFF_ATTACK);
    public double defense => attributes.defense * rate(BUFF_TYPE.BUFF_DEFENSE, BUFF_TYPE.DEBUFF_DEFENSE);
    public double speed => attributes.speed * rate(BUFF_TYPE.BUFF_SPEED, BUFF_TYPE.DEBUFF_SPEED);
    public int critRate => attributes.critRate + valueOf(BUFF_TYPE.BUFF_CRIT);
    public int critDamage => attributes.critDamage;
    public int accuracy => attributes.accuracy;
    public int resistance => attributes.resistance;
    /// <summary>By how many percent it raises what is found.</summary>
    public int luck => attributes.mfRate;
    public bool misses => has(BUFF_TYPE.DEBUFF_STUN) || has(BUFF_TYPE.DEBUFF_SLEEP);

    public bool has(BUFF_TYPE type) => effects.Exists(effect => effect.type == type);

    int valueOf(BUFF_TYPE type) => has(type) ? DBC.buffs[type].value1 : 0;
    double rate(BUFF_TYPE more, BUFF_TYPE less) => (usualRate + valueOf(more) - valueOf(less)) / (double)usualRate;

    public Vitals vitals => nature.show(this);
}
