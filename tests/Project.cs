namespace tests;

/// <summary>Finds the files of the project, wherever the tests run.</summary>
public static class Project
{
    public static readonly string folder = find(AppContext.BaseDirectory);

    static string find(string from) =>
        File.Exists(Path.Combine(from, "Glimmerfold.slnx")) ? from
            : find(Path.GetDirectoryName(from) ?? throw new DirectoryNotFoundException("Glimmerfold.slnx"));
}
