using dbc;
using pb_monster;
using pb_review;
using server.game;

namespace server.modules.monsters;

/// <summary>What the players of this server think of a monster.</summary>
sealed class ReviewModule(Players players) : IServerModule
{
    public void register(Router router)
    {
        router.on<C_GET>(show);
        router.on<C_SCORE>(score);
    }

    S_GET show(Player player, C_GET request)
    {
        if (!DBC.monsters.ContainsKey(request.MonsterId)) throw new Refused(S_GET.Types.ERROR_CODE.INVALID_MONSTER_TEMPLATE);
        var opinions = players.everybody().Select(other => other.all<MonsterInfo>().find(request.MonsterId)).OfType<MonsterInfo>()
            .SelectMany(static info => info.AreaList)
            .Select(static area => (area: area.AreaId, score: area.MyScore, isRecent: true)).Concat(residentsOn(request.MonsterId))
            .ToLookup(static opinion => opinion.area);
        var own = player.all<MonsterInfo>().find(request.MonsterId)?.AreaList ?? [];
        var page = MonsterInfo.CreateBuilder().SetId(request.MonsterId);
        foreach (int area in DBC.reviewAreas.Keys)
        {
            var (total, recent) = (average(opinions[area]), average(opinions[area].Where(static opinion => opinion.isRecent)));
            page.AddArea(AreaInfo.CreateBuilder().SetAreaId(area).SetCountTotal(total.count).SetAvgScoreTotal(total.score).SetCountRecent(recent.count)
                .SetAvgScoreRecent(recent.score)
                .SetMyScore(own.FirstOrDefault(a => a.AreaId == area)?.MyScore ?? 0));
        }
        return S_GET.CreateBuilder().SetMonster(page).Build();
    }

    static (int count, int score) average(IEnumerable<(int area, int score, bool isRecent)> opinions)
    {
        int[] scores = [.. opinions.Select(static opinion => opinion.score)];
        return (scores.Length, scores.Length == 0 ? 0 : scores.Sum() / scores.Length);
    }

    /// <summary>Residents know the monsters that they have, and always say the same. Those who have moved on said it some time ago.</summary>
    static IEnumerable<(int area, int score, bool isRecent)> residentsOn(int monster) =>
        from resident in DBC.residents.Values
        where resident.monsters.Contains(monster)
        from area in DBC.reviewAreas.Keys
        select (area, score: ReviewConstants.pointsForStar * Residents.chance("opinion", monster, resident, area).Next(leastStars, mostStars + 1), resident.daysAway == 0);

    const int leastStars = 2, mostStars = 5;

    static S_SCORE score(Player player, C_SCORE request)
    {
        var rules = DBC.reviewConstants;
        if (!DBC.monsters.ContainsKey(request.MonsterId)) throw new Refused(S_SCORE.Types.ERROR_CODE.INVALID_MONSTER_TEMPLATE);
        if (!DBC.reviewAreas.ContainsKey(request.AreaId)) throw new Refused(S_SCORE.Types.ERROR_CODE.INVALID_AREA_ID);
        if (request.Score < 1 || request.Score > rules.submitScoreMax) throw new Refused(S_SCORE.Types.ERROR_CODE.INVALID_SCORE);
        if (player.user.Level < rules.submitPlayerLevel
            && !player.all<RawMonster>().Any(m => m.Value.Base.Template == request.MonsterId && m.Value.Level >= rules.submitMonsterLevel))
            throw new Refused(S_SCORE.Types.ERROR_CODE.PLAYER_OR_MONSTER_LEVEL_LIMIT);
        var known = player.all<MonsterInfo>().find(request.MonsterId) ?? MonsterInfo.CreateBuilder().SetId(request.MonsterId).Build();
        var opinion = AreaInfo.CreateBuilder().SetAreaId(request.AreaId).SetMyScore(request.Score).Build();
        player.all<MonsterInfo>().put(request.MonsterId,
            known.ToBuilder().ClearArea().AddRangeArea(known.AreaList.Where(area => area.AreaId != request.AreaId)).AddArea(opinion).Build());
        return S_SCORE.DefaultInstance;
    }
}
