/// <summary>Who made the game: their names roll by.</summary>
public sealed class WindowCredits : WindowBase
{
    /// <summary>
    /// fading is the length of the opening tween, question the delay after which the exit label
    /// hides again.
    /// </summary>
    const double fading = 2, question = 2;

    /// <summary>In units of the layout a second.</summary>
    public float pixelSpeed = 70;

    [Part] Button exitBtn;
    [Part] Text exitLabel;
    [Part] Box alphaGroup;
    [Part] ScrollView scrollContent;
    [Part] DataList list;

    Fader fader;
    int alphaTweenId;

    protected override void onAwake()
    {
        base.onAwake();
        fader = alphaGroup.add<Fader>();
        exitBtn.onClick = onExit;
        // What follows comes by itself.
        scrollContent.node.find("shade")!.active = false;
    }

    protected override void onOpen()
    {
        exitLabel.node.active = false;
        list.fill(DBC.credits);
        // The roll starts at Y = 1, and onFrame lowers it to 0.
        scrollContent.position = Vector2.One;
        fader.alpha = 0;
        // The id is kept so that onClose can stop a tween that is still running.
        alphaTweenId = Tween.run(0f, 1f, fading, Ease.easeOutQuad, fade);
    }

    protected override void onClose() => Tween.kill(alphaTweenId);

    void fade(float alpha) => fader.alpha = alpha;

    protected override void onFrame()
    {
        // The position is a fraction of the hidden height, so the step is divided by it: 1400
        // hidden units at 70 a second take 20 seconds. Content that fits the view does not move,
        // which also avoids dividing by zero.
        float hidden = scrollContent.content.size.Y - scrollContent.view.size.Y;
        if (hidden > 0 && scrollContent.position.Y > 0) scrollContent.position = new(0, MathF.Max(0, scrollContent.position.Y - pixelSpeed * Time.delta / hidden));
    }

    /// <summary>The first press asks, the second one leaves.</summary>
    void onExit()
    {
        // The visible label is the only memory of the first press; once it hides, the next press
        // asks again.
        if (exitLabel.node.active)
        {
            close();
            return;
        }
        exitLabel.node.active = true;
        invoke(question, () => exitLabel.node.active = false);
    }
}
