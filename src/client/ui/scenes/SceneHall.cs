/// <summary>The hall: its camera follows the player's drags a little, its keeper answers taps, and a sign shows the server's time.</summary>
public sealed class SceneHall : SceneBase
{
    const float mostTurn = 5, swingBack = 0.3f;
    static readonly int enterId = Animator.id("enter"), tapId = Animator.id("tap"), stanceId = Animator.id("stance");

    public int shadowDistance = 40;

    HallReference reference;
    bool isFirstEnter = true;
    float defaultShadowDis = 100, curRotatePct;
    int rotateTweenId, shownMinute;

    public override void setSceneObj(Node obj)
    {
        reference = obj.get<HallReference>()!;
        reference.npcRandomStance.enabled = false;
        // No minute is -1, so the first updateServerTime after this calls showTime.
        shownMinute = -1;
    }

    public override void start()
    {
        if (isFirstEnter) showOnView();
        isFirstEnter = false;
        // Reads the old distance before it is overwritten, since Render.shadowDistance is global
        // and dispose puts this value back.
        defaultShadowDis = Render.shadowDistance;
        Render.shadowDistance = shadowDistance;
        sys.listen(HallEvent.ROTATE_CAMERA, onRotateCamera);
        sys.listen(HallEvent.RESET_CAMERA, onResetCamera);
        sys.listen(HallEvent.TAP_NPC, onTapNpc);
        updateServerTime();
        every(1, 1, updateServerTime);
    }

    public override void dispose()
    {
        cancel(updateServerTime);
        Render.shadowDistance = defaultShadowDis;
    }

    void showOnView()
    {
        AudioManager.setCityMusic(Config.audio.city);
        reference.cameraAnim.trigger(enterId);
        // Without Runtime.newbie the guide counts as not complete: random stances stay off and the
        // keeper takes stance 0.
        bool introduced = Runtime.newbie?.isGuideComplete(DBC.clientConstants.npcCompleteGuideId) ?? false;
        reference.npcRandomStance.enabled = introduced;
        if (!introduced) npcStance(0);
    }

    void updateServerTime()
    {
        int minute = timeutil.serverDate(Runtime.time.utc).Minute;
        // A timer calls this again and again, but showTime runs only when the minute differs from
        // the last one shown.
        if (minute == shownMinute) return;
        shownMinute = minute;
        reference.showTime();
    }

    /// <param name="pct">How far the player has dragged; one way and a third of it turn the camera nearly all the way.</param>
    void onRotateCamera(float pct)
    {
        // A swing back that still runs would overwrite the angle of this drag.
        if (rotateTweenId != 0) Tween.kill(rotateTweenId);
        rotateTweenId = 0;
        // Tanh keeps the value between -1 and 1, so the camera turns at most 5 degrees either way.
        // A pct of 1/3 gives about 0.76, a turn of -3.8 degrees.
        curRotatePct = MathF.Tanh(3 * pct);
        updateCameraRotation(curRotatePct);
    }

    void updateCameraRotation(float value) => reference.mainCamera.node.localAngles = new(0, -mostTurn * value, 0);

    /// <summary>
    /// The id is kept so that the next drag can stop the swing.
    /// </summary>
    void onResetCamera() => rotateTweenId = Tween.run(curRotatePct, 0, swingBack, Ease.easeOutQuad, updateCameraRotation);

    public void npcStance(int stance) => reference.npcAnim.setInt(stanceId, stance);

    void onTapNpc() => reference.npcAnim.trigger(tapId);
}
