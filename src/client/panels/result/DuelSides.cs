using System.Globalization;

/// <summary>How both sides of a battle between players are written.</summary>
static class DuelSides
{
    public static string self => name(Runtime.user.level, Runtime.user.name);

    /// <summary>Some opponents come without a level.</summary>
    public static string name(int level, string? name) => level < 1 ? name ?? "" : $"{strutil.param(DBC.text.level_n, level)} {name}";

    public static string gain(int amount) => "+" + amount.ToString(CultureInfo.InvariantCulture);

    public static int round(float value) => (int)MathF.Round(value, MidpointRounding.ToEven);
}
