using System.Reflection;
using System.Runtime.Loader;

namespace tests.together;

/// <summary>
/// The program once more beside itself. What a client keeps is static, so several in one process need worlds of their own. Tests
/// have their lines run there: a lambda that takes all it needs as values finds itself in the other world.
/// </summary>
sealed class OwnWorld : AssemblyLoadContext
{
    /// <summary>A client starts ten times as fast where one has been before.</summary>
    static readonly Stack<OwnWorld> free = [];

    readonly Assembly tests;

    /// <summary>Where the tests themselves run, and the server. Whoever lives here needs no other.</summary>
    public static readonly OwnWorld first = new(typeof(OwnWorld).Assembly);

    OwnWorld(Assembly? tests = null) => this.tests = tests ?? LoadFromAssemblyPath(typeof(OwnWorld).Assembly.Location);

    public static OwnWorld take() => free.TryPop(out var world) ? world : new();

    public void leave()
    {
        run(FreshRegistries.restore);
        if (this != first) free.Push(this);
    }

    /// <summary>Each world has its own game. What comes with the system or keeps nothing, as messages do, is shared, and so can pass from one to the other.</summary>
    protected override Assembly? Load(AssemblyName name)
    {
        string path = Path.Combine(AppContext.BaseDirectory, name.Name + ".dll");
        return name.Name is "client" or "engine" or "server" or "tests" ? LoadFromAssemblyPath(path) : null;
    }

    public object? run(Delegate lines, params object?[] values)
    {
        var method = (MethodInfo)tests.ManifestModule.ResolveMethod(lines.Method.MetadataToken)!;
        object? target = method.IsStatic ? null : Activator.CreateInstance(method.DeclaringType!, nonPublic: true);
        return method.Invoke(target, BindingFlags.DoNotWrapExceptions, null, values, null);
    }
}
