namespace runtime.startup;

/// <summary>What the steps of the boot have learned so far.</summary>
public sealed class Data
{
    /// <summary>The zone that the network check suggests, and the address that answered it.</summary>
    public string? suggestZone, configURL;

    /// <summary>The files of the content folder, those of the server, and those to download.</summary>
    public List<FilelistItem> oldFiles = [], newFiles = [], expiredFiles = [];

    public UserLocalInfo info = new()
    {
        version = Device.version,
        model = Device.model,
        device_name = Device.name,
        device_type = "Desktop",
        os = Device.system,
        language = Device.language,
    };
}

public sealed class FilelistItem
{
    public string name, md5;
    public long size;
}

/// <summary>Facts about the device that go along with the login, as JSON with these names.</summary>
public sealed class UserLocalInfo
{
    public string ip, location, language, device_name, device_type, model, os, version;
}
