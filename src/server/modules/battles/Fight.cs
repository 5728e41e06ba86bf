using commdef;
using pb_battle;
using pb_common;
using pb_kept;
using protocol;
using server.battle;
using server.game;
using Battle = server.battle.Battle;

namespace server.modules.battles;

/// <summary>
/// A battle that goes on, and the clients that see it. What is stored of one that a player fights alone is whom he met, its
/// number, which is its chance too, and each command: from these it comes to the same point again, on whatever server.
/// </summary>
sealed class Fight
{
    readonly Reporter reporter;
    readonly List<Message> told;
    readonly List<Player> watchers = [];
    readonly HashSet<Player> ready = [];
    /// <summary>Who has logged in anew and has not asked for the battle yet.</summary>
    readonly HashSet<Player> elsewhere = [];
    IEnumerable<Player> present => speakers.Where(player => !elsewhere.Contains(player));
    bool isSilent;
    /// <summary>Who is to choose, since somebody has asked for it; 0 for nobody.</summary>
    int asked;
    long askedUntil;
    int unseenTurns;
    /// <summary>Up to the last command, and when that was.</summary>
    long seenMs, heard = Now.milliseconds;

    /// <summary>For turns that nobody looks at.</summary>
    public const int msForTurn = 1500;
    /// <summary>From one command to the next. Whoever takes longer makes a pause, or has closed the game.</summary>
    const int longestMs = 30000;

    public Encounter met { get; }
    public Venue venue { get; }
    public Battle battle { get; }
    /// <summary>Who speaks for which camp: the first one for the first.</summary>
    public IReadOnlyList<Player> players => speakers;
    readonly Player[] speakers;

    /// <summary>It has ended, or it was lost.</summary>
    public bool isGone { get; private set; }

    /// <summary>When the clients were asked to show everything up to the end; 0 before that.</summary>
    public long askedToFinish { get; private set; }

    public int clearMs => (int)Math.Clamp(seenMs + sinceHeard + unseenTurns * msForTurn, 1, int.MaxValue);
    int sinceHeard => (int)Math.Clamp(Now.milliseconds - heard, 0, longestMs);
    public BATTLE_RESULT result => battle.winner switch { 1 => BATTLE_RESULT.BR_WIN, 2 => BATTLE_RESULT.BR_LOSE, _ => BATTLE_RESULT.BR_NONE };

    /// <summary>Templates of monsters that clients have to load.</summary>
    public IEnumerable<int> figures =>
        met.OwnList.Concat(met.RivalList).SelectMany(static team => team.MemberList).Select(static member => member.Monster.Base.Template).Distinct();

    public Fight(Venue venue, Encounter met, params Player[] players)
    {
        this.venue = venue;
        this.met = met;
        speakers = players;
        var rules = venue.rules(met);
        battle = new(new(met.Id), venue.rounds(met), rules);
        long own = met.GetOwn(0).UserId, rival = met.RivalList.FirstOrDefault()?.UserId ?? 0;
        // Who practises against himself has only one side of his own.
        reporter = new(met.Id, (own, rival == own ? 0 : rival), keepsPlaces: rules.frontLine > 0);
        told = [start];
        foreach (var player in players) player.fight = this;
    }

    S_BATTLE_START start => S_BATTLE_START.CreateBuilder().SetBattleId(met.Id).Build();
    S_INTERRUPT interrupt => S_INTERRUPT.CreateBuilder().SetBattleId(met.Id).Build();
    S_BATTLE_END over => S_BATTLE_END.CreateBuilder().SetBattleId(met.Id).Build();

    bool isStored => players.Count == 1 && venue.isStored;

    public void begin()
    {
        tellPlayers(start);
        goOn([]);
    }

    public int campOf(Player player) => Array.IndexOf(speakers, player) + 1;

    /// <summary>He has logged in anew, and so is another object.</summary>
    public void comeBack(Player player)
    {
        speakers[Array.FindIndex(speakers, speaker => speaker.id == player.id)] = player;
        player.fight = this;
        elsewhere.Add(player);
    }

