namespace module;

/// <summary>What starts with the application, in this order: services first, since handlers call them.</summary>
static class LaunchLists
{
    public static readonly Type[] services = [];

    public static readonly Type[] handlers = [];
}
