namespace protocol;

/// <summary>What every builder can do without its class being known. A builder is used by one thread at a time.</summary>
public abstract class MessageBuilder
{
    public abstract Message DefaultInstanceForType { get; }

    public bool IsInitialized => true;

    /// <summary>The message as it stands, for changes that no other builder sees.</summary>
    public abstract Message MessageBeingBuilt { get; }

    public abstract Message Build();

    public abstract Message BuildPartial();

    public abstract MessageBuilder Clear();

    public abstract MessageBuilder Clone();

    /// <summary>A message of another class changes nothing.</summary>
    public abstract MessageBuilder MergeFrom(Message other);

    public abstract MessageBuilder MergeFrom(ref Reader input, ExtensionRegistry? registry = null);

    public abstract MessageBuilder MergeFrom(ReadOnlySpan<byte> data, ExtensionRegistry? registry = null);

    public abstract MessageBuilder MergeFrom(Stream input, ExtensionRegistry? registry = null);

    public abstract MessageBuilder MergeDelimitedFrom(Stream input, ExtensionRegistry? registry = null);
}
