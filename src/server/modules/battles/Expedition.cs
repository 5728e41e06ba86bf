using commdef;
using pb_common;
using pb_continuous;
using pb_kept;
using protocol;
using server.battle;
using server.game;
using server.modules.events;
using server.modules.quests;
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

    /// <summary>By how many percent less is found there, because the player wanted it so.</summary>
    protected virtual int lostLuck(Start start) => 0;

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

    /// <summary>Adds what only this kind tells of a battle.</summary>
    protected virtual ContinuousResult complete(ContinuousResult result, Battle battle) => result;

    /// <summary>What a fight was worth, whoever has won it; 0 where only winning counts.</summary>
    public virtual int score(Battle battle) => 0;

    /// <summary>Hears of each battle that counts, when all that it changes is done.</summary>
    public event Action<Player, Fight, ContinuousResult>? concluded;

    /// <summary>A battle as anybody could ask for it, but for the team.</summary>
    public virtual Start start(int place, int floor) => Start.CreateBuilder().SetId(place).SetFloor(floor).Build();

    /// <summary>The end of battles in a row; null where there are none.</summary>
    public virtual Message? endingSeries => null;

    /// <summary>What every victory there brings. Strong enemies drop a part of it before the eyes of the player.</summary>
    protected virtual int gold(Start start) => 0;

    public override Rules rules(Encounter met) => new() { gold = gold(met.Start) };
    public override IReadOnlyList<Round> rounds(Encounter met) => Muster.rounds(Muster.team(met.GetOwn(0), scene), waves(met));

    protected T begin<T>(Player player, Start start, T answer) where T : Message
    {
        // Only the story goes on without the team that is out.
        if (endingSeries != null && kind != BATTLE_TYPE.BTL_SCENARIO && Series.isHidden(player))
            throw new Refused(pb_dungeon.S_SINGLE_START.Types.ErrorCode.ALREADY_IN_BACKGROUND);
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
    protected T beginSeries<T>(Player player, Start start, ContinuousInfo.Builder place, int count, bool isBackground, T answer) where T : Message
    {
        if (Series.isRunning(player)) throw new Refused(Fault.ALREADY_IN_BATTLE);
        if (count < 1 || count > MultiBattles.count(rowLevel(player, start.Id))) throw new Refused(Fault.CONTINUOUS_COUNT_LIMIT);
        Series.begin(player, start, place.SetMaxCount(count).SetIsBackground(isBackground));
        if (isBackground) goOnUnseen(player, start);
        else begin(player, start);
        return answer;
    }

    /// <summary>The next battle of a row. The client is still on the field.</summary>
    public void goOn(Player player, Start start)
    {
        prepare(player, start);
        set(player, meet(start, teams(player, start), isInSeries: true)).begin();
    }

    /// <summary>The fighter that is this monster of the player's; 0 if it does not stand there.</summary>
    protected static int find(Battle battle, int? monster) =>
        monster > 0 ? battle.standing.FirstOrDefault(fighter => !fighter.isAway && fighter.monsterId == monster)?.id ?? 0 : 0;

    /// <summary>The same behind the screen.</summary>
    public void goOnUnseen(Player player, Start start)
    {
        pay(player, start);
        Series.hide(player, meet(start, teams(player, start), isInSeries: true));
    }

    /// <summary>Its time is over, so it is decided.</summary>
    public void finishUnseen(Player player, Encounter met)
    {
        var fight = new Fight(this, met);
        fight.playOut(player);
        Series.add(player, this, conclude(player, fight, fight.battle.turnCount * Fight.msForTurn));
    }

    /// <summary>One that went on behind the screen begins once more on it.</summary>
    public void bringBack(Player player, Encounter met) => show(player, met.ToBuilder().SetBeganMs(Now.milliseconds).Build());

    /// <summary>How many waves come one after the other.</summary>
    public int waveCount(Encounter met) => waves(met).Count();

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
        player.change(user => user.SetDecienergy(user.Decienergy - cost).SetLuckycharm(user.Luckycharm - (start.UseLuckycharm ? 1 : 0)));
        Fair.gain(player, cost / Player.energyUnit);
        Formation.useAid(player, start.LineupList);
        charge(player, start);
    }

    protected override Message conclude(Player player, Fight fight) => ending(fight.met.Start, conclude(player, fight, fight.clearMs));

    public override void finish(Fight fight)
    {
        if (!fight.met.IsInSeries)
        {
            base.finish(fight);
            return;
        }
        var player = fight.players[0];
        var result = conclude(player, fight, fight.clearMs);
        fight.end();
        Series.add(player, this, result);
    }

    ContinuousResult conclude(Player player, Fight fight, int clearMs)
    {
        var (met, battle, start) = (fight.met, fight.battle, fight.met.Start);
        var spoils = new Spoils(player, random, Math.Max(0, Terms.luck(player, start, battle.own, schoolOf(start), kind) - lostLuck(start)), start.UseLuckycharm);
        bool won = battle.winner == 1, counts = !isTest(player, start);
        if (counts)
        {
            spoils.teach([.. met.OwnList.SelectMany(static team => team.MemberList).Select(static member => member.Monster)], experience(start), won);
            player.learn(won ? Math.Max(1, Terms.effort(player, start) / Player.energyUnit) : 1);
            if (won) Feats.battleWon(player, kind);
            settle(player, start, battle, clearMs, spoils);
            // In a rift a defeat brings something too.
            if (won || spoils.hasLoot) CardModule.countBattle(player, schoolOf(start), kind);
        }
        var result = complete(spoils.told(won, clearMs), battle);
        if (counts) concluded?.Invoke(player, fight, result);
        return result;
    }
}
