/// <summary>A picture cut into a shape. The whole rectangle takes touches unless a kind says otherwise.</summary>
[Templated]
public abstract class BaseImage : ShapeImage
{
    Sprite? m_Sprite, m_OverrideSprite;

    public new Sprite? sprite
    {
        get => m_Sprite;
        set
        {
            m_Sprite = value;
            base.sprite = activeSprite;
        }
    }

    /// <summary>Shown instead of the other one for a while.</summary>
    public Sprite? overrideSprite
    {
        get => m_OverrideSprite;
        set
        {
            m_OverrideSprite = value;
            base.sprite = activeSprite;
        }
    }

    protected Sprite? activeSprite => m_OverrideSprite ?? m_Sprite;

    public override bool accepts(Vector2 screen) => true;
}
