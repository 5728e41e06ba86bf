/*
 * Drives four small signs of the battle screen: the wave, the end of a round, the time for a
 * command and the number of spectators. The signs for wave and round hide when they awake, are
 * shown by a call that fills the text and triggers an animation, and hide again at its key frame
 * effectEnd. The timer counts by itself in onFrame after showTime has set it, while the spectator
 * sign reads the shared battle record whenever update is called.
 */
using System.Globalization;
using commdef;

/// <summary>Opens each wave with a word.</summary>
[Templated]
public sealed class WidgetWave : Component
{
    [Part] Text waveLabel, roundLabel;
    [Part] AnimListener animListener;

    Animator anim => node.get<Animator>()!;

    protected override void onAwake()
    {
        animListener.onKeyFrame += onKeyFrame;
        node.active = false;
    }

    void onKeyFrame(string key)
    {
        if (key == KEY_FRAME.effectEnd) node.active = false;
    }

    public void showWave(int wave)
    {
        var (text, isRound) = textOf(wave);
        // Without a text the node is left as it was and no animation starts.
        if (text == null) return;
        (waveLabel.node.active, roundLabel.node.active) = (!isRound, isRound);
        (isRound ? roundLabel : waveLabel).text = text;
        node.active = true;
        anim.trigger("show");
    }

    /// <summary>
    /// Picks the words by the type of battle. Where a case has a table lookup and the entry is
    /// missing, the battle falls through to the default, so no sign appears. On wave 2 of 3 the
    /// count is a second line, 2/3. Survival names the wave without a total, and guild wars fill
    /// the round label instead.
    /// </summary>
    static (string? text, bool isRound) textOf(int wave)
    {
        var (info, texts, count) = (Runtime.battle.info, DBC.text, $"\n{wave}/{Runtime.battle.stageMax}");
        switch (info.battleType)
        {
            case BATTLE_TYPE.BTL_SCENARIO when DBC.scenarioFloors.TryGetValue(info.scenarioFloorId, out var floor):
                return (floor.fullname + count, false);
            case BATTLE_TYPE.BTL_DUNGEON when DBC.dungeons.TryGetValue(info.dungeonType, out var dungeon):
                string depth = info.floor >= DBC.dungeonConstants.heroicFloor ? texts.heroic_mode : strutil.param(texts.basement_n, info.floor);
                return ($"{dungeon.name} {depth}{count}", false);
            case BATTLE_TYPE.BTL_TOWER:
                return (strutil.aside($"{texts.tower} - {strutil.param(texts.n_floor, info.floor)}", DBC.getDefname(DEFNAMES.TOWER_DIFFICULTY, info.towerDifficulty)) + count, false);
            case BATTLE_TYPE.BTL_ATTRGEON when DBC.attrgeons.TryGetValue(info.attrgeonSchool, out var attrgeon):
                return ($"{attrgeon.name} {strutil.param(texts.basement_n, info.floor)}{count}", false);
            case BATTLE_TYPE.BTL_FESTIVAL when DBC.festivalBattles.TryGetValue(info.festivalBattleId, out var fair):
                return (fair.type == FESTIVAL_BATTLE_TYPE.FBT_SURVIVAL ? $"{fair.fullname}\n{strutil.param(texts.wave_n, wave)}" : fair.fullname + count, false);
            case BATTLE_TYPE.BTL_GUILDWAR or BATTLE_TYPE.BTL_GUILDWAR_NPC: return (strutil.param(texts.round_n, wave), true);
            default: return (null, false);
        }
    }
}

/// <summary>Ends a round of a battle that has two.</summary>
[Templated]
public sealed class WidgetRound : Component
{
    [Part] Node winObj, loseObj;
    [Part] Text roundLabel;
    [Part] AnimListener animListener;

    protected override void onAwake()
    {
        animListener.onKeyFrame += onKeyFrame;
        node.active = false;
    }

    void onKeyFrame(string key)
    {
        if (key == KEY_FRAME.effectEnd) node.active = false;
    }

    public void showResult(int round, bool isWin)
    {
        node.active = true;
        roundLabel.text = strutil.param(DBC.text.round_n, round);
        (winObj.active, loseObj.active) = (isWin, !isWin);
        node.get<Animator>()!.trigger("show");
    }
}

/// <summary>The time for a command. It shows a little less than there is, since the answer needs its way.</summary>
[Templated]
public sealed class WidgetInstruction : Component
{
    [Part] Progresser bar;
    [Part] Text timeLabel;

    Countdown? countdown;
    float total;

    public void showTime(long endMs)
    {
        float left = (endMs - Runtime.time.utc_ms) / 1000f;
        // 10 seconds show as 8, 5 as 4 and 1 as 0.5. From two seconds down the time is halved,
        // since taking off a whole second could leave nothing. A time already past gives 0.
        total = Math.Max(0, left > 8 ? left - 2 : left > 2 ? left - 1 : left / 2);
        countdown = new(total);
        node.active = true;
    }

    public void hide() => node.active = false;

    protected override void onFrame()
    {
        // showTime has to come first, as it sets both values. A total of 0 must not reach the
        // division below.
        if (countdown == null || total <= 0) return;
        float left = (float)countdown.remainSecond;
        bar.set(left / total);
        timeLabel.text = left.ToString("F1", CultureInfo.InvariantCulture);
    }
}

/// <summary>How many are watching.</summary>
[Templated]
public sealed class WidgetSpectator : Component
{
    [Part] Text countLabel;
    [Part] Button button;

    public void init()
    {
        // The count is read at the click, so the prompt tells the number of that moment and not
        // that of init.
        button.onClick = static () => View.prompt(strutil.param(DBC.text.cur_spectator_count_n, Runtime.battle.spectatorCount));
        update();
    }

    public void update()
    {
        int count = Runtime.battle.spectatorCount;
        countLabel.text = count.ToString(CultureInfo.InvariantCulture);
        node.active = count > 0;
    }
}
