namespace protocol;

/// <summary>Bytes that are no message of the protocol: the only failure that reading them can have.</summary>
public sealed class MalformedMessageException(string reason) : Exception($"Malformed protocol message: {reason}.");
