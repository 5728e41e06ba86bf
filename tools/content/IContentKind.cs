namespace content;

/// <summary>
/// One kind of content: reads its sources below content/ and adds what the client will load. The packer finds every class
/// that implements this; PatchLogs.cs is a short example.
/// </summary>
public interface IContentKind
{
    void pack(Pack into);

    /// <summary>For names that lead from one kind to another. Called when all kinds have packed.</summary>
    void check(Pack all) { }
}
