namespace module.listener;

/// <summary>The server is asked for each page once in an opening of the window.</summary>
public abstract class ResultsListener : ListenerBase
{
    protected bool rankQueried, contriQueried, summaryQueried;

    protected static void ask(ref bool queried, Action query, Action refresh)
    {
        if (queried) refresh();
        else query();
        queried = true;
    }
}
