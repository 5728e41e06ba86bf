using System.Diagnostics;
using System.Globalization;
using desktop;

namespace measure;

/// <summary>From the start of the process to the login window, the middle one of some starts, as a share of 3 s.</summary>
static class StartMeasure
{
    const double budget = 3;
    const int rounds = 5;

    public static double run()
    {
        // The first start warms up the system's file cache.
        start();
        var times = Enumerable.Range(0, rounds).Select(_ => start()).Order().ToArray();
        Console.WriteLine(string.Join(", ", times.Select(t => t.ToString("0.00 s", CultureInfo.InvariantCulture))));
        return times[rounds / 2] / budget;
    }

    static double start()
    {
        string picture = Path.GetTempFileName();
        string program = Path.Combine(AppContext.BaseDirectory, OperatingSystem.IsWindows() ? "glimmerfold.exe" : "glimmerfold");
        using var process = Process.Start(new ProcessStartInfo(program, ["--walk", picture]) { RedirectStandardOutput = true })!;
        string output = process.StandardOutput.ReadToEnd();
        process.WaitForExit();
        File.Delete(picture);
        string line = output.Split('\n').First(l => l.StartsWith(Walk.login, StringComparison.Ordinal));
        return double.Parse(line[Walk.login.Length..].TrimEnd('s', ' ', '\r'), CultureInfo.InvariantCulture);
    }
}
