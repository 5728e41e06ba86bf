/// <summary>The shows: a summoning with its scroll, light and reveal, and the strengthening of a monster.</summary>
public partial class SceneChara
{
    /// <summary>Seconds from the beginning: the scroll is gone, the monster appears, the show is over.</summary>
    const double summonStartDelay = 1.15, summonPrepareTime = 5, summonMonsterDelay = 0.16, summonEndDelay = 1;

    static readonly int normalId = Animator.id("normal"), perfectId = Animator.id("perfect"), skipId = Animator.id("skip"),
        resetId = Animator.id("reset"), endId = Animator.id("end"), rotateId = Animator.id("rotate"), appearId = Animator.id("appear");

    public Color shineColorStart, shineColorEnd;
    public float shineDuration = 0.9f;

    Animator? summonEfxAnim, strengthenAnim;
    bool isPerfectSummon, isDirectSummon, startShine;
    float shineTime;

    public void summonNormal(int templateId) => summon("normal_summon", normalId, false, templateId);
    public void summonPerfect(int templateId) =>
        summon(DBC.monsters[templateId].defaultStar >= MonsterHelper.bestBornStar ? "grand_summon" : "perfect_summon", perfectId, true, templateId);

    void summon(string effect, int camera, bool perfect, int templateId)
    {
        beginSummon(effect, camera, perfect);
        createMonster(templateId);
    }

    void beginSummon(string effect, int camera, bool perfect)
    {
        lightSingle(true);
        keepAnimation = false;
        roleInitVisible = false;
        isPerfectSummon = perfect;
        isDirectSummon = false;
        var made = PrefabHelper.get(PREFAB_TYPE.UI_EFFECT, effect, effectCenter);
        freeEffect(ref summonEfxAnim);
        summonEfxAnim = made?.get<Animator>();
        summonCamAnim.trigger(camera);
        if (curScrollObj != null) curScrollObj.active = true;
        cancelSummonCalls();
        later(summonStartDelay, enableSummonSkip);
        later(summonPrepareTime + summonMonsterDelay, showSummonMonster);
        later(summonPrepareTime + summonEndDelay, endSummonMonster);
    }

    /// <summary>Without a show, for the later ones of many.</summary>
    public void summonDirect(int templateId)
    {
        keepAnimation = false;
        roleInitVisible = true;
        isPerfectSummon = false;
        isDirectSummon = true;
        createMonster(templateId);
        cancel(endSummonDirectly);
        later(summonEndDelay, endSummonDirectly);
    }

    void enableSummonSkip()
    {
        if (curScrollObj != null) curScrollObj.active = false;
    }

    void showSummonMonster() => sys.dispatch(SummonEvent.SHOW_MONSTER);
    void endSummonMonster() => sys.dispatch(SummonEvent.ANIM_END);
    void endSummonDirectly() => sys.dispatch(SummonEvent.ANIM_END);

    void cancelSummonCalls()
    {
        cancel(enableSummonSkip);
        cancel(showSummonMonster);
        cancel(endSummonMonster);
        cancel(endSummonDirectly);
    }

    public void skipAnim()
    {
        if (summonEfxAnim == null)
        {
            strengthenAnim?.trigger(endId);
            return;
        }
        summonEfxAnim.trigger(skipId);
        summonCamAnim.trigger(skipId);
        cancelSummonCalls();
        enableSummonSkip();
        later(summonMonsterDelay, showSummonMonster);
        later(summonEndDelay, endSummonMonster);
    }

    /// <summary>Ends a show without its result, for those who are in a hurry.</summary>
    public void completeAnim()
    {
        cancelSummonCalls();
        freeEffect(ref summonEfxAnim);
        startShine = false;
        summonCamAnim.trigger(resetId);
        removeMonster();
    }

    void shineCurMonster()
    {
        if (curRole != null)
        {
            lightSingle(true);
            onShowSummonMonster(curRole);
        }
        else if (multiRoles != null)
        {
            revealLineUp();
        }
    }

    void onShowSummonMonster(CharacterConfig role)
    {
        role.node.active = true;
        role.recheckParts(CHARACTER_ANIM.CAST);
        role.anim.trigger(CHARACTER_ANIM.VICTORY);
        modelRotater.get<Animator>()?.trigger(appearId);
        (shineTime, startShine) = (0, true);
        role.startColorEmission();
    }

    protected override void onFrame()
    {
        if (!startShine) return;
        shineTime += Time.delta;
        float part = Math.Clamp(shineTime / shineDuration, 0, 1);
        var color = Color.mix(shineColorStart, shineColorEnd, part);
        if (part >= 1) startShine = false;
        if (curRole != null) shine(curRole, color);
        else if (multiRoles != null)
            foreach (var role in multiRoles) shine(role, color);
    }

    void shine(CharacterConfig? role, Color color)
    {
        if (startShine) role?.setEmissionColor(color);
        else role?.endColorEmission();
    }

    void onAnimEnd()
    {
        if (curRole != null && (isPerfectSummon || !View.isOpen(WINDOW_ID.FISSIONX))) sideCamera();
    }

    public void showModify(int monsterId)
    {
        if (Runtime.monster.get(monsterId) is not { } monster) return;
        lightSingle(true);
        keepAnimation = false;
        roleInitVisible = true;
        isDirectSummon = false;
        freeEffect(ref strengthenAnim);
        strengthenAnim = PrefabHelper.get(PREFAB_TYPE.UI_EFFECT, "strengthen", effectCenter)?.get<Animator>();
        createMonster(monster.templateId);
        modelAnchorAnim.enabled = true;
        modelAnchorAnim.trigger(rotateId);
    }

    void onAnimEvent(string key)
    {
        switch (key)
        {
            case KEY_FRAME.strengthenBegin when curRole != null: curRole.node.active = false; break;
            case KEY_FRAME.strengthenShine: sys.dispatch(SummonEvent.SHOW_MONSTER); break;
            case KEY_FRAME.strengthenEnd: sys.dispatch(SummonEvent.ANIM_END); break;
        }
    }

    public void resetSummonArea()
    {
        cancelSummonCalls();
        freeEffect(ref summonEfxAnim);
        freeEffect(ref strengthenAnim);
        if (curScrollObj != null) curScrollObj.active = true;
        startShine = false;
        summonCamAnim.trigger(resetId);
        clearAllRoles();
        removeMonster();
    }

    static void freeEffect(ref Animator? effect)
    {
        if (effect is { alive: true }) PrefabHelper.free(effect.node);
        effect = null;
    }
}
