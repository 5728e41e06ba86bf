using commdef;

namespace server.battle.effects;

/// <summary>What an effect does beyond what the numbers of its row say. Most need nothing of this.</summary>
class Manner(BUFF_TYPE type)
{
    static readonly Manner plain = new(BUFF_TYPE.BUFF_NONE);

    /// <summary>All that are written: a class below this one is enough.</summary>
    static readonly Dictionary<BUFF_TYPE, Manner> special = typeof(Manner).Assembly.GetTypes().Where(static type => type.IsSubclassOf(typeof(Manner)))
        .Select(static type => (Manner)Activator.CreateInstance(type)!).ToDictionary(static manner => manner.type);

    readonly BUFF_TYPE type = type;

    public static Manner of(BUFF_TYPE type) => special.GetValueOrDefault(type, plain);

    /// <summary>It has come to its owner, perhaps once more.</summary>
    public virtual void come(Ground ground, Fighter owner, Effect effect) { }

    /// <summary>Its owner's turn begins.</summary>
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
