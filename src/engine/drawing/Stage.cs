namespace engine;

/// <summary>The cameras, canvases and visuals that are on.</summary>
static class Stage
{
    static readonly List<Camera> cameraList = [];
    static readonly List<Canvas> canvasList = [];

    /// <summary>In no order: each camera sorts them for itself.</summary>
    public static List<Visual> visuals { get; } = [];

    /// <summary>From back to front.</summary>
    public static List<Camera> cameras => sort(cameraList, static (a, b) => a.order > b.order);

    /// <summary>By camera, then by order, then in the order in which they came. Those without a camera lie on top.</summary>
    public static List<Canvas> canvases => sort(canvasList, static (a, b) =>
    {
        int left = a.camera?.order ?? int.MaxValue, right = b.camera?.order ?? int.MaxValue;
        return left != right ? left > right : a.order > b.order;
    });

    /// <summary>When a camera or canvas, or a view that says so itself, came for the last time.</summary>
    public static double lastDebut { get; set; }

    public static void add(Camera camera)
    {
        cameraList.Add(camera);
        lastDebut = Time.real;
    }

    public static void add(Canvas canvas)
    {
        canvasList.Add(canvas);
        lastDebut = Time.real;
    }

    public static void remove(Camera camera) => cameraList.Remove(camera);
    public static void remove(Canvas canvas) => canvasList.Remove(canvas);

    public static void add(Visual visual) => visuals.Add(visual);
    public static void remove(Visual visual) => visuals.Remove(visual);

    public static void reset()
    {
        lastDebut = 0;
        visuals.Clear();
        cameraList.Clear();
        canvasList.Clear();
    }

    /// <summary>Keeps equal ones in their order and costs nothing when nothing has changed, which is nearly always.</summary>
    static List<T> sort<T>(List<T> list, Func<T, T, bool> after)
    {
        for (int i = 1; i < list.Count; i++)
            for (int at = i; at > 0 && after(list[at - 1], list[at]); at--)
                (list[at - 1], list[at]) = (list[at], list[at - 1]);
        return list;
    }
}
