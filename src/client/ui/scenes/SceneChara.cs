/*
 * Puts a monster's model or a scroll on one turnable node, modelRotater, and drives its animation,
 * rotation, lights and camera from events. setSceneObj must come before start, which already
 * switches the light groups found there. showMonster notes the wanted template in curTemplate and
 * asks for its prefab; onMonsterLoaded swaps the model when it arrives and frees one that is no
 * longer wanted. Drags write curRotation, which carries the angle over to a scroll or to another
 * member of the same family. Both remove methods set that angle back to zero.
 */
using dbc;

/// <summary>
/// The stage behind the windows of monsters. It shows one monster, which the player can turn, the show of a summoning or a
/// strengthening, or several monsters to choose from.
/// </summary>
public sealed partial class SceneChara : SceneBase
{
    static readonly int stanceId = Animator.id("stance"), centerId = Animator.id("is_center");

    /// <summary>The stage is up. The windows of summoning wait for it.</summary>
    public static bool ready;

    [Part] Node lookAtTrans, effectCenter, modelRotater;
    [Part] Animator modelAnchorAnim;

    Animator summonCamAnim, cameraLocate;
    Node singleLightGroup, multiLightGroup, multiPrevGroup;

    /// <summary>
    /// The monster that is wanted, set as soon as its model is requested. Until the model arrives,
    /// curRole is still the one before it, or null.
    /// </summary>
    MonsterTemplate? curTemplate;
    CharacterConfig? curRole;
    int curStance;
    /// <summary>A model can be seen as soon as it is there.</summary>
    bool roleInitVisible;
    /// <summary>The next model goes on where the one before it was.</summary>
    bool keepAnimation;
    float curPlayTime;
    Vector3 dragStartRotation, curRotation;
    Node? curScrollObj;
    string curScrollDisplayId = "";

    public override void setSceneObj(Node obj)
    {
        summonCamAnim = obj.find("chara_cam/summon_effect")!.get<Animator>()!;
        cameraLocate = obj.find("chara_cam/summon_effect/adjust(can_edit)")!.get<Animator>()!;
        singleLightGroup = obj.find("single_light")!;
        multiLightGroup = obj.find("multi_light")!;
        multiPrevGroup = obj.find("multi_light/preview")!;
    }

    public override void start()
    {
        lightSingle(true);
        (ready, isPerfectSummon) = (true, false);
        sys.listen(SummonEvent.SHOW_MONSTER, shineCurMonster);
        sys.listen(AnimEvent.KEYFRAME, onAnimEvent);
        sys.listen(ModelEvent.DRAG_START, onModelDragStart);
        sys.listen(ModelEvent.DRAG, onModelDrag);
        sys.listen(ModelEvent.PLAY_VICTORY, playVictory);
        sys.listen(ModelEvent.PLAY_WALK, playWalk);
        sys.listen(SummonEvent.ANIM_END, onAnimEnd);
        sys.listen(HallEvent.TAP_MONSTER, onSelectMonster);
    }

    public override void dispose()
    {
        ready = false;
        lightSingle(true);
    }

    void lightSingle(bool single) => (singleLightGroup.active, multiLightGroup.active) = (single, !single);

    /// <summary>Shows a monster in one of its stances. Members of one family take each other's place without a break.</summary>
    public void showMonster(int templateId, int stance)
    {
        curPlayTime = 0;
        if (templateId == 0)
        {
            removeMonster();
            return;
        }
        // For the same monster no model is loaded. If its model is still on the way, the new
        // stance is not lost, for onMonsterLoaded calls showIdle again.
        if (curTemplate?.id == templateId)
        {
            if (curStance == stance) return;
            curStance = stance;
            showIdle();
            return;
        }
        // Only the fraction of the phase counts: 3.25 becomes 0.25, so a model that goes on starts
        // a quarter of the way through.
        if (curRole != null) curPlayTime = curRole.anim.phase % 1;
        // Compares with the former template and stance, so it has to run before the next lines
        // overwrite both.
        keepAnimation = curTemplate != null && curTemplate.familyId == DBC.monsters[templateId].familyId && curStance == stance;
        (curStance, roleInitVisible) = (stance, true);
        createMonster(templateId);
        adjustRoleDirect();
    }

    /// <summary>
    /// Clearing curTemplate also makes onMonsterLoaded free a model that arrives after this.
    /// </summary>
    public void removeMonster()
    {
        curRotation = modelRotater.localAngles = Vector3.Zero;
        (curTemplate, curStance) = (null, 0);
        freeRole(ref curRole);
    }

