using System.Collections.Frozen;
using op;

/// <summary>What the names of the opcodes tell about their messages.</summary>
public sealed partial class Network
{
    /// <summary>From each answer to its request.</summary>
    static readonly FrozenDictionary<OPCODE, OPCODE> opcodeS2C = answers().ToFrozenDictionary();
    static readonly FrozenSet<OPCODE> opcodeCSet = opcodeS2C.Values.ToFrozenSet();
    static readonly FrozenSet<OPCODE> opcodeUncount = named(static n => n.Contains("LOGIN_") || n.Contains("ENTRANCE_"));

    /// <summary>The features' initial states; some come in batches.</summary>
    static readonly FrozenSet<OPCODE> opcodeInit = named(static n => n.EndsWith("S_INIT", StringComparison.Ordinal)
        || n is nameof(OPCODE.RUNE_S_BATCH_INIT_RUNE) or nameof(OPCODE.RUNE_S_BATCH_INIT_STONE)
            or nameof(OPCODE.MONSTER_S_INIT_BATCH_MONSTER) or nameof(OPCODE.RELIC_S_BATCH_INIT_RELIC));

    /// <summary>The server answers this request, and the player waits meanwhile.</summary>
    static bool isAwaited(OPCODE opcode) => opcodeCSet.Contains(opcode);
    static bool isInitial(OPCODE opcode) => opcodeInit.Contains(opcode);
    static bool isUncounted(OPCODE opcode) => opcodeUncount.Contains(opcode);
    static OPCODE? requestOf(OPCODE answer) => opcodeS2C.TryGetValue(answer, out var request) ? request : null;

    static FrozenSet<OPCODE> named(Func<string, bool> rule) => Enum.GetValues<OPCODE>().Where(o => rule(o.ToString())).ToFrozenSet();

    static IEnumerable<KeyValuePair<OPCODE, OPCODE>> answers()
    {
        foreach (var request in Enum.GetValues<OPCODE>())
        {
            string name = request.ToString();
            if (name.Contains("_C_") && Enum.TryParse<OPCODE>(name.Replace("_C_", "_S_"), out var answer)) yield return new(answer, request);
        }
    }
}
