using pb_festival;
using runtime.festival;

namespace samples;

/// <summary>Both festivals and a short event, for somebody who has been there for some days.</summary>
sealed class FestivalSamples : Samples
{
    const int day = 86400;

    protected internal override void prepare()
    {
        (Runtime.shop, Runtime.festival, Runtime.flashevent) = (new(), new(), new());
        long now = Runtime.time.utc;
        foreach (var row in DBC.festivals.Values)
        {
            var info = FestivalInfo.CreateBuilder().SetId(row.id).SetKey(6).SetPointUsed(60).SetPointGainAccumulate(185).SetPointGainToday(45).SetDay(4)
                .SetPointRewardDaily(PointRewardDaily.CreateBuilder()).SetPointRewardProgress(PointRewardProgress.CreateBuilder().SetDay(4).SetTodayCollected(false))
                .SetDayEndUtc(now + day / 3).SetExactUtc(now - 3 * day).SetEndUtc(now + 12 * day).SetRewardUtc(now + 13 * day)
                .AddRangeQuest(DBC.festivalQuests.Values.Where(quest => quest.festivalId == row.id)
                    .Select(static (quest, i) => FestivalQuest.CreateBuilder().SetId(quest.id).SetCurValue(quest.conditionCount - i).SetIsCollected(false)
                        .Build()))
                .AddRangeLinearBattle(row.getLinearBattles().Select(static (id, i) => FestivalLinearBattle.CreateBuilder().SetId(id).SetIsClear(i == 0).Build()));
            if (row.otherBattle == 4) info.SetTagteamBattle(FestivalTagteamBattle.CreateBuilder().SetId(4).SetClearStage(3).AddCollctedStage(1));
            else info.SetSurvivalBattle(FestivalSurvivalBattle.CreateBuilder().SetId(row.otherBattle).SetEnemySet(1).SetTodayWave(7).SetAccumulateWave(18)
                .SetRewardCollectedTimes(1));
            Runtime.festival.festivals[row.id] = new FestivalVO(info.Build());
        }
    }

    public void festivalLanterns() => open(WINDOW_ID.CHUNJIE);
    public void festivalSnow() => open(WINDOW_ID.XMAS);
    public void festivalTents() => open(WINDOW_ID.CHUNJIEBATTLE, 1);
    public void festivalTeams() => open(WINDOW_ID.CHUNJIEBATTLE);
    public void festivalLane() => open(WINDOW_ID.XMASBATTLE);
    public void festivalGate() => open(WINDOW_ID.XMASBATTLE, 14);

    public void festivalTeam()
    {
        var team = Setting.festival.getFormation((int)commdef.FESTIVAL_BATTLE_TYPE.FBT_LINEAR, DBC.festivalBattles[1].monsterMax);
        team.monsters = [.. Runtime.monster.bag.DistinctBy(static monster => monster.templateId).Take(team.monsters.Length).Select(static monster => monster.id)];
        open(WINDOW_ID.PREFESTIVAL, Runtime.festival.getBattle(1));
        wait(0.5);
    }

    /// <summary>Their spots on the map.</summary>
    public void festivalMap()
    {
        foreach (int chapter in DBC.scenarios.Keys) Runtime.scenario.progresses[chapter] = pb_scenario.Progress.CreateBuilder().SetScenarioId(chapter).SetFloor(7).Build();
        Setting.movie.watched = [.. DBC.festivals.Values.Select(static festival => festival.movie)];
        open(WINDOW_ID.WORLDMAP);
        open(WINDOW_ID.WORLDUI);
    }

    public void festivalSupport()
    {
        festivalTents();
        later(0.4, static () => part<DataListVirtual>(WINDOW_ID.CHUNJIEBATTLE, "supportSpellList").onClick!(0));
    }

    static void flash(int tab)
    {
        long now = Runtime.time.utc;
        int id = DBC.flashevents.Keys.First();
        var message = pb_flashevent.Flashevent.CreateBuilder().SetId(id).SetAccumulatePoint(120).SetConsumedPoint(20).SetEndUtc(now + 5 * day)
            .SetRewardUtc(now + 7 * day).AddCollectProgressReward(50);
        foreach (var (i, quest) in DBC.flasheventQuests.Values.Where(quest => quest.eventId == id).Index())
            message.AddQuest(pb_flashevent.EventQuestData.CreateBuilder().SetQuestId(quest.id).SetCollectTimes(i).SetCurrentValue(quest.condition.count * (i == 0 ? 1 : 0)));
        foreach (var (i, bounty) in DBC.flasheventBounties.Values.Where(bounty => bounty.eventId == id).TakeLast(3).Index())
            message.AddBounty(pb_flashevent.BountyData.CreateBuilder().SetSlot(i + 1).SetQuestId(bounty.id).SetCurrentValue(i == 0 ? bounty.condition.count : 0)
                .SetNextUtc(now + 20000 * (i + 1)));
        var flash = new runtime.flashevent.FlashEventVO(message.Build());
        Runtime.flashevent.eventDict[id] = flash;
        open(WINDOW_ID.FLASHEVENT, flash);
        if (tab > 0) later(0.2, () => select(WINDOW_ID.FLASHEVENT, tab));
    }

    public void flashQuests() => flash(0);
    public void flashWishes() => flash(1);

    public void flashSteps()
    {
        flash(2);
        wait(0.8);
    }

    public void flashMarket() => flash(3);
}
