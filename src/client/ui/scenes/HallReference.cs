/// <summary>What the hall's view needs of the place around it.</summary>
[Templated]
public sealed class HallReference : Component
{
    [Part] public Camera mainCamera = null!;
    [Part] public Animator cameraAnim = null!, npcAnim = null!;
    [Part] public RandomStanceParam npcRandomStance = null!;
    [Part] public Text timeText = null!;
}
