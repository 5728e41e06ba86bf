using System.Collections.Concurrent;
using protocol;

namespace server.game;

/// <summary>
/// Ends a request that may not be granted, from wherever this turns out, and takes back what was done for it. The client hears
/// the answer to its request, with the reason in it.
/// </summary>
sealed class Refused : Exception
{
    readonly Message? reply;
    readonly Enum? detail;

    /// <summary>Null if the reply says it.</summary>
    public Enum? result { get; }

    /// <param name="result">One that the answer's class defines, or one of the same name.</param>
    /// <param name="detail">Says more, where the answer has a second field for it.</param>
    public Refused(Enum result, Enum? detail = null) : base(result.ToString()) => (this.result, this.detail) = (result, detail);

    /// <summary>For answers that carry more than a reason: until when, or which place.</summary>
    public Refused(Message reply) : base(reply.ToString()) => this.reply = reply;

    const byte resultTag = 1 << 3, detailTag = 2 << 3;

    public Message answer(Message empty)
    {
        if (reply != null) return reply;
        var answer = refuse(empty, result);
        return detail == null ? answer : answer.CreateBuilderForType().MergeFrom(answer).MergeFrom([detailTag, Convert.ToByte(detail)]).Build();
    }

    /// <summary>
    /// What many answers have in common has one name in all of them, but not one number. A number that an answer does not define
    /// could pass for a success.
    /// </summary>
    /// <param name="reason">Null if there is none, as for a request that nobody knows.</param>
    public static Message refuse(Message empty, Enum? reason = null)
    {
        if (reasons.GetOrAdd(empty.GetType(), findReasons) is not { } known) return empty;
        object[] values = [.. Enum.GetValues(known).Cast<object>().Where(static value => Convert.ToInt32(value) != 0)];
        object? named = reason == null ? values[0]
            : Array.Find(values, value => value.ToString() == reason.ToString())
            // Features that are alike give the same numbers to names of their own.
            ?? Array.Find(values, value => Convert.ToInt32(value) == Convert.ToInt32(reason));
        if (named == null) engine.Log.error($"{empty.GetType()} has no word for {reason}.");
        return empty.CreateBuilderForType().MergeFrom([resultTag, Convert.ToByte(named ?? values[0])]).Build();
    }

    static readonly ConcurrentDictionary<Type, Type?> reasons = new();

    /// <summary>They stand in the first field, whatever its name is. Some answers have none.</summary>
    static Type? findReasons(Type answer) => answer.GetProperties()
        .FirstOrDefault(property => property.PropertyType is { IsEnum: true, DeclaringType.DeclaringType: var owner } && owner == answer
        && answer.GetField(property.Name + "FieldNumber")?.GetRawConstantValue() is 1)?.PropertyType;
}
