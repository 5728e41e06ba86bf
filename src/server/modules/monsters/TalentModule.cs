using dbc;
using pb_monster;
using server.game;
using server.modules.chat;
using static pb_monster.S_TALENT_LEARN.Types.ERROR_CODE;

namespace server.modules.monsters;

/// <summary>What monsters learn besides their skills, in trees that open row by row.</summary>
sealed class TalentModule : IServerModule
{
    public void register(Router router)
    {
        router.on<C_TALENT_LEARN>(learn);
        router.on<C_TALENT_EVOLVE>(raiseStar);
        router.on<C_TALENT_FORGET>(forget);
    }

    static void setLevels(Player player, RawMonster.Builder monster, Dictionary<int, int> levels) =>
        player.all<RawMonster>().put(monster.Id, monster.ClearTalentLevel()
            .AddRangeTalentLevel(levels.Select(static t => RawMonster.Types.TalentLevelEntry.CreateBuilder().SetKey(t.Key).SetValue(t.Value).Build())).Build());

    /// <summary>The request names a talent once for each level.</summary>
    static S_TALENT_LEARN learn(Player player, C_TALENT_LEARN request)
    {
        var monster = player.all<RawMonster>().find(request.MonsterId) ?? throw new Refused(NO_MONSTER);
        var levels = monster.TalentLevelList.ToDictionary(static t => t.Key, static t => t.Value);
        int points = monster.SoulLevel + monster.TalentStar * DBC.talentConstants.talentPointPerStar - levels.Values.Sum();
        if (request.TalentIdCount > points) throw new Refused(NOT_ENOUGH_POINT);
        foreach (int id in request.TalentIdList)
        {
            if (!DBC.talents.TryGetValue(id, out var talent) || !DBC.monsters[monster.Base.Template].tags.Contains(talent.tag)) throw new Refused(INVALID_ID);
            if (levels.GetValueOrDefault(id) >= talent.maxLevel) throw new Refused(LEVEL_LIMIT);
            if (levels.Where(t => DBC.talents[t.Key].tag == talent.tag).Sum(static t => t.Value) < DBC.talentConstants.talentPointPerStar * (talent.line - 1))
                throw new Refused(LINE_NOT_ACTIVATED);
            if (talent.requireTalent > 0 && levels.GetValueOrDefault(talent.requireTalent) < DBC.talents[talent.requireTalent].maxLevel)
                throw new Refused(REQUIREMENT_LIMIT);
            levels[id] = levels.GetValueOrDefault(id) + 1;
        }
        setLevels(player, monster.ToBuilder(), levels);
        return S_TALENT_LEARN.DefaultInstance;
    }

    static S_TALENT_EVOLVE raiseStar(Player player, C_TALENT_EVOLVE request)
    {
        var monster = player.all<RawMonster>().find(request.MonsterId) ?? throw new Refused(S_TALENT_EVOLVE.Types.ERROR_CODE.NO_MONSTER);
        if (monster.TalentStar >= MonsterHelper.topStar) throw new Refused(S_TALENT_EVOLVE.Types.ERROR_CODE.ALREADY_MAX_TALENT_STAR);
        if (request.TargetStar <= monster.TalentStar || request.TargetStar > monster.Star) throw new Refused(S_TALENT_EVOLVE.Types.ERROR_CODE.INVALID_TARGET_STAR);
        var steps = Enumerable.Range(monster.TalentStar + 1, request.TargetStar - monster.TalentStar)
            .Select(star => DBC.talentEvolves[DBC.monsters[monster.Base.Template].school][star]).ToList();
        IEnumerable<EssenceEntity> price = steps.SelectMany(static step => step.materials);
        // One common core stands in for all essences that have an alternative, but only on the way to the last star.
        if (request.UseAlternativeMaterial && request.TargetStar == MonsterHelper.topStar)
            price = price.Where(static part => !DBC.essenceAlternatives.ContainsKey(part.id)).Append(new() { id = DBC.clientConstants.commonCoreId, count = 1 });
        if (!player.payEssences(price)) throw new Refused(S_TALENT_EVOLVE.Types.ERROR_CODE.NOT_ENOUGH_MATERIAL);
        if (!player.pay(gold: steps.Sum(static step => step.costGold))) throw new Refused(S_TALENT_EVOLVE.Types.ERROR_CODE.NOT_ENOUGH_GOLD);
        player.all<RawMonster>().put(monster.Id, monster.ToBuilder().SetTalentStar(request.TargetStar).Build());
        GreatNews.learned(player, monster.Base, request.TargetStar);
        return S_TALENT_EVOLVE.CreateBuilder().SetMonsterId(monster.Id).SetStarBefore(monster.TalentStar).SetStarAfter(request.TargetStar).Build();
    }

    static S_TALENT_FORGET forget(Player player, C_TALENT_FORGET request)
    {
        var monster = player.all<RawMonster>().find(request.MonsterId) ?? throw new Refused(S_TALENT_FORGET.Types.ERROR_CODE.NO_MONSTER);
        if (monster.TalentLevelCount == 0) throw new Refused(S_TALENT_FORGET.Types.ERROR_CODE.NO_TALENT);
        int price = DBC.talentForgets.Length == 0 ? 0 : DBC.talentForgets[Math.Min(monster.TalentForgetTimes, DBC.talentForgets.Length - 1)].costDiamond;
        if (!player.pay(diamond: price)) throw new Refused(S_TALENT_FORGET.Types.ERROR_CODE.NOT_ENOUGH_DIAMOND);
        setLevels(player, monster.ToBuilder().SetTalentForgetTimes(monster.TalentForgetTimes + 1), []);
        return S_TALENT_FORGET.CreateBuilder().SetMonsterId(monster.Id).Build();
    }
}
