using commdef;
using pb_banpick;
using pb_rta;
using protocol;
using server.game;
using Ban = pb_banpick.Ban.Types.UserToSlotEntry;
using Leader = pb_banpick.SetLeader.Types.UserToSlotEntry;
using Reserve = pb_banpick.SetReserve.Types.UserToSlotEntry;

namespace server.modules.live;

/// <summary>
/// A live duel, from the moment in which two have found each other. Each phase has its end: then the server chooses for whoever has
/// not. What both choose at the same time is told when both have.
/// </summary>
/// <param name="chance">The same residents with the same number fight the same duel.</param>
sealed partial class LiveDuel(Players players, LiveVenue venue, RTA_BATTLE_TYPE type, RTA_SEASON_THEME theme, int chance, long first, long second)
{
    /// <summary>How many slots are filled in each turn. The players take turns.</summary>
    static readonly int[] turns = [1, 2, 2, 1, 1, 2, 2, 1];
    const int countdownMs = 3000, leastThoughtMs = 2000, mostThoughtMs = 4000;

    readonly Random random = new(chance), moods = new();
    readonly Contender[] sides = [new(first), new(second)];
    readonly int opening = chance % 2;
    /// <summary>Who looks on, and whom he has come to see. Numbers, since each login makes new players.</summary>
    readonly OrderedDictionary<long, long> watchers = [];
    int turn;
    long until, thoughtUntil;

    public RTA_BATTLE_TYPE type { get; } = type;
    public RTA_SEASON_THEME theme { get; } = theme;
    public int chance { get; } = chance;
    /// <summary>The one in which the two practise, wherever they go meanwhile; 0 outside of any.</summary>
    public int lobby { get; set; }
    public BP_PHASE phase { get; private set; } = BP_PHASE.PREPARE;
    public IReadOnlyList<Contender> contenders => sides;

    public Contender side(long id) => sides[0].id == id ? sides[0] : sides[1];
    public Contender rival(long id) => sides[0].id == id ? sides[1] : sides[0];
    Contender picker => sides[(opening + turn) % 2];
    public long firstPick => sides[opening].id;
    public bool has(long id) => sides[0].id == id || sides[1].id == id;

    /// <summary>Those of the running turn.</summary>
    IEnumerable<int> openSlots => Enumerable.Range(1 + turns.Take(turn).Where((_, i) => i % 2 == turn % 2).Sum(), turns[turn]);
    HashSet<int> taken => [.. sides.SelectMany(static side => side.picks.Values).Select(static pick => pick.kind)];

    /// <summary>Everybody in the game who is concerned.</summary>
    IEnumerable<long> audience => sides.Where(static side => !side.isElsewhere).Select(static side => side.id).Concat(watchers.Keys);
    void tell(Func<long, Message> message)
    {
        foreach (long id in audience) players.open(id)?.thenTell(message(id));
    }
    void tell(S_ACTION.Builder action)
    {
        var message = action.Build();
        tell(_ => message);
    }

    public void begin(Ladder ladder)
    {
        until = Now.milliseconds + DBC.rtaBattleConstants.prepareSeconds * 1000;
        (duelists, prepared) = ((ladder.describe(sides[0].id), ladder.describe(sides[1].id)), until);
        foreach (var player in fighting)
        {
            player.isMatched = true;
            player.thenTell(started);
        }
    }

    (pb_common.DuelPlayer first, pb_common.DuelPlayer second) duelists;
    long prepared;

    S_MATCH_START started =>
        S_MATCH_START.CreateBuilder().SetTheme(theme).SetPlayer1(duelists.first).SetPlayer2(duelists.second).SetFirstPickPlayer(firstPick)
            .SetPrepareUtcMs(prepared).Build();
    S_BEGIN situation(long viewer) =>
        S_BEGIN.CreateBuilder().SetPlayerSituation1(sides[0].situation(viewer, phase)).SetPlayerSituation2(sides[1].situation(viewer, phase)).Build();

    /// <summary>What a client has to know of it that comes from nowhere.</summary>
    public IEnumerable<Message> introduce(long viewer)
    {
        if (has(viewer)) yield return started;
        else
        {
            var watched = S_MATCH_SPECTATE.CreateBuilder().SetTheme(theme).SetPlayer1(duelists.first).SetPlayer2(duelists.second).SetFirstPickPlayer(firstPick)
                .SetViewUserId(watchers[viewer]);
            if (phase == BP_PHASE.PREPARE) watched.SetPrepareUtcMs(prepared);
            yield return watched.Build();
        }
        if (phase == BP_PHASE.PREPARE) yield break;
        yield return situation(viewer);
        if (fight == null) yield return phaseNow.Build();
    }

    /// <summary>He chooses for himself again, also what he had confirmed before: his client does not know that.</summary>
    public void resume(Player player)
    {
        var side = this.side(player.id);
        side.isElsewhere = false;
        if (phase is > BP_PHASE.PICK and < BP_PHASE.END) side.isDone = false;
        foreach (var message in introduce(player.id)) player.thenTell(message);
    }

