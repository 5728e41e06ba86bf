using commdef;
using dbc;
using runtime.common;
using static commdef.DIALOG_OPEN_FUNCTION;

/// <summary>The ways to dungeons, duels, the tower, the rift, raids and the guild. What is not open yet says what it waits for.</summary>
public sealed partial class WindowWorldmap
{
    void checkContent()
    {
        raidBtn.disabled = !isOpenFor(DOF_RAID);
        (raidBgImage.node.active, raidBtnImage.node.active) = (raidBtn.disabled, !raidBtn.disabled);
        arenaBtn.disabled = !isOpenFor(DOF_ARENA);
        guildBtn.disabled = Runtime.guild is not { inGuild: true };
        riftBtn.inactive = !isOpenFor(DOF_RIFT);
        coreBtn.inactive = !isOpenFor(DOF_TOWER);
        dungeonBtn.inactive = !isOpenFor(DOF_DUNGEON_WATER);
        riftEffect.active = isOpenFor(DOF_RIFT);
        if (!arenaBtn.disabled) activeArena();
        if (isGm || !guildBtn.disabled) later(guildDelay, activeGuild);
    }

    void activeArena() => MapMotion.turn(arenaBtn, "float", true);
    void activeGuild() => MapMotion.turn(guildBtn, "float", true);

    /// <summary>Something has opened while the player looks at the map.</summary>
    public void openContent(DIALOG_OPEN_FUNCTION content)
    {
        switch (content)
        {
            case DOF_DUNGEON_WATER: dungeonBtn.disabled = dungeonBtn.inactive = false; break;
            case DOF_TOWER: coreBtn.disabled = coreBtn.inactive = false; break;
            case DOF_RIFT:
                riftBtn.disabled = riftBtn.inactive = false;
                riftEffect.active = true;
                break;
            case DOF_RAID: MapMotion.play(raidBtn, "open"); break;
            case DOF_ARENA:
                arenaBtn.disabled = false;
                activeArena();
                break;
        }
    }

    static void leave() => sys.dispatch(WorldmapEvent.CLOSE_CHAPTER);
    static bool isKnown(DIALOG_OPEN_FUNCTION content) => Runtime.newbie.isContentOpen(content);

    void openDungeon()
    {
        leave();
        if (isKnown(DOF_DUNGEON_WATER)) View.open(WINDOW_ID.LOBBY_DUNGEON, DBC.clientConstants.dungeonJumpId);
        else explain(BATTLE_TYPE.BTL_DUNGEON, DBC.clientConstants.dungeonOpenScenarioId);
    }

    void openArena()
    {
        leave();
        if (isKnown(DOF_ARENA)) View.open(WINDOW_ID.LOBBY_ARENA, DBC.clientConstants.arenaJumpId);
        else explain(BATTLE_TYPE.BTL_ARENA_CHALLENGE, DBC.clientConstants.arenaOpenScenarioId, DBC.scenarioFloors[newsOf(DOF_ARENA).param1].floor);
    }

    void openCore()
    {
        leave();
        if (isKnown(DOF_TOWER)) View.open(WINDOW_ID.TOWER);
        else explain(BATTLE_TYPE.BTL_TOWER, DBC.clientConstants.towerOpenScenarioId);
    }

    void openRift()
    {
        leave();
        var constants = DBC.clientConstants;
        if (isKnown(DOF_RIFT)) View.open(WINDOW_ID.ABYSS);
        else explain(BATTLE_TYPE.BTL_RIFT, floorOf(constants.riftOpenDungeonType, constants.riftOpenDungeonFloor));
    }

    void openRaid()
    {
        leave();
        View.open(WINDOW_ID.RAID);
    }

    void explainRaid()
    {
        leave();
        var news = newsOf(DOF_RAID);
        explain(BATTLE_TYPE.BTL_RAID, floorOf((DUNGEON_TYPE)news.param1, news.param2));
    }

    void openGuildWar()
    {
        leave();
        if (Runtime.guild is { inGuild: true }) View.open(WINDOW_ID.LOBBY_GUILD, DBC.clientConstants.guildJumpId);
        else View.prompt(DBC.text.no_guild_yet);
    }

    /// <summary>The talk in which players hear that it has opened.</summary>
    static DialogTemplate newsOf(DIALOG_OPEN_FUNCTION content) => DBC.dialogs.Values.First(talk => talk.openContent == content);

    void explainArea(int chapterId)
    {
        leave();
        explain(DBC.scenarios[chapterId].name, chapterOf(chapterId - 1));
    }

    static string chapterOf(int id) => $"{nameOf(BATTLE_TYPE.BTL_SCENARIO)} {id:00} - {DBC.scenarios[id].name}";
    static string floorOf(DUNGEON_TYPE dungeon, int floor) =>
        $"{nameOf(BATTLE_TYPE.BTL_DUNGEON)} - {DBC.dungeons[dungeon].name} {strutil.param(DBC.text.n_floor, floor)}";
    static string nameOf(BATTLE_TYPE type) => DBC.getDefname(DEFNAMES.BATTLE_TYPE, type);

    /// <summary>Where the chapter is behind the player already, only the story has not come so far.</summary>
    /// <param name="floor">Where it does not take the whole chapter.</param>
    static void explain(BATTLE_TYPE content, int chapterId, int floor = 0)
    {
        if (Runtime.scenario.isChapterClear(chapterId)) View.prompt(DBC.text.not_open);
        else explain(nameOf(content), floor == 0 ? chapterOf(chapterId) : strutil.aside(chapterOf(chapterId), strutil.param(DBC.text.n_floor, floor)));
    }

    static void explain(BATTLE_TYPE content, string stage) => explain(nameOf(content), stage);
    static void explain(string content, string stage) =>
        View.open(WINDOW_ID.ALERT, new AlertData { content = strutil.param(DBC.text.open_after_clear, content, stage) });
}
