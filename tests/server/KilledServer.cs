using System.Diagnostics;
using System.Text.RegularExpressions;

namespace tests.server;

/// <summary>
/// The program `glimmerfold --listen`, for tests that kill it in the middle of something. Each start costs a second, so a test goes on
/// with the one that the test before has left running. All the time there is no room on the disk for its log, which must not matter.
/// </summary>
public sealed class KilledServer : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("crash").FullName;
    Process? program;
    string address = "";

    public KilledServer()
    {
        File.CreateSymbolicLink(Path.Combine(folder, "log.txt"), "/dev/full");
        // So it stays where it is.
        Directory.CreateDirectory(Path.Combine(folder, "log.old.txt"));
    }

    /// <summary>Gives the address of its pages.</summary>
    public string start()
    {
        if (program != null) return address;
        program = Process.Start(new ProcessStartInfo("dotnet", [Path.Combine(AppContext.BaseDirectory, "glimmerfold.dll"), "--listen", "0", folder]) { RedirectStandardOutput = true, Environment = { ["XDG_DATA_HOME"] = folder } })!;
        return address = Regex.Match(program.StandardOutput.ReadLine() ?? "", @"http://[\d.:]+\d").Value;
    }

    public void kill()
    {
        program?.Kill();
        program?.WaitForExit();
        program?.Dispose();
        program = null;
    }

    public void Dispose()
    {
        kill();
        Directory.Delete(folder, true);
    }
}
