namespace engine;

/// <summary>Lets toggles and radio buttons of a preview answer, as the classes of the game will.</summary>
sealed class SamplePress : Component, IPointer
{
    bool inside;

    void IPointer.enter(Touch touch) => inside = true;
    void IPointer.exit(Touch touch) => inside = false;

    void IPointer.up(Touch touch)
    {
        if (!inside || node.get<ButtonFace>() is not { disabled: false } face) return;
        var others = node.parent!.children.Where(other => other != node && other.get<SamplePress>() != null && other.get<Frame>() != null).ToArray();
        face.on = others.Length > 0 || !face.on;
        foreach (var other in others) other.get<ButtonFace>()!.on = false;
    }
}
