using protocol;

namespace server.game;

/// <summary>
/// Ends a request that may not be granted, from wherever this turns out, and takes back what was done for it. The result is
/// one that the answer's class defines, or one of the same name; some answers have a second field that says more.
/// </summary>
sealed class Refused(Enum result, Enum? reason = null) : Exception(result.ToString())
{
    public Enum result { get; } = result;

    const byte resultTag = 1 << 3, reasonTag = 2 << 3;

    public Message answer(Message empty)
    {
        // What many answers have in common has one name in all of them, but not one number.
        var known = empty.GetType().GetProperty("Result")?.PropertyType;
        var answer = refuse(empty, Convert.ToByte(known is { IsEnum: true } && Enum.TryParse(known, result.ToString(), out object? same) ? same : result));
        return reason == null ? answer : answer.CreateBuilderForType().MergeFrom(answer).MergeFrom([reasonTag, Convert.ToByte(reason)]).Build();
    }

    /// <summary>The answer to a request that nobody knows. An empty one would read as a success, but some answers have no result.</summary>
    public static Message refuse(Message empty, byte result = 1) =>
        empty.fieldTag("result") == resultTag || empty.fieldTag("error_code") == resultTag ? empty.CreateBuilderForType().MergeFrom([resultTag, result]).Build() : empty;
}
