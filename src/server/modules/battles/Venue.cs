using commdef;
using dbc;
using pb_battle;
using pb_common;
using pb_continuous;
using pb_monster;
using protocol;
using server.battle;
using server.game;
using server.modules.monsters;
using Battle = server.battle.Battle;
using Fault = pb_scenario.S_CONTINUOUS_START.Types.ERROR_CODE;
using Monster = pb_common.Monster;
using Start = pb_religeon.C_SINGLE_START;

namespace server.modules.battles;

/// <summary>
/// A kind of place to fight in. The messages of all kinds are alike but for their names, so what happens from the start to the
/// result is written once, for a start that names place, floor and team. Each kind says who may enter, who waits there and
/// what is found.
/// </summary>
abstract class Venue(BATTLE_TYPE kind, Random random) : IServerModule
{
    public BATTLE_TYPE kind { get; } = kind;

    /// <summary>The most monsters that may go in.</summary>
    protected abstract int teamSize { get; }

    /// <param name="figures">Templates of monsters that the client has to load.</param>
    protected abstract Message entering(Start start, IEnumerable<int> figures);

    /// <summary>Tells the result as this kind does it.</summary>
    protected abstract Message ending(Start start, ContinuousResult result);

    /// <summary>The end of battles in a row; null where there are none.</summary>
    public virtual Message? endingRow => null;

    public abstract void register(Router router);
    public abstract IEnumerable<Message> initial(Player player);
    public virtual void welcome(Player player) { }
    public virtual void tick(Player player) { }

    /// <summary>Refuses a place that is not there or not open to the player.</summary>
    protected abstract void check(Player player, Start start);
    protected abstract IEnumerable<IEnumerable<Enemy>> waves(Player player, Start start);

    /// <summary>True if the player had never won here.</summary>
    protected abstract bool remember(Player player, Start start, int clearMs);
    protected abstract void reward(Spoils spoils, Start start, bool isFirst);

    protected virtual void checkTeam(Player player, Start start) => Formation.check(player, start.MonsterList, teamSize, Fault.WRONG_FORMATION);
    protected virtual List<(int position, Monster monster)> team(Player player, Start start) => Formation.members(player, start.MonsterList);

    /// <summary>Takes what a battle costs beside energy.</summary>
    protected virtual void charge(Player player) { }
    protected virtual bool takesEnergy => true;

    /// <summary>For the whole team.</summary>
    protected virtual int experience(Start start) => 0;

    /// <summary>The same fields in another message.</summary>
    public static T like<T>(T empty, Message message) where T : Message => (T)empty.CreateBuilderForType().MergeFrom(message.ToByteArray()).Build();

    protected T begin<T>(Player player, Start start, T answer) where T : Message
    {
        begin(player, start);
        return answer;
    }

    public void begin(Player player, Start start)
    {
        prepare(player, start);
        var fight = set(player, start);
        player.thenTell(enter(player));
        show(player, fight);
    }

    /// <param name="place">The same place, as the client knows it from then on.</param>
    protected T beginRow<T>(Player player, Start start, ContinuousInfo.Builder place, int count, bool isBackground, T answer) where T : Message
    {
        if (Row.isRunning(player)) throw new Refused(Fault.ALREADY_IN_BATTLE);
        if (count < 1 || count > DBC.constants.defaultMultibattleCount) throw new Refused(Fault.CONTINUOUS_COUNT_LIMIT);
        Row.begin(player, start, place.SetMaxCount(count).SetIsBackground(isBackground));
        if (isBackground) check(player, start, out _);
        else begin(player, start);
        return answer;
    }

    /// <summary>The next battle of a row. The client is still on the field.</summary>
    public void goOn(Player player, Start start)
    {
        prepare(player, start);
        show(player, set(player, start));
    }

    /// <summary>A battle of a row that nobody looks at. It is over at once.</summary>
    public ContinuousResult fightUnseen(Player player, Start start, int clearMs)
    {
        pay(player, start);
        var battle = new Battle(new(random.Next()), Muster.own(team(player, start)), Muster.enemies(waves(player, start)));
        battle.playOut();
        return conclude(player, start, battle.winner == 1, clearMs);
    }

    void prepare(Player player, Start start)
    {
        if (player.all<S_BATTLE_START>().count > 0) throw new Refused(Fault.ALREADY_IN_BATTLE);
        pay(player, start);
    }

    void check(Player player, Start start, out int cost)
    {
        check(player, start);
        checkTeam(player, start);
        cost = takesEnergy ? energyCost(player, start) : 0;
        if (player.user.Decienergy < cost) throw new Refused(Fault.NOT_ENOUGH_ENERGY);
    }

    void pay(Player player, Start start)
    {
        check(player, start, out int cost);
        player.user = player.user.ToBuilder().SetDecienergy(player.user.Decienergy - cost).Build();
        if (Formation.aid(player, start.MonsterList) is { } aid) AidModule.use(player, aid);
        charge(player);
    }

    /// <summary>What is stored here is all that it takes to come to this fight again.</summary>
    Fight set(Player player, Start start)
    {
        player.set(start);
        int id = random.Next(1, int.MaxValue);
        player.all<S_BATTLE_START>().put((int)kind, S_BATTLE_START.CreateBuilder().SetBattleId(id).Build());
        return resume(player, id);
    }

    static void show(Player player, Fight fight)
    {
        player.thenTell(S_BATTLE_START.CreateBuilder().SetBattleId(fight.id).Build());
        fight.goOn([]);
    }

    /// <summary>The average of what the player's own monsters cost, as the client shows it; in tenths.</summary>
    static int energyCost(Player player, Start start)
    {
        var own = start.MonsterList.Select(member => player.all<RawMonster>().find(member.MonsterId)).OfType<RawMonster>().ToList();
        return own.Sum(monster => DBC.energyCosts[DBC.monsters[monster.Base.Template].defaultStar].cost
            + (player.all<MonsterAI>().find(monster.Id) is { IsActive: true } ? DBC.monsterConstants.aiCostEnergy : 0)) * Player.energyUnit / Math.Max(1, own.Count);
    }

    /// <summary>Sets the fighters up as they were when the battle with this number began.</summary>
    public Fight resume(Player player, int id)
    {
        var start = player.get<Start>();
        return new(player, this, id, Muster.own(team(player, start)), Muster.enemies(waves(player, start)));
    }

    public Message enter(Player player)
    {
        var start = player.get<Start>();
        return entering(start, team(player, start).Select(static m => m.monster.Base.Template).Distinct());
    }

    /// <summary>Gives what was won, together with the end of the battle: neither can happen without the other.</summary>
    public void finish(Player player, Fight fight, bool won) => finish(player, fight, won, Row.isShown(player));

    public void finish(Player player, Fight fight, bool won, bool isInRow)
    {
        var start = player.get<Start>();
        var result = conclude(player, start, won, (int)Math.Clamp(Now.milliseconds - fight.began, 1, int.MaxValue));
        fight.end();
        player.thenTell(S_BATTLE_END.CreateBuilder().SetBattleId(fight.id).Build());
        if (isInRow) Row.add(player, this, result);
        else player.thenTell(ending(start, result));
    }

    ContinuousResult conclude(Player player, Start start, bool won, int clearMs)
    {
        var spoils = new Spoils(player, random);
        spoils.teach(team(player, start), experience(start), won);
        player.learn(won ? Math.Max(1, energyCost(player, start) / Player.energyUnit) : 1);
        if (won) reward(spoils, start, isFirst: remember(player, start, clearMs));
        return spoils.told(won, clearMs);
    }
}
