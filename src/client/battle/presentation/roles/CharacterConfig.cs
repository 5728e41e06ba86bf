/// <summary>A creature on a stage: how large it is, where it looks, what it is made of, and how it lights up.</summary>
[Templated]
public sealed partial class CharacterConfig : Component
{
    /// <summary>Fingers are wider than creatures.</summary>
    const float COLLIDER_SCALE = 1.5f;

    /// <summary>Degrees by which it turns to look at the player.</summary>
    public int displayAngle = 180;
    public float modelScale = 1, standardScale = 1;
    /// <summary>How much room it takes, and how high it reaches, before any scale.</summary>
    public float colliderRadius = 0.6f, height = 1.4f;
    /// <summary>Without a clip for its death it just vanishes.</summary>
    public bool dieNoAnimation;

    /// <summary>Given by the place of the battle; 0 for none.</summary>
    public float sceneScale { get; set; }

    [Part] Figure body;
    MotionPart[] motionParts = [];
    EmissionGradient[] emissions = [];

    public Figure figure => body;
    public Node model => body.node;
    public Animator anim => body.node.get<Animator>()!;

    public float scale => sceneScale > 0 ? sceneScale : standardScale;
    public float effectScale => sceneScale > 0 ? sceneScale / standardScale : 1;
    /// <summary>How near others come. Great ones keep them away, else they would stand inside of them.</summary>
    public float radius => colliderRadius * scale;

    /// <summary>A tap anywhere around it means this creature.</summary>
    public float tapRadius => colliderRadius * COLLIDER_SCALE * node.treeScale.X;

    protected override void onAwake()
    {
        motionParts = [.. node.below<MotionPart>(hidden: true)];
        emissions = [.. node.below<EmissionGradient>(hidden: true)];
    }

    public void setStage(int stageId, bool isAlly)
    {
        foreach (var part in motionParts) part.setParam(stageId, isAlly);
    }

    public void updatePower(int power)
    {
        foreach (var part in motionParts) part.updatePower(power);
        foreach (var emission in emissions) emission.updatePower(power);
    }

    /// <summary>Each part shows or hides itself, as the movement wants it.</summary>
    public void recheckParts(string animName)
    {
        foreach (var part in motionParts) part.checkEnable(animName);
    }

    public void enableParts(bool value)
    {
        foreach (var part in motionParts) part.setActive(value);
    }

    /// <summary>Its own shadow goes with each of its movements.</summary>
    public void setEnableShadow(bool value)
    {
        foreach (var shadow in node.below<Shadow>(hidden: true)) shadow.enabled = value;
    }

    public void hideParts()
    {
        foreach (var part in motionParts) part.hide();
    }
}
