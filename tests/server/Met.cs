using System.Reflection;
using commdef;
using pb_battle;
using protocol;

namespace tests.server;

/// <summary>What clients have been told of in some battles, and what of all that they can show never came.</summary>
sealed class Met
{
    /// <summary>Giants alone have the first ones; nothing in this game needs the others.</summary>
    static readonly string[] unused =
    [
        "UnitUpdate1.PostureBar", "UnitUpdate1.PostureMax", "UnitUpdate1.MaxHp", "UnitUpdate1.MaxAtb10000", "UnitUpdate1.DebuffInvalidation", "UnitUpdate1.SleepInvalidation",
        "NeedPlayTime.SwitchCampPosition", "S_ACTION.Number", "CastFailed.BeginBubble", "CastFailed.EndBubble", "Summon.Bubble",
    ];

    static readonly Type[] asked =
    [
        typeof(S_ACTION), typeof(Cast), typeof(CastInfo), typeof(CastShoot), typeof(CastFailed), typeof(Summon), typeof(Bubble), typeof(BubbleAdditional),
        typeof(AttackDamage), typeof(NeedPlayTime), typeof(UnitUpdate1), typeof(UnitUpdate2), typeof(SpellUpdate), typeof(BuffUpdate),
    ];

    static readonly Dictionary<Type, (string name, Func<object, bool> has, PropertyInfo value)[]> fields = [];

    readonly HashSet<string> seen = [];
    int events;

    public HashSet<BUFF_TYPE> effects { get; } = [];

    public IEnumerable<string> missing => asked.SelectMany(static type => fieldsOf(type).Select(part => $"{type.Name}.{part.name}"))
        .Concat(Enum.GetValues<BUBBLE_EVENT_TYPE>().Where(bit => (events >> (int)bit & 1) == 0).Select(static bit => bit.ToString()))
        .Except(seen).Except(unused);

    public void add(IEnumerable<Message> messages)
    {
        foreach (var message in messages) add(message);
    }

    void add(object message)
    {
        if (message is Bubble bubble) events |= bubble.Events;
        if (message is BuffInfo buff) effects.Add(buff.Type);
        foreach (var (name, has, value) in fieldsOf(message.GetType()))
        {
            if (!has(message)) continue;
            seen.Add($"{message.GetType().Name}.{name}");
            if (value.GetValue(message) is not { } part) continue;
            if (part is Message one) add(one);
            else if (part is IEnumerable<Message> several) add(several);
        }
    }

    static (string name, Func<object, bool> has, PropertyInfo value)[] fieldsOf(Type type)
    {
        if (fields.TryGetValue(type, out var known)) return known;
        var all = type.GetProperties(BindingFlags.Public | BindingFlags.Instance);
        PropertyInfo? find(string name) => Array.Find(all, property => property.Name == name);
        return fields[type] =
        [
            .. all.Where(property => find("Has" + property.Name) != null).Select(property => (property.Name,
                (Func<object, bool>)(message => (bool)find("Has" + property.Name)!.GetValue(message)!), property)),
            .. all.Where(static property => property.Name.EndsWith("List")).Select(property => (property.Name[..^4],
                (Func<object, bool>)(message => (int)find(property.Name[..^4] + "Count")!.GetValue(message)! > 0), property)),
        ];
    }
}
