/*
 * Packs key and value pairs into a single message and sends it, listening for nothing and keeping
 * no state.
 */
using op;
using pb_datacollect;

namespace module.service;

/// <summary>Tells the server what it may keep about the player for statistics.</summary>
public sealed class DataCollectService : ServiceBase
{
    public override void start() { }

    /// <summary>
    /// Each pair becomes one entry. An empty dictionary still sends a message, with no entries in
    /// it.
    /// </summary>
    public void setGravityEngineProperty(IReadOnlyDictionary<string, string> properties)
    {
        var request = C_SET_GRAVITYENGINE_PROPERTY.CreateBuilder();
        foreach (var (key, value) in properties)
            request.AddProperty(C_SET_GRAVITYENGINE_PROPERTY.Types.PropertyEntry.CreateBuilder().SetKey(key).SetValue(value).Build());
        send(OPCODE.DATACOLLECT_C_SET_GRAVITYENGINE_PROPERTY, request.Build());
    }
}
