using module.support;
using pb_walkthr;
using runtime.common;

namespace runtime.walkthrough;

/// <summary>A stage that a player has cleared. What its monsters wear comes when somebody wants to see it.</summary>
public abstract class WalkthroughRecord(WALKTHROUGH_TYPE type, long id, long userId, string username, int level, long replayId, long clearUTC)
{
    public long id = id;
    /// <summary>Who has cleared it.</summary>
    public long userId = userId;
    public string username = username;
    public int level = level;
    /// <summary>0 if there is nothing to watch.</summary>
    public long replayId = Replays.available(replayId, clearUTC);
    public long clearUTC = clearUTC;
    /// <summary>What the list that it came in is ranked by.</summary>
    public WALKTHROUGH_TYPE type = type;
    protected bool detailed;

    /// <summary>The monster to be shown once the details are there; team 0 for none.</summary>
    int queryingTeam, queryingPosition;

    protected abstract Dictionary<int, monster.Monster>? getMonsters(int team);
    protected abstract void buildTeam();

    public void applyDetail(SummaryDetail detail)
    {
        detailed = true;
        update(getMonsters(1), detail.MonsterList1List);
        update(getMonsters(2), detail.MonsterList2List);
        // The player's own techs are known better.
        if (userId != Runtime.user.id) Runtime.tech.add(userId, detail.ArenatechList, detail.GuildtechList);
        buildTeam();
        if (queryingTeam > 0) showMonster(queryingTeam, queryingPosition);
        queryingTeam = queryingPosition = 0;
    }

    static void update(Dictionary<int, monster.Monster>? monsters, IReadOnlyList<Monster> details) => Received.read(details, detail =>
    {
        var monster = monsters?.GetValueOrDefault(detail.Position);
        monster?.updateWalkthr(detail);
        return monster;
    });

    /// <param name="team">1, or 2 for the second one of a raid.</param>
    /// <param name="position">From 1.</param>
    public void showMonster(int team, int position)
    {
        if (getMonsters(team)?.GetValueOrDefault(position) is not { } monster) return;
        if (detailed) sys.dispatch(PrepareEvent.CHECK_USER_MONSTER, monster);
        else
        {
            (queryingTeam, queryingPosition) = (team, position);
            sys.dispatch(WalkthroughEvent.QUERY_DETAIL, id);
        }
    }

    /// <summary>The monsters by position, as far as the team has a place for them.</summary>
    protected Dictionary<int, monster.Monster> read(IReadOnlyList<MonsterSimple> monsters, TeamBuilder team) =>
        Received.place(monsters, team.members.Length, static monster => monster.Position, monster => new monster.Monster(monster) { userId = userId })
            .Index().Where(static place => place.Item != null).ToDictionary(static place => place.Index + 1, static place => place.Item!);

    protected static void build(TeamBuilder team, Dictionary<int, monster.Monster> monsters, int leaderIndex)
    {
        foreach (var (position, monster) in monsters) team.addMember(monster, position - 1);
        team.setManualLeader(leaderIndex);
        team.update();
    }
}
