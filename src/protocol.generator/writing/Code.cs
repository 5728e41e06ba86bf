using System.Text;

namespace protocol.generator;

/// <summary>Source text in the making, indented by its blocks.</summary>
internal sealed class Code
{
    readonly StringBuilder text = new();
    int depth;

    public void line(string line) => text.Append(' ', 4 * depth).Append(line).Append('\n');

    /// <summary>Writes a head and a block of braces around what <paramref name="inside"/> writes.</summary>
    public void block(string head, Action inside)
    {
        line(head);
        line("{");
        depth++;
        inside();
        depth--;
        line("}");
    }

    public override string ToString() => text.ToString();
}
