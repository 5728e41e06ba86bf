/// <summary>Pictures that drift past and come again: clouds, mist, ash.</summary>
[Templated]
public sealed class SpriteFlow : Component
{
    /// <summary>The last one is shown once only.</summary>
    public Sprite[] sprites = [];
    /// <summary>Least and most.</summary>
    public float[] xRange = [0, 0], yRange = [0, 0], speedRange = [1, 1];
    /// <summary>
    /// Width, then height; a single number serves for both.
    /// </summary>
    public float[] size = [1, 1];
    public Color tint = Color.white;
    public int count;

    MovingSprite[] _renderers = [];

    readonly record struct MovingSprite(Node renderer, float speed);

    protected override void onAwake() => _renderers = [.. Enumerable.Range(0, sprites.Length == 0 ? 0 : count).Select(make)];

    MovingSprite make(int index)
    {
        var made = new Node($"item_{index}", node) { layer = node.layer, localPosition = new(pick(xRange), pick(yRange), 0), localAngles = Vector3.One };
        var image = made.add<SpaceImage>();
        // The first ones take the pictures in order, and the rest choose among all but the last.
        // With three pictures and a count of 5, items 3 and 4 get picture 0 or 1.
        image.sprite = sprites[index < sprites.Length ? index : Random.Shared.Next(Math.Max(1, sprites.Length - 1))];
        image.order = index;
        image.size = new(size[0], size[^1]);
        image.color = tint;
        image.facing = Facing.camera;
        return new(made, pick(speedRange));
    }

    /// <summary>
    /// A range with one number always gives that number.
    /// </summary>
    static float pick(float[] range) => float.Lerp(range[0], range[^1], Random.Shared.NextSingle());

    protected override void onFrame()
    {
        foreach (var (drifting, speed) in _renderers)
        {
            var place = drifting.localPosition;
            place.X += speed * Time.delta;
            // Past the right edge it starts again at the left, with the height, picture and speed
            // it was made with.
            if (place.X > xRange[^1]) place.X = xRange[0];
            drifting.localPosition = place;
        }
    }
}
