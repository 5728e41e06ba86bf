using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Text;

namespace protocol.generator;

/// <summary>What is wrong with a schema, and where. Lines count from 1.</summary>
internal sealed record SchemaError(string path, int line, string message)
{
    public Location location
    {
        get
        {
            var start = new LinePosition(line - 1, 0);
            return Location.Create(path, default, new LinePositionSpan(start, start));
        }
    }
}

internal sealed class SchemaException(int line, string message) : Exception(message)
{
    public int line { get; } = line;
}
