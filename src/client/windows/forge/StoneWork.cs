using runtime.rune;
using runtime.stone;

/// <summary>One kind of work with stones: which of the rune's values it shows, which stones help, and what the player is asked before.</summary>
[Templated]
public abstract class StoneWork : Component
{
    protected StonePage page { get; private set; } = null!;
    protected StoneShelf shelf { get; private set; } = null!;

    protected WindowReinforce forge => page.forge;
    protected Rune rune => forge.curRune!;
    protected static dbc.UIText texts => DBC.text;

    public void join(StonePage page, StoneShelf shelf)
    {
        this.page = page;
        this.shelf = shelf;
    }

    /// <summary>The rune's values as they are now.</summary>
    public abstract void refresh();
    /// <summary>What could be done with them.</summary>
    public abstract void show();
    public abstract void arrangeStones();
    public virtual void onStoneChoice() { }

    public virtual int cost(Stone stone) => stone.cost;

    /// <summary>Asks the player, or says what is missing.</summary>
    public abstract void start(Stone? stone);
    /// <summary>What he hears who presses the button while it is grey.</summary>
    public abstract string? whyNot();
    /// <summary>Nothing can be touched until it has been seen.</summary>
    public abstract void showResult();

    protected static bool canPay(int cost)
    {
        if (Runtime.user.gold >= cost) return true;
        sys.dispatch(UserEvent.INSUFFICIENT_GOLD);
        return false;
    }
}
