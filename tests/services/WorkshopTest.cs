using runtime.monster;
using server;
using server.modules.monsters;
using tests.boot;

namespace tests.services;

/// <summary>A player in the workshop, with the whole client and a real server.</summary>
public sealed class WorkshopTest : IDisposable
{
    const int nerrow = 101, glowmote = 901;

    readonly LocalServer server = LocalServer.start(new(GameTables.content));
    readonly WholeClient client;

    public WorkshopTest() => client = new(server.address);

    public void Dispose()
    {
        client.Dispose();
        server.Dispose();
    }

    [Fact]
    public void each_page_does_what_it_shows()
    {
        client.startWhole();
        client.signIn(server.address);
        int[] ids = give((nerrow, 6, 60), (nerrow, 2, 20), (nerrow, 2, 1), (nerrow, 2, 1), (glowmote, 2, 1), (glowmote, 3, 1), (nerrow, 2, 1));
        Monster of(int place) => Runtime.monster.get(ids[place])!;

        work(WindowModify.TAB_TYPE.POWER_UP, of(2), of(3));
        Assert.Equal((1, true), (of(2).soulLevel, Runtime.monster.get(ids[3]) == null));
        work(WindowModify.TAB_TYPE.EVOLVE, of(1), of(2), of(4));
        Assert.Equal(3, of(1).star);
        work(WindowModify.TAB_TYPE.TALENT, of(0));
        Assert.Equal(1, of(0).talentStar);
        int defense = of(6).physique.defense;
        work(WindowModify.TAB_TYPE.INHERIT, of(0), of(6));
        Assert.Equal((defense, null), (of(0).physique.defense, Runtime.monster.get(ids[6])));

        // The player keeps the build that the button names.
        sys.dispatch(MonsterEvent.PHYSIQUE_RESET, ids[0]);
        client.runUntil(static () => Runtime.monster.pendingPhysique != null);
        var drawn = Runtime.monster.pendingPhysique!;
        View.open(WINDOW_ID.FISSION, drawn);
        client.runUntil(static () =>
        {
            View.getOpenedWindow(WINDOW_ID.FISSION)?.node.below<Button>().FirstOrDefault(static choice => choice.label == DBC.text.summon_keep_new)?.onClick!();
            return View.isOpen(WINDOW_ID.CONFIRM);
        });
        client.tap("yesBtn");
        client.runUntil(static () => Runtime.monster.pendingPhysique == null);
        Assert.Equal(drawn.physique.defense, of(0).physique.defense);
    }

    int[] give(params (int template, int star, int level)[] wanted)
    {
        int[] given = [];
        server.ask(world =>
        {
            world.router.act(() =>
            {
                var player = world.players.open(Runtime.user.id)!;
                player.gain(gold: 50_000_000);
                player.change(static user => user.MushroomCount++);
                foreach (int essence in DBC.essences.Keys) player.gainEssence(essence, 100);
                given = [.. wanted.Select((one, place) => player.obtain(MonsterRecords.body(one.template, 0, place, 0), one.star, one.level).Id)];
            });
            return true;
        }).Wait();
        client.runUntil(() => Runtime.monster.get(given[^1]) != null && Runtime.user.gold > 40_000_000);
        return given;
    }

    /// <summary>Chooses somebody and his helpers, starts, agrees, and looks at the result.</summary>
    void work(WindowModify.TAB_TYPE page, params Monster[] chosen)
    {
        View.open(WINDOW_ID.MODIFY, (int)page);
        client.runUntil(static () => View.isAnimateOpen(WINDOW_ID.MODIFY));
        var list = View.getOpenedWindow(WINDOW_ID.MODIFY)!.node.below<DataListVirtual>(hidden: true).First(static list => list.node.name == "list");
        foreach (var monster in chosen) list.onClick!(list.datas.placeOf(monster));
        client.tap("startBtn");
        client.runUntil(() =>
        {
            if (View.isAnimateOpen(WINDOW_ID.CONFIRM)) client.tap("yesBtn");
            return View.isAnimateOpen(WINDOW_ID.FISSION);
        });
        // The first touch ends the show, the next one the window.
        client.runUntil(() =>
        {
            if (View.isOpen(WINDOW_ID.FISSION) && WholeClient.find("doneBtn") != null) client.tap("doneBtn");
            return !View.isOpen(WINDOW_ID.FISSION);
        });
        Assert.Empty(((WindowModify)View.getOpenedWindow(WINDOW_ID.MODIFY)!).materials.used);
        View.close(WINDOW_ID.MODIFY);
        client.runUntil(static () => !View.isOpen(WINDOW_ID.MODIFY));
    }
}
