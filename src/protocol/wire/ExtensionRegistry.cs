namespace protocol;

/// <summary>The protocol declares no extensions, so a registry is always empty and changes nothing where it is taken.</summary>
public sealed class ExtensionRegistry
{
    public static ExtensionRegistry Empty { get; } = new();
}
