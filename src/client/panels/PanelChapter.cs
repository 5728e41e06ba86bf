/*
 * Shows a story chapter in one difficulty. Each choice, by menu or by code, ends in
 * onDiffSelected, which works out the last open stage, then the rewards, then the rows.
 * Difficulty, last open stage and nearest open training lie in static fields of
 * ScenarioFloorRenderer, so they are set before actList is filled. News of an unlocked difficulty
 * or chapter waits for checkAlert, which is booked with a delay and called off while another
 * window comes to the front.
 */
using commdef;
using dbc;

/// <summary>A chapter of the story: its stages in three difficulties, and what they bring.</summary>
public sealed class PanelChapter : PanelBase
{
    const double checkDelay = 0.5;

    /// <summary>
    /// The row in the menu is cast straight to DIFFICULTY and back, so the order here must follow
    /// the values of the enum.
    /// </summary>
    static readonly DIFFICULTY[] difficulties = [DIFFICULTY.DIFF_NORMAL, DIFFICULTY.DIFF_HARD, DIFFICULTY.DIFF_HELL];

    [Part] Text nameLabel, descLabel, expLabel, runeLabel, runeQualityLabel, curDiffLabel;
    [Part] Image elementImage, runeIcon;
    [Part] Button difficultyBtn, runeBtn;
    [Part] Node difficultyMenu, diffBlocker;
    [Part] DataListVirtual difficultyList, actList;
    [Part] ScrollView scroller;

    /// <summary>
    /// The difficulty last shown, by chapter id. It goes before the one that the story data
    /// suggests when the chapter is opened again.
    /// </summary>
    readonly Dictionary<int, DIFFICULTY> lastDifficultys = [];
    string[] DIFF_ARRAY = [];
    ScenarioTemplate? curScenario;
    /// <summary>
    /// The first says that a check is booked, the second that one has run for this chapter; a check
    /// that was called off leaves both false, and can be booked again.
    /// </summary>
    bool waitingDiffCheck, diffChecked;

    /// <summary>A chapter that has just opened; the player hears of it once.</summary>
    public int newChapterId;

    static DIFFICULTY curDifficulty { get => ScenarioFloorRenderer.curDifficulty; set => ScenarioFloorRenderer.curDifficulty = value; }
    static runtime.scenario.Data story => Runtime.scenario;

    protected override void onAwake()
    {
        base.onAwake();
        DIFF_ARRAY = Array.ConvertAll(difficulties, nameOf);
        difficultyList.type = LIST_SELECT_TYPE.ONE_SELECT;
        difficultyList.fill(DIFF_ARRAY);
        difficultyList.onClick = onDiffSelected;
        difficultyBtn.onClick = () => View.popui(difficultyMenu);
        difficultyMenu.active = false;
    }

    static string nameOf(DIFFICULTY difficulty) => DBC.getDefname(DEFNAMES.DIFFICULTY, difficulty);

    public override void start()
    {
        base.start();
        difficultyMenu.active = false;
        sys.listen(ViewEvent.ADDED, onWindowChange);
        sys.listen(ViewEvent.REMOVED, onWindowChange);
    }

    public void setChapter(ScenarioTemplate chapter)
    {
        curScenario = chapter;
        (nameLabel.text, descLabel.text) = (chapter.name, chapter.description);
        elementImage.sprite = Config.sprite.getSchoolIcon(chapter.school);
        select(lastDifficultys.TryGetValue(chapter.id, out var last) ? last : story.getCurDiff(chapter.id));
        (waitingDiffCheck, diffChecked) = (true, false);
        later(checkDelay, checkAlert);
    }

    void select(DIFFICULTY difficulty)
    {
        difficultyList.setSelectIndexMute((int)difficulty);
        // Called by hand, so that a choice made by code takes the same path as a click in the
        // menu.
        onDiffSelected((int)difficulty);
    }

    public void setDifficulty(DIFFICULTY difficulty)
    {
        if (curScenario != null) select(difficulty);
    }

    public int getCurScenarioId() => curScenario?.id ?? 0;
    public void updateList() => actList.refresh();

    void onDiffSelected(int index)
    {
        View.hidePopui();
        if (curScenario == null) return;
        curDiffLabel.text = DIFF_ARRAY[index];
        // Must stand before the calls below, which all read curDifficulty.
        curDifficulty = lastDifficultys[curScenario.id] = (DIFFICULTY)index;
        // Kept for the rows, and 0 also puts the blocker over the panel further down.
        ScenarioFloorRenderer.maxUnlockFloor = checkMaxIndex(curScenario.id);
        showRewards(curScenario);
        updateFloors(curScenario);
        scroller.position = Vector2.One;
        diffBlocker.active = ScenarioFloorRenderer.maxUnlockFloor == 0;
    }

    void showRewards(ScenarioTemplate chapter)
    {
        expLabel.text = strutil.grouped(chapter.lootExp[(int)curDifficulty]);
        var rune = DBC.runes[chapter.lootRune];
        runeIcon.sprite = Atlas.rune?.get(rune.icon);
        runeLabel.text = strutil.param(DBC.text.n_rune, rune.name);
        var quality = DBC.scenarioRunes[curDifficulty].quality;
        runeQualityLabel.color = Config.color.qualities[(int)quality];
        runeQualityLabel.text = strutil.param(DBC.text.in_brackets, DBC.getDefname(DEFNAMES.RUNE_QUALITY, quality));
        runeBtn.tooltip = new() { position = TOOLTIP_POSITION.LEFT, title = rune.fullName, text = strutil.param(rune.description, rune.setAttr.value1, rune.setAttr.value2) };
    }

