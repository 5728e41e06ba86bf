using commdef;
using pb_siege;
using protocol;

namespace tests.windows;

/// <summary>The hall of the siege over its map, for a leader whose guild has planned nothing yet.</summary>
public sealed class SiegeTest : WindowClient
{
    readonly List<string> asked = [];

    public SiegeTest()
    {
        (Runtime.user, Runtime.newbie) = (new() { id = 7, level = 47 }, new());
        Runtime.guild = new() { profile = new(pb_guild.GuildInfo.CreateBuilder().SetId(1).SetName("Silver Lanterns").Build()) };
        var leader = Runtime.guild.addMember(pb_guild.MemberInfo.CreateBuilder().SetUserId(7).SetOfficial(GUILD_OFFICIAL.GO_LEADER).Build());
        Runtime.siege = new() { serverPhase = GLOBAL_PHASE.GP_PREPARATION, phaseTime = new(90), members = { [7] = new(leader) } };
        sys.listen(SiegeEvent.ENROLL, onEnroll);
        sys.listen(SiegeEvent.QUIT_ENROLL, onQuit);
        View.open(WINDOW_ID.SIEGEMAP);
        View.open(WINDOW_ID.SIEGE);
        t.run(0.6);
    }

    void onEnroll() => asked.Add("sign up");
    void onQuit() => asked.Add("sign off");

    static WindowSiege hall => (WindowSiege)View.getOpenedWindow(WINDOW_ID.SIEGE)!;

    static void plan(int defences)
    {
        Runtime.siege!.presets.init([planned(1, defences)]);
        hall.updateEnrollRequire();
    }

    [Fact]
    public void a_guild_signs_up_with_enough_defences_and_is_asked_when_it_loses_some()
    {
        int needed = DBC.siegeConstants.enrollNeedDefenseCount;
        plan(needed - 1);
        Assert.Contains($"{needed - 1}/{needed}", t.find("enrollRequireLabel").get<Text>()!.text);
        t.tap("enrollBtn");
        Assert.Empty(asked);
        plan(needed);
        t.tap("enrollBtn");
        Assert.Equal(["sign up"], asked);

        Runtime.siege!.isEnroll = true;
        hall.init();
        plan(needed - 1);
        t.run(0.6);
        t.tap("yesBtn");
        Assert.Equal(["sign up", "sign off"], asked);

        t.run(0.6);
        t.tap("closeBtn");
        t.run(0.6);
        Assert.False(View.isOpen(WINDOW_ID.SIEGEMAP));
    }

    static void hear(Message message) => Network.receiverOf(Opcodes.of(message.GetType())!.Value)!(message);

    static T part<T>(string name) where T : Component => View.getFirstWindow()!.node.below<T>(hidden: true).First(part => part.node.name == name);

    static Preset planned(int keep, int defences) => Preset.CreateBuilder().SetNumber(keep)
        .AddRangeSlot(Enumerable.Range(1, defences).Select(static i => PresetSlot.CreateBuilder().SetUserId(7).SetFormationId(i).Build())).Build();

    /// <summary>The guild has just taken keep 6, which leads to keep 4. No message comes when it is rebuilt.</summary>
    [Fact]
    public void the_way_to_a_keep_opens_with_the_clock()
    {
        Runtime.time = new();
        var war = WarInfo.CreateBuilder().SetStatus(WAR_STATUS.WS_NONE).AddRangeCamp(Enumerable.Range(1, 3).Select(static camp => pb_siege.Camp.CreateBuilder().SetCampId(camp).SetGuildId(camp).Build()));
        foreach (var (id, camp, seconds) in ((int, int, int)[])[(4, 2, 0), (6, 1, 20)])
            war.AddKeep(Keep.CreateBuilder().SetKeepId(id).SetCampId(camp).SetPrepareEndTime(Runtime.time.utc + seconds));
        Runtime.siege!.warInfo = new(war.Build());
        var behind = Runtime.siege.warInfo.getKeep(4)!;
        Assert.False(behind.getBlueAttackable());
        Runtime.time.init(21_000, 0);
        Assert.True(behind.getBlueAttackable());
    }

