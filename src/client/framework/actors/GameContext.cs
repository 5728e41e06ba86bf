using System.Reflection;

namespace module;

/// <summary>Makes the actors, gives each the others that it asks for, and starts them.</summary>
public sealed class GameContext
{
    readonly Dictionary<Type, Actor> modelInstances = [], serviceInstances = [], handlerInstances = [], listenerInstances = [];
    /// <summary>From the class of a view to that of its listener, null if it has none.</summary>
    readonly Dictionary<Type, Type?> listenersMap = [];

    IReadOnlyList<Type> services = [], handlers = [];

    public GameContext()
    {
        sys.listen(ViewEvent.ADDED, onViewAdded);
        sys.listen(ViewEvent.REMOVED, onViewRemoved);
    }

    public void init(IReadOnlyList<Type> initServices, IReadOnlyList<Type> initHandlers)
    {
        (services, handlers) = (initServices, initHandlers);
        listenersMap.Clear();
    }

    public void launch()
    {
        foreach (var type in services.Concat(handlers))
        {
            if (registryOf(type)!.ContainsKey(type)) continue;
            try
            {
                instantiateActor(type, null);
            }
            catch (Exception e)
            {
                // One broken feature must not take the others with it.
                Log.printError($"{type.Name} did not start: {e}");
            }
        }
    }

    /// <summary>Null, and a line in the log, if the class asks for something that its kind must not know.</summary>
    public Actor? instantiateActor(Type type, object? view)
    {
        var actor = (Actor)Activator.CreateInstance(type, nonPublic: true)!;
        // Known before its fields are filled, so that actors which need each other find each other.
        registryOf(type)?.Add(type, actor);
        foreach (var field in fieldsToFill(type))
        {
            if (refusal(type, field) is { } reason)
            {
                Log.printError($"{reason}{type.Name} - {field.FieldType.Name}");
                return null;
            }
            field.SetValue(actor, field.Name == "view" && !isActor(field.FieldType) ? view : find(field.FieldType));
        }
        if (actor is ListenerBase) sys.events!.subscribeFor(actor, actor.start);
        else actor.start();
        return actor;
    }

    Actor? find(Type type) => registryOf(type)!.TryGetValue(type, out var actor) ? actor : instantiateActor(type, null);

    void onViewAdded(object view)
    {
        if (!listenersMap.TryGetValue(view.GetType(), out var type)) listenersMap[view.GetType()] = type = listenerOf(view.GetType());
        if (type == null) return;
        if (listenerInstances.ContainsKey(type)) sys.dispatch(GameEvent.CRASH, "Duplicate " + type.Name);
        else instantiateActor(type, view);
    }

    void onViewRemoved(object view)
    {
        if (!listenersMap.TryGetValue(view.GetType(), out var type) || type == null) return;
        if (!listenerInstances.Remove(type, out var listener)) return;
        ((ListenerBase)listener).dispose();
    }

    public static bool hasListener(Type view) => listenerOf(view) != null;

    /// <summary>The runtime finds a class by its full name without looking through the others.</summary>
    static Type? listenerOf(Type view)
    {
        string name = $"module.listener.{view.Name}Listener";
        if ((view.Assembly.GetType(name) ?? typeof(GameContext).Assembly.GetType(name)) is { } listener) return listener;
        if (view.Assembly.GetType($"{view.FullName}Listener") != null) Log.printError($"{view.Name}Listener hears nothing: it has to stand in the namespace module.listener");
        return null;
    }

    static IEnumerable<FieldInfo> fieldsToFill(Type type) => type
        .GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
        .Where(f => f.IsDefined(typeof(InjectAttribute)))
        .OrderBy(f => f.MetadataToken);

    static bool isActor(Type type) => isModel(type) || isService(type);
    static bool isModel(Type type) => type.IsSubclassOf(typeof(ModelBase));
    static bool isService(Type type) => type.IsSubclassOf(typeof(ServiceBase));

    Dictionary<Type, Actor>? registryOf(Type type) =>
        isModel(type) ? modelInstances
        : isService(type) ? serviceInstances
        : type.IsSubclassOf(typeof(ListenerBase)) ? listenerInstances
        : type.IsSubclassOf(typeof(HandlerBase)) ? handlerInstances
        : null;

    /// <summary>Models know models, services too; listeners and handlers also know services, and a listener its view.</summary>
    static string? refusal(Type type, FieldInfo field)
    {
        bool model = isModel(field.FieldType), service = isService(field.FieldType);
        if (isModel(type)) return model ? null : "Model can only inject model class, name: ";
        if (isService(type)) return model ? null : "Service can only inject model class, name: ";
        if (type.IsSubclassOf(typeof(ListenerBase))) return model || service || field.Name == "view" ? null : "Listener can't inject this class, name: ";
        if (type.IsSubclassOf(typeof(HandlerBase))) return model || service ? null : "Handler can't inject this class, name: ";
        return "Unknow inject class type : ";
    }
}
