using runtime.battle;

/// <summary>A word or number that rises from a fighter.</summary>
[Templated]
public sealed class BeatElement : Component
{
    static readonly string[] triggers = ["up", "up", "great_zoom", "up_and_zoom", "zoom_up", "down", "parabola", "up_quick"];

    [Part] public Text label;
    [Part] public Image? icon;

    public BubbleEntity? bubble { get; private set; }
    public Animator anim => node.get<Animator>()!;

    /// <summary>Where it is read, from its fighter's hook.</summary>
    public Vector2 place { get; set; }

    /// <summary>What it covers then, in units of the layer that holds the hooks. These move with their fighters and the camera.</summary>
    public Area area
    {
        get
        {
            var (hook, half) = (node.parent!, size * node.parent!.localScale.X / 2);
            var middle = hook.localPosition.AsVector2() + place * hook.localScale.X;
            return new(middle.X - half.X, middle.Y - half.Y, half.X * 2, half.Y * 2);
        }
    }

    public bool isShown => anim.state != "rest";
    public Vector2 size => label.preferred + new Vector2(icon is { node.active: true } sign ? sign.box.size.X : 0, 0);

    public void show(BubbleEntity bubble, string text, Sprite? picture, float speed)
    {
        (this.bubble, label.text) = (bubble, text);
        if (icon != null)
        {
            // A critical hit keeps the sign of its template.
            if (picture != null) icon.sprite = picture;
            icon.node.active = picture != null || bubble.type == BUBBLE_TYPE.CRITICAL;
        }
        anim.speed = speed;
        anim.play(getAnimationName(bubble.template.animation));
    }

    public static string getAnimationName(BUBBLE_ANIM_TYPE type) => triggers.ElementAtOrDefault((int)type) ?? triggers[0];
}

/// <summary>What a fallen enemy leaves behind.</summary>
[Templated]
public sealed class DropFloat : Component
{
    [Part] Image icon;
    [Part] Text label;

    public void setDrop(BATTLE_DROP_TYPE type)
    {
        var (color, sprite) = type switch
        {
            BATTLE_DROP_TYPE.GOLD => (Config.color.coin, Config.sprite.iconGold),
            BATTLE_DROP_TYPE.ENERGY => (Config.color.energy, Config.sprite.iconEnergy),
            BATTLE_DROP_TYPE.DIAMOND => (Config.color.diamond, Config.sprite.iconDiamond),
            BATTLE_DROP_TYPE.MYSTIC_SCROLL => (Config.color.blue, Config.sprite.iconMysticScroll),
            _ => (label.color, icon.sprite),
        };
        (label.color, icon.sprite) = (color, sprite);
    }
}
