using commdef;
using pb_common;
using pb_kept;
using pb_monster;
using protocol;
using server.modules.monsters;

namespace tests.server;

/// <summary>What he takes, whom he summons and who becomes strong.</summary>
sealed partial class Wanderer
{
    const int companions = 6, beds = 90, safeGold = 20000;

    IEnumerable<RawMonster> monsters => player.all<RawMonster>().Select(static record => record.Value);
    static dbc.MonsterTemplate rowOf(RawMonster monster) => DBC.monsters[monster.Base.Template];
    static bool isMote(RawMonster monster) => rowOf(monster).familyId == DBC.monsterConstants.rainbowmonFamily;
    static bool isGrown(RawMonster monster) => monster.Level >= DBC.monsterStars[monster.Star].maxLevel;
    static double worth(RawMonster monster) => rowOf(monster).defaultStar + DBC.monsterLevelStats[monster.Star][monster.Level].attackRate / 500.0;
    List<RawMonster> best(int count, SCHOOL school = SCHOOL.SCH_ALONE) =>
        [.. monsters.Where(monster => !isMote(monster) && (school == SCHOOL.SCH_ALONE || rowOf(monster).school == school)).OrderByDescending(worth)
            .ThenBy(static monster => monster.Id).DistinctBy(static monster => monster.Base.Template).Take(count)];

    /// <summary>Few are born to light or dark, and there are places that nobody else may enter.</summary>
    List<RawMonster> rare => [.. new[] { SCHOOL.SCH_LIGHT, SCHOOL.SCH_DARK }.SelectMany(school => best(DBC.attrgeonConstants.battleMonsterMax, school))
        .ExceptBy(best(companions).Select(static monster => monster.Id), static monster => monster.Id)];

    void take()
    {
        foreach (int id in player.all<pb_mail.MailData>().Select(static mail => mail.Key).ToList()) send(pb_mail.C_RECEIVE.CreateBuilder().SetMailId(id).Build());
        foreach (int id in DBC.welfares.Keys) send(pb_welfare.C_GET.CreateBuilder().SetId(id).Build());
        foreach (int id in DBC.missions.Keys) send(pb_quest.C_MISSION_GET_QUEST_REWARD.CreateBuilder().SetId(id).Build());
        for (int group = 1; group < 5; group++) send(pb_quest.C_MISSION_GET_GROUP_REWARD.CreateBuilder().SetId(group).Build());
        foreach (int id in DBC.challenges.Keys) send(pb_quest.C_CHALLENGE_CLAIM.CreateBuilder().SetId(id).SetBattlepassClaim(false).Build());
        foreach (int id in DBC.weeklyQuests.Keys) send(pb_quest.C_WEEKLY_GET_REWARD.CreateBuilder().SetQuestId(id).Build());
        send(pb_quest.C_WEEKLY_GET_POINT_REWARD.DefaultInstance);
        foreach (int box in player.all<Picking>().Select(static box => box.Key).ToList()) send(pb_loot.C_PICK.CreateBuilder().SetPickId(box).SetItemId(1).Build());
        if (visits > 1) shop();
    }

    /// <summary>Plain Scrolls and a Bright one for glory, then energy and Bright Scrolls for gems.</summary>
    void shop()
    {
        const int plain = 5, bright = 2, energy = 1, brightForGems = 5;
        for (int i = 0; i < 20 && player.user.Glory >= 60; i++)
            send(pb_shop.C_ARENASHOP_BUY.CreateBuilder().SetId(player.user.Glory >= 300 && i == 0 ? bright : plain).Build());
        for (int i = 0; i < 3 && player.user.Diamond > 400; i++) send(pb_shop.C_DIAMONDSHOP_BUY.CreateBuilder().SetId(energy).Build());
        for (int i = 0; i < 5 && player.user.Diamond > 600; i++) send(pb_shop.C_DIAMONDSHOP_BUY.CreateBuilder().SetId(brightForGems).Build());
    }

    void summon()
    {
        foreach (int scroll in DBC.scrolls.Keys)
            while (player.scrolls(scroll) > 0 && player.all<RawMonster>().count < beds + 9)
            {
                int before = player.all<RawMonster>().count;
                var summon = pb_summon.C_SUMMON.CreateBuilder().SetScrollId(scroll);
                if (DBC.scrolls[scroll].canChooseSchool) summon.SetSchool(SCHOOL.SCH_WATER);
                send(summon.Build());
                if (player.all<RawMonster>().count == before) break;
            }
    }

    /// <summary>Who may be eaten, the least worth first.</summary>
    List<RawMonster> food(int star)
    {
        // For the first one with six stars he gives those who stand behind his four.
        var kept = best(star < 5 ? companions : DBC.scenarioConstants.battleMonsterMax).Concat(rare).Select(static monster => monster.Id).ToHashSet();
        return [.. monsters.Where(monster => monster.Star == star && rowOf(monster).defaultStar <= 4 && !kept.Contains(monster.Id)
                && monster.RuneCount + monster.RelicCount == 0 && Duties.of(player, monster) == MATERIAL_ERROR.ME_NONE)
            .OrderBy(static monster => isMote(monster) ? 0 : 1).ThenBy(static monster => monster.Level)];
    }

