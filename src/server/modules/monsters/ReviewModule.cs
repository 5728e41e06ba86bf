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
        var opinions = players.everybody().Select(other => other.all<MonsterInfo>().find(request.MonsterId)).OfType<MonsterInfo>().SelectMany(static info => info.AreaList).ToLookup(static area => area.AreaId);
        var own = player.all<MonsterInfo>().find(request.MonsterId)?.AreaList ?? [];
        var page = MonsterInfo.CreateBuilder().SetId(request.MonsterId);
        foreach (int area in DBC.reviewAreas.Keys)
        {
            int count = opinions[area].Count(), average = count == 0 ? 0 : opinions[area].Sum(static a => a.MyScore) * scale / count;
            page.AddArea(AreaInfo.CreateBuilder().SetAreaId(area).SetCountTotal(count).SetAvgScoreTotal(average).SetCountRecent(count).SetAvgScoreRecent(average)
                .SetMyScore(own.FirstOrDefault(a => a.AreaId == area)?.MyScore ?? 0));
        }
        return S_GET.CreateBuilder().SetMonster(page).Build();
    }

    /// <summary>Averages travel in tenths of a star.</summary>
    const int scale = 10;

    static S_SCORE score(Player player, C_SCORE request)
    {
        var rules = DBC.reviewConstants;
        if (!DBC.monsters.ContainsKey(request.MonsterId)) throw new Refused(S_SCORE.Types.ERROR_CODE.INVALID_MONSTER_TEMPLATE);
        if (!DBC.reviewAreas.ContainsKey(request.AreaId)) throw new Refused(S_SCORE.Types.ERROR_CODE.INVALID_AREA_ID);
        if (request.Score < 1 || request.Score > rules.submitScoreMax) throw new Refused(S_SCORE.Types.ERROR_CODE.INVALID_SCORE);
        if (player.user.Level < rules.submitPlayerLevel && !player.all<RawMonster>().Any(m => m.Value.Base.Template == request.MonsterId && m.Value.Level >= rules.submitMonsterLevel))
            throw new Refused(S_SCORE.Types.ERROR_CODE.PLAYER_OR_MONSTER_LEVEL_LIMIT);
        var known = player.all<MonsterInfo>().find(request.MonsterId) ?? MonsterInfo.CreateBuilder().SetId(request.MonsterId).Build();
        var opinion = AreaInfo.CreateBuilder().SetAreaId(request.AreaId).SetMyScore(request.Score).Build();
        player.all<MonsterInfo>().put(request.MonsterId, known.ToBuilder().ClearArea().AddRangeArea(known.AreaList.Where(area => area.AreaId != request.AreaId)).AddArea(opinion).Build());
        return S_SCORE.DefaultInstance;
    }
}
