using commdef;
using pb_common;
using pb_continuous;
using pb_kept;
using protocol;
using server.battle;
using server.game;
using server.modules.monsters;
using Battle = server.battle.Battle;
using Fault = pb_scenario.S_CONTINUOUS_START.Types.ERROR_CODE;

namespace server.modules.battles;

/// <summary>
/// Battles against the game, for energy and for what is found there. They can follow each other by themselves. Each kind says
/// who may enter, who waits there and what is found.
/// </summary>
abstract class Expedition(BATTLE_TYPE kind, Random random) : Venue(kind, random)
{
    /// <summary>The most monsters that may go in.</summary>
    protected abstract int teamSize { get; }

    /// <summary>Refuses a place that is not there or not open to the player.</summary>
    protected abstract void check(Player player, Start start);
    protected virtual void checkTeam(Player player, Start start) => Formation.check(player, start.LineupList, teamSize, Fault.WRONG_FORMATION);
    protected virtual IEnumerable<Team> teams(Player player, Start start) => start.LineupList.Select(lineup => Formation.team(player, lineup));

    protected abstract IEnumerable<IEnumerable<dbc.Enemy>> waves(Encounter met);

    /// <summary>Its luck helps those who have some for this school.</summary>
    protected virtual SCHOOL schoolOf(Start start) => SCHOOL.SCH_ALONE;

    /// <summary>It costs nothing and brings nothing.</summary>
    protected virtual bool isTest(Player player, Start start) => false;
    protected virtual bool takesEnergy(Start start) => true;

    /// <summary>Takes what a battle costs beside energy.</summary>
    protected virtual void charge(Player player, Start start) { }

    /// <summary>For the whole team.</summary>
    protected virtual int experience(Start start) => 0;

    /// <summary>True if the player had never won here.</summary>
    protected abstract bool remember(Player player, Start start, int clearMs);
    protected abstract void reward(Spoils spoils, Start start, bool isFirst);

    /// <summary>What a battle brings. Some bring something after a loss too.</summary>
    protected virtual void settle(Player player, Start start, Battle battle, int clearMs, Spoils spoils)
    {
        if (battle.winner == 1) reward(spoils, start, isFirst: remember(player, start, clearMs));
    }

    /// <summary>Tells the result as this kind does it.</summary>
    protected abstract Message ending(Start start, ContinuousResult result);

    /// <summary>The end of battles in a row; null where there are none.</summary>
    public virtual Message? endingRow => null;

    public override IReadOnlyList<Round> rounds(Encounter met) => Muster.rounds(Muster.team(met.GetOwn(0), scene), waves(met));

    protected T begin<T>(Player player, Start start, T answer) where T : Message
    {
        begin(player, start);
        return answer;
    }

    public void begin(Player player, Start start)
    {
        prepare(player, start);
        base.begin(player, start, teams(player, start));
    }

    void prepare(Player player, Start start)
    {
        if (isIn(player)) throw new Refused(Fault.ALREADY_IN_BATTLE);
        pay(player, start);
    }

    /// <summary>How far the player has come with battles that follow each other there.</summary>
    protected virtual int rowLevel(Player player, int place) => 0;
    /// <summary>More of them may follow each other from now on.</summary>
    public virtual void lengthenRows(Player player, int place, int level) { }

    /// <param name="place">The same place, as the client knows it from then on.</param>
    protected T beginRow<T>(Player player, Start start, ContinuousInfo.Builder place, int count, bool isBackground, T answer) where T : Message
    {
        if (Row.isRunning(player)) throw new Refused(Fault.ALREADY_IN_BATTLE);
        if (count < 1 || count > MultiBattles.count(rowLevel(player, start.Id))) throw new Refused(Fault.CONTINUOUS_COUNT_LIMIT);
        Row.begin(player, start, place.SetMaxCount(count).SetIsBackground(isBackground));
        if (isBackground) check(player, start, out _);
        else begin(player, start);
        return answer;
    }

    /// <summary>The next battle of a row. The client is still on the field.</summary>
    public void goOn(Player player, Start start)
    {
        prepare(player, start);
        set(player, start, teams(player, start)).begin();
    }

    /// <summary>A battle of a row that nobody looks at. It is over at once.</summary>
    public ContinuousResult fightUnseen(Player player, Start start, int clearMs)
    {
        pay(player, start);
        var met = meet(start, teams(player, start));
        var battle = new Battle(new(met.Id), rounds(met), rules(met));
        battle.playOut();
        return conclude(player, met, battle, clearMs);
    }

    void check(Player player, Start start, out int cost)
    {
        check(player, start);
        checkTeam(player, start);
        cost = takesEnergy(start) && !isTest(player, start) ? Terms.energy(player, start, kind) : 0;
        if (player.user.Decienergy < cost) throw new Refused(Fault.NOT_ENOUGH_ENERGY);
    }

    void pay(Player player, Start start)
    {
        check(player, start, out int cost);
        player.user = player.user.ToBuilder().SetDecienergy(player.user.Decienergy - cost).SetLuckycharm(player.user.Luckycharm - (start.UseLuckycharm ? 1 : 0)).Build();
        if (Formation.aid(player, start.LineupList) is { } aid) AidModule.use(player, aid);
        charge(player, start);
    }

    protected override Message conclude(Player player, Fight fight) => ending(fight.met.Start, conclude(player, fight.met, fight.battle, fight.clearMs));

    public override void finish(Fight fight)
    {
        if (!fight.met.IsInRow)
        {
            base.finish(fight);
            return;
        }
        var player = fight.players[0];
        var result = conclude(player, fight.met, fight.battle, fight.clearMs);
        fight.end();
        Row.add(player, this, result);
    }

    ContinuousResult conclude(Player player, Encounter met, Battle battle, int clearMs)
    {
        var start = met.Start;
        var spoils = new Spoils(player, random, Terms.luck(player, start, battle.own, schoolOf(start), kind), start.UseLuckycharm);
        bool won = battle.winner == 1;
        if (!isTest(player, start))
        {
            spoils.teach([.. met.OwnList.SelectMany(static team => team.MemberList).Select(static member => member.Monster)], experience(start), won);
            player.learn(won ? Math.Max(1, Terms.effort(player, start) / Player.energyUnit) : 1);
            settle(player, start, battle, clearMs, spoils);
        }
        return spoils.told(won, clearMs);
    }
}
