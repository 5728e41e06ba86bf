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

    /// <summary>Walks to the login window; the rest of the way is of no interest here.</summary>
    static double start()
    {
        string folder = Directory.CreateTempSubdirectory("glimmerfold").FullName;
        string program = Path.Combine(AppContext.BaseDirectory, OperatingSystem.IsWindows() ? "glimmerfold.exe" : "glimmerfold");
        var how = new ProcessStartInfo(program, ["--walk", Path.Combine(folder, "end.png")]) { RedirectStandardOutput = true };
        // What the program leaves behind when it is ended goes with the folder.
        how.Environment["TMPDIR"] = how.Environment["TMP"] = folder;
        using var process = Process.Start(how)!;
        string? line;
        do line = process.StandardOutput.ReadLine();
        while (line?.StartsWith(Walk.login, StringComparison.Ordinal) == false);
        process.Kill();
        process.WaitForExit();
        Directory.Delete(folder, recursive: true);
        return double.Parse((line ?? throw new InvalidOperationException("The game did not get to its login window."))[Walk.login.Length..].TrimEnd('s', ' ',
            '\r'), CultureInfo.InvariantCulture);
    }
}