    /// <summary>Another officer plans another keep; later the siege is over.</summary>
    [Fact]
    public void open_lists_of_defences_follow_what_others_do_and_the_clock()
    {
        var siege = Runtime.siege!;
        siege.members[7].defenser = new(Member.CreateBuilder().SetUserId(7).AddFormation(FormationBrief.CreateBuilder().SetId(1)).AddFormation(FormationBrief.CreateBuilder().SetId(2)).Build());
        siege.presets.init([planned(1, 0), planned(2, 0)]);
        View.open(WINDOW_ID.SIEGEMODIFY, siege.presets.get(1));
        t.run(0.6);
        var idle = part<DataListVirtual>("idleList");
        Assert.Equal(2, idle.length);
        hear(S_GUILD_UPDATE.CreateBuilder().AddPresetUpdate(planned(2, 1)).Build());
        Assert.Equal(1, idle.length);
        View.getFirstWindow()!.close();

        siege.members[7].attacker = new(Player.CreateBuilder().SetUserId(7).SetRemainEnergy(5).Build());
        Runtime.time = new();
        siege.serverPhase = GLOBAL_PHASE.GP_WAR_FIRSTHALF;
        siege.warInfo = new(WarInfo.DefaultInstance);
        View.open(WINDOW_ID.SIEGEFORMS);
        t.run(0.6);
        var shut = part<Text>("cantModifyLabel").node;
        Assert.True(shut.active);
        hear(S_PHASE_UPDATE.CreateBuilder().SetPhase(GLOBAL_PHASE.GP_PREPARATION).Build());
        Assert.False(shut.active);
        Assert.Equal(0, siege.getRemainToken());
    }

    /// <summary>Two fingers or the wheel bring the map nearer; one finger pulls it, also from a keep.</summary>
    [Fact]
    public void the_map_comes_nearer_and_can_be_pulled_but_not_away()
    {
        var map = t.find("mapContainer");
        // The first finger is the pointer as well, and pulls until the second one comes.
        void touch(ulong finger, float x, HostEventKind kind = HostEventKind.fingerMoved)
        {
            if (finger == 1) t.host.events.Enqueue(new(kind == HostEventKind.fingerUp ? HostEventKind.pointerUp : HostEventKind.pointerMoved, new(x, 500)));
            t.host.events.Enqueue(new(kind, new(x, 500), finger: finger));
        }

        t.host.events.Enqueue(new(HostEventKind.pointerDown, new(340, 500)));
        touch(1, 400);
        touch(1, 460);
        t.run();
        Assert.Equal(60, map.anchored.X, 0.1f);
        touch(2, 1460);
        t.run();
        touch(2, 1160);
        t.run();
        Assert.Equal(0.85f, map.localScale.X, 0.001f);
        touch(2, 500);
        t.run();
        Assert.Equal(0.75f, map.localScale.X, 0.001f);
        touch(1, 300);
        touch(2, 500, HostEventKind.fingerUp);
        t.run();
        var place = map.anchored;
        touch(1, 290);
        t.run();
        Assert.InRange(place.X - map.anchored.X, 0, 10);
        touch(1, 290, HostEventKind.fingerUp);
        t.wheel("blueBaseBtn", 20);
        t.run(1);
        Assert.Equal(1, map.localScale.X);
        t.drag("blueBaseBtn", new(0, 60));
        Assert.InRange(map.anchored.Y, 40, 80);
        Assert.False(View.isOpen(WINDOW_ID.SIEGEBASE));
        t.drag("blueBaseBtn", new(0, 400));
        t.run(1);
        Assert.InRange(map.anchored.Y, 100, 200);
    }
}
