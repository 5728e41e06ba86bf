using commdef;
using pb_common;
using pb_kept;
using protocol;
using server.battle;
using server.game;
using Fault = pb_scenario.S_CONTINUOUS_START.Types.ERROR_CODE;

namespace server.modules.battles;

/// <summary>
/// A kind of battle. What happens between its start and its result is the same for all; a kind says who meets whom, how clients
/// are told, and what follows from it. A new one is written like this:
/// <list type="number">
/// <item>Derive from <see cref="Expedition"/> if it costs energy and brings finds, else from this class.</item>
/// <item>In <see cref="register"/>, take the request, refuse what is wrong (<see cref="Formation.check"/>), take the price, call <see cref="begin"/>
/// with the teams of both sides (<see cref="Formation.team"/>; a defence is a team like any other), and return the answer.</item>
/// <item>Team against team needs nothing else. Enemies from tables, several stages or rounds: <see cref="rounds"/>. Limits, who may choose, day and night: <see cref="rules"/>.</item>
/// <item><see cref="entering"/> and <see cref="conclude"/> are the first and the last message of the player; their four siblings are for who watches, now or later.</item>
/// <item>Add it to the venues in <see cref="Modules"/>. Recovery, automatic play, giving up, watching and replays then work by themselves.</item>
/// </list>
/// </summary>
abstract class Venue(BATTLE_TYPE kind, Random random) : IServerModule
{
    public BATTLE_TYPE kind { get; } = kind;
    protected BATTLE_SCENE scene => BattleHelper.getScene(kind);
    protected Random random { get; } = random;

    public abstract void register(Router router);
    public virtual void welcome(Player player) { }
    public virtual void arrive(Player player) { }
    public virtual IEnumerable<Message> initial(Player player) => [];
    public virtual void tick(Player player) { }
    public virtual void leave(Player player) { }
    public virtual void end() { }
    public virtual void follow(Player player) { }

    /// <summary>Who meets whom. It is asked again when a battle is resumed, so only what is stored may decide.</summary>
    public virtual IReadOnlyList<Round> rounds(Encounter met) => Muster.rounds(met.OwnList, met.RivalList, scene);
    public virtual Rules rules(Encounter met) => Rules.usual;

    /// <summary>A fighter waits for a command. Where two players meet, there may be a time for it.</summary>
    public virtual void ask(Fight fight, int unit) => fight.ask(unit);

    /// <summary>Whom automatic play attacks and helps there if the player points at nobody; 0 for whom it likes.</summary>
    public virtual (int enemy, int ally) preferred(Player player, Battle battle, Start start) => default;

    /// <summary>A battle between players is not stored. Its kind remembers by their numbers who is in it.</summary>
    public virtual Fight? find(Player player) => null;

    /// <summary>What is stored of a battle is enough to come back to it. That takes a player who fights alone, and all the time in the world.</summary>
    public virtual bool isStored => true;

    /// <summary>What a client has to know before it comes to the battle from nowhere.</summary>
    public virtual IEnumerable<Message> introduce(Fight fight, Player viewer) => [];

    /// <summary>He gives up before the battle has begun. False if he waits for none.</summary>
    public virtual bool withdraw(Player player) => false;

    /// <summary>He has logged in anew before the battle has begun, and may go on with what comes before it.</summary>
    public virtual bool isOpenTo(Player player) => false;

    /// <summary>Leads him there.</summary>
    public virtual void resume(Player player) { }

    /// <summary>Leads a client to the battle, for the first time or again.</summary>
    public abstract Message entering(Fight fight);

    /// <summary>Changes what the battle changes for a player, and gives the message that tells him the result.</summary>
    protected abstract Message conclude(Player player, Fight fight);

    /// <summary>The same for somebody who watches. Null where nobody can.</summary>
    public virtual Message? watching(Fight fight, SpectateCommon whom) => null;
    public virtual Message? watched(Fight fight) => null;
    /// <summary>And for a replay.</summary>
    public virtual Message? replaying(Fight fight) => null;
    public virtual Message? replayed(Fight fight) => null;

    /// <summary>A battle that nobody recorded, as it was: it is fought once more.</summary>
    public List<Message> repeat(Encounter met)
    {
        var fight = new Fight(this, met);
        fight.playOut();
        return [.. fight.record()];
    }

    /// <summary>Who fights or chooses cannot do anything else. A battle that goes on behind the screen leaves him free.</summary>
    public static bool isIn(Player player) => player.isMatched || player.fight != null || player.get<Encounter>().Id != 0;

    protected void begin(Player player, Start start, IEnumerable<Team> own, IEnumerable<Team>? rivals = null) =>
        show(player, meet(start, own, rivals, Series.isShown(player)));

    protected void show(Player player, Encounter met)
    {
        var fight = set(player, met);
        player.thenTell(entering(fight));
        fight.begin();
    }

    /// <summary>What is stored here is all that it takes to come to this battle again.</summary>
    protected Fight set(Player player, Encounter met)
    {
        if (isIn(player)) throw new Refused(Fault.ALREADY_IN_BATTLE);
        player.set(met);
        return new(this, met, player);
    }

    protected Encounter meet(Start start, IEnumerable<Team> own, IEnumerable<Team>? rivals = null, bool isInSeries = false) => Encounter.CreateBuilder()
        .SetId(random.Next(1, int.MaxValue)).SetKind(kind).SetStart(start).AddRangeOwn(own).AddRangeRival(rivals ?? []).SetBeganMs(Now.milliseconds)
        .SetIsInSeries(isInSeries).Build();

    /// <summary>What was won comes together with the end of the battle: neither can happen without the other.</summary>
    public virtual void finish(Fight fight)
    {
        var endings = fight.players.Select(player => (player, ending: conclude(player, fight))).ToList();
        fight.end();
        foreach (var (player, ending) in endings) player.thenTell(ending);
    }

    /// <summary>The same fields in another message.</summary>
    public static T like<T>(T empty, Message message) where T : Message => (T)empty.CreateBuilderForType().MergeFrom(message.ToByteArray()).Build();
}
