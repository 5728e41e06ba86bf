using commdef;
using runtime.common;
using runtime.rtalobby;

/// <summary>Lobbies in which players practise. The player's own one always comes first.</summary>
public sealed class WindowRtalobby : WindowBase
{
    const int numberLength = 10;
    const float backgroundAlpha = 0.3f;

    /// <summary>What can be chosen, in this order.</summary>
    public RTA_SEASON_THEME[] themes = [];
    public LOBBY_SORTING_TYPE[] sortings = [];

    [Part] Button themeBtn, sortBtn, searchBtn, createBtn;
    [Part] DataListVirtual themeList, sortList, lobbyList;
    [Part] Node emptyLabel;

    RTA_SEASON_THEME currentTheme;
    LOBBY_SORTING_TYPE currentSort;

    protected override void onAwake()
    {
        base.onAwake();
        (themeBtn.onClick, sortBtn.onClick) = (() => themeList.popup(themeBtn), () => sortList.popup(sortBtn));
        (themeList.onClick, sortList.onClick) = (onTheme, onSort);
        (createBtn.onClick, searchBtn.onClick) = (static () => View.open(WINDOW_ID.LOBBYSETTING), onSearch);
    }

    protected override void onOpen()
    {
        themeList.fill([.. themes.Select(name)]);
        sortList.fill([.. sortings.Select(static order => DBC.getDefname(DEFNAMES.LOBBY_SORT_NAME, order))]);
        onTheme(0);
        onSort(0);
    }

    static string name(RTA_SEASON_THEME theme) => DBC.rtaThemes.GetValueOrDefault(theme)?.title ?? DBC.text.all;
    static void label(Button button, string text) => button.node.below<Text>().First().text = text;

    void onTheme(int index)
    {
        if (View.isPoping) View.hidePopui();
        themeList.setSelectIndexMute(index);
        currentTheme = themes[index];
        label(themeBtn, name(currentTheme));
        emptyLabel.active = false;
        sys.dispatch(RTALobbyEvent.QUERY_SELF);
        sys.dispatch(RTALobbyEvent.QUERY_LIST, currentTheme);
    }

    void onSort(int index)
    {
        if (View.isPoping) View.hidePopui();
        sortList.setSelectIndexMute(index);
        currentSort = sortings[index];
        label(sortBtn, DBC.getDefname(DEFNAMES.LOBBY_SORT_NAME, currentSort));
        resortList();
    }

    void resortList()
    {
        if (Runtime.rtalobby is not { } data) return;
        List<LobbyBrief> lobbies = [.. data.queryList];
        lobbies.Sort(currentSort switch
        {
            LOBBY_SORTING_TYPE.LATEST => LobbyBrief.compareByCreate,
            LOBBY_SORTING_TYPE.RECENT => LobbyBrief.compareByRecent,
            _ => LobbyBrief.compareByMember,
        });
        if (data.myLobby is { } own)
        {
            lobbies.RemoveAll(lobby => lobby.lobbyId == own.lobbyId);
            lobbies.Insert(0, own);
        }
        lobbyList.fill(lobbies);
    }

    public void updateList()
    {
        resortList();
        lobbyList.scrollTo(0);
        emptyLabel.active = lobbyList.isEmpty;
    }

    static void onSearch() => View.open(WINDOW_ID.NAME, new InputData
    {
        title = DBC.text.search_lobby, prompt = DBC.text.input_lobby_no, charLimit = numberLength, checkInvalidChar = false, canClose = true,
        backgroundAlpha = backgroundAlpha, onYes = search,
        validation = static (_, _, letter) => char.IsAsciiDigit(letter) ? letter : '\0',
    });

    static void search(string text)
    {
        if (int.TryParse(text, out int id)) sys.dispatch(RTALobbyEvent.SEARCH, id);
        else View.prompt(DBC.text.channel_number_invalid);
    }
}
