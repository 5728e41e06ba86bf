using commdef;
using static commdef.BUFF_TYPE;

namespace server.battle.effects;

/// <summary>What an effect does beyond what the numbers of its row say. Most need nothing of this.</summary>
class Manner
{
    static readonly Manner plain = new();

    static readonly Dictionary<BUFF_TYPE, Manner> special = new()
    {
        [BUFF_HOT] = new Regrowth(), [DEBUFF_DOT] = new Burning(), [DEBUFF_POISON] = new Poisoned(), [DEBUFF_BOMB] = new Ticking(),
        [BUFF_INVINCIBLE] = new Untouchable(), [BUFF_FORESIGHT] = new Foresight(), [SPBUFF_DODGE] = new Nimble(), [DEBUFF_MISSING] = new DustInEyes(),
        [BUFF_GUARD] = new Guarded(), [SPBUFF_DMGLINK] = new Linked(), [SPBUFF_PARTIAL_SHIELD] = new HalfShield(), [BUFF_SHIELD] = new Shield(),
        [BUFF_REFLECTION] = new Mirror(), [DEBUFF_SLEEP] = new Asleep(), [DEBUFF_FREEZE] = new Frozen(),
        [DEBUFF_BURN] = new Scorched(), [DEBUFF_FROSTBITE] = new Frostbitten(), [BUFF_STEALTH] = new Hidden(), [DEBUFF_PARALYSIS] = new Numb(),
        [DEBUFF_TAUNT] = new Provoked(), [SPBUFF_CONFUSE] = new Confused(), [SPBUFF_ATTRACT] = new Smitten(),
        [DEBUFF_SHEEP] = new Aglow(), [SPBUFF_TRANSFORM_DEVOURED] = new Swallowed(),
    };

    public static Manner of(BUFF_TYPE type) => special.GetValueOrDefault(type, plain);

    /// <summary>The turn of whoever has it begins. Only those that count then are asked.</summary>
    public virtual void begin(Ground ground, Fighter owner, Effect effect) { }

    /// <summary>Whom it makes its owner attack; null to leave it the choice.</summary>
    public virtual IReadOnlyList<Fighter>? victims(Ground ground, Fighter owner, Effect effect) => null;

    /// <summary>True if its owner's skill comes to nothing.</summary>
    public virtual bool spoils(Effect effect) => false;

    /// <summary>Its owner is about to strike.</summary>
    public virtual void strike(Blow blow, Effect effect) { }

    /// <summary>A blow is about to hit its owner.</summary>
    public virtual void meet(Blow blow, Effect effect) { }

    /// <summary>What is left of the blow reaches its owner.</summary>
    public virtual void suffer(Blow blow, Effect effect) { }

    /// <summary>The blow has hurt its owner, who still stands.</summary>
    public virtual void feel(Blow blow, Effect effect) { }

    /// <summary>Its owner has used a skill.</summary>
    public virtual void act(Ground ground, Fighter owner, Effect effect, Move used) { }

    /// <summary>It has gone, in whatever way.</summary>
    public virtual void end(Ground ground, Fighter owner, Effect effect) { }
}
