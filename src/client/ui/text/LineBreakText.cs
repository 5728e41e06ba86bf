/// <summary>A text full of values: no line begins with a closing mark, nor with the sign of a number that follows a word.</summary>
[Templated]
public sealed class LineBreakText : Text
{
    public LineBreakText() => neverFirst = "！？，。《》）：“‘、；+-";
}
