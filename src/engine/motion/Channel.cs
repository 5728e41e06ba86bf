namespace engine;

/// <summary>
/// What a track can change on a node. Place and turn are counted from where the node stands by itself; everything else
/// is the whole value.
/// </summary>
public enum Channel { x, y, z, turn, scale, scaleX, scaleY, zoom, alpha, light, grey, color, active, fill, value }

/// <summary>For components with values of their own that animations may drive.</summary>
public interface IAnimated
{
    void animate(Vector4 value);
}

static class Channels
{
    public static bool relative(this Channel channel) => channel <= Channel.turn;

    public static Vector4 read(this Channel channel, Node node) => channel switch
    {
        Channel.x => new(place(node).X),
        Channel.y => new(place(node).Y),
        Channel.z => new(node.localPosition.Z),
        Channel.turn => new(node.localAngles.Z),
        Channel.scale or Channel.scaleX => new(node.localScale.X),
        Channel.scaleY => new(node.localScale.Y),
        Channel.zoom => new(fader(node).zoom),
        Channel.alpha => new(fader(node).alpha),
        Channel.light => new(fader(node).light),
        Channel.grey => new(fader(node).grey),
        Channel.color => node.get<Graphic>() is { } graphic ? new(graphic.color.r, graphic.color.g, graphic.color.b, graphic.color.a) : Vector4.One,
        Channel.active => new(node.active ? 1 : 0),
        Channel.fill => new(node.get<Image>()?.fillAmount ?? 0),
        _ => default,
    };

    public static void write(this Channel channel, Node node, Vector4 value)
    {
        float number = value.X;
        switch (channel)
        {
            case Channel.x: move(node, place(node) with { X = number }); break;
            case Channel.y: move(node, place(node) with { Y = number }); break;
            case Channel.z: node.localPosition = node.localPosition with { Z = number }; break;
            case Channel.turn: node.localAngles = node.localAngles with { Z = number }; break;
            case Channel.scale: node.localScale = new(number); break;
            case Channel.scaleX: node.localScale = node.localScale with { X = number }; break;
            case Channel.scaleY: node.localScale = node.localScale with { Y = number }; break;
            case Channel.zoom: fader(node).zoom = number; break;
            case Channel.alpha: fader(node).alpha = number; break;
            case Channel.light: fader(node).light = number; break;
            case Channel.grey: fader(node).grey = number; break;
            case Channel.color when node.get<Graphic>() is { } graphic: graphic.color = new(value.X, value.Y, value.Z, value.W); break;
            case Channel.active: node.active = number >= 0.5f; break;
            case Channel.fill when node.get<Image>() is { } image: image.fillAmount = number; break;
            case Channel.value: node.get<IAnimated>()?.animate(value); break;
        }
    }

    /// <summary>Boxes are moved between their anchors, so that a parent may change its size meanwhile.</summary>
    static Vector2 place(Node node) => node is Box box ? box.anchored : new(node.localPosition.X, node.localPosition.Y);

    static void move(Node node, Vector2 to)
    {
        if (node is Box box) box.anchored = to;
        else node.localPosition = node.localPosition with { X = to.X, Y = to.Y };
    }

    static Fader fader(Node node) => node.get<Fader>() ?? node.add<Fader>();
}
