using commdef;
using runtime.battle;

/// <summary>
/// A fighter as it stands on the stage. It decides nothing: the scene and the players of skills and numbers tell it what to
/// do, and it answers with events.
/// </summary>
[Templated]
public sealed partial class BattleRole : Component
{
    const string DEFAULT_ACTION = "cast";
    static readonly int idleMultiplier = Animator.id("idle_multiplier"), stun = Animator.id("stun"), stance = Animator.id("stance");

    Unit? data;
    AnchorConfig[] anchors = [];
    bool configInited;
    /// <summary>Its creature may still show that of another fighter.</summary>
    int _curPower = -1;

    public CharacterConfig config { get; private set; } = null!;
    public AnchorConfig curAnchor { get; private set; } = null!;
    Animator animator => config.anim;

    public Unit unit => data!;
    /// <summary>The scene gives it these two.</summary>
    public UnitBar? bar;
    public UnitShadow? shadow;

    /// <summary>Who plays a skill hears its moments; the scene shakes with heavy steps.</summary>
    public Callback? onAttack, onAttackEnd, onBackswingEnd;
    public Callback<int>? onVibrate;

    public float curScale => config.modelScale * config.scale;

    protected override void onAwake() => initConfig();

    protected override void onEnable()
    {
        setSpeed(Runtime.battle?.speedScale ?? 100);
        checkStance();
        animator.setBool(stun, _immobilized);
    }

    void initConfig()
    {
        if (configInited) return;
        configInited = true;
        config = node.get<CharacterConfig>()!;
        anchors = [.. node.all<AnchorConfig>()];
        if (anchors.Length == 0) anchors = [node.add<AnchorConfig>()];
        curAnchor = anchors[0];
        foreach (var floater in node.below<EffectFloater>(hidden: true)) floater.anchor = anchorOf(floater.anchorType);
    }

    public void init(Unit unit)
    {
        initConfig();
        data = unit;
        bar?.init(unit);
        config.sceneScale = sceneScale(unit);
        config.setStage(unit.stageId, unit.camp == BATTLE_CAMP.ALLY);
        refresh();
        refreshBuff();
        checkPower();
        checkStance();
        roleIsDie = unit.isDied;
        _lifeVisible = !unit.isDied || hasClip(CHARACTER_ANIM.DIE);
        updateVisible();
    }

    /// <summary>The strong ones are larger, and the last boss is the largest. 0 leaves it to the creature.</summary>
    static float sceneScale(Unit unit)
    {
        if (unit.template.family.fixedScale || !DBC.scenes.TryGetValue(Runtime.battle.sceneId, out var scene)) return 0;
        return unit.type switch
        {
            UNIT_TYPE.UNIT_ELITE => scene.eliteScale,
            UNIT_TYPE.UNIT_BOSS => Runtime.battle.stageNum == Runtime.battle.stageMax ? scene.bossScale : scene.eliteScale,
            UNIT_TYPE.UNIT_WARD => scene.wardScale,
            _ => 0,
        };
    }

    public void refresh() => bar?.refresh();

    public void update()
    {
        bar?.update();
        checkPower();
    }

    void checkPower()
    {
        if (unit.power != _curPower) config.updatePower(_curPower = unit.power);
    }

    public void resetPower() => config.updatePower(0);

    public void registerAction(Callback? attack, Callback? attackEnd, Callback? backswingEnd)
    {
        onAttack = attack;
        onAttackEnd = attackEnd;
        onBackswingEnd = backswingEnd;
    }

    /// <summary>Leaves the creature as it was, for the next who takes it from the pool. Nobody waits for this fighter afterwards.</summary>
    public void dispose()
    {
        removeEffects();
        endScale();
        if (dieLiveTimerId != 0)
        {
            BattleClock.clear(dieLiveTimerId);
            dieLiveTimerId = 0;
            sys.dispatch(BattleEvent.DYING_LIVING_COMPLETE, unit.id);
        }
        stopMoving();
        bar?.node.parent?.destroy();
        shadow?.node.destroy();
        (bar, shadow) = (null, null);
        config.dispose();
        setSpeed(100);
    }

    protected override void onRemoved()
    {
        if (data != null && dieLiveTimerId != 0) dispose();
    }
}
