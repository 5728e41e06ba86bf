/// <summary>
/// The event bus, where everything in the client meets: `sys.listen(RuneEvent.POWERUP, onPowerup)`. Main thread only.
/// Before the first <see cref="init"/> nothing is heard and nothing is remembered.
/// </summary>
public static class sys
{
    public static EventMap? events { get; private set; }

    /// <summary>The actors of the running application.</summary>
    public static module.GameContext? context;

    /// <summary>True from the first <see cref="init"/> on. Whoever may come earlier, such as a link that starts the program, asks first.</summary>
    public static bool inited { get; private set; }

    /// <summary>A new bus: every subscription and every block of the old one is gone.</summary>
    public static void init()
    {
        inited = true;
        events = new();
    }

    /// <summary>
    /// Subscribes a method of the subscriber, or, when a listener starts, one of its view or of a service. A lambda belongs to a
    /// hidden object, so that <see cref="unlistenOf"/> would never find it.
    /// </summary>
    public static void listen(string name, Delegate callback) => events?.listen(name, callback);

    public static void unlisten(string name, Delegate callback) => events?.unlisten(name, callback);

    public static void unlistenOf(object target) => events?.unlistenOf(target);

    /// <summary>Holds back all events from the methods of this object until it is unblocked. Its subscriptions stay.</summary>
    public static void block(object? target) => events?.block(target);

    public static void unblock(object? target) => events?.unblock(target);

    /// <summary>Calls every subscriber at once, in the order of subscription.</summary>
    public static void dispatch(string name) => events?.dispatch(name);
    public static void dispatch<T1>(string name, T1 a1) => events?.dispatch(name, a1);
    public static void dispatch<T1, T2>(string name, T1 a1, T2 a2) => events?.dispatch(name, a1, a2);
    public static void dispatch<T1, T2, T3>(string name, T1 a1, T2 a2, T3 a3) => events?.dispatch(name, a1, a2, a3);
    public static void dispatch<T1, T2, T3, T4>(string name, T1 a1, T2 a2, T3 a3, T4 a4) => events?.dispatch(name, a1, a2, a3, a4);
}
