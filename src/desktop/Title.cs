namespace desktop;

/// <summary>The first thing a player sees.</summary>
static class Title
{
    public static void show()
    {
        var canvas = new Box("title");
        canvas.add<Canvas>();
        var scenery = new Box("scenery", canvas);
        scenery.stretch();
        scenery.add<Image>().sprite = Art.find("scenery");
        var name = new Box("name", canvas) { sizeDelta = new(1200, 200), anchored = new(0, 120) }.add<Text>();
        name.style = new() { face = FontFace.title, size = 120, foot = new(1, 0.8f, 0.45f), outline = 5, outlineColor = new(0.12f, 0.08f, 0.25f) };
        (name.text, name.align) = ("Glimmerfold", new(0.5f, 0.5f));
    }
}