    /// <summary>Does what a player wants, and plays on until somebody is needed again.</summary>
    public CommandFault obey(Command command)
    {
        if (command is { HasSkill: false, Swap: false }) command = complete(command);
        var steps = new List<BattleStep>();
        int? acting = battle.waiting?.id;
        var fault = carryOut(command, steps);
        if (fault != CommandFault.none) return fault;
        asked = 0;
        int seen = sinceHeard;
        seenMs += seen;
        heard = Now.milliseconds;
        if (isStored) players[0].all<Command>().put(players[0].all<Command>().count + 1, command.ToBuilder().SetSeenMs(seen).Build());
        tellPlayers(S_INSTRUCTION_FINISH.CreateBuilder().SetBattleId(met.Id).SetUnitId(acting!.Value).Build());
        goOn(steps);
        return fault;
    }

    /// <summary>Adds the orders for this place, where the player has pointed at nobody. They are kept with it: they may change before the battle is taken up again.</summary>
    Command complete(Command command)
    {
        // For some sides nobody speaks who could have given orders.
        if (players.ElementAtOrDefault(command.Camp - 1) is not { } player) return command;
        var (enemy, ally) = venue.preferred(player, battle, met.Start);
        return command.ToBuilder().SetTarget(command.Target != 0 ? command.Target : enemy).SetAlly(command.Ally != 0 ? command.Ally : ally).Build();
    }

    CommandFault carryOut(Command command, List<BattleStep> into) =>
        command.Swap ? battle.swap(command.Camp, into)
        : command.HasSkill ? battle.command(command.Camp, command.Skill, command.Target, into)
        : battle.auto(command.Camp, into, command.Target, command.Ally) ? CommandFault.none : CommandFault.notYourTurn;

    void goOn(IEnumerable<BattleStep> before)
    {
        foreach (var step in before.Concat(battle.advance())) tell(step);
        if (!battle.isOver) return;
        // The clients answer when they have shown all that they were told. Only then may the result cover the scene.
        askedToFinish = Now.milliseconds;
        tellPlayers(interrupt);
    }

    void tell(BattleStep step)
    {
        if (step is Awaiting awaiting)
        {
            if (!isSilent) venue.ask(this, awaiting.unit);
            return;
        }
        var message = reporter.tell(step);
        told.Add(message);
        if (isSilent) return;
        foreach (var player in present) player.thenTell(step is RoundBegun round ? reporter.begin(round, campOf(player)) : message);
        tellWatchers(message);
    }

    void tellPlayers(Message message)
    {
        if (isSilent) return;
        foreach (var player in present) player.thenTell(message);
    }

    /// <param name="until">When somebody else decides, in the server's milliseconds; 0 for never.</param>
    public void ask(int unit, long until = 0)
    {
        (asked, askedUntil) = (unit, until);
        tellPlayers(reporter.ask(unit, until));
        if (!isSilent) tellWatchers(reporter.ask(unit, until));
    }

    /// <summary>Does again what the player had done before he was cut off, without a word.</summary>
    public void repeat()
    {
        isSilent = true;
        goOn([]);
        foreach (var command in players[0].all<Command>().Select(static c => c.Value))
        {
            // One that does not fit any more leaves the choice to the fighter.
            var steps = new List<BattleStep>();
            if (carryOut(command, steps) != CommandFault.none) battle.auto(command.Camp, steps);
            goOn(steps);
            seenMs += command.HasSeenMs ? command.SeenMs : msForTurn;
        }
        isSilent = false;
    }

    /// <summary>Lets all decide for themselves up to the end, without a word.</summary>
    /// <param name="player">Whose orders they follow, if anybody's.</param>
    public void playOut(Player? player = null)
    {
        isSilent = true;
        int seen = battle.turnCount;
        goOn([]);
        while (battle.waiting is { } fighter)
        {
            var steps = new List<BattleStep>();
            var (enemy, ally) = player == null ? default : venue.preferred(player, battle, met.Start);
            battle.auto(fighter.camp, steps, enemy, ally);
            goOn(steps);
        }
        unseenTurns = battle.turnCount - seen;
        isSilent = false;
    }

