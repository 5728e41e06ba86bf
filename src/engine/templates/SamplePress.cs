namespace engine;

/// <summary>Lets toggles and radio buttons of a preview answer, as the classes of the game will.</summary>
sealed class SamplePress : Component, IPointer
{
    bool inside;

    /// <summary>Of its neighbours only one can be on.</summary>
    public bool radio { get; init; }

    void IPointer.enter(Touch touch) => inside = true;
    void IPointer.exit(Touch touch) => inside = false;

    void IPointer.up(Touch touch)
    {
        if (!inside || node.get<ButtonFace>() is not { disabled: false } face) return;
        face.on = radio || !face.on;
        if (!radio) return;
        foreach (var other in node.parent!.children)
            if (other != node && other.get<SamplePress>()?.radio == true) other.get<ButtonFace>()!.on = false;
    }
}
