using commdef;
using dbc;
using pb_battle;
using pb_common;
using pb_monster;
using protocol;
using server.battle;
using server.game;
using server.modules.monsters;
using Fault = pb_scenario.S_CONTINUOUS_START.Types.ERROR_CODE;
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

    /// <summary>The messages with which this kind begins and ends a battle, still empty.</summary>
    protected abstract Message entering { get; }
    protected abstract Message ending { get; }

    public abstract void register(Router router);
    public abstract IEnumerable<Message> initial(Player player);
    public virtual void tick(Player player) { }

    /// <summary>Refuses a place that is not there or not open to the player.</summary>
    protected abstract void check(Player player, Start start);
    protected abstract IEnumerable<IEnumerable<Enemy>> waves(Player player, Start start);

    /// <summary>True if the player had never won here.</summary>
    protected abstract bool remember(Player player, Start start, int clearMs);
    protected abstract void reward(Spoils spoils, Start start, bool isFirst);

    /// <summary>For the whole team.</summary>
    protected virtual int experience(Start start) => 0;

    /// <summary>The same fields in another message.</summary>
    protected static T like<T>(T empty, Message message) where T : Message => (T)empty.CreateBuilderForType().MergeFrom(message.ToByteArray()).Build();

    protected T begin<T>(Player player, Start start, T answer) where T : Message
    {
        if (player.all<S_BATTLE_START>().count > 0) throw new Refused(Fault.ALREADY_IN_BATTLE);
        check(player, start);
        Formation.check(player, start.MonsterList, teamSize, Fault.WRONG_FORMATION);
        int cost = energyCost(player, start);
        if (player.user.Decienergy < cost) throw new Refused(Fault.NOT_ENOUGH_ENERGY);
        player.user = player.user.ToBuilder().SetDecienergy(player.user.Decienergy - cost).Build();
        if (Formation.aid(player, start.MonsterList) is { } aid) AidModule.use(player, aid);

        player.set(start);
        var begun = S_BATTLE_START.CreateBuilder().SetBattleId(random.Next(1, int.MaxValue)).Build();
        player.all<S_BATTLE_START>().put((int)kind, begun);
        var fight = resume(player, begun.BattleId);
        player.thenTell(enter(player));
        player.thenTell(begun);
        fight.goOn([]);
        return answer;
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
        return new(player, this, id, Muster.own(Formation.members(player, start.MonsterList)), Muster.enemies(waves(player, start)));
    }

    /// <summary>Names the figures that the client has to load.</summary>
    public Message enter(Player player)
    {
        var start = player.get<Start>();
        return like(entering, pb_religeon.S_ENTER_BATTLE.CreateBuilder().SetId(start.Id).SetFloor(start.Floor)
            .AddRangeMonsterTemplate(Formation.members(player, start.MonsterList).Select(static m => m.monster.Base.Template).Distinct()).Build());
    }

    /// <summary>Gives what was won, together with the end of the battle: neither can happen without the other.</summary>
    public void finish(Player player, Fight fight, bool won)
    {
        var start = player.get<Start>();
        int clearMs = (int)Math.Clamp(Now.milliseconds - fight.began, 1, int.MaxValue);
        var spoils = new Spoils(player, random);
        spoils.teach(Formation.members(player, start.MonsterList), experience(start), won);
        player.learn(won ? Math.Max(1, energyCost(player, start) / Player.energyUnit) : 1);
        if (won) reward(spoils, start, isFirst: remember(player, start, clearMs));
        fight.end();
        player.thenTell(S_BATTLE_END.CreateBuilder().SetBattleId(fight.id).Build());
        player.thenTell(like(ending, spoils.told(won, clearMs)));
    }
}
