using System.Runtime.InteropServices;

namespace engine;

/// <summary>Shows the <see cref="Text"/> beside it in space: on signs, and above creatures. Its box is measured in hundredths.</summary>
public sealed class SpaceText : Visual
{
    const float unit = 0.01f;

    Text? text;

    protected internal override void draw(SpacePainter into)
    {
        text ??= node.get<Text>();
        if (text == null) return;
        var quads = text.quads;
        if (quads.needsBuild(text.box.rect, 1, 1)) text.build();
        var place = Matrix4x4.CreateScale(unit) * node.matrix;
        foreach (ref readonly var piece in CollectionsMarshal.AsSpan(quads.pieces))
        {
            var letter = new Patch(piece.texture, piece.upperLeftPlace.X, piece.upperLeftPlace.Y, piece.lowerRightPlace.X, piece.lowerRightPlace.Y);
            into.quad(letter, at(piece.upperLeft), at(piece.lowerLeft), at(piece.lowerRight), at(piece.upperRight), piece.top, piece.bottom);
        }

        Vector3 at(Vector2 point) => Vector3.Transform(new Vector3(point, 0), place);
    }
}
