namespace protocol.generator;

/// <summary>
/// What the fields of other files need to know of a type. Two equal ones are the same to the compiler's cache, so a schema
/// is written again only when one of these has changed.
/// </summary>
/// <param name="members">The pattern of an enumeration's values; null for a message.</param>
internal sealed record DeclaredType(string fullName, string className, string? members);
