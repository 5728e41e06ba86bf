/// <summary>Things that circle around a fighter, as many as its skill has gathered.</summary>
[Templated]
public sealed class CodeEffect_SphereRotate : CodeEffect
{
    [Part] public Node container;
    [Part] public Node[] children = [];
    public Vector3 rotateVector;
    public float radius = 1, adjustDuration = 0.4f;
    /// <summary>How much faster it turns for each thing that is missing.</summary>
    public float rotationSpeedUp;
    /// <summary>Shows where one goes.</summary>
    public Template? removePrefab;

    /// <summary>
    /// Angles in radians, one for each child. Targets are there only while the things move to new
    /// places; empty means that they have arrived.
    /// </summary>
    readonly List<float> startArcs = [], targetArcs = [];
    float curSpeedUp = 1;
    int _count;
    double lastTime;

    protected override void onStart() => setStack(passiveStack);

    public override void setStack(int count)
    {
        base.setStack(count);
        // The same number again must not restart the movement.
        if (count == _count) return;
        // With more things all fan out anew from angle 0. With fewer they set out from the angles
        // they had or were heading for.
        if (count > _count)
        {
            startArcs.Clear();
            targetArcs.Clear();
        }
        (_count, lastTime) = (count, Time.now);
        // With five children, three of them shown, and a speed-up of 0.5 this gives 0.5 * 2 + 1 =
        // 2, twice the pace.
        curSpeedUp = rotationSpeedUp * (children.Length - count) + 1;
        if (targetArcs.Count > 0) settle();
        for (int i = 0; i < children.Length; i++)
        {
            // Asked before active is changed, so that only those shown until now leave an effect.
            if (i >= count && children[i].active) showEnd(children[i]);
            children[i].active = i < count;
            // Hidden children get an angle too, since onFrame reads both lists for each child.
            // Three things stand at 0, 2.09 and 4.19.
            targetArcs.Add(count == 0 ? 0 : i * MathF.Tau / count);
            if (startArcs.Count <= i) startArcs.Add(0);
        }
    }

    void settle()
    {
        startArcs.Clear();
        startArcs.AddRange(targetArcs);
        targetArcs.Clear();
    }

    void showEnd(Node gone)
    {
        if (removePrefab == null || PrefabHelper.get(removePrefab, node.parent) is not { } copy) return;
        (copy.position, copy.localScale) = (gone.position, node.localScale);
        if (copy.get<EffectConfig>() is not { } effect) return;
        effect.autoDestroy = true;
        effect.play();
    }

    protected override void onFrame()
    {
        var angles = rotateVector * (Time.delta * fspd * curSpeedUp * MathF.PI / 180);
        container.turn *= Quaternion.CreateFromYawPitchRoll(angles.Y, angles.X, angles.Z);
        if (targetArcs.Count == 0) return;
        float part = (float)Math.Max(0, (Time.now - lastTime) / adjustDuration);
        if (part >= 1)
        {
            settle();
            return;
        }
        for (int i = 0; i < children.Length; i++)
        {
            var (sine, cosine) = MathF.SinCos(float.Lerp(startArcs[i], targetArcs[i], part));
            children[i].localPosition = new(radius * sine, 0, radius * cosine);
            children[i].lookAt(container.position);
            // lookAt has turned it to the middle; half a turn more makes it face outwards.
            children[i].turn *= Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.PI);
        }
    }
}
