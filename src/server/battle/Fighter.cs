using commdef;
using dbc;
using pb_common;
using runtime.monster;

namespace server.battle;

/// <summary>One unit of a battle.</summary>
sealed class Fighter
{
    public const int fullGauge = 10000;
    const int hundred = 100, firstLentSkill = 10;

    /// <summary>Who has one of these misses its turn.</summary>
    static readonly BUFF_TYPE[] holding =
    [
        BUFF_TYPE.DEBUFF_STUN, BUFF_TYPE.DEBUFF_SLEEP, BUFF_TYPE.DEBUFF_FREEZE, BUFF_TYPE.DEBUFF_DIZZY, BUFF_TYPE.SPBUFF_PETRIFIED,
        BUFF_TYPE.SPBUFF_TRANSFORM_DEVOURED,
    ];

    readonly MonsterAttr attributes;
    (MonsterTemplate template, Move[] moves)? trueSelf;
    bool isTurned;

    /// <summary>No two of a battle have the same, not even in different rounds.</summary>
    public int id { get; }
    public int camp { get; }
    /// <summary>In its camp, from 1.</summary>
    public int position { get; set; }
    /// <summary>Where it stands. Fighters see and hit only those on the same stage.</summary>
    public int stage { get; set; } = 1;
    /// <summary>It waits beside the field.</summary>
    public bool isReserve { get; set; }
    public UNIT_TYPE type { get; init; }
    /// <summary>The monster that it is, if it belongs to somebody; 0 for all others.</summary>
    public int monsterId { get; init; }
    public MonsterTemplate template { get; private set; }
    public int star { get; }
    public int level { get; }
    public Move[] moves { get; private set; }
    /// <summary>Those of its other stance, if it has one.</summary>
    public Move[] otherMoves { get; private set; }
    /// <summary>How its owner wants it to choose; nothing for the usual way.</summary>
    public IReadOnlyList<SpellAI> settings { get; init; } = [];
    public GearEffects gear { get; init; } = GearEffects.none;

    public Nature nature { get; set; } = Nature.usual;
    public Body body { get; private set; }
    public double gauge;
    public int extraTurns, power;
    /// <summary>What it has done to enemies so far, as the client counts it.</summary>
    public int damage;

    /// <summary>It has fallen, and everybody knows. For good, if nobody can wake it any more.</summary>
    public bool isDown, staysDown;
    /// <summary>Somebody has swallowed it.</summary>
    public bool isAway;

    /// <param name="extraSkill">One that its kind does not have; 0 for none.</param>
    /// <param name="whole">The HP of which effects take their share, if those of all are too many.</param>
    public Fighter(int id, int camp, int position, MonsterTemplate template, int star, int level, MonsterAttr attributes, IEnumerable<int> skillLevels,
        int extraSkill = 0, int whole = int.MaxValue)
    {
        (this.id, this.camp, this.position, this.template, this.star, this.level, this.attributes) = (id, camp, position, template, star, level, attributes);
        int[] levels = [.. skillLevels];
        Move[] learn(IEnumerable<int> skills) => [.. skills.Where(static skill => skill != 0).Select((skill, i) => new Move(i + 1, skill, Math.Clamp(levels.ElementAtOrDefault(i), 1, DBC.skills[skill].maxLevel)))];
        (moves, otherMoves) = (learn(template.getSkills(star).Append(extraSkill).Distinct()), learn(template.stance?.skills ?? []));
        body = new(attributes.hp, Math.Min(attributes.hp, whole));
    }

    /// <summary>Skills that it has for this battle only. Its own ones stay out, for the client knows skills by their kind.</summary>
    public void lend(IEnumerable<int> skills)
    {
        foreach (int skill in skills)
            if (!moves.Concat(otherMoves).Any(move => move.template == skill))
                moves = [.. moves, new(Math.Max(firstLentSkill, moves[^1].number + 1), skill, 1) { isLent = true }];
    }

    /// <summary>Beginners do without.</summary>
    public void unlearnPassives()
    {
        static Move[] active(Move[] moves) => [.. moves.Where(static move => !move.row.isPassive)];
        (moves, otherMoves) = (active(moves), active(otherMoves));
    }

    /// <summary>From now on both are bodies of one creature, with the HP of both.</summary>
    public void join(Fighter other) => body = other.body = new(maxHp + other.maxHp, body.whole + other.body.whole);

    /// <summary>It has the figure and the skills of somebody else, until it comes to itself again.</summary>
    public void become(MonsterTemplate other)
    {
        trueSelf ??= (template, moves);
        var lent = trueSelf.Value.moves.Where(static move => move.isLent);
        (template, moves) = (other, [.. other.skills.Where(static skill => skill != 0).Select(static (skill, i) => new Move(i + 1, skill, 1)), .. lent]);
    }

