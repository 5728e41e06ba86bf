using System.Collections.Frozen;
using op;
using protocol;

/// <summary>What the names of the opcodes tell about their messages.</summary>
public sealed partial class Network
{
    /// <summary>From each answer to its request.</summary>
    static FrozenDictionary<OPCODE, OPCODE> opcodeS2C = FrozenDictionary<OPCODE, OPCODE>.Empty;
    /// <summary>The server answers these, and the player waits meanwhile.</summary>
    static FrozenSet<OPCODE> opcodeCSet = [];
    /// <summary>The way in, and what keeps the line up.</summary>
    static FrozenSet<OPCODE> opcodeUncount = [];

    /// <summary>The first states of all features.</summary>
    public static FrozenSet<OPCODE> opcodeInit { get; private set; } = [];

    /// <summary>Reads the names, once before the first login.</summary>
    public static void preprocess()
    {
        if (opcodeInit.Count > 0) return;
        opcodeUncount = Enum.GetValues<OPCODE>().Where(static opcode => !Opcodes.isCounted(opcode)).ToFrozenSet();
        opcodeInit = Enum.GetValues<OPCODE>().Where(static opcode => opcode.ToString().EndsWith("S_INIT", StringComparison.Ordinal)).ToFrozenSet();
        opcodeS2C = answers().ToFrozenDictionary();
        opcodeCSet = opcodeS2C.Values.ToFrozenSet();
    }

    /// <summary>Some first states come in pieces.</summary>
    static bool isBatch(OPCODE opcode) => opcode is OPCODE.RUNE_S_BATCH_INIT_RUNE or OPCODE.RUNE_S_BATCH_INIT_STONE
        or OPCODE.MONSTER_S_INIT_BATCH_MONSTER or OPCODE.RELIC_S_BATCH_INIT_RELIC;

    static IEnumerable<KeyValuePair<OPCODE, OPCODE>> answers()
    {
        foreach (var request in Enum.GetValues<OPCODE>())
        {
            string name = request.ToString();
            if (name.Contains("_C_") && Enum.TryParse<OPCODE>(name.Replace("_C_", "_S_"), out var answer)) yield return new(answer, request);
        }
    }
}
