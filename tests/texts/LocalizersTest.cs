using commdef;

namespace tests.texts;

public sealed class LocalizersTest
{
    readonly TestClient player = new();

    public LocalizersTest()
    {
        sys.init();
        Art.load(Path.Combine(Project.folder, "content"));
        (Setting.device, Config.server) = (new() { lang = LANGUAGE_TYPE.LANG_FR }, null!);
    }

    Box place(Component component)
    {
        var box = new Box("place", player.canvas);
        box.add(component);
        return box;
    }

    [Fact]
    public void some_things_are_for_some_players_only()
    {
        Box china = place(new ChinaLimitUI()), latin = place(new LangLimitUI { langs = [LANGUAGE_TYPE.LANG_FR, LANGUAGE_TYPE.LANG_IT] }), nobody = place(new LangLimitUI());
        Assert.Equal((false, true, false), (china.active, latin.active, nobody.active));
        Config.server = new() { is_china = true };
        sys.dispatch(LoginEvent.SERVER_CONFIG_GETTED);
        Assert.True(china.active);
    }

    [Fact]
    public void a_picture_without_the_players_language_takes_the_first()
    {
        var image = new Box("picture", player.canvas) { active = false }.add<Image>();
        var localizer = new ImageLocalizer { pictures = ["LANG_EN", "coin", "LANG_CHS", "gem"] };
        image.node.add(localizer);
        image.node.active = true;
        Assert.Same(localizer.sprites[0].sprite, image.sprite);
        Setting.device.lang = LANGUAGE_TYPE.LANG_CHS;
        image.node.active = false;
        image.node.active = true;
        Assert.Same(localizer.sprites[1].sprite, image.sprite);
    }

    [Fact]
    public void an_effect_lies_just_before_the_canvas_that_holds_it()
    {
        Canvas canvas(int order)
        {
            var made = new Box("canvas").add<Canvas>();
            made.order = order;
            return made;
        }
        var moving = new Box("branch", canvas(30).node);
        var light = new Box("light", moving).add<Glimmer>();
        light.node.add<UIEffect>();
        player.run();
        Assert.Equal(31, light.order);
        moving.setParent(canvas(50).node);
        Assert.Equal(51, light.order);
    }

    sealed class Glimmer : Visual
    {
        protected internal override void draw(SpacePainter into) { }
    }
}
