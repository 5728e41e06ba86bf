/// <summary>Something that only some players may see. A new server may answer anew.</summary>
[Templated]
public abstract class LimitUI : Component
{
    protected abstract bool allowed { get; }

    protected override void onAwake()
    {
        sys.listen(LoginEvent.SERVER_CONFIG_GETTED, check);
        check();
    }

    protected override void onRemoved() => sys.unlisten(LoginEvent.SERVER_CONFIG_GETTED, check);

    public void check() => node.active = allowed;
}
