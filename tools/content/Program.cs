using System.Diagnostics;
using content;

// content [--missing] [SOURCES [TARGET]]: packs the folder content/ into the bundles that the client reads. --missing lists what is not translated.
string[] folders = [.. args.Where(a => a != "--missing")];
string sources = folders.ElementAtOrDefault(0) ?? "content";
string target = folders.ElementAtOrDefault(1) ?? "build/content";
if (!Directory.Exists(sources))
{
    Console.Error.WriteLine($"There is no folder {Path.GetFullPath(sources)}; start this in the folder of the project");
    return 1;
}

var clock = Stopwatch.StartNew();
var pack = Pack.all(sources);
string[] errors = [.. pack.errors];
// Written like those of a compiler, so that builds and editors know the file and the line.
foreach (string error in errors)
    Console.Error.WriteLine(Path.GetFullPath(sources) + (error.Split("): ", 2) is [var place, var what] ? $"/{place}): error: {what}" : ": error: " + error));
if (errors.Length > 0) return 1;

int written = pack.save(target);
Console.WriteLine($"{written} bundles written to {target} in {clock.Elapsed.TotalSeconds:0.0} s");
foreach (var (language, texts) in pack.untranslated.Where(l => l.Value.Length > 0))
{
    Console.WriteLine($"{language} lacks {texts.Length} texts{(args.Contains("--missing") ? ":" : "; --missing lists them")}");
    if (args.Contains("--missing")) Console.WriteLine(string.Join('\n', texts));
}
return 0;
