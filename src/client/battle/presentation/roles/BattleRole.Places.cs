public sealed partial class BattleRole
{
    const float degrees = MathF.PI / 180, near = 1e-10f;
    const float knockHeight = 2.5f, knockTime = 0.2f;

    Vector3 originPosition, originRotation;
    Vector3[] throwPositions = [];
    MoveNavigator? navigator;
    bool isThrowCharge;
    int curThrowIndex, knockTweenId, moveTweenId;
    Callback<Vector3>? _castMoveUpdateHandler;

    /// <summary>Where it belongs, and as it was placed there.</summary>
    public Vector3 originWorldPosition { get; private set; }
    public Vector3 basePosition { get; private set; }
    public float baseDirection { get; private set; }

    /// <summary>As the camera sees it at home.</summary>
    public IEnumerable<Vector3> corners
    {
        get
        {
            var size = config.figure.model!.size * curScale;
            float half = MathF.Max(size.X, size.Z) / 2;
            return [originWorldPosition - new Vector3(half, 0, 0), originWorldPosition + new Vector3(half, 0, 0), originWorldPosition + new Vector3(0, size.Y, 0)];
        }
    }

    /// <summary>The next order to turn does not count.</summary>
    public bool keepDirectionUntilNextSkill;

    public void initPosition(float direction, Vector3 position)
    {
        var forward = new Vector3(0, 0, powerShift());
        (baseDirection, basePosition) = (direction, position + forward);
        // Equal heights would flicker where two overlap.
        originWorldPosition = basePosition + new Vector3(0, Random.Shared.NextSingle() * 0.01f, 0);
        node.angles = new(0, direction, 0);
        node.position = originWorldPosition;
        resetScale();
        (originPosition, originRotation) = (node.localPosition, node.localAngles);
        throwPositions = Array.ConvertAll(curAnchor.throwAnchors, static anchor => anchor.localPosition);
    }

    /// <summary>Some step forward as their power runs out.</summary>
    float powerShift() => unit.power > 0 && DBC.monsterPowers.TryGetValue(unit.templateId, out var row) ? row.forward100 * (row.maxPoint - unit.power) / 100f : 0;

    public void resetScale()
    {
        node.localScale = new(config.scale);
        config.model.localScale = new Vector3(unit.template.mirrorFlip ? -1 : 1, 1, 1) * config.modelScale;
    }

    public void lookAt(Vector3 destination)
    {
        if (keepDirectionUntilNextSkill) keepDirectionUntilNextSkill = false;
        else face(originWorldPosition, destination);
    }

    void face(Vector3 from, Vector3 to)
    {
        var way = to - from;
        if (MathF.Abs(way.X) > 1e-4f || MathF.Abs(way.Z) > 1e-4f) node.angles = new(0, MathF.Atan2(way.X, way.Z) / degrees - BattleDefine.ROTATION_Y, 0);
    }

    public void resetDirection() => node.localAngles = originRotation;

    public void moveTo(Vector3 position, float seconds, Callback? callback = null)
    {
        lookAt(position);
        play(CHARACTER_ANIM.WALK);
        move(position, seconds, () =>
        {
            callback?.Invoke();
            if (curAnimation == CHARACTER_ANIM.WALK) idle();
        });
    }

    /// <summary>A step that belongs to a skill. Where it ends is home from then on.</summary>
    public void castMove(float forward, float seconds, Callback<Vector3>? onUpdate)
    {
        _castMoveUpdateHandler = onUpdate;
        move(node.position + new Vector3(0, 0, forward), seconds, () =>
        {
            _castMoveUpdateHandler = null;
            originWorldPosition = node.position;
            originPosition = node.localPosition;
            originRotation = node.localAngles;
        });
    }

    void move(Vector3 to, float seconds, Callback end)
    {
        if (moveTweenId != 0) BattleClock.clearUnscaleTween(moveTweenId);
        moveTweenId = BattleClock.unscaleTween(node.position, to, seconds, Ease.linear, place =>
        {
            if (!alive) return;
            node.position = place;
            _castMoveUpdateHandler?.Invoke(place);
        }, () =>
        {
            moveTweenId = 0;
            if (alive) end();
        });
    }

    /// <summary>A heavy blow throws it into the air.</summary>
    public void knocked()
    {
        if (knockTweenId != 0) BattleClock.clearTween(knockTweenId);
        var up = originWorldPosition + new Vector3(0, knockHeight, 0);
        void put(Vector3 place) => node.position = place;
        knockTweenId = BattleClock.tween(originWorldPosition, up, knockTime, Ease.easeOutQuint, put,
            () => knockTweenId = BattleClock.tween(up, originWorldPosition, knockTime, Ease.easeInQuint, put, () => knockTweenId = 0));
    }

    /// <summary>It runs at its target along a way of its own.</summary>
    /// <param name="stay">How long: "charge" for a blow, "linger" for one more, and "stay" until it is told to <see cref="turnBack"/>.</param>
    public void startNavigate(Vector3 destination, int chargeNumber, string stay)
    {
        isThrowCharge = false;
        face(originWorldPosition, destination);
        start("charge", chargeNumber, node.parent, originWorldPosition, Vector3.Distance(originWorldPosition, destination), destination);
        navigator?.animator.play(stay);
    }

    public void turnBack()
    {
        if (navigator is { alive: true, animator.state: "stay" } way) way.animator.play("back");
    }

    /// <summary>It throws a part of itself, which comes back.</summary>
    public void startThrow(Vector3 destination, int throwNumber, bool directionToBody)
    {
        (isThrowCharge, curThrowIndex) = (true, Math.Clamp(throwNumber - 1, 0, curAnchor.throwAnchors.Length - 1));
        resetThrown();
        var from = curAnchor.throwAnchors[curThrowIndex].position;
        face(node.position, destination);
        start("fly", throwNumber, node, from, Vector3.Distance(node.position, destination) / Math.Max(node.treeScale.Z, 1e-3f), directionToBody ? destination : null);
    }

    void start(string way, int number, Node? parent, Vector3 from, float distance, Vector3? towards)
    {
        string model = unit.template.modalName, suffix = number > 1 ? $"{way}{number}" : way;
        string own = $"{model}/{model}_{suffix}";
        // Some creatures go a way of their own.
        var path = Templates.names.Contains($"{PREFAB_TYPE.CHARACTER}/{own}") ? PrefabHelper.get(PREFAB_TYPE.CHARACTER, own, parent)
            : PrefabHelper.get(PREFAB_TYPE.BATTLE, $"way_{way}", parent);
        if (path?.get<MoveNavigator>() is not { } found) return;
        navigator = found;
        path.position = from;
        path.localScale = new(1, 1, distance / BattleDefine.BASE_DISTANCE);
        if (towards is { } point) path.lookAt(point with { Y = from.Y });
        else path.localAngles = default;
        found.animator.speed = fspd;
        found.animator.play(way);
    }

    void followNavigator(MoveNavigator way)
    {
        if (isThrowCharge) curAnchor.throwAnchors[curThrowIndex].position = way.mover.position;
        else node.position = way.mover.position;
    }

    /// <summary>After a skill everybody goes home.</summary>
    public void resetPosition()
    {
        if (Vector3.DistanceSquared(node.localPosition, originPosition) > near)
        {
            node.localPosition = originPosition;
            config.hideParts();
            later(0.01, recheckIdle);
        }
        resetThrown();
        dropNavigator();
    }

    void recheckIdle() => config.recheckParts(CHARACTER_ANIM.IDLE);

    void resetThrown()
    {
        if (curThrowIndex < throwPositions.Length && curThrowIndex < curAnchor.throwAnchors.Length)
            curAnchor.throwAnchors[curThrowIndex].localPosition = throwPositions[curThrowIndex];
    }

    void dropNavigator()
    {
        if (navigator is { alive: true }) PrefabHelper.free(navigator.node);
        navigator = null;
    }

    void stopMoving()
    {
        if (moveTweenId != 0) BattleClock.clearUnscaleTween(moveTweenId);
        if (knockTweenId != 0) BattleClock.clearTween(knockTweenId);
        moveTweenId = 0;
        knockTweenId = 0;
        _castMoveUpdateHandler = null;
        dropNavigator();
    }
}
