using System.Diagnostics;
using System.Globalization;
using commdef;
using tests;

namespace measure;

/// <summary>Loads all data tables as the first thing that a process does, so that compiling the reader counts too.</summary>
static class TablesMeasure
{
    const double budget = 0.4;
    const int rounds = 5, rowsEach = 50;
    const string folderVariable = "TABLES_MEASURE_FOLDER";

    /// <summary>The share of the budget that a load takes, the median of some fresh processes.</summary>
    public static double run()
    {
        // This is one of the fresh processes: the samples are written, nothing of the reader has run yet.
        if (Environment.GetEnvironmentVariable(folderVariable) is { } given)
            return load(given).TotalSeconds / budget;

        var folder = Directory.CreateTempSubdirectory("tables").FullName;
        try
        {
            var samples = SampleTables.make(rowsEach);
            foreach (var (name, bytes) in samples)
                File.WriteAllBytes(Path.Combine(folder, name), bytes);
            var shares = Enumerable.Range(0, rounds).Select(_ => runFresh(folder)).Order().ToArray();
            Console.WriteLine($"{samples.Count} files, {samples.Values.Sum(bytes => bytes.Length) / 1024} kB: "
                + string.Join(", ", shares.Select(share => $"{share * budget * 1000:0}")) + " ms");
            return shares[rounds / 2];
        }
        finally
        {
            Directory.Delete(folder, true);
        }
    }

    static double runFresh(string folder)
    {
        var start = new ProcessStartInfo(Environment.ProcessPath!, ["tables"]) { RedirectStandardOutput = true };
        start.Environment[folderVariable] = folder;
        using var process = Process.Start(start)!;
        var output = process.StandardOutput.ReadToEnd();
        process.WaitForExit();
        return double.Parse(output.Trim().Split(' ')[^1], CultureInfo.InvariantCulture);
    }

    static TimeSpan load(string folder)
    {
        var files = Directory.GetFiles(folder).ToDictionary(path => Path.GetFileName(path), File.ReadAllBytes);
        DBCPraser.source = files.GetValueOrDefault;
        var watch = Stopwatch.StartNew();
        DBC.boot();
        DBC.init(LANGUAGE_TYPE.LANG_EN);
        return watch.Elapsed;
    }
}
