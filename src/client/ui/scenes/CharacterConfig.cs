/// <summary>A creature on a stage: how large it is, where it looks, and how it lights up.</summary>
[Templated]
public sealed class CharacterConfig : Component
{
    const string emission = "_EmissionColor";

    /// <summary>Degrees by which it turns to look at the player.</summary>
    public int displayAngle = 180;
    public float modelScale = 1, standardScale = 1;

    [Part] Figure body = null!;

    public Node model => body.node;
    public Animator anim => body.node.get<Animator>()!;

    public void startColorEmission() => setEmissionColor(Color.white);
    public void setEmissionColor(Color color) => (body.overrides ??= new()).set(emission, new(color.r, color.g, color.b, 0));
    public void endColorEmission() => body.overrides?.remove(emission);
}
