/// <summary>
/// Shows pages of the game server, such as those on which players sign in, and passes on what they tell the game. Pages of
/// others open in the browser of the system.
/// </summary>
public sealed class WindowBrowser : WindowBase
{
    [Part] Box page, pageScroll, waitObj;
    [Part] Text titleLabel, pageLabel, unsupportLabel;
    [Part] DataList linkList;
    [Part] Button retryBtn;

    PageHost host;
    string address = "";

    protected override void onAwake()
    {
        base.onAwake();
        pageLabel.markup = titleLabel.markup = false;
        host = new() { shown = onPage, said = onMessage, failed = onFailed, strange = onStrange };
        linkList.onClick = onLink;
        retryBtn.onClick = load;
    }

    protected override void onOpen()
    {
        AudioManager.setScale(0.5f);
        sys.listen(GameEvent.WEB_INVOKE, onInvoke);
        address = initParam?.ToString() ?? "";
        load();
    }

    protected override void onClose()
    {
        host.close();
        AudioManager.setScale(1);
        sys.dispatch(GameEvent.WEB_CLOSED);
    }

    /// <summary>What is opened above it has become more important.</summary>
    protected override void onStackChanged()
    {
        if (stackIndex != 0) close();
    }

    /// <summary>Pages that lead on at once are never seen.</summary>
    void load()
    {
        (page.active, waitObj.active) = (false, true);
        host.open(address);
    }

    void show(string title, string text, bool failed)
    {
        (page.active, waitObj.active) = (true, false);
        unsupportLabel.node.active = failed;
        retryBtn.node.active = failed;
        pageScroll.active = !failed;
        titleLabel.text = title;
        (failed ? unsupportLabel : pageLabel).text = text;
    }

    void onPage(WebPage content)
    {
        show(content.title, string.Join("\n\n", content.paragraphs), failed: false);
        linkList.fill(content.links);
    }

    void onFailed(string reason)
    {
        linkList.fill([]);
        show(DBC.text.page_title, strutil.format(reason), failed: true);
    }

    void onLink(int index)
    {
        if (linkList.datas?[index] is not WebLink link) return;
        (page.active, waitObj.active) = (false, true);
        host.open(link.address);
    }

    void onMessage(WebMessage message) => sys.dispatch(GameEvent.WEB_MESSAGE, message);

    void onStrange(Uri elsewhere)
    {
        if (!Device.open(elsewhere)) View.alert(DBC.text.access_failed);
        close();
    }

    /// <summary>For scripts of a page, which do not run here.</summary>
    void onInvoke(string name, string json) => Log.print($"The page has no script '{name}'");
}
