namespace protocol;

/// <summary>The part that all generated message classes have in common; <typeparamref name="B"/> builds <typeparamref name="M"/>.</summary>
public abstract class GeneratedMessage<M, B> : Message
    where M : GeneratedMessage<M, B>, new()
    where B : GeneratedBuilder<M, B>, new()
{
    /// <summary>The one message of the class with no field set, shared by everyone.</summary>
    public static M DefaultInstance { get; } = new();

    public override M DefaultInstanceForType => DefaultInstance;

    public M ThisMessage => (M)this;

    public static B CreateBuilder() => new();

    /// <summary>Starts from a message without copying it: the first change does that.</summary>
    public static B CreateBuilder(M prototype)
    {
        var builder = new B();
        builder.share(prototype);
        return builder;
    }

    public override B ToBuilder() => CreateBuilder(ThisMessage);

    public override B CreateBuilderForType() => CreateBuilder();

    public static M ParseFrom(ReadOnlySpan<byte> data, ExtensionRegistry? registry = null)
    {
        var message = new M();
        var reader = new Reader(data);
        message.readFields(ref reader);
        reader.expectEnd();
        message.MakeReadOnly();
        return message;
    }

    public static M ParseFrom(Stream input, ExtensionRegistry? registry = null) => ParseFrom(StreamInput.readAll(input));

    public static M ParseFrom(ref Reader input, ExtensionRegistry? registry = null) => CreateBuilder().MergeFrom(ref input).Build();

    /// <summary>Reads one message that stands behind its size.</summary>
    public static M ParseDelimitedFrom(Stream input, ExtensionRegistry? registry = null) => ParseFrom(StreamInput.readDelimited(input));

    internal sealed override void mergeSame(Message other) => mergeFields((M)other);

    internal abstract void mergeFields(M other);

    /// <summary>What an embedded message field holds after <paramref name="value"/> has been merged into it.</summary>
    internal static M merged(M? current, M value) =>
        current is null || ReferenceEquals(current, DefaultInstance) ? value : CreateBuilder(current).MergeFrom(value).BuildPartial();
}
