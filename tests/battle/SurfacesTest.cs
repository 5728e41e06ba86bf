using tests.items;

namespace tests.battle;

/// <summary>Surfaces that flow, fade and glow, and the lamps that shine on them.</summary>
public sealed class SurfacesTest : ItemsClient
{
    [Fact]
    public void a_mask_covers_the_values_of_materials_until_it_is_taken_off()
    {
        var surface = new Node("surface").add<Liquid>();
        var mask = new MaterialPropertyMask(surface);
        mask.setColor(ShaderTool.emissionColor, Color.white);
        Assert.Null(surface.overrides);
        mask.update();
        Assert.Equal(Vector4.One, surface.overrides?.find(ShaderTool.emissionColor));
        mask.remove(ShaderTool.emissionColor);
        mask.update();
        Assert.Null(surface.overrides?.find(ShaderTool.emissionColor));
        mask.dispose();
        Assert.Null(surface.overrides);
    }

    [Fact]
    public void water_flows_as_its_bone_turns()
    {
        var water = Templates.copy(Templates.find("scene/ridge")!)!.below<UVAnimator>(hidden: true).First();
        var (bone, surface) = (water.node.below<CodeEffectRotate>(hidden: true).First(), water.node.below<Liquid>(hidden: true).First());
        bone.rotateVector = default;
        bone.node.localAngles = new(0, 270, 0);
        t.run();
        var place = surface.overrides!.find(ShaderTool.patternPlace)!.Value;
        Assert.Equal(0.9f, place.W, 0.001f);
        water.node.active = false;
        Assert.Null(surface.overrides);
    }

    [Fact]
    public void only_what_fades_becomes_transparent()
    {
        var (own, other) = (Figures.make("glowmote_light"), Figures.make("glowmote_light"));
        var fader = own.node.add<MaterialAlpha>();
        t.run();
        fader.animate(new(0.5f));
        t.run();
        Assert.All(own.materials, static material => Assert.Equal((Material.transparent, material.shader == ShaderTool.outline ? 0 : 0.5f),
            (material.queue, material.get(ShaderTool.alpha).X)));
        Assert.All(other.materials, static material => Assert.True(material.queue < Material.transparent));
        fader.animate(new(1));
        t.run();
        Assert.All(own.materials, static material => Assert.True(material.queue < Material.transparent));
    }

    [Fact]
    public void the_last_blow_takes_a_colour_from_the_battle_for_a_moment()
    {
        var camera = BattleHelper.camera = new Node("camera").add<Camera>();
        var effect = new Node("effect").add<ShaderControl.Effect>();
        effect.keywords = ["ENABLE_RED_CHANNEL", "ENABLE_GREEN_CHANNEL"];
        effect.animate(new(1));
        Assert.True(camera.filter is { r: 1, g: 1, b: < 1 });
        effect.node.destroy();
        t.run();
        Assert.Equal(Color.white, camera.filter);
        BattleHelper.camera = null;
    }
}
