/// <summary>Hears the moments of the summoning camera. Nothing waits for them.</summary>
[Templated]
public sealed class SummonCamera : Component
{
    [KeyFrame] public void onCardShow() { }
    [KeyFrame] public void onEffectEnd() { }
}
