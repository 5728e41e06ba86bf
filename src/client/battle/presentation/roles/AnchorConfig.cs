/// <summary>Where things are fixed to a creature in one of its stances. What a template leaves out follows from the creature's shape.</summary>
[Templated]
public sealed class AnchorConfig : Component
{
    /// <summary>Signs float a little above the head, and shots leave in front of the chest.</summary>
    const float air = 0.08f, chest = 0.6f;

    [Part] public Node? headAnchor, bodyAnchor, UIAnchor;
    /// <summary>Where shots leave, and the parts of it that it throws.</summary>
    [Part] public Node[] shotAnchors = [], throwAnchors = [];
    public Vector3 UIOffset;
    /// <summary>A blow moves it also while it cannot act.</summary>
    public bool playHittedAtStun = true;

    protected override void onAwake()
    {
        var (center, size) = node.get<CharacterConfig>()?.figure.model is { } model ? (model.center, model.size) : (Vector3.UnitY, new(1, 2, 1));
        headAnchor ??= put("head", new(0, size.Y, 0));
        bodyAnchor ??= put("body", new(0, center.Y, 0));
        UIAnchor ??= put("signs", new(0, size.Y + air, 0));
        if (shotAnchors.Length == 0) shotAnchors = [put("shots", new(0, center.Y, size.Z * chest))];
        if (throwAnchors.Length == 0) throwAnchors = [bodyAnchor];
    }

    Node put(string name, Vector3 place) => new(name, node) { localPosition = place };
}
