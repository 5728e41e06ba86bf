using QRCoder;

namespace runtime.payment;

/// <summary>A text as a pattern that cameras can read. It keeps the text for those who have no camera.</summary>
public sealed class CodeMatrix
{
    readonly List<System.Collections.BitArray> squares;
    readonly int scale, margin;

    public string text { get; }
    public int width { get; }
    public int height => width;

    /// <param name="size">In pixels; what a whole number of them for each square leaves over becomes a margin.</param>
    public CodeMatrix(string text, int size)
    {
        (this.text, width) = (text, size);
        using var code = QRCodeGenerator.GenerateQrCode(text, QRCodeGenerator.ECCLevel.M);
        squares = code.ModuleMatrix;
        scale = Math.Max(1, size / squares.Count);
        margin = (size - scale * squares.Count) / 2;
    }

    /// <summary>True for black.</summary>
    public bool this[int column, int row]
    {
        get
        {
            var (x, y) = ((column - margin) / scale, (row - margin) / scale);
            return column >= margin && row >= margin && x < squares.Count && y < squares.Count && squares[y][x];
        }
    }
}
