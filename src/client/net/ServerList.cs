/// <summary>All game servers, in the order in which the list offers them.</summary>
public sealed class ServerList(List<ServerConfig> data)
{
    public readonly List<ServerConfig> data = data;

    public List<ServerConfig> ToList() => data;

    public List<ServerConfig> getListByVersion(string version) => data.FindAll(s => !s.disabled && s.ver == version);
}
