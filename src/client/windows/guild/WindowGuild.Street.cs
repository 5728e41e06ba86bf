using System.Globalization;
using commdef;
using runtime.common;

/// <summary>The street of all guilds, some houses at a time, and the doors at which the player has knocked.</summary>
public partial class WindowGuild
{
    [Part] Button languageBtn, searchBtn, page1Btn, pagePrevBtn, pageNextBtn, pageLastBtn;
    [Part] DataListVirtual recommendList, requestingList;
    [Part] Box recommendEmpty;
    [Part] Text pageNumLabel;

    /// <summary>Those that somebody can look for, and those that a guild can speak.</summary>
    static List<LANGUAGE_TYPE> searchLangs => [LANGUAGE_TYPE.LANG_NONE, .. createLangs];
    static List<LANGUAGE_TYPE> createLangs => [.. Config.lang.getAllTypes(), LANGUAGE_TYPE.LANG_OTHER];
    InputData? search;
    LANGUAGE_TYPE searchLang;
    int curPage;

    int lastPage => guild.recommendPageCount - 1;

    void prepareStreet()
    {
        languageBtn.onClick = () => chooseLanguage(searchLangs, searchLang, filter);
        languageBtn.label = DBC.text.guild_language;
        search = new()
        {
            prompt = DBC.text.enter_guild_name, title = DBC.text.guild_name_search, checkInvalidChar = false, charLimit = DBC.guildConstants.nameLength,
            canClose = true, closeAfterDone = false,
            onYes = static name => sys.dispatch(GuildEvent.SEARCH_NAME, name)
        };
        searchBtn.onClick = () => View.open(WINDOW_ID.NAME, search);
        page1Btn.onClick = () => goTo(0);
        pagePrevBtn.onClick = () => goTo(Math.Max(0, curPage - 1));
        pageNextBtn.onClick = () => goTo(Math.Min(lastPage, curPage + 1));
        pageLastBtn.onClick = () => goTo(lastPage);
        foreach (var button in (Button[])[page1Btn, pagePrevBtn, pageNextBtn, pageLastBtn]) button.onDisableClick = static () => View.prompt(DBC.text.no_more_pages);
    }

    /// <summary>The search stays open for another name. Whoever is let into a guild meanwhile looks for none.</summary>
    public void endSearch()
    {
        if (guild.inGuild && View.getOpenedWindow(WINDOW_ID.NAME) is { } question && question.initParam == search) question.close();
    }

    static void chooseLanguage(List<LANGUAGE_TYPE> languages, LANGUAGE_TYPE chosen, Callback<LANGUAGE_TYPE> onChosen) => View.open(WINDOW_ID.LONGMENU, new MenuData
    {
        title = DBC.text.select_language, datas = [.. languages.Cast<object>()], defaultIndex = languages.IndexOf(chosen), onSelect = index => onChosen(languages[index])
    });

    void filter(LANGUAGE_TYPE language)
    {
        searchLang = language;
        languageBtn.label = language == LANGUAGE_TYPE.LANG_NONE ? DBC.text.guild_language : DBC.getDefname(DEFNAMES.LANG_TYPE, language);
        goTo(0);
    }

    void goTo(int page)
    {
        curPage = page;
        fill(recommendList, []);
        recommendEmpty.active = false;
        updatePageBtns();
        sys.dispatch(GuildEvent.GET_RECOMMEND, searchLang, curPage);
    }

    void updatePageBtns()
    {
        page1Btn.disabled = pagePrevBtn.disabled = curPage == 0;
        pageNextBtn.disabled = pageLastBtn.disabled = curPage >= lastPage;
        pageNumLabel.text = (curPage + 1).ToString(CultureInfo.InvariantCulture);
    }

    public void refreshRecommendGuild()
    {
        if (Runtime.guild == null) return;
        fill(recommendList, [.. guild.recommendGulids]);
        recommendEmpty.active = guild.recommendGulids.Count == 0;
        updatePageBtns();
    }

    public void refreshRequestingGuild()
    {
        if (Runtime.guild == null) return;
        refreshTabs();
        fill(requestingList, [.. guild.requestingGuilds]);
    }
}
