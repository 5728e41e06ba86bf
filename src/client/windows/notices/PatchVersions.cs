using dbc;

/// <summary>The texts that tell what is new, as the content has them.</summary>
public static class PatchVersions
{
    const int most = 10;

    /// <summary>The newest first.</summary>
    public static List<string> list()
    {
        var files = new List<string>();
        AssetBundleLoader.getPatchlogs(files);
        return [.. files.Select(static file => file.Split('_').ElementAtOrDefault(1) ?? "").Select(static version => version.Replace(".json", ""))
            .OrderByDescending(strutil.prase_version).Take(most)];
    }

    /// <summary>An empty one, with a line in the log, if the file cannot be read.</summary>
    public static PatchLogList load(string version)
    {
        string name = "patchlog_" + version;
        if (ResourceManager.loadJson("json", name) is { } file && Json.tryRead<PatchLogList>(file.text) is { } log) return log;
        Log.printError($"can't load file: {name}.json");
        return new() { version = version, release = "" };
    }

    /// <summary>
    /// Puts the changes of skills below their monster, and parts of a feature below that. Those that lack it are left out.
    /// </summary>
    public static List<PatchLog> group(IReadOnlyList<PatchLog> changes)
    {
        var heads = new Dictionary<(PATCH_TYPE type, int group), PatchLog>();
        var shown = new List<PatchLog>();
        foreach (var change in changes)
        {
            change.children = [];
            bool isHead = change.type is PATCH_TYPE.MONSTER or PATCH_TYPE.FEATURE;
            if (change.groupId != 0 && isHead) heads[(change.type, change.groupId)] = change;
            if (change.groupId == 0 || isHead) shown.Add(change);
        }
        foreach (var change in changes.Except(shown))
            if (headOf(change.type) is { } type && heads.TryGetValue((type, change.groupId), out var head)) head.children.Add(change);
        return shown;
    }

    static PATCH_TYPE? headOf(PATCH_TYPE part) => part switch
    {
        PATCH_TYPE.SKILL => PATCH_TYPE.MONSTER,
        PATCH_TYPE.SUB_FREATURE => PATCH_TYPE.FEATURE,
        _ => null,
    };
}
