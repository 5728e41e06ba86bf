namespace module;

/// <summary>One of the long-lived objects that hold the client's logic. The container makes one of each class.</summary>
public abstract class Actor
{
    /// <summary>Called once, when the injected fields are filled: the place to subscribe.</summary>
    public abstract void start();
}

/// <summary>Data that several services share.</summary>
public abstract class ModelBase : Actor;

/// <summary>
/// Binds the events of one view to services, and what the services announce to the view. The listener of `WindowMail`
/// is `module.listener.WindowMailListener`; it comes and goes with the view, which it finds in its field `view`.
/// </summary>
public abstract class ListenerBase : Actor
{
    public virtual void dispose() => sys.unlistenOf(this);
}

/// <summary>The container fills this field with the one actor of its class.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class InjectAttribute : Attribute;
