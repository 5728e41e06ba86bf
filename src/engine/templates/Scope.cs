using System.Xml.Linq;

namespace engine;

/// <summary>What surrounds the elements of one file: values for its {holes}, what stands in its slot, and its ids.</summary>
/// <param name="content">The element that uses this part; its children stand where the part says <c>slot</c>.</param>
/// <param name="outer">The surroundings of that element.</param>
sealed record Scope(string file, IReadOnlyDictionary<string, string> values, XElement? content = null, Scope? outer = null)
{
    /// <summary>An id belongs to the file it is written in, so parts never get into each other's way.</summary>
    public Dictionary<string, List<Piece>> ids { get; } = [];

    /// <summary>Ids of a part that a view may use but need not.</summary>
    public Dictionary<string, List<Piece>> offered { get; } = [];
}
