using System.Collections;
using System.Reflection;
using System.Runtime.CompilerServices;
using tests.server;
using Xunit.v3;

[assembly: tests.FreshRegistries]

namespace tests;

/// <summary>Whatever a test changes for all is as before when the next one starts, so that none depends on another.</summary>
[AttributeUsage(AttributeTargets.Assembly)]
public sealed class FreshRegistries : BeforeAfterTestAttribute
{
    /// <summary>The rest of the engine keeps nothing beyond <see cref="Loop.reset"/> but what is costly to make, and the same for all.</summary>
    static readonly Type[] ofEngine = [typeof(Device), typeof(global::engine.Log), typeof(Prefs), typeof(Render), typeof(Storage), typeof(TemplateClasses), typeof(Templates), typeof(Theme)];

    static readonly string folder = Directory.CreateTempSubdirectory("glimmer").FullName;
    static int folders;

    static (FieldInfo field, object? value)[] first = [], tables = [], noTables = [];
    static Action[] clears = [];

    [ModuleInitializer]
    internal static void remember()
    {
        AppDomain.CurrentDomain.ProcessExit += static (_, _) => clean();
        // Days begin at the same moment on all machines, and everybody reads English.
        Environment.SetEnvironmentVariable("TZ", "UTC");
        TimeZoneInfo.ClearCachedData();
        Device.language = "en";
        moveOn();
        tables = noTables = read([typeof(DBC)]);
        first = read(typeof(DBC).Assembly.GetTypes().Concat(typeof(global::server.game.Now).Assembly.GetTypes()).Concat(ofEngine).Append(typeof(TestDay))
            .Where(static type => type != typeof(DBC) && !type.ContainsGenericParameters && !type.IsDefined(typeof(CompilerGeneratedAttribute))));
        clears = [.. first.Where(static one => one.value is IEnumerable list and not Array && !list.Cast<object>().Any())
            .Select(static one => one.value!.GetType().GetMethod("Clear", [])?.CreateDelegate<Action>(one.value)).OfType<Action>()];
        TestDay.begin();
    }

    static (FieldInfo, object?)[] read(IEnumerable<Type> types) =>
        [.. types.SelectMany(static type => type.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic))
            .Where(static field => !field.IsLiteral).Select(static field => (field, copy(field.GetValue(null))))];

    /// <summary>Tests change single rules of the game in their places.</summary>
    static object? copy(object? value) => value?.GetType().Namespace == nameof(dbc) ? clone.Invoke(value, null) : value;
    static readonly MethodInfo clone = typeof(object).GetMethod(nameof(MemberwiseClone), BindingFlags.Instance | BindingFlags.NonPublic)!;

    static void giveBack((FieldInfo, object?)[] values)
    {
        foreach (var (field, value) in values)
            if (!field.IsInitOnly) field.SetValue(null, copy(value));
    }

    /// <summary>Nobody finds what another test has stored.</summary>
    static void moveOn() => Device.dataFolder = Directory.CreateDirectory(Path.Combine(folder, $"{++folders}")).FullName;

    static void clean()
    {
        try
        {
            Directory.Delete(folder, recursive: true);
        }
        catch (IOException)
        {
            // Somebody still writes there.
        }
    }

    /// <summary>What the game's tables are now, all tests find until they are forgotten.</summary>
    public static void keepTables() => tables = read([typeof(DBC)]);

    public static void forgetTables() => giveBack(tables = noTables);

    public override void After(MethodInfo methodUnderTest, IXunitTest test)
    {
        Network.closeAll();
        Scenes.reset();
        string[] stayed = [.. events.Select(static field => field.GetValue(null)).OfType<Delegate>().SelectMany(static all => all.GetInvocationList())
            .Where(static listener => listener.Target is Component { running: false }).Select(static listener => $"{listener.Method.DeclaringType}.{listener.Method.Name}")];
        restore();
        Assert.True(stayed.Length == 0, $"They are off and still listen: {string.Join(", ", stayed)}");
    }

    /// <summary>Those of the engine outlive whoever listens.</summary>
    static readonly FieldInfo[] events = [.. typeof(Loop).Assembly.GetTypes().SelectMany(static type =>
        type.GetEvents(BindingFlags.Static | BindingFlags.Public).Select(listened => type.GetField(listened.Name, BindingFlags.Static | BindingFlags.NonPublic)!))];

    /// <summary>For a test in which the program begins anew.</summary>
    public static void restore()
    {
        Network.closeAll();
        Loop.reset();
        foreach (var clear in clears) clear();
        giveBack(first);
        giveBack(tables);
        moveOn();
        TestDay.begin();
    }
}
