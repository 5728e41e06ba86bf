/// <summary>What changes the whole picture of a camera.</summary>
public static class ShaderControl
{
    const string red = "ENABLE_RED_CHANNEL", green = "ENABLE_GREEN_CHANNEL", blue = "ENABLE_BLUE_CHANNEL";

    /// <summary>So much remains of a colour that is switched off.</summary>
    const float faded = 0.5f;

    /// <summary>Shows the picture in some of its colours, as strongly as an animation wants it. Away from a camera it belongs to that of the battle.</summary>
    [Templated]
    public sealed class Effect : Component, IAnimated
    {
        public string[] keywords = [red, green, blue];

        Camera? camera;

        public void animate(Vector4 value)
        {
            camera ??= node.get<Camera>() ?? BattleHelper.camera;
            if (camera != null) camera.filter = Color.mix(Color.white, new(channel(red), channel(green), channel(blue)), value.X);
        }

        float channel(string keyword) => keywords.Contains(keyword) ? 1 : faded;

        protected override void onDisable()
        {
            if (camera != null) camera.filter = Color.white;
            camera = null;
        }
    }
}
