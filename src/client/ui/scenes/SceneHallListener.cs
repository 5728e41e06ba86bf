/*
 * Connects the dialog event to the hall's scene, setting its keeper's animator to stance 0.
 */
namespace module.listener;

public sealed class SceneHallListener : ListenerBase
{
    [Inject] readonly SceneHall view = null!;

    public override void start() => sys.listen(DialogEvent.SHOW_DIALOG, onDialog);

    /// <summary>Who talks stands still.</summary>
    void onDialog() => view.npcStance(0);
}
