/// <summary>Calls what others asked for. One that fails is reported and must not take those behind it with it.</summary>
static class SafeCall
{
    public static bool run(Callback? call)
    {
        try
        {
            call?.Invoke();
            return true;
        }
        catch (Exception e)
        {
            return failed(call!, e);
        }
    }

    public static bool run<T>(Callback<T> call, T value)
    {
        try
        {
            call(value);
            return true;
        }
        catch (Exception e)
        {
            return failed(call, e);
        }
    }

    static bool failed(Delegate call, Exception e)
    {
        engine.Log.error($"{call.Method.DeclaringType}.{call.Method.Name} failed", e);
        return false;
    }
}
