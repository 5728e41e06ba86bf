/// <summary>Where things are fixed to a creature in one of its stances. What a template leaves out is its own node.</summary>
[Templated]
public sealed class AnchorConfig : Component
{
    [Part] public Node? headAnchor, bodyAnchor, UIAnchor;
    /// <summary>Where shots leave, and the parts of it that it throws.</summary>
    [Part] public Node[] shotAnchors = [], throwAnchors = [];
    public Vector3 UIOffset;
    /// <summary>A blow moves it also while it cannot act.</summary>
    public bool playHittedAtStun = true;

    protected override void onAwake()
    {
        headAnchor ??= node;
        bodyAnchor ??= node;
        UIAnchor ??= bodyAnchor;
        if (shotAnchors.Length == 0) shotAnchors = [node];
        if (throwAnchors.Length == 0) throwAnchors = [node];
    }
}
