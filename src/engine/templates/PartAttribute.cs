namespace engine;

/// <summary>
/// Marks a field that the template fills with the element of the same id: with its box, or with a component on it. A
/// nullable field may be missing in the template; an array takes all elements with the id "name[]".
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class PartAttribute : Attribute;
