namespace runtime.startup;

/// <summary>A list of the game's files, as JSON with these names.</summary>
public sealed class FileListData<T>
{
    public List<T> data = [];
    public long timestamp;

    public FileListData() { }
    public FileListData(List<T> list, long timestamp) => (data, this.timestamp) = (list, timestamp);

    public List<T> ToList() => data;
}

/// <summary>The answer of the network check, as JSON with these names.</summary>
public sealed class CheckVersionResult { public string ip = "", region = "", zone = ""; }