    /// <summary>The last stage that can be fought in this difficulty; 0 if it is closed.</summary>
    static int checkMaxIndex(int chapterId)
    {
        // With progress at HARD, stage 4, and more stages to come, NORMAL is open to its last
        // stage, HARD to stage 5 and HELL not at all. Once the last stage of HARD is done, HELL
        // opens with stage 1.
        if (story.progresses.GetValueOrDefault(chapterId) is { } progress)
            return progress.Difficulty > curDifficulty ? runtime.scenario.Data.lastFloor
                : progress.Difficulty == curDifficulty ? progress.Floor + 1
                : progress.Difficulty == curDifficulty - 1 && progress.Floor == runtime.scenario.Data.lastFloor ? 1 : 0;
        // Without progress only the first stage of NORMAL can be open, and only in an active
        // chapter.
        return curDifficulty == DIFFICULTY.DIFF_NORMAL && story.isChapterActive(chapterId) ? 1 : 0;
    }

    /// <summary>Trainings stand before the stage that they prepare for.</summary>
    void updateFloors(ScenarioTemplate chapter)
    {
        ScenarioFloorRenderer.unclearedTrainFloor = 0;
        var rows = new List<object?>(chapter.battles);
        if (curDifficulty == DIFFICULTY.DIFF_NORMAL)
        {
            var trainings = DBC.trains.Values.Where(training => training.scenarioId == chapter.id && !training.invisibleInMap).ToList();
            trainings.Sort(TrainTemplate.compare);
            var open = trainings.Where(static training => !Runtime.train.clearedIds.Contains(training.id) && training.insertFloor > 0);
            // The lowest stage with an uncleared training before it, or 0 if there is none;
            // trainings with no stage above 0 are left out, so that they cannot pass for that 0.
            ScenarioFloorRenderer.unclearedTrainFloor = open.Select(static training => training.insertFloor).DefaultIfEmpty().Min();
            // Inserted from the back, so that a row put in does not shift the places still to be
            // filled. Trainings sorted for stages 1 and 3 go to index 2, then to index 0:
            // training, battle 1, battle 2, training, battle 3. A stage beyond the battles lands
            // at the end.
            foreach (var training in Enumerable.Reverse(trainings)) rows.Insert(Math.Clamp(training.insertFloor - 1, 0, chapter.battles.Length), training);
        }
        actList.fill(rows);
    }

    public void scrollTo(int floor)
    {
        // Stages count from 1, and trainings push the battles down, so the row is looked up by the
        // battle itself. A stage that does not exist scrolls nowhere.
        if (curScenario?.battles.ElementAtOrDefault(floor - 1) is { } battle && actList.datas is { } rows) actList.scrollTo(rows.ToList().IndexOf(battle));
    }

    public ScenarioFloorRenderer? getFloorRenderer(int floor)
    {
        // May change the difficulty that the player sees. The scrolling comes before the search,
        // to bring the row into view; the result is null if no cell is found for it.
        if (curDifficulty != DIFFICULTY.DIFF_NORMAL) setDifficulty(DIFFICULTY.DIFF_NORMAL);
        scrollTo(floor);
        return actList.findItem(curScenario?.battles.ElementAtOrDefault(floor - 1)) as ScenarioFloorRenderer;
    }

    /// <summary>Tells of a difficulty or a chapter that has just opened.</summary>
    void checkAlert()
    {
        // Returns before anything is used up: the news stays, and diffChecked remains false for a
        // later try.
        if (!visible || curScenario is not { } chapter) return;
        diffChecked = true;
        // Taking the entry out makes sure it is told once. It holds the difficulty that was
        // finished, so NORMAL announces HARD, and HELL has nothing after it.
        if (story.difficultyUnlocks.Remove(chapter.id, out var done) && done < DIFFICULTY.DIFF_HELL)
        {
            announce(chapter, done + 1);
            select(done + 1);
        }
        if (newChapterId == chapter.id) announce(chapter, DIFFICULTY.DIFF_NORMAL);
        // Cleared even if another chapter is on show.
        newChapterId = 0;
    }

    static void announce(ScenarioTemplate chapter, DIFFICULTY difficulty) =>
        View.prompt(strutil.param(DBC.text.xx_difficulty_unlocked, chapter.name, nameOf(difficulty)));

    void onWindowChange(ViewBase window)
    {
        if (!visible) return;
        if (View.getFirstWindowId() is WINDOW_ID.WORLDMAP or WINDOW_ID.WORLDUI)
        {
            // Once the check has run, coming back to the map does not repeat it until setChapter
            // starts anew.
            if (diffChecked) return;
            waitingDiffCheck = true;
            later(checkDelay, checkAlert);
        }
        else if (waitingDiffCheck)
        {
            waitingDiffCheck = false;
            cancel(checkAlert);
        }
    }
}
