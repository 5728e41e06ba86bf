public sealed partial class BattleRole
{
    static readonly string[] schools = SCHOOL_NAME.ARRAY;

    bool _lifeVisible = true, _procedureVisible = true, _statusVisible = true;

    public FloatingUI? attachedBubble { get; set; }

    /// <summary>All three have to agree: it lives, it has entered, and nothing hides it.</summary>
    public bool visible => _lifeVisible && _procedureVisible && _statusVisible;

    public bool procedureVisible
    {
        get => _procedureVisible;
        set
        {
            _procedureVisible = value;
            updateVisible();
        }
    }

    void updateVisible()
    {
        bool shown = visible;
        node.active = shown;
        if (bar != null) bar.visible = shown && !unit.isDied;
        if (shadow != null) shadow.node.active = shown;
        if (freezeEffect != null) freezeEffect.active = shown;
        foreach (var effect in buffEffectDict.Values) effect.node.active = shown;
        if (!shown || !unit.isDied || !hasClip(CHARACTER_ANIM.DIE)) return;
        // Nobody has to fall again in the next wave.
        if (roleIsDie) animator.play(hasClip(CHARACTER_ANIM.DEFEATED) ? CHARACTER_ANIM.DEFEATED : CHARACTER_ANIM.DIE, 1);
        else playDeath();
    }

    /// <param name="isCommon">Made for all creatures alike; otherwise for this one, and as large as it.</param>
    /// <param name="isFollow">It moves along.</param>
    /// <param name="direction">0 looks where the fighter looks.</param>
    public void playEffect(Template? template, ROLE_ANCHOR anchor, bool isCommon, bool isFollow, float direction = 0)
    {
        if (template == null || anchor == ROLE_ANCHOR.UI) return;
        var place = anchor switch
        {
            ROLE_ANCHOR.FOOT => config.model,
            ROLE_ANCHOR.HEAD => curAnchor.headAnchor!,
            ROLE_ANCHOR.THROW => curAnchor.throwAnchors[curThrowIndex],
            _ => curAnchor.bodyAnchor!,
        };
        if (PrefabHelper.inst(template, isFollow || anchor == ROLE_ANCHOR.THROW ? place : node.parent) is not { } copy) return;
        if (copy.get<EffectConfig>() is not { } effect)
        {
            copy.destroy();
            return;
        }
        copy.active = true;
        copy.angles = direction != 0 ? new(0, direction, 0) : node.angles;
        copy.position = place.position;
        copy.localScale = new((isFollow, isCommon) switch
        {
            (true, true) => 1 / config.modelScale,
            (true, false) => config.effectScale / curScale,
            (false, true) => config.scale,
            _ => config.effectScale,
        });
        effect.autoDestroy = true;
        effect.play();
        if (node.holds(copy)) effectList.Add(effect);
    }

    /// <summary>An effect that belongs to a moment of its clip.</summary>
    public void playTrackEffect(string effectName) =>
        playEffect(PrefabHelper.getPrefab(PREFAB_TYPE.EFFECT,
            $"{unit.template.modalName}/{effectName.Replace("{element}", schools[(int)unit.template.school])}"), ROLE_ANCHOR.FOOT, true, false);

    public void attachBubble(FloatingUI bubble)
    {
        (bubble.anchor, bubble.fixedAnchor) = (curAnchor.UIAnchor, default);
        attachedBubble = bubble;
    }

    /// <summary>The numbers stay where it was.</summary>
    void pinBubble(bool forget)
    {
        if (attachedBubble is { alive: true } bubble) (bubble.anchor, bubble.fixedAnchor) = (null, curAnchor.UIAnchor!.position);
        if (forget) attachedBubble = null;
    }

    public void hideBar(float seconds)
    {
        if (bar == null) return;
        bar.visible = false;
        pinBubble(forget: false);
        BattleClock.invoke(true, seconds, showBar);
    }

    void showBar()
    {
        if (!alive || bar == null || roleIsDie) return;
        bar.visible = visible;
        if (attachedBubble is { alive: true } bubble) attachBubble(bubble);
    }
}
