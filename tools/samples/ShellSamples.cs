/*
 * Opens the windows that lie over the hall, each with invented data. SampleView finds the public
 * methods by reflection and calls one for each picture, so these take no parameters and need names
 * unlike those of other features; the private helpers settings, effects, talk and show stay out of
 * that search. A plain view hands a data object to open. Where a window needs a touch, a tab or a
 * server's answer, later sends it afterwards and holds the picture back until then.
 */
using commdef;
using pb_user;
using runtime.arena;
using runtime.common;
using runtime.profile;

namespace samples;

/// <summary>What every player meets everywhere, over the hall: settings, questions, explanations.</summary>
sealed class ShellSamples : Samples
{
    /// <summary>
    /// 365 days of 86,400 seconds, taken off the present time for the day the account was made.
    /// </summary>
    const long year = 31_536_000;

    static string ruler => strutil.param(texts.name_ruler, DBC.constants.usernameCharLength);

    public void settings() => settings(0);
    public void settingsDevice() => settings(1);
    public void settingsProfile() => settings(2);
    public void alert() => open(WINDOW_ID.ALERT, texts.init_account_guild_limit);
    public void confirm() => open(WINDOW_ID.CONFIRM, new ConfirmData { content = texts.logout_confirm });
    public void verify() => open(WINDOW_ID.VERIFY, new VerifyData { title = texts.account_reset, content = texts.account_reset_dialog });
    public void count() => open(WINDOW_ID.COUNT, new CountingData { text = strutil.param(texts.use_battery_alert, 12), min = 1, max = 12, cur = 4 });
    public void name() => open(WINDOW_ID.NAME, new InputData { title = texts.username, prompt = ruler, defaultText = "Aldemar", canClose = true });
    public void input() => open(WINDOW_ID.INPUT, new InputData { prompt = ruler, defaultText = "Aldemar" });
    public void selection() => open(WINDOW_ID.SELECTION, new SelectionData
    {
        content = texts.connect_failed_times_alert,
        items = [new() { label = texts.try_relogin, color = BUTTON_COLOR.BLUE }, new() { label = texts.back_to_login, color = BUTTON_COLOR.YELLOW }],
    });
    public void longmenu() => open(WINDOW_ID.LONGMENU, new MenuData { title = texts.select_language, datas = [.. Config.lang.getAllTypes().Cast<object>()], defaultIndex = 1 });
    public void wait() => open(WINDOW_ID.WAIT, new WaitData { content = texts.entrance_getinfo_dialog, remain = new(30), onCancel = Handler.make(static () => { }) });
    public void help() => open(WINDOW_ID.HELP, new GameHelpData { title = texts.game_knowledge, list = [.. DBC.knowledgeHelps.Values] });
    public void helpRunes() => open(WINDOW_ID.HELPCONT, new GameSubhelpData { data = DBC.knowledgeHelps[DBC.clientConstants.runeSetHelpId] });
    public void helpcont() => open(WINDOW_ID.HELPCONT, new GameSubhelpData { data = DBC.knowledgeHelps.Values.First() });
    public void helpEffects() => effects(DBC.clientConstants.buffHelpSubid);
    public void helpTroubles() => effects(DBC.clientConstants.debuffHelpSubid);
    public void helpOddities() => effects(DBC.clientConstants.spbuffHelpSubid);
    /// <summary>
    /// The three kinds of effect are sections of one help page, so only subHelpId differs.
    /// </summary>
    static void effects(int section) => open(WINDOW_ID.HELPCONT, new GameSubhelpData { data = DBC.knowledgeHelps[DBC.clientConstants.buffHelpId], subHelpId = section });
    public void dialog() => open(WINDOW_ID.DIALOG, DBC.dialogs[1]);
    public void dialogReplies() => talk(9);
    public void dialogDark() => talk(43);
    public void dialogCard() => open(WINDOW_ID.DIALOG, DBC.dialogs[44]);

    /// <summary>As far as the third line.</summary>
    static void talk(int id)
    {
        open(WINDOW_ID.DIALOG, DBC.dialogs[id]);
        // Touches come after 0.5 and 1 second, both timed from the opening, and the step count
        // stays above zero until the second one.
        for (int i = 1; i < 3; i++) later(0.5 * i, static () => part<Button>(WINDOW_ID.DIALOG, "touchArea").onClick!());
    }

    public void error() => open(WINDOW_ID.ERROR, new InvalidOperationException("This is how the makers learn of it."));

    public void cmd()
    {
        open(WINDOW_ID.CMD);
        // No server answers the command, so its result is dispatched by hand, after the window has
        // had time to open.
        later(0.2, static () => sys.dispatch(ChatNotification.GM_RESULT, true, "gold 5000"));
    }

    static dbc.UIText texts => DBC.text;

    /// <summary>
    /// Server, account and trophies are set before the window opens, and brief copies the trophies
    /// from Runtime.quest, so they have to be added before it is called. The profile is handed over
    /// directly, as no server sends it.
    /// </summary>
    static void settings(int tab)
    {
        (Config.server, Setting.account.method) = (new() { name = "Westmark" }, LOGIN_METHOD.GUEST);
        Setting.account.setAccount("Aldemar");
        foreach (int id in DBC.trophies.Keys.Take(3)) Runtime.quest.addTrophy(id, 0, false);
        open(WINDOW_ID.SETTING);
        var window = (WindowSetting)View.getOpenedWindow(WINDOW_ID.SETTING)!;
        window.onPrfileRetrieved(brief());
        // The tabs begin with the next frame.
        later(0.2, () => select(WINDOW_ID.SETTING, tab));
    }

