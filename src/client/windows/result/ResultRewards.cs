using commdef;
using pb_common;

/// <summary>What everybody gets: money, energy and experience, or the deeds that a mode counts instead.</summary>
public sealed class ResultRewards : ResultPart
{
    const float goldPerSecond = 50, longestCount = 2;

    [Part] Text goldLabel, energyLabel, diamondLabel;
    [Part] Box goldGroup, energyGroup, diamondGroup, normalLootGroup, riftLootGroup, raidLootGroup, gbossLootGroup;
    [Part] DataList monsterList;
    [Part] ResultInfoRift riftInfo;
    [Part] ResultInfoRaid raidInfo;
    [Part] ResultInfoGboss gbossInfo;

    readonly List<LootBase> _baseLoots = [];

    int totalGold, totalDiamond, totalEnergy, expOfBottle;
    /// <summary>Monsters whose experience still grows, one after the other.</summary>
    int expCurCompleteCount, expMaxCompleteCount;
    int goldTweenId;

    public void hide()
    {
        node.active = normalLootGroup.active = riftLootGroup.active = raidLootGroup.active = gbossLootGroup.active = false;
        expCurCompleteCount = expMaxCompleteCount = 0;
        monsterList.fill([]);
    }

    public void stop()
    {
        Tween.kill(goldTweenId);
        goldTweenId = 0;
    }

    /// <summary>Ends what still grows. False if nothing does.</summary>
    public bool hurry()
    {
        if (expCurCompleteCount < expMaxCompleteCount) monsterList.triggerAll(Trigger.Complete);
        else if (riftInfo.isTweening()) riftInfo.completeTween();
        else return false;
        return true;
    }

    public void playExperience() => monsterList.triggerAll(Trigger.Play);
    public void countExperience() => expCurCompleteCount++;

    public void show()
    {
        _baseLoots.Clear();
        _baseLoots.AddRange(battle.results?.Select(static result => result.lootBase) ?? []);
        switch (info.battleType)
        {
            case BATTLE_TYPE.BTL_SCENARIO or BATTLE_TYPE.BTL_DUNGEON or BATTLE_TYPE.BTL_TOWER or BATTLE_TYPE.BTL_TRAIN
                or BATTLE_TYPE.BTL_ATTRGEON or BATTLE_TYPE.BTL_RELIGEON or BATTLE_TYPE.BTL_FESTIVAL:
                show(normalLootGroup);
                showCurrencies();
                showMonsters();
                break;
            case BATTLE_TYPE.BTL_RIFT when battle.results is { Length: > 0 } runs:
                show(riftLootGroup);
                normalLootGroup.active = true;
                showCurrencies();
                if (runs is [var single]) single.number = 0;
                riftInfo.setResult(runs.Aggregate(static (best, next) => best.rank >= next.rank && best.score >= next.score ? best : next));
                break;
            // Whoever gives up at once has done nothing that could be counted.
            case BATTLE_TYPE.BTL_RAID when Runtime.recount?.overall is not { units.Count: > 0 }: window.showGround(); break;
            case BATTLE_TYPE.BTL_RAID:
                show(raidLootGroup);
                raidInfo.setResult();
                break;
            case BATTLE_TYPE.BTL_GUILDBOSS when battle.gbossResult is { } result:
                show(gbossLootGroup);
                gbossInfo.setResult(result);
                break;
        }
    }

    void show(Box block)
    {
        window.showGround();
        node.active = block.active = true;
    }

    void showCurrencies()
    {
        totalGold = sum(static loot => loot.Gold);
        totalDiamond = sum(static loot => loot.Diamond);
        totalEnergy = sum(static loot => loot.Energy);
        expOfBottle = sum(static loot => Math.Max(0, loot.BottleExp));
        energyLabel.text = strutil.grouped(totalEnergy);
        diamondLabel.text = strutil.grouped(totalDiamond);
        // What this one did not bring is not shown: some bring their gold in boxes, and others no gold at all.
        goldGroup.active = totalGold > 0;
        energyGroup.active = totalEnergy > 0;
        diamondGroup.active = totalDiamond > 0;
        showGold(0);
        if (totalGold >= 1) goldTweenId = Tween.run(0, totalGold, Math.Min(totalGold / goldPerSecond, longestCount), Ease.easeOutQuad, showGold);
    }

    int sum(Func<LootBase, int> part) => (int)Math.Min(int.MaxValue, _baseLoots.Sum(loot => (long)part(loot)));

    void showGold(float amount) => goldLabel.text = strutil.grouped((int)amount);

    void showMonsters()
    {
        if (battle.usingMonsters is not { } all) return;
        foreach (var bottle in all.Where(static monster => monster.isBottle)) bottle.gainExp = expOfBottle;
        // There may be no bottle at all.
        var monsters = all.FindAll(static monster => !monster.isBottle || monster.level > 0 || monster.gainExp > 0);
        expMaxCompleteCount = monsters.Count;
        monsterList.fill(monsters);
    }
}
