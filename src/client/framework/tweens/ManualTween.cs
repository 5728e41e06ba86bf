/// <summary>
/// Moves values from a start to an end along a curve, in the time that its owner tells. Ids count from 1.
/// </summary>
public sealed class ManualTween
{
    readonly TweenList<float> floatDict = new(static (method, start, end, t) => method(start, end, t));
    readonly TweenList<Vector2> v2Dict = new(static (method, start, end, t) => new(method(start.X, end.X, t), method(start.Y, end.Y, t)));
    readonly TweenList<Vector3> v3Dict = new(static (method, start, end, t) =>
        new(method(start.X, end.X, t), method(start.Y, end.Y, t), method(start.Z, end.Z, t)));

    int baseId;
    internal double curTime;

    /// <param name="second">With 0 the value is at its end with the next step.</param>
    /// <param name="onUpdate">Gets each value, the last one too.</param>
    public int run(float start, float end, double second, Ease.Method? method, Callback<float> onUpdate, Callback? onComplete = null)
    {
        floatDict.run(++baseId, start, end, curTime, second, method, onUpdate, onComplete);
        return baseId;
    }

    public int run(Vector2 start, Vector2 end, double second, Ease.Method? method, Callback<Vector2> onUpdate, Callback? onComplete = null)
    {
        v2Dict.run(++baseId, start, end, curTime, second, method, onUpdate, onComplete);
        return baseId;
    }

    public int run(Vector3 start, Vector3 end, double second, Ease.Method? method, Callback<Vector3> onUpdate, Callback? onComplete = null)
    {
        v3Dict.run(++baseId, start, end, curTime, second, method, onUpdate, onComplete);
        return baseId;
    }

    /// <summary>Ends it where it is, without another call.</summary>
    public void kill(int id) => _ = floatDict.kill(id) || v2Dict.kill(id) || v3Dict.kill(id);

    /// <summary>Takes it to its end with the next step.</summary>
    public void complete(int id) => _ = floatDict.complete(id) || v2Dict.complete(id) || v3Dict.complete(id);

    public void clearAll()
    {
        floatDict.clear();
        v2Dict.clear();
        v3Dict.clear();
    }

    public void manuallyUpdate(double time)
    {
        curTime = time;
        floatDict.update(time);
        v2Dict.update(time);
        v3Dict.update(time);
    }
}
