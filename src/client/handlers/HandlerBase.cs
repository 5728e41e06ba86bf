using runtime.common;

namespace module;

/// <summary>Turns request events into calls of services.</summary>
public abstract class HandlerBase : Actor
{
    public void dispose() => sys.unlistenOf(this);

    /// <param name="items">What is listed under the question.</param>
    protected static void confirm(string content, Handler onYes, List<object>? items = null) =>
        View.open(items == null ? WINDOW_ID.CONFIRM : WINDOW_ID.ITEMCONFIRM, new ConfirmData { content = content, onYes = onYes, items = items });
}
