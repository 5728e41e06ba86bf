using tests.boot;

namespace tests.together;

public sealed class GuildTest(GameTables tables) : IClassFixture<GameTables>
{
    static bool isIn() => Runtime.guild.inGuild;
    static bool isSearching() => View.isOpen(WINDOW_ID.NAME);
    static int doors() => Runtime.guild.requestingGuilds.Count;

    static void openTab(WindowGuild.TAB_GUILD tab)
    {
        View.open(WINDOW_ID.GUILD);
        WholeClient.find("tabArea")!.get<AreaTab>()!.selectIndex = (int)tab;
    }

    /// <summary>Somebody who is alone on the server still finds all doors, and each button does something.</summary>
    [Fact]
    public void no_button_of_a_guild_is_dead()
    {
        _ = tables;
        using var town = new Neighbours();
        var fennel = town.join("Fennel");
        town.give(fennel, static player =>
        {
            player.gain(gold: 1_000_000);
            player.user = player.user.ToBuilder().SetLevel(30).Build();
        });
        fennel.run(static () => GuideManager.disable = true);
        List<string> dead = [];
        void check(Action open) => dead.AddRange(DeadEnds.of(fennel, open));

        check(static () => openTab(WindowGuild.TAB_GUILD.CREATE));
        check(static () => openTab(WindowGuild.TAB_GUILD.LIST));
        if (!fennel.ask(isIn)) fennel.run(static () => sys.dispatch(GuildEvent.JOIN, DBC.residentGuilds.Values.First(static guild => guild.isAutoJoin).id + 0L));
        town.runUntil(() => fennel.ask(isIn));
        check(static () => openTab(WindowGuild.TAB_GUILD.PROFILE));
        check(static () => openTab(WindowGuild.TAB_GUILD.MEMBER));
        check(static () => openTab(WindowGuild.TAB_GUILD.QUEST));
        check(static () => View.open(WINDOW_ID.GUILD_SETTING));
        check(static () => View.open(WINDOW_ID.GUILDQUESTRANK));
        check(static () => View.open(WINDOW_ID.LOBBY_GUILD, DBC.clientConstants.guildJumpId));
        check(static () => View.open(WINDOW_ID.GUILDBOSS));
        check(static () => View.open(WINDOW_ID.PREGBOSS, Runtime.gboss!.bosses.Values.First()));
        Assert.True(dead.Count == 0, string.Join('\n', dead));
    }

    /// <summary>Everything that two players can do with a house, and what each of them sees of it.</summary>
    [Fact]
    public void all_members_know_their_guild()
    {
        _ = tables;
        using var town = new Neighbours();
        Neighbour fennel = town.join("Fennel"), marrow = town.join("Marrow");
        foreach (var neighbour in (Neighbour[])[fennel, marrow]) town.give(neighbour, static player =>
        {
            player.gain(gold: 1_000_000);
            player.user = player.user.ToBuilder().SetLevel(30).SetGuildRenamer(1).Build();
        });
        void step(Func<bool> done)
        {
            town.runUntil(done);
            town.agree();
        }

        fennel.run(static () => sys.dispatch(GuildEvent.CREATE, new runtime.guild.GuildCreation { name = "lanternstreet", introduction = "Bring a light.", isAutoJoin = false }));
        step(() => fennel.ask(isIn));
        long guild = fennel.ask(static () => Runtime.guild.id);
        void knock() => marrow.run(static (long id) => sys.dispatch(GuildEvent.JOIN, id), guild);
        bool official(Neighbour who, int office) =>
            marrow.ask(static (long id, int office) => (int?)Runtime.guild.getMember(id)?.official == office, who.id, office) && fennel.ask(isIn);

        knock();
        step(() => fennel.ask(static () => Runtime.guild.requesters.Count) == 1);
        marrow.run(static (long id) => sys.dispatch(GuildEvent.CANCEL_JOIN, id), guild);
        step(() => marrow.ask(doors) == 0);
        knock();
        step(() => marrow.ask(doors) == 1);
        // He grows while he waits: that is no other knock.
        int heard() => fennel.ask(static () => Runtime.chat.guildList.Count);
        int before = heard();
        town.give(marrow, static player => player.user = player.user.ToBuilder().SetLevel(31).Build());
        step(() => fennel.ask(static () => Runtime.guild.requesters is [{ level: 31 }]));
        Assert.Equal(before, heard());
        // Meanwhile he looks for another one.
        marrow.run(static () => openTab(WindowGuild.TAB_GUILD.LIST));
        town.runUntil(() => marrow.ask(static () => WholeClient.find("searchBtn") != null));
        marrow.tap("searchBtn");
        town.runUntil(() => marrow.ask(isSearching));
        fennel.run(static (long id) => sys.dispatch(GuildEvent.ACCEPT_REQUEST, id), marrow.id);
        step(() => marrow.ask(isIn));
        town.runUntil(() => !marrow.ask(isSearching));
        Assert.Equal(fennel.id, marrow.ask(static () => Runtime.aid.displayList.Single(static lent => lent.aidData!.type == AID_TYPE.GUILD).aidData!.userId));
        fennel.run(static (long id) => sys.dispatch(GuildEvent.APPOINT_VICELEADER, id), marrow.id);
        step(() => official(marrow, 1));
        fennel.run(static (long id) => sys.dispatch(GuildEvent.APPOINT_LEADER, id), marrow.id);
        step(() => official(marrow, 2));
        marrow.run(static () => sys.dispatch(GuildEvent.RENAME, "Candlestreet"));
        marrow.run(static () => sys.dispatch(GuildEvent.EIDT_NOTICE, "Mind the wax."));
        marrow.run(static () => sys.dispatch(GuildEvent.EIDT_JOINTYPE, true));
        step(() => fennel.ask(static () => Runtime.guild.profile!.notice == "Mind the wax." && Runtime.guild.profile.name == "Candlestreet" && Runtime.guild.profile.isAutoJoin));
        marrow.run(static (long id) => sys.dispatch(GuildEvent.DEMOTE_VICELEADER, id), fennel.id);
        step(() => official(fennel, 0));
        fennel.run(static () => openTab(WindowGuild.TAB_GUILD.PROFILE));
        int ranks() => fennel.ask(static () => WholeClient.find("guild/layer/tierList")!.get<DataListVirtual>()!.length);
        town.runUntil(() => ranks() > 0);
        marrow.run(static (long id) => sys.dispatch(GuildEvent.KICK_MEMBER, id), fennel.id);
        step(() => !fennel.ask(isIn));
        Assert.Equal(0, ranks());
        Assert.Equal(0, fennel.ask(static () => Runtime.mail.letters.Values.Last().attachments.Count));
        marrow.run(static () => sys.dispatch(GuildEvent.DISBAND));
        step(() => !marrow.ask(isIn));
    }
}