    /// <summary>Shows the battle as it stands to a player whose client knows nothing of it.</summary>
    public void showAgain(Player player)
    {
        elsewhere.Remove(player);
        foreach (var message in venue.introduce(this, player)) player.thenTell(message);
        player.thenTell(venue.entering(this));
        if (watchers.Count > 0) player.thenTell(listed);
        // It will begin for him as for the others.
        if (battle is { waiting: null, isOver: false }) return;
        join(player, campOf(player));
        if (battle.waiting is { } fighter) player.thenTell(reporter.ask(fighter.id, askedUntil));
        if (battle.isOver) player.thenTell(interrupt);
    }

    void join(Player player, int camp)
    {
        player.thenTell(start);
        player.thenTell(reporter.join(battle.view(), camp, battle.waiting?.id ?? 0));
    }

    public bool canBeWatched => !battle.isOver && venue.isStored && venue.watching(this, SpectateCommon.DefaultInstance) != null;

    /// <summary>False if nobody can watch a battle of this kind.</summary>
    public bool watch(Player watcher, SpectateCommon whom)
    {
        if (venue.watching(this, whom) is not { } entering) return false;
        foreach (var other in players.Concat(watchers)) other.thenTell(S_SPECTATOR_ADD.CreateBuilder().SetSpectator(spectator(watcher)).Build());
        watchers.Add(watcher);
        watcher.thenTell(entering);
        watcher.thenTell(listed);
        join(watcher, 0);
        if (asked != 0) watcher.thenTell(reporter.ask(asked, askedUntil));
        return true;
    }

    public void unwatch(Player watcher)
    {
        if (!watchers.Remove(watcher)) return;
        foreach (var other in players.Concat(watchers)) other.thenTell(S_SPECTATOR_REMOVE.CreateBuilder().SetUserId(watcher.id).Build());
    }

    S_SPECTATOR_INIT listed => S_SPECTATOR_INIT.CreateBuilder().AddRangeSpectator(watchers.Select(spectator)).Build();
    static Spectator spectator(Player watcher) => Spectator.CreateBuilder().SetId(watcher.id).SetName(watcher.name).Build();

    public void tellWatchers(Message message)
    {
        foreach (var watcher in watchers) watcher.thenTell(message);
    }

    /// <summary>True when nobody is left who still has to show the end.</summary>
    public bool hasShown(Player player) => ready.Add(player) && isShown;

    /// <summary>His client is connected, and shows the battle.</summary>
    public bool isSeenBy(Player player) => player.isHere && !elsewhere.Contains(player);

    /// <summary>Who has gone keeps nobody waiting.</summary>
    public bool isShown => Array.TrueForAll(speakers, player => !isSeenBy(player) || ready.Contains(player));

    /// <summary>The battle as a replay tells it, with the mode's own first and last message.</summary>
    public IEnumerable<Message> record() => [venue.replaying(this)!, .. told, over, venue.replayed(this)!];

    /// <summary>For a player who gives up, nobody waits to see the end.</summary>
    public void giveUp(Player player)
    {
        battle.giveUp(campOf(player));
        tellPlayers(S_GIVE_UP_NOTIFY.DefaultInstance);
    }

    /// <summary>It is out of mind. The one who fights alone comes back to it by what is stored; for all others it has broken off.</summary>
    public void drop()
    {
        isGone = true;
        foreach (var player in players) player.fight = null;
        foreach (var other in isStored ? watchers : players.Concat(watchers)) other.thenTell(S_CRASH_NOTIFY.DefaultInstance);
        watchers.Clear();
    }

    public void end()
    {
        isGone = true;
        // At the end of what they see they find the result there already.
        if (watchers.Count > 0 && venue.watched(this) is { } result) tellWatchers(result);
        tellWatchers(over);
        watchers.Clear();
        foreach (var player in players)
        {
            (player.fight, player.lastFight) = (null, this);
            player.thenTell(over);
        }
        if (!isStored) return;
        var commands = players[0].all<Command>();
        foreach (int command in commands.Select(static c => c.Key).ToList()) commands.remove(command);
        players[0].all<Encounter>().remove(0);
    }
}
