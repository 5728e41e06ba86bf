using System.Text;

namespace engine;

/// <summary>A text as it was packed: UTF-8 without a mark at its start.</summary>
public sealed class TextFile(byte[] bytes)
{
    public byte[] bytes { get; } = bytes;
    public string text => Encoding.UTF8.GetString(bytes);
}
