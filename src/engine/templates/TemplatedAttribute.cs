namespace engine;

/// <summary>Marks components that templates may name in <c>class</c>, together with all that derive from them. Templates can make nothing else.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class TemplatedAttribute : Attribute
{
    /// <summary>What the element has to be beside: a row that can be chosen is a button.</summary>
    public Type? on;
}
