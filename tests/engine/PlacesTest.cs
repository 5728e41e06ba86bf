namespace tests.engine;

public sealed class PlacesTest
{
    static void near(Vector3 expected, Vector3 found) => Assert.True(Vector3.Distance(expected, found) < 1e-3f, $"{expected} is not {found}");

    [Fact]
    public void a_node_keeps_its_place_in_the_world_when_it_moves_to_another_parent()
    {
        var arm = new Node { position = new(1, 2, 3), angles = new(0, 90, 0), localScale = new(2) };
        var hand = new Node("", arm) { localPosition = new(0, 0, 1), localAngles = new(10, 20, 30) };
        near(new(3, 2, 3), hand.position);
        var angles = hand.angles;
        hand.setParent(new Node { position = new(5, 0, 0), angles = new(0, 45, 0) }, keepWorld: true);
        near(new(3, 2, 3), hand.position);
        near(angles, hand.angles);
        hand.lookAt(new(3, 2, 10));
        near(new(0, 0, 1), hand.forward);
    }

    [Fact]
    public void a_box_follows_the_anchors_of_its_parent()
    {
        var screen = new Box { sizeDelta = new(1000, 500) };
        var strip = new Box("", screen) { anchorMin = new(0, 0), anchorMax = new(1, 0), pivot = new(0.5f, 0), sizeDelta = new(-40, 60), anchored = new(0, 10) };
        var badge = new Box("", strip) { anchorMin = Vector2.One, anchorMax = Vector2.One, pivot = Vector2.One, sizeDelta = new(20), anchored = new(-5, -5) };
        Assert.Equal(new Area(-480, 0, 960, 60), strip.rect);
        near(new(475, -185, 0), badge.position);
        screen.sizeDelta = new(1200, 500);
        near(new(575, -185, 0), badge.position);
        strip.offsetMin = new(100, 10);
        Assert.Equal(1080, strip.size.X);
        badge.stretch(8);
        Assert.Equal(new Vector2(1064, 44), badge.size);
    }
}
