using commdef;
using runtime.guild;

/// <summary>The house of the player's guild; for those without one, the street in which all of them stand.</summary>
public sealed partial class WindowGuild : ChatWindow
{
    public enum TAB_GUILD { PROFILE, MEMBER, QUEST, REQUEST, LIST, REQUESTING_GUILD, CREATE }

    [Part] AreaTab tabArea;
    [Part] Button guildSettingBtn;
    [Part] Box profileContent, memberContent, griftContent, requestContent, searchContent, requestingContent, createContent, streetObj;

    static Data guild => Runtime.guild;

    /// <summary>The player's own entry; null without a guild.</summary>
    static GuildMember? me => guild is { inGuild: true } ? guild.getMember(Runtime.user.id) : null;
    static bool isOfficial => me is { official: not GUILD_OFFICIAL.GO_NONE };

    bool isHomeless;

    protected override void onAwake()
    {
        base.onAwake();
        tabArea.tabObjects = [profileContent, memberContent, griftContent, requestContent, searchContent, requestingContent, createContent];
        tabArea.onChange = tab => onTab((TAB_GUILD)tab);
        guildSettingBtn.onClick = static () => View.open(WINDOW_ID.GUILD_SETTING);
        prepareProfile();
        prepareMembers();
        prepareErrands();
        prepareStreet();
        prepareFounding();
    }

    protected override void onOpen()
    {
        initChat();
        refreshTabs();
        // The profile, or the street for those without a guild.
        tabArea.selectIndex = 0;
        refreshGuild();
        updateCurrency();
        checkQuestHint();
        checkRequestHint();
        showLanguages();
        tickRemain();
        every(1, 1, tickRemain);
    }

    protected override void afterOpen()
    {
        refreshRequestingGuild();
        createVGroup.layout();
        infoVGroup.layout();
    }

    protected override void onClose()
    {
        cancel(tickRemain);
        onCancelClick();
    }

    void onTab(TAB_GUILD tab)
    {
        streetObj.active = tab >= TAB_GUILD.LIST;
        if (tab == TAB_GUILD.PROFILE) infoVGroup.layout();
        if (tab == TAB_GUILD.QUEST) questScroller.position = Vector2.UnitY;
        if (tab == TAB_GUILD.LIST) goTo(0);
        if (tab == TAB_GUILD.CREATE) createVGroup.layout();
    }

    public void refreshTabs()
    {
        countName();
        countIntro();
        checkLevel();
        if (!guild.inGuild)
        {
            isHomeless = true;
            int[] rooms = [(int)TAB_GUILD.PROFILE, (int)TAB_GUILD.MEMBER, (int)TAB_GUILD.QUEST, (int)TAB_GUILD.REQUEST];
            tabArea.hideIndexes(guild.requestingGuilds.Count > 0 ? rooms : [.. rooms, (int)TAB_GUILD.REQUESTING_GUILD]);
        }
        else if (me != null)
        {
            tabArea.hideIndexes([(int)TAB_GUILD.CREATE, (int)TAB_GUILD.REQUESTING_GUILD, .. isOfficial ? Array.Empty<int>() : [(int)TAB_GUILD.REQUEST]]);
            // Whoever has just found a house goes in.
            if (isHomeless) tabArea.selectIndex = 0;
            isHomeless = false;
        }
        checkRequestHint();
        checkQuestHint();
    }

    public void refreshGuild()
    {
        if (!guild.inGuild)
        {
            guildNameLabel.text = "";
            tierList.fill([]);
            return;
        }
        checkOfficial();
        refreshProfile();
        refreshMember();
        refreshRequest();
        refreshQuest();
    }

    public void showProfile() => show(profileContent);
    public void showMember() => show(memberContent);
    public void showSearch() => show(searchContent);
    public void showCreate() => show(createContent);
    public void showRequest() => show(requestContent);
    public void showGrift() => show(griftContent);

    void show(Box content)
    {
        onCancelClick();
        foreach (var other in (Box[])[profileContent, memberContent, searchContent, createContent, requestContent, griftContent]) other.active = other == content;
    }
}
