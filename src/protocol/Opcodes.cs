using op;

namespace protocol;

/// <summary>The opcode of a message and its class follow from each other's names: `RUNE_S_POWERUP` is `pb_rune.S_POWERUP`.</summary>
public static class Opcodes
{
    /// <summary>Null for a class that never travels on its own.</summary>
    public static OPCODE? of(Type messageClass)
    {
        string feature = messageClass.Namespace![(messageClass.Namespace!.IndexOf('_') + 1)..];
        return Enum.TryParse<OPCODE>($"{feature}_{messageClass.Name}", ignoreCase: true, out var opcode) ? opcode : null;
    }

    /// <summary>Both sides number what they send from the logon on, except what belongs to the way in.</summary>
    public static bool isCounted(OPCODE opcode) => opcode.ToString() is var name && !name.Contains("LOGIN_") && !name.Contains("ENTRANCE_");

    /// <summary>Null for the two values that only mark the ends of the enumeration.</summary>
    public static Type? messageClass(OPCODE opcode)
    {
        string name = opcode.ToString();
        int feature = name.IndexOf('_');
        return feature < 0 ? null : typeof(Opcodes).Assembly.GetType($"pb_{name[..feature].ToLowerInvariant()}.{name[(feature + 1)..]}");
    }
}
