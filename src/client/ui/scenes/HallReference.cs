/// <summary>What the hall's view needs of the place around it.</summary>
[Templated]
public sealed class HallReference : Component
{
    [Part] public Camera mainCamera;
    [Part] public Animator cameraAnim, npcAnim;
    [Part] public RandomStanceParam npcRandomStance;
    [Part] public Text timeText;
}
