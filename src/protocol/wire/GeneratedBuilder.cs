/*
 * Implements copy on write around one message, result. It starts as the shared default instance,
 * and PrepareBuilder swaps it for a private copy before the first change. Build freezes that copy
 * and hands it out without copying, so the next change makes a new one. The flag resultIsReadOnly
 * tells the two states apart and must change together with result.
 */
namespace protocol;

/// <summary>
/// The part that all generated builders have in common. A builder works on a message that others may hold until its first
/// change, which copies it.
/// </summary>
public abstract class GeneratedBuilder<M, B> : MessageBuilder
    where M : GeneratedMessage<M, B>, new()
    where B : GeneratedBuilder<M, B>, new()
{
    private protected M result = GeneratedMessage<M, B>.DefaultInstance;
    bool resultIsReadOnly = true;

    public B ThisBuilder => (B)this;

    public override M DefaultInstanceForType => GeneratedMessage<M, B>.DefaultInstance;

    public override M MessageBeingBuilt => PrepareBuilder();

    public override M Build() => BuildPartial();

    public override M BuildPartial()
    {
        if (!resultIsReadOnly)
        {
            result.MakeReadOnly();
            result.forgetSize();
            resultIsReadOnly = true;
        }
        return result;
    }

    public override B Clear()
    {
        share(GeneratedMessage<M, B>.DefaultInstance);
        return ThisBuilder;
    }

    public override B Clone()
    {
        var clone = new B();
        // A message still being changed can't be shared, so the clone gets its fields by merging.
        if (resultIsReadOnly)
            clone.share(result);
        else
            clone.MergeFrom(result);
        return clone;
    }

    /// <summary>
    /// Since `same` is typed M, this calls the overload below and not itself.
    /// </summary>
    public override B MergeFrom(Message other) => other is M same ? MergeFrom(same) : ThisBuilder;

    public B MergeFrom(M other)
    {
        // The default instance has no field set, so skipping it saves a needless copy.
        if (!ReferenceEquals(other, GeneratedMessage<M, B>.DefaultInstance))
            PrepareBuilder().mergeFields(other);
        return ThisBuilder;
    }

    public override B MergeFrom(ref Reader input, ExtensionRegistry? registry = null)
    {
        // Fields are read straight into the message: if the input turns out malformed, those
        // already read stay in the builder.
        PrepareBuilder().readFields(ref input);
        return ThisBuilder;
    }

    public override B MergeFrom(ReadOnlySpan<byte> data, ExtensionRegistry? registry = null)
    {
        var reader = new Reader(data);
        MergeFrom(ref reader);
        // On a stray group end readFields merely returns, so without this check the payload would
        // pass as complete.
        reader.expectEnd();
        return ThisBuilder;
    }

    public override B MergeFrom(Stream input, ExtensionRegistry? registry = null) => MergeFrom(StreamInput.readAll(input));

    public override B MergeDelimitedFrom(Stream input, ExtensionRegistry? registry = null) => MergeFrom(StreamInput.readDelimited(input));

    /// <summary>
    /// Build returns this very object if nothing is changed, so it must not be modified afterwards.
    /// </summary>
    internal void share(M message)
    {
        result = message;
        resultIsReadOnly = true;
    }

    /// <summary>The message to change. Every operation that changes something asks for it first.</summary>
    private protected M PrepareBuilder()
    {
        if (resultIsReadOnly)
        {
            var shared = result;
            result = new();
            // Frozen lists and embedded messages are taken over by reference, which keeps the copy
            // cheap; FieldList.writable copies a list when it is first changed.
            result.mergeFields(shared);
            resultIsReadOnly = false;
        }
        return result;
    }
}
