namespace engine;

/// <summary>Which characters a text field takes.</summary>
public enum InputKind
{
    any,
    /// <summary>Digits and a minus in front.</summary>
    integer,
    /// <summary>The same with one point.</summary>
    number,
    /// <summary>Latin letters and digits.</summary>
    alphanumeric,
    /// <summary>Everything, shown as dots and never copied.</summary>
    password,
}
