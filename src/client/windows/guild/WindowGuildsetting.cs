using commdef;
using runtime.common;

/// <summary>What the guild says of itself, who may come in, and the way out.</summary>
public sealed class WindowGuildsetting : WindowBase
{
    static readonly GUILD_JOIN_TYPE[] joinTypes = [GUILD_JOIN_TYPE.AUTO, GUILD_JOIN_TYPE.APPROVAL];

    [Part] VerticalGroup vgroup;
    [Part] Button joinTypeBtn, saveBtn, disbandBtn, leaveBtn;
    [Part] DataListVirtual joinTypeList;
    [Part] Text joinTypeLabel, languageLabel, introCountLabel, introLabel;
    [Part] TextInput introInput;
    [Part] Box joinModify, joinDisplay, messageModify, messageDisplay, joinTypeMenu;

    static runtime.guild.Data guild => Runtime.guild;

    protected override void onAwake()
    {
        base.onAwake();
        joinTypeBtn.onClick = () => View.popui(joinTypeMenu);
        joinTypeList.datas = [.. joinTypes.Cast<object>()];
        joinTypeList.onClick = chooseDoor;
        joinTypeList.refresh();
        introLabel.markup = false;
        introInput.limit = DBC.guildConstants.introLength;
        introInput.changed += text => introCountLabel.text = $"{strutil.getCharLength(text)}/{DBC.guildConstants.introLength}";
        saveBtn.onClick = save;
        disbandBtn.onClick = disband;
        leaveBtn.onClick = leave;
    }

    protected override void onOpen()
    {
        var office = guild.getMember(Runtime.user.id)?.official ?? GUILD_OFFICIAL.GO_NONE;
        bool isOfficial = office != GUILD_OFFICIAL.GO_NONE, leads = office == GUILD_OFFICIAL.GO_LEADER;
        (disbandBtn.node.active, leaveBtn.node.active) = (leads, !leads);
        joinModify.active = messageModify.active = saveBtn.node.active = isOfficial;
        joinDisplay.active = messageDisplay.active = !isOfficial;
        introInput.text = guild.profile?.introduction ?? "";
        updateInfo();
    }

    public void updateInfo()
    {
        if (guild.profile is not { } profile) return;
        // What is typed but not saved stays.
        if (introLabel.text != profile.introduction) introInput.text = introLabel.text = profile.introduction;
        languageLabel.node.parent!.active = Config.server is { multi_language: true };
        languageLabel.text = DBC.getDefname(DEFNAMES.LANG_TYPE, profile.languageType);
        joinTypeBtn.label = joinTypeLabel.text = profile.isAutoJoin ? DBC.text.join_type_free : DBC.text.join_type_approval;
        joinTypeList.setSelectIndexMute(profile.isAutoJoin ? 0 : 1);
        vgroup.layout();
    }

    void chooseDoor(int index)
    {
        View.hidePopui();
        sys.dispatch(GuildEvent.EIDT_JOINTYPE, joinTypes[index] == GUILD_JOIN_TYPE.AUTO);
    }

    void save()
    {
        string text = introInput.text.Trim();
        if (text != guild.profile?.introduction)
        {
            if (UserHelper.checkIntroduction(text) is { } fault)
            {
                View.open(WINDOW_ID.ALERT, fault);
                return;
            }
            sys.dispatch(GuildEvent.EIDT_INTRO, text);
        }
        close();
    }

    static void disband()
    {
        if (guild.members.Count > 1) View.open(WINDOW_ID.ALERT, new AlertData { content = DBC.text.cannot_disband_not_empty_guild });
        else ask(DBC.text.disband_guild_verify_title, DBC.text.disband_guild_verify, GuildEvent.DISBAND);
    }

    static void leave()
    {
        var rules = DBC.guildConstants;
        ask(DBC.text.guild_leave, Runtime.user.level < rules.quitCooldownLevel ? strutil.param(DBC.text.quit_guild_dialog_low_level, rules.quitCooldownLevel)
            : strutil.param(DBC.text.quit_guild_dialog, rules.quitCooldownHours), GuildEvent.QUIT);
    }

    static void ask(string title, string content, string request) =>
        View.open(WINDOW_ID.VERIFY, new VerifyData { title = title, content = content, onYes = Handler.make(static (string request) => sys.dispatch(request), request) });
}
