using commdef;
using dbc;
using pb_common;
using pb_monster;
using pb_scenario;
using server.game;
using server.modules.gear;
using server.modules.monsters;
using Monster = pb_common.Monster;

namespace server.modules.battles;

/// <summary>What a battle of the campaign brings.</summary>
sealed class Spoils(Random random)
{
    const int goldForLevel = 40, runeChance = 40, runesInBox = 3, lossShare = 10, hundred = 100;

    public S_SINGLE_RESULT share(Player player, ScenarioFloor floor, List<(int position, Monster monster)> team, bool won, bool isFirst, int clearMs)
    {
        var (chapter, enemies) = (DBC.scenarios[floor.chapterId], DBC.scenarioEnemies[floor.enemyId]);
        var answer = S_SINGLE_RESULT.CreateBuilder();
        var bottle = player.user.Bottle;
        int exp = chapter.lootExp[(int)floor.difficulty] * (hundred + player.bonus(USERBUFF_TYPE.UBT_DOUBLE_EXP)) / hundred / (won ? 1 : lossShare);
        int bottled = 0;
        foreach (var (_, monster) in team)
        {
            int part = exp / team.Count;
            var told = ResultMonster.CreateBuilder().SetIsAid(monster.Id == 0).SetTemplateId(monster.Base.Template).SetStar(monster.Star).SetLevel(monster.Level).SetTalentStar(monster.TalentStar).SetExpBefore(monster.Exp);
            if (player.all<RawMonster>().find(monster.Id) is { } own)
            {
                if (own.Level == MonsterRules.maxLevel(own)) bottled += part * DBC.constants.expBottleBaseCollectPct / hundred;
                else told.SetExpGain(part);
                player.all<RawMonster>().put(own.Id, MonsterRules.feed(own, part));
            }
            answer.AddBeforeMonster(told);
        }
        player.fillBottle(bottled);
        player.learn(won ? DBC.scenarioConstants.getCost(floor.difficulty) : 1);

        int gold = won ? goldForLevel * enemies.creeps[0].level : 0;
        player.gain(gold: gold);
        var result = BattleResult.CreateBuilder().SetResult(won ? BATTLE_RESULT.BR_WIN : BATTLE_RESULT.BR_LOSE).SetClearMs(clearMs)
            .SetLootBase(LootBase.CreateBuilder().SetGold(gold).SetDiamond(0).SetEnergy(0).SetBottleExp(bottled));
        if (won) result.AddRangeLoot(finds(player, floor, chapter, enemies, isFirst));
        return answer.SetResult(result).SetBeforeBottle(bottle).Build();
    }

    IEnumerable<BattleLoot> finds(Player player, ScenarioFloor floor, ScenarioTemplate chapter, ScenarioEnemy enemies, bool isFirst)
    {
        if (isFirst && DBC.scenarioRewards.GetValueOrDefault(floor.id) is { } reward && give(player, reward) is { } gift) yield return gift;
        var rune = DBC.scenarioRunes[floor.difficulty];
        RuneData make() => RuneRules.create(random, chapter.lootRune, random.Next(rune.minStar, rune.maxStar + 1), (RUNE_QUALITY)random.Next((int)rune.quality + 1));
        // Bosses leave a box to choose from.
        if (enemies.boss.template != 0)
        {
            var box = Picking.CreateBuilder().SetId(player.newId()).SetFrom(LOOT_FROM.LF_BATTLE)
                .AddRangeLootRune(Enumerable.Range(1, runesInBox).Select(i => LootRune.CreateBuilder().SetId(i).SetData(make()).Build())).Build();
            player.all<Picking>().put(box.Id, box);
            yield return BattleLoot.CreateBuilder().SetPickId(box.Id).Build();
        }
        else if (random.Next(hundred) < runeChance) yield return BattleLoot.CreateBuilder().SetRuneId(player.obtain(make()).Id).Build();
    }

    /// <summary>For the first win on a floor.</summary>
    BattleLoot? give(Player player, ScenarioReward reward)
    {
        switch (reward.type)
        {
            case SCENARIO_FIRST_DROP.SFD_SCROLL:
                player.obtainScrolls(reward.param, reward.count);
                return BattleLoot.CreateBuilder().SetScroll(ScrollInfo.CreateBuilder().SetId(reward.param).SetCount(reward.count)).Build();
            case SCENARIO_FIRST_DROP.SFD_RAINBOWMON:
                int template = DBC.monsterConstants.rainbowmonId;
                for (int i = 0; i < reward.count; i++) player.obtain(MonsterRecords.body(template), reward.param);
                return BattleLoot.CreateBuilder().SetRainbowmon(LootRainbowmon.CreateBuilder().SetTemplate(template).SetStar(reward.param).SetLevel(1).SetCount(reward.count)).Build();
            case SCENARIO_FIRST_DROP.SFD_FIXED_RUNE when DBC.fixedRunes.GetValueOrDefault(reward.param) is { } row:
                return BattleLoot.CreateBuilder().SetRuneId(player.obtain(RuneRules.create(random, row.type, row.star, row.quality, (RUNE_SLOT)row.slot, row.mainAttr)).Id).Build();
            default:
                return null;
        }
    }
}
