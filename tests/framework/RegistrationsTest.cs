using System.Reflection;
using module;

namespace tests.framework;

/// <summary>What is forgotten in a list would simply not happen.</summary>
public sealed class RegistrationsTest
{
    [Fact]
    public void every_service_and_handler_starts_with_the_game()
    {
        var written = typeof(Actor).Assembly.GetTypes().Where(static type => type.IsSubclassOf(typeof(Actor)) && !type.IsAbstract).ToList();
        // Listeners come with their views.
        var started = new HashSet<Type>([.. LaunchLists.services, .. LaunchLists.handlers, .. written.Where(static type => type.IsSubclassOf(typeof(ListenerBase)))]);
        // What they ask for starts with them.
        for (int known = 0; known < started.Count;)
        {
            known = started.Count;
            started.UnionWith(started.SelectMany(asked).ToList());
        }
        Assert.Empty(written.Except(started).Select(static type => type.Name));
    }

    [Fact]
    public void every_listener_is_found_by_its_view()
    {
        var all = typeof(Actor).Assembly.GetTypes();
        var found = all.Select(static view => $"module.listener.{view.Name}Listener").ToHashSet();
        Assert.All(all.Where(static type => type.IsSubclassOf(typeof(ListenerBase)) && !type.IsAbstract),
            type => Assert.True(found.Contains(type.FullName!), $"{type} has to stand in module.listener and be named after its view"));
    }

    static IEnumerable<Type> asked(Type type) => type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic)
        .Where(static field => field.IsDefined(typeof(InjectAttribute))).Select(static field => field.FieldType);
}
