namespace runtime.mail;

/// <summary>A page of the notice board, as JSON with these names.</summary>
public sealed class GetNoticeResult
{
    public bool success;
    /// <summary>There is no further page.</summary>
    public bool isEnd;
    public GameNotice[] data = [];
}

public sealed class GameNotice
{
    /// <summary>The next page begins after the last one's.</summary>
    public int index;
    public string subject = "", date = "", brief = "", content = "", url = "";

    public static int comparer(GameNotice a, GameNotice b) => b.index.CompareTo(a.index);
}