    /// <summary>
    /// Needs the representative monster that fill chooses; without it rep! fails. Times of clearing
    /// are in milliseconds, 64,320 being 1 minute 4.32 seconds, while the date of creation is in
    /// seconds.
    /// </summary>
    static UserBrief brief() => new(Profile.CreateBuilder().SetUserId(Runtime.user.id).SetName(Runtime.user.name).SetLevel(Runtime.user.level)
        .SetCreateDate(Runtime.time.utc - year).SetPlayTime(845_000)
        .SetRepMonster(Runtime.monster.rep!.templateId).SetGuildId(1).SetGuildName("Silver Lanterns").SetTowerNormalProgress(62).SetTowerHardProgress(17)
        .AddDungeonProgress(DungeonProgress.CreateBuilder().SetType(DUNGEON_TYPE.DUNG_GIANT).SetProgress(10).SetClearMs(64_320))
        .AddDungeonProgress(DungeonProgress.CreateBuilder().SetType(DUNGEON_TYPE.DUNG_DRAGON).SetProgress(7).SetClearMs(118_050))
        .AddAttrgeonProgress(AttrgeonProgress.CreateBuilder().SetSchool(SCHOOL.SCH_FIRE).SetProgress(8).SetClearMs(92_710))
        .AddRiftProgress(RiftProgress.CreateBuilder().SetBossTemplate(DBC.rifts.Keys.First()).SetRank(RIFT_RANK.RR_A).SetDamage(1_482_900))
        .AddRaidProgress(RaidProgress.CreateBuilder().SetSchool(SCHOOL.SCH_WATER).SetDifficulty(DIFFICULTY.DIFF_HARD).SetClearMs(241_300))
        .Build())
    { trophies = [.. Runtime.quest.trophies.Values] };

    /// <summary>The tutorial shows the way to the map.</summary>
    public void tutorial()
    {
        Templates.copy(Templates.find("canvas/main")!);
        // The makers show themselves first.
        later(7, static () =>
        {
            // guider and canvasHall are looked up after the wait, when the copied main canvas has
            // had time to set them.
            GuideManager.guider!.node.active = true;
            GuideManager.guider.showGuide(new() { content = DBC.text.touch_to_start });
            GuideManager.guider.focusOn(GuideManager.canvasHall!.getGuideRect(new() { element = GUIDE_ELEMENT.BTN_BATTLE }), clickable: true);
        });
    }

    /// <summary>All kinds, each with its arrow at another side.</summary>
    public void tooltips()
    {
        var canvas = new Box("tooltips");
        canvas.add<Canvas>().order = 5000;
        canvas.add<CanvasScalerAuto>();
        var monster = Runtime.monster.getMainList()[0];
        var skill = monster.skills[0];
        var buffs = DBC.buffs.Values.Take(2).Select(static buff => new TooltipItemData { icon = Atlas.symbol?.get(buff.icon), name = buff.name, description = buff.description });
        // 3725 seconds are 1 hour, 2 minutes and 5 seconds, so that each unit of the time has
        // something to show.
        show<DescTooltip>(canvas, "desc_tooltip", new(-630, 190), tip => tip.setData(new() { text = texts.guest_account_tip, second = 3725, position = TOOLTIP_POSITION.TOP }));
        show<TitleTooltip>(canvas, "title_tooltip", new(-640, -60), tip => tip.setData(new() { title = skill.name, text = skill.description, position = TOOLTIP_POSITION.RIGHT }));
        show<MultiTooltip>(canvas, "multi_tooltip", new(0, 100), tip => tip.setData(new() { items = [.. buffs], position = TOOLTIP_POSITION.TOP }));
        show<StatsTooltip>(canvas, "stats_tooltip", new(900, 60), tip => tip.setMonster(monster, TOOLTIP_POSITION.LEFT));
        // 31 of 40 attacks won is 77.5 per cent, 12 of 27 defences about 44; a rate of 120 in
        // 10,000 is 1.2 per cent.
        var seasons = new[] { PVP_HISTORY_TYPE.CURRENT, PVP_HISTORY_TYPE.BEST }.Select(static type => (PvpHistory)new ArenaHistory(type) { tier = TIER.TIER_GOLD2, score = 1480, rank = 218, rankRate10000 = 120, offenseTotal = 40, offenseVictory = 31, defenseTotal = 27, defenseVictory = 12 });
        show<HistoryTooltip>(canvas, "history_tooltip", new(0, -100), tip => tip.setData([.. seasons], TOOLTIP_POSITION.BOTTOM));
    }

    static void show<T>(Box canvas, string template, Vector2 place, Action<T> fill) where T : BaseTooltip
    {
        // Both anchors lie at the middle of the canvas, so place counts from there: -630 is 630
        // units to the left. The tooltip points at this small box.
        var anchor = new Box("anchor", canvas) { anchorMin = new(0.5f), anchorMax = new(0.5f), sizeDelta = new(20), anchored = place };
        var tooltip = PrefabHelper.inst("component", template, canvas)!.get<T>()!;
        fill(tooltip);
        // The size follows from the content and the position from the size, so fill, resize and
        // setAnchor must keep this order.
        tooltip.resize();
        tooltip.setAnchor(anchor);
    }
}
