using System.Diagnostics;
using System.Globalization;
using System.Reflection;

namespace measure;

/// <summary>
/// Runs one measurement, or all. "sprites" is the class SpritesMeasure, whose method "run" gives the figure; smaller is
/// better.
/// </summary>
static class Program
{
    const string ending = "Measure";

    static int Main(string[] arguments)
    {
        var all = typeof(Program).Assembly.GetTypes().Where(t => t.Name.EndsWith(ending, StringComparison.Ordinal))
            .ToDictionary(t => t.Name[..^ending.Length].ToLowerInvariant(), t => t.GetMethod("run", BindingFlags.Public | BindingFlags.Static)!);
        if (arguments.Length == 0) return all.Keys.Order(StringComparer.Ordinal).Count(name => !runApart(name)) == 0 ? 0 : 1;
        if (!all.TryGetValue(arguments[0], out var found))
        {
            Console.Error.WriteLine($"There is no measurement '{arguments[0]}'. There are: {string.Join(", ", all.Keys.Order(StringComparer.Ordinal))}");
            return 1;
        }
        engine.Log.written += (level, text) =>
        {
            if (level >= LogLevel.warning) Console.Error.WriteLine(text);
        };
        double figure = found.CreateDelegate<Func<double>>()();
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{arguments[0]}: {figure:0.00}"));
        return 0;
    }

    /// <summary>Each gets a process of its own, so that none profits or suffers from the one before.</summary>
    static bool runApart(string name)
    {
        using var process = Process.Start(Environment.ProcessPath!, name);
        process.WaitForExit();
        return process.ExitCode == 0;
    }
}
