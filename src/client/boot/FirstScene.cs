/// <summary>What stands there before anything is loaded: the place of the canvas above everything, and the holder of all levels.</summary>
public static class FirstScene
{
    /// <summary>With this the application begins.</summary>
    public static void build()
    {
        InterfaceClasses.register();
        var loader = new Node("loader").add<SceneLoader>();
        (loader.canvasName, loader.alwaysEnable) = ("main", true);
        new Node("levels").add<LevelManager>();
    }
}
