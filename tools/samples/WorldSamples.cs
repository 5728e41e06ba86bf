namespace samples;

sealed class WorldSamples : Samples
{
    public void hall() { }
    [Place("hall_lanterns")] public void hallOfLanterns() { }
    [Place("hall_candles")] public void hallOfCandles() { }

    /// <summary>As far as it can be seen when all chapters are open.</summary>
    public void world()
    {
        foreach (var festival in DBC.festivals.Values) Setting.movie.addWatched(festival.movie);
        foreach (int chapter in DBC.scenarios.Keys) Runtime.scenario.progresses[chapter] = pb_scenario.Progress.CreateBuilder().SetScenarioId(chapter).SetFloor(7).Build();
        open(WINDOW_ID.WORLDMAP);
        open(WINDOW_ID.WORLDUI);
    }

    public void map()
    {
        open(WINDOW_ID.WORLDMAP, DBC.scenarioFloors[103]);
        open(WINDOW_ID.WORLDUI, DBC.scenarioFloors[103]);
    }

    public void team()
    {
        enlist(Setting.formation.getFormation(BATTLE_SCENE.SCENARIO));
        open(WINDOW_ID.PREPARE, DBC.scenarioFloors[103]);
    }

    public void lessonTeam() => open(WINDOW_ID.PRETRAIN, DBC.trains[2]);
}