    S_ACTION.Builder phaseNow => phase switch
    {
        BP_PHASE.PICK => S_ACTION.CreateBuilder().SetPhasePick(PhasePick.CreateBuilder().SetUserId(picker.id).AddRangePickSlot(openSlots).SetEndTimeMs(until)),
        BP_PHASE.BAN => S_ACTION.CreateBuilder().SetPhaseBan(PhaseBan.CreateBuilder().SetEndTimeMs(until)),
        BP_PHASE.SET_RESERVE => S_ACTION.CreateBuilder().SetPhaseSetReserve(PhaseSetReserve.CreateBuilder().SetEndTimeMs(until)),
        BP_PHASE.SET_LEADER => S_ACTION.CreateBuilder().SetPhaseSetLeader(PhaseSetLeader.CreateBuilder().SetEndTimeMs(until)),
        _ => S_ACTION.CreateBuilder().SetPhaseCountdown(PhaseCountdown.CreateBuilder().SetEndTimeMs(until))
    };

    /// <summary>Does whatever is due.</summary>
    public void goOn()
    {
        if (fight != null)
        {
            goOnFighting();
            return;
        }
        bool isLate = Now.milliseconds >= until;
        if (phase is > BP_PHASE.PREPARE and < BP_PHASE.END)
            foreach (var side in sides)
                if (!side.isDone && (isLate || isChosenFor(side))) decide(side);
        if (phase is BP_PHASE.PREPARE or BP_PHASE.END ? isLate : isDecided) next();
    }

    /// <summary>A resident has thought for long enough, or the rival has chosen and nobody is awaited.</summary>
    bool isChosenFor(Contender side) => side.resident != null ? Now.milliseconds >= thoughtUntil : rival(side.id).isDone && !isAwaited(side);

    bool isDecided => sides.All(static side => side.isDone);

    /// <summary>Two residents choose without anybody who looks on.</summary>
    public pb_kept.Encounter rush(Ladder ladder)
    {
        duelists = (ladder.describe(sides[0].id), ladder.describe(sides[1].id));
        for (next(); phase != BP_PHASE.END; next())
            foreach (var side in sides.Where(static side => !side.isDone)) decide(side);
        return met;
    }

    void next()
    {
        switch (phase)
        {
            case BP_PHASE.PREPARE:
                phase = BP_PHASE.PICK;
                tell(situation);
                break;
            case BP_PHASE.PICK when turn + 1 < turns.Length: turn++; break;
            case BP_PHASE.PICK: phase = BP_PHASE.BAN; break;
            case BP_PHASE.BAN:
                tell(S_ACTION.CreateBuilder().SetBan(pb_banpick.Ban.CreateBuilder()
                    .AddRangeUserToSlot(sides.Select(static side => Ban.CreateBuilder().SetKey(side.id).SetValue(side.ban).Build()))));
                phase = BP_PHASE.SET_RESERVE;
                break;
            case BP_PHASE.SET_RESERVE:
                tell(S_ACTION.CreateBuilder().SetSetReserve(SetReserve.CreateBuilder()
                    .AddRangeUserToSlot(sides.Select(static side => Reserve.CreateBuilder().SetKey(side.id).SetValue(side.reserve).Build()))));
                phase = BP_PHASE.SET_LEADER;
                break;
            case BP_PHASE.SET_LEADER:
                tell(S_ACTION.CreateBuilder().SetSetLeader(SetLeader.CreateBuilder()
                    .AddRangeUserToSlot(sides.Select(static side => Leader.CreateBuilder().SetKey(side.id).SetValue(side.leader).Build()))));
                phase = BP_PHASE.END;
                break;
            default:
                load();
                return;
        }
        until = Now.milliseconds + (phase == BP_PHASE.END ? countdownMs : DBC.rtaBattleConstants.bpWaitMs);
        thoughtUntil = Now.milliseconds + moods.Next(leastThoughtMs, mostThoughtMs);
        foreach (var side in sides) side.isDone = phase == BP_PHASE.PICK && side != picker;
        tell(phaseNow);
    }

    /// <summary>The server chooses what is still missing.</summary>
    void decide(Contender side)
    {
        side.isDone = true;
        switch (phase)
        {
            case BP_PHASE.PICK:
                foreach (int slot in openSlots)
                    if (!side.picks.ContainsKey(slot) && side.choose(players.open(side.id), taken, random) is { } pick) add(side, slot, pick);
                break;
            case BP_PHASE.BAN when side.ban == 0: side.ban = strongest(rival(side.id)); break;
            case BP_PHASE.SET_RESERVE when side.reserve == 0: side.reserve = open(side).OrderBy(slot => side.picks[slot].strength).ThenBy(static slot => slot).First(); break;
            case BP_PHASE.SET_LEADER when side.leader == 0: side.leader = open(side).OrderByDescending(slot => MonsterHelper.getLeader(side.picks[slot].kind, side.picks[slot].strength.Item1) != 0).ThenBy(static slot => slot).First(); break;
        }
    }

    /// <summary>Among equals it is a matter of taste.</summary>
    int strongest(Contender side)
    {
        var best = side.picks.GroupBy(static pick => pick.Value.strength).MaxBy(static group => group.Key)!.ToList();
        return best[random.Next(best.Count)].Key;
    }

    /// <summary>Those that have no other part yet.</summary>
    IEnumerable<int> open(Contender side) => side.picks.Keys.Where(slot => slot != rival(side.id).ban && slot != side.reserve);

    void add(Contender side, int slot, Pick pick)
    {
        side.picks[slot] = pick;
        tell(viewer => S_ACTION.CreateBuilder().SetFormationAdd(pick.tell(side.id, slot, viewer)).Build());
    }
}
