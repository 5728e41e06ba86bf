using commdef;
using runtime.common;
using runtime.guild;

/// <summary>Who lives here and who knocks. Officers can give everybody a button for one thing at a time.</summary>
public partial class WindowGuild
{
    const string status = "status";

    [Part] Text memberCountLabel, memberCountLabel2;
    [Part] Button kickBtn, appointBtn, dispointBtn, clearBtn;
    [Part] DataListVirtual memberList, requestList;
    [Part] Box emptyRequestLabel;

    Button[] modes => [kickBtn, appointBtn, dispointBtn];

    void prepareMembers()
    {
        memberList.registerDeco([status]);
        kickBtn.onClick = () => edit(kickBtn, member => member.official < me!.official ? RENDERER_STATUS.DELETE : RENDERER_STATUS.NONE);
        appointBtn.onClick = () => edit(appointBtn, static member => member == me ? RENDERER_STATUS.NONE : RENDERER_STATUS.PROMOTE);
        dispointBtn.onClick = () =>
            edit(dispointBtn, static member => member.official == GUILD_OFFICIAL.GO_VICE_LEADER && member != me ? RENDERER_STATUS.DEMOTE
                : RENDERER_STATUS.NONE);
        clearBtn.onClick = static () => View.open(WINDOW_ID.CONFIRM,
            new ConfirmData { content = DBC.text.clear_request_dialog, onYes = Handler.make(static () => sys.dispatch(GuildEvent.CLEAR_REQUEST)) });
    }

    public void refreshMember()
    {
        fill(memberList, [.. guild.members]);
        memberCountLabel.text = memberCountLabel2.text = $"{guild.members.Count}/{DBC.guildConstants.memberCount}";
    }

    public void updateMember(GuildMember member) => memberList.update(member);
    public void updateRepMonster() => memberList.refresh();

    /// <summary>What each office may do.</summary>
    public void checkOfficial()
    {
        if (me is not { } own) return;
        kickBtn.node.active = own.official != GUILD_OFFICIAL.GO_NONE;
        appointBtn.node.active = dispointBtn.node.active = own.official == GUILD_OFFICIAL.GO_LEADER;
        showNotice();
    }

    void edit(Button mode, Func<GuildMember, RENDERER_STATUS> allowed)
    {
        if (guild.members.Count < 2)
        {
            View.prompt(DBC.text.nomore_guild_member);
            mode.selected = false;
            return;
        }
        if (!mode.selected)
        {
            onCancelClick();
            return;
        }
        foreach (var other in modes) if (other != mode) other.node.active = false;
        foreach (var member in guild.members) memberList.decorate(member, status, (int)allowed(member));
    }

    public void onCancelClick()
    {
        checkOfficial();
        foreach (var mode in modes) mode.selected = false;
        memberList.clearDecorate();
    }

    public void clearMemberModify() => onCancelClick();

    public void refreshRequest()
    {
        fill(requestList, [.. guild.requesters]);
        memberCountLabel2.text = $"{guild.members.Count}/{DBC.guildConstants.memberCount}";
        checkRequestHint();
        clearBtn.node.active = guild.requesters.Count > 0;
        emptyRequestLabel.active = guild.requesters.Count == 0;
    }

    void checkRequestHint() => tabArea.setHint((int)TAB_GUILD.REQUEST, guild.requesters.Count);
}