    bool evolve(RawMonster monster)
    {
        int star = monster.Star, cards = Math.Min(star, player.cards(star));
        var eaten = food(star).Where(other => other.Id != monster.Id).Take(star - cards).ToList();
        if (!isGrown(monster) || star >= MonsterHelper.topStar || eaten.Count + cards < star) return false;
        send(C_EVOLVE.CreateBuilder().SetMonsterId(monster.Id)
            .AddRangeMonster(eaten.Select(other => EvolveMonster.CreateBuilder().SetTargetStar(star).SetTargetMonsterId(other.Id).Build()))
            .AddRangeMonster(Enumerable.Range(0, cards).Select(_ => EvolveMonster.CreateBuilder().SetTargetStar(star).SetTargetEvolvemon(star).Build())).Build());
        return player.all<RawMonster>().find(monster.Id)!.Star > star;
    }

    void grow()
    {
        // Motes and bottles for the best, as long as they can learn.
        foreach (var monster in best(companions).Concat(rare))
        {
            var motes = monsters.Where(static other => isMote(other) && other.Star <= 3).Take(10).Select(static other => other.Id).ToList();
            if (isGrown(monster) || motes.Count == 0 && player.user.Bottle.Count == 0) continue;
            send(C_POWERUP.CreateBuilder().SetMonsterId(monster.Id).AddRangeMaterialMonsterId(motes).SetUseExpbottleCount(Math.Min(3, player.user.Bottle.Count)).Build());
        }
        if (player.user.DevilmonCount > 0) send(C_POWERUP.CreateBuilder().SetMonsterId(best(1)[0].Id).SetUseDevilmonCount(player.user.DevilmonCount).Build());
        foreach (var monster in best(companions)) while (evolve(player.all<RawMonster>().find(monster.Id)!)) { }
        int wanted = best(companions).Min(static monster => monster.Star);
        foreach (var monster in rare.Where(monster => monster.Star < wanted - 1)) evolve(monster);
        // The others become food for the next star.
        for (int star = 2; star < wanted; star++)
            while (food(star).FindLast(static monster => isGrown(monster) && !isMote(monster)) is { } grown && evolve(grown)) { }
        // Cards need no bed.
        for (int star = 2; star <= 3 && player.all<RawMonster>().count > beds - 20; star++)
        {
            var many = food(star).Where(static monster => !isMote(monster)).Take(10).ToList();
            if (many.Count < 10 || player.user.Gold < safeGold + many.Count * DBC.monsterConstants.makeEvolvemonCostGold) continue;
            send(C_MAKE_EVOLVEMON.CreateBuilder().SetStar(star)
                .AddRangeMonster(many.Select(monster => EvolveMonster.CreateBuilder().SetTargetStar(star).SetTargetMonsterId(monster.Id).Build())).Build());
        }
        dress();
    }

    static double worth(RuneData rune) => 3 * rune.Star + 2 * rune.OriginalAttrCount + 0.7 * rune.Level
        + (rune.MainAttr is RUNE_ATTR.RA_ATTACK_RATE100 or RUNE_ATTR.RA_HP_RATE100 or RUNE_ATTR.RA_SPEED_VALUE or RUNE_ATTR.RA_CRIT_DAMAGE_RATE100 ? 4 : 0);

    /// <summary>The best runes for the best monsters, without a thought for sets.</summary>
    void dress()
    {
        var free = player.all<Rune>().Select(static rune => rune.Value).OrderByDescending(static rune => worth(rune.Data)).ToList();
        List<RawMonster> wearers = [.. best(companions), .. rare];
        foreach (var monster in wearers)
        {
            var wanted = Enumerable.Range(1, 6).Select(slot => free.Find(rune => (int)rune.Data.Position == slot)).OfType<Rune>().ToList();
            free.RemoveAll(wanted.Contains);
            if (wanted.Any(rune => !monster.RuneList.Contains(rune.Id)) && player.user.Gold > safeGold + wanted.Count * 5000)
                send(pb_rune.C_BATCH_OPERATE.CreateBuilder().SetMonsterId(monster.Id).AddRangeDestRunes(wanted.Select(static rune => rune.Id)).Build());
        }
        // Who wears something could not be eaten.
        var worn = wearers.Select(static monster => monster.Id).ToHashSet();
        foreach (var monster in monsters.Where(monster => monster.RuneCount > 0 && !worn.Contains(monster.Id)).ToList())
            send(pb_rune.C_BATCH_OPERATE.CreateBuilder().SetMonsterId(monster.Id).Build());
        foreach (int goal in new[] { 6, 9, 12, 13, 14, 15 })
            foreach (var rune in best(companions).SelectMany(static monster => monster.RuneList).Select(player.all<Rune>().find).OfType<Rune>().ToList())
                if (rune.Data.Level < goal && (rune.Data.Star > 3 || goal < 12) && RuneHelper.getPowerupPrice(rune.Data.Level, goal).most + safeGold < player.user.Gold)
                    send(pb_rune.C_POWERUP_QUICK.CreateBuilder().SetRuneId(rune.Id).SetLevel(goal).Build());
        int[] spare = [.. free.Skip(120).Select(static rune => rune.Id)];
        if (spare.Length > 0) send(pb_rune.C_BATCH_SELL.CreateBuilder().AddRangeRuneId(spare).Build());
    }
}