    void createMonster(int templateId)
    {
        curTemplate = DBC.monsters[templateId];
        PrefabHelper.get(PREFAB_TYPE.CHARACTER, curTemplate.getPrefabName(), onMonsterLoaded, modelRotater);
    }

    void onMonsterLoaded(Node? model)
    {
        if (model == null) return;
        if (curTemplate == null || model.name != curTemplate.getPrefabName())
        {
            // Somebody else was wanted by the time it was there.
            PrefabHelper.free(model);
            return;
        }
        freeRole(ref curRole);
        curRole = model.get<CharacterConfig>()!;
        place(curRole, modelRotater);
        showIdle();
        // A member of the same family goes on at curPlayTime and at the angle the player left; any
        // other monster starts at its own displayAngle.
        if (keepAnimation) curRole.anim.play(curRole.anim.state, curPlayTime);
        modelRotater.localAngles = keepAnimation ? curRotation : new(0, curRole.displayAngle, 0);
        curRotation = modelRotater.localAngles;
        model.active = roleInitVisible;
        if (isDirectSummon) onShowSummonMonster(curRole);
    }

    static void place(CharacterConfig role, Node stand)
    {
        role.node.setParent(stand);
        role.node.localPosition = Vector3.Zero;
        role.node.localScale = new(role.standardScale);
        role.node.localAngles = Vector3.Zero;
        role.model.localScale = new(role.modelScale);
    }

    /// <summary>
    /// Ends the emission before the node is handed back, and sets the caller's field to null even
    /// if the role is no longer alive.
    /// </summary>
    static void freeRole(ref CharacterConfig? role)
    {
        if (role is { alive: true })
        {
            role.endColorEmission();
            PrefabHelper.free(role.node);
        }
        role = null;
    }

    void showIdle()
    {
        curRole?.anim.setInt(stanceId, curStance);
        curRole?.recheckParts(curStance == 1 ? CHARACTER_ANIM.IDLE2 : CHARACTER_ANIM.IDLE);
    }

    /// <summary>The monster faces a camera that stands at the side.</summary>
    void adjustRoleDirect()
    {
        var way = lookAtTrans.position - cameraLocate.node.position;
        // Both signs are dropped here, so the angle lies between 0 and 90; afterwards it takes the
        // sign of X. A way with X -3 and Z 3 gives 45, then -45.
        float yaw = MathF.Atan2(MathF.Abs(way.X), MathF.Abs(way.Z)) * 180 / MathF.PI;
        lookAtTrans.localAngles = new(0, way.X <= 0 ? -yaw : yaw, 0);
    }

    public void showScroll(string displayId)
    {
        lightSingle(true);
        // The same scroll is kept only if its object is there; while curScrollObj is null, the
        // same id is requested again.
        if (curScrollObj != null && curScrollDisplayId == displayId) return;
        freeScroll();
        curScrollDisplayId = displayId;
        curScrollObj = PrefabHelper.get(PREFAB_TYPE.SCROLL, displayId, modelRotater);
        modelRotater.localAngles = curRotation;
    }

    public void removeScroll()
    {
        curRotation = modelRotater.localAngles = Vector3.Zero;
        curScrollDisplayId = "";
        freeScroll();
    }

    void freeScroll()
    {
        if (curScrollObj != null) PrefabHelper.free(curScrollObj);
        curScrollObj = null;
    }

    void onModelDragStart(Touch touch, int templateId)
    {
        if (dragged(templateId) is { } target) dragStartRotation = target.localAngles;
    }

    void onModelDrag(Touch touch, int templateId)
    {
        // Counts from the start of the drag, not from the last event, so no error adds up. One
        // unit of touch is one degree: from Y 30, a finger moved from 100 to 140 gives -10.
        if (dragged(templateId) is { } target) target.localAngles = curRotation = dragStartRotation with { Y = dragStartRotation.Y - (touch.position.X - touch.start.X) };
    }

    /// <param name="templateId">0 for the monster that stands alone.</param>
    Node? dragged(int templateId) => templateId == 0 ? curRole == null ? null : modelRotater
        : multiRoles == null ? null : multiRoles.ElementAtOrDefault(multiTemplates.IndexOf(templateId))?.node;

    void playVictory() => perform(CHARACTER_ANIM.VICTORY);
    void playWalk() => perform(CHARACTER_ANIM.WALK);

    /// <summary>
    /// Acts only in stance 0 and once a model is there.
    /// </summary>
    void perform(string motion)
    {
        if (curRole == null || curStance != 0) return;
        curRole.recheckParts(motion);
        curRole.anim.trigger(motion);
    }

    public void centerCamera() => cameraLocate.setBool(centerId, true);
    public void sideCamera() => cameraLocate.setBool(centerId, false);
}