    public void comeToItself()
    {
        if (trueSelf is var (before, own))
        {
            template = before;
            moves = own;
            trueSelf = null;
        }
    }

    /// <summary>0 for the usual one. Somebody else's figure has no other.</summary>
    public int stance => isTurned && trueSelf == null ? template.stance!.stance : 0;

    /// <summary>It stands the other way now. What is lent stays with it.</summary>
    public bool switchStance()
    {
        if (otherMoves.Length == 0 || trueSelf != null) return false;
        var own = moves.ToLookup(static move => move.isLent);
        isTurned = !isTurned;
        moves = [.. otherMoves, .. own[true]];
        otherMoves = [.. own[false]];
        return true;
    }

    public ref int hp => ref body.hp;
    public ref int shield => ref body.shield;
    public int maxHp => body.maxHp;
    /// <summary>What is left of that.</summary>
    public int mostHp => body.maxHp - body.destroyed;
    public List<Effect> effects => body.effects;

    public bool alive => body.hp > 0;
    public double attack => attributes.attack * share(valueOf(BUFF_TYPE.BUFF_ATTACK) - valueOf(BUFF_TYPE.DEBUFF_ATTACK) + mood + enhanced(SPSUB_ENHANCE.SUBENH_ATTACK_BY_STACK));
    public double defense => attributes.defense * share(valueOf(BUFF_TYPE.BUFF_DEFENSE) - valueOf(BUFF_TYPE.DEBUFF_DEFENSE) + mood);
    public double speed => (attributes.speed + (isWeak ? gear[RELIC_AFFIX_TYPE.RAT_HP_BELOW_HALF_SPEED] : 0))
        * share(valueOf(BUFF_TYPE.BUFF_SPEED) - valueOf(BUFF_TYPE.DEBUFF_SPEED) + mood);
    public int critRate => attributes.critRate + valueOf(BUFF_TYPE.BUFF_CRIT);
    public int critDamage => attributes.critDamage;
    public int accuracy => attributes.accuracy;
    public int resistance => attributes.resistance + valueOf(BUFF_TYPE.BUFF_RESIST);
    /// <summary>By how many percent it raises what is found.</summary>
    public int luck => attributes.mfRate;
    /// <summary>What reaches it of a blow, in percent.</summary>
    public int softness => hundred + valueOf(BUFF_TYPE.DEBUFF_BRANDING) + valueOf(BUFF_TYPE.SPBUFF_VULNERABLE) + valueOf(BUFF_TYPE.DEBUFF_FREEZE) - valueOf(BUFF_TYPE.SPBUFF_PETRIFIED);

    bool isWeak => hp < maxHp / 2;
    /// <summary>Raises or lowers all strengths.</summary>
    int mood => valueOf(BUFF_TYPE.BUFF_ENHANCEMENT) - valueOf(BUFF_TYPE.SPBUFF_WEAKEN);

    public bool misses => effects.Exists(static effect => holding.Contains(effect.type));
    public bool forgets => has(BUFF_TYPE.DEBUFF_FORGET);
    /// <summary>Only time brings its turn nearer.</summary>
    public bool isSlowed => has(BUFF_TYPE.DEBUFF_LEGFREEZE) || has(BUFF_TYPE.DEBUFF_ENSNARE);
    /// <summary>Silence leaves it the first skill, and what is lent.</summary>
    public bool mayUse(Move move) => move.number == 1 || move.isLent || !has(BUFF_TYPE.DEBUFF_SILENCE);

    public bool has(BUFF_TYPE type) => find(type) != null;
    public Effect? find(BUFF_TYPE type) => effects.Find(effect => effect.type == type);

    /// <summary>What its passive skills do for it all the time.</summary>
    public int enhanced(SPSUB_ENHANCE kind)
    {
        int sum = 0;
        foreach (var move in moves)
            if (move.row.isPassive && !forgets)
                foreach (var (extra, byStack) in move.enhancements)
                    if (extra.subEffect == (int)kind) sum += extra.param1 * (byStack ? move.stacks : 1);
        return sum;
    }

    public bool isEnhanced(SPSUB_ENHANCE kind) => !forgets && Array.Exists(moves, move => move.enhancements.Exists(one => one.extra.subEffect == (int)kind));

    int valueOf(BUFF_TYPE type) => find(type)?.row.value1 ?? 0;
    static double share(int change) => Math.Max(0, hundred + change) / (double)hundred;

    public Vitals vitals => nature.show(this);
}
