using System.Reflection;
using System.Runtime.CompilerServices;

namespace desktop;

/// <summary>
/// Compiles the code of the game beside the first windows. Otherwise each window would have its own compiled when it opens for
/// the first time, which takes longer than a frame may.
/// </summary>
static class Warmup
{
    const BindingFlags all = BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    public static void begin() => new Thread(run) { IsBackground = true, Name = "warm-up", Priority = ThreadPriority.Lowest }.Start();

    public static void run()
    {
        foreach (var assembly in new[] { typeof(Loop).Assembly, typeof(View).Assembly })
            foreach (var type in assembly.GetTypes())
                // Of generic code nobody knows yet for which types it will be wanted.
                if (!type.ContainsGenericParameters && !type.IsSubclassOf(typeof(Delegate))) compile(type);
    }

    static void compile(Type type)
    {
        foreach (var method in type.GetMethods(all).Concat<MethodBase>(type.GetConstructors(all)))
            if (!method.IsAbstract && !method.ContainsGenericParameters && !method.Attributes.HasFlag(MethodAttributes.PinvokeImpl))
                RuntimeHelpers.PrepareMethod(method.MethodHandle);
    }
}
