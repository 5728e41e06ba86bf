/// <summary>Where live duels take place. All that can be done there is done in the windows above it.</summary>
public sealed class WindowRta : WindowBase
{
    protected override void onOpen() { }
}
