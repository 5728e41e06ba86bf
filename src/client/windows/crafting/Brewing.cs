using dbc;
using runtime.user;

/// <summary>
/// One of the things that the kettle is good for. The window shows what the player has chosen, and asks him whatever is needed;
/// when the kettle has done its work, the wish goes to the server.
/// </summary>
abstract class Brewing
{
    int wanted = 1;

    /// <summary>Something has changed that the window shows.</summary>
    public Callback onChange = static () => { };

    /// <summary>The template of the rows.</summary>
    public abstract string row { get; }
    public abstract IReadOnlyList<object?> choices { get; }
    public abstract void choose(object? choice);

    /// <summary>Asks what goes into the kettle or comes out of it.</summary>
    public abstract void pick();
    public abstract void draw(KettlePicture picture);

    public abstract string name { get; }
    public abstract string description { get; }

    /// <summary>How often it can be done at once; below 2 there is nothing to choose.</summary>
    public abstract int most { get; }
    public virtual int count { get => wanted; set => wanted = Math.Max(1, value); }
    public virtual string countText => strutil.times(count);

    /// <summary>For one time.</summary>
    protected abstract int gold { get; }
    public virtual int cost => gold * count;

    /// <summary>What lies before the kettle: what it takes, or what it gives.</summary>
    public abstract EssenceEntity[] essences { get; }
    public abstract bool areGains { get; }

    public abstract string label { get; }

    /// <summary>The button: asks or refuses what has to be, and hands over the wish as it is now, whatever is chosen afterwards.</summary>
    public abstract void start(Callback<Callback> brew);

    protected static int held(int essence) => Runtime.craft.getEssenceCount(essence);

    protected EssenceEntity[] scaled(IEnumerable<EssenceEntity> some, bool needed) =>
        [.. some.Where(static one => one.id != 0).Select(one => needed ? new EssenceEntity { id = one.id, count = held(one.id), max = one.count * count } : new() { id = one.id, count = one.count * count })];

    protected bool canPay()
    {
        if (Runtime.user.gold >= cost) return true;
        sys.dispatch(UserEvent.INSUFFICIENT_GOLD);
        return false;
    }

    /// <summary>Tells the player of the first one that falls short.</summary>
    public static bool hasEssences(IEnumerable<EssenceEntity> price, int times)
    {
        if (price.FirstOrDefault(one => one.id != 0 && held(one.id) < one.count * times) is not { } missing) return true;
        sys.dispatch(UserEvent.INSUFFICIENT_ESSENCE, missing.id);
        return false;
    }

    /// <summary>For the card that explains an essence.</summary>
    public static UserItem explain(EssenceEntity essence) => new() { type = USER_ITEM_TYPE.ESSENCE, param = essence.id, count = Math.Max(essence.count, essence.max) };
}
