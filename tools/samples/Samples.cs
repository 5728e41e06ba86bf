namespace samples;

/// <summary>
/// The views of one feature with invented data, for a player who has something of everything. Each public method shows one
/// view, and its name is that of the picture. Pictures, measurements and the test that opens every window find them by themselves.
/// </summary>
public abstract class Samples
{
    /// <summary>How many steps are still to come; a picture waits for them.</summary>
    public static int steps { get; internal set; }

    /// <summary>What the player has of this feature, before each of its views.</summary>
    protected internal virtual void prepare() { }

    protected static void open(WINDOW_ID window, object? with = null) => View.open(window, with);

    /// <summary>Monsters of different families stand in all places of the team but the last.</summary>
    protected static void enlist(setting.battle.Formation team)
    {
        for (int i = 0; i < team.monsters.Length - 1; i++) team.monsters[i] = Runtime.monster.getMainList()[5 * i].id;
    }

    /// <summary>Goes on with the view when this time has passed.</summary>
    protected internal static void later(double seconds, Action step)
    {
        steps++;
        UIClock.invoke(seconds, () =>
        {
            steps--;
            step();
        });
    }

    /// <summary>Lets the view go on by itself for a while before it is drawn.</summary>
    protected static void wait(double seconds) => later(seconds, static () => { });

    /// <summary>A part of an open window, by its class and, if there are several, its name.</summary>
    protected static T part<T>(WINDOW_ID window, string? name = null) where T : Component =>
        View.getOpenedWindow(window)!.node.below<T>(hidden: true).First(found => name == null || found.node.name == name);

    protected static void select(WINDOW_ID window, int tab) => part<AreaTab>(window).selectIndex = tab;

    internal static void begin() => steps = 0;
}
