using commdef;
using runtime.battle;
using runtime.common;
using runtime.tower;
using SiegeError = pb_siege.S_BATTLE_RESULT.Types.ERROR_CODE;

namespace module.handler;

/// <summary>How a battle ends for the player: with a result, with the next floor of the tower, or with a word about why not.</summary>
public sealed partial class BattleHandler
{
    const double talkPause = 0.3;

    void onEndBattle()
    {
        if (battle.curBattleEnd) return;
        battle.curBattleEnd = true;
        closeRecount();
    }

    /// <summary>What was given up counts until then.</summary>
    void onForceStop()
    {
        StagePlayer.deleteFrames();
        closeRecount();
    }

    /// <summary>What is only shown again has been counted.</summary>
    static void closeRecount()
    {
        if (!battle.hasRecount || Runtime.recount is not { } recount) return;
        if (battle.isPlayback) recount.current.clear();
        else recount.close();
    }

    /// <summary>A battle that others watch breaks off for them when its player leaves; for him it waits.</summary>
    void onCrashed() => alertAndLeave(battle.isSpectate ? DBC.text.watched_battle_left : DBC.text.battle_crash_end);

    void onShowResult()
    {
        // Whoever only watched may have gone before its end was told.
        if (battle.isWatch && LevelManager.getBattleLevels().Count == 0) return;
        AudioManager.skillMute();
        if (battle.results is { Length: > 0 } results && battle.info.battleType == BATTLE_TYPE.BTL_TOWER && Runtime.tower.repeatInfo is { } climb)
            checkTower(climb, results[0]);
        else if (battle.results != null || battle.arenaResult != null || battle.aiaResult != null || battle.rtaResult != null) openResult();
        else if (battle.gwarResult != null) showGuildResult(battle.gwarResult.error);
        else if (battle.gbossResult != null) showGuildResult(battle.gbossResult.error);
        else if (battle.siegeResult != null) showSiegeResult(battle.siegeResult.error);
        else if (battle.resultTest != null || battle.resultTestGwar != null) openResult();
        else if (battle.spectateResult is { } seen) alertAndLeave(strutil.directed(strutil.param(DBC.text.common_battle_result, battle.watchedName, getWatched(seen.result))));
        else if (battle.friendlyResult != null) openResult();
        else if (battle.replayResult != null) alertAndLeave(DBC.text.replay_battle_result);
    }

    /// <summary>Nobody wins or loses against the boss of a guild.</summary>
    static string getWatched(BATTLE_RESULT result) => battle.info.battleType == BATTLE_TYPE.BTL_GUILDBOSS ? DBC.text.battle_end : getName(result);

    static string getName(BATTLE_RESULT result) => result switch
    {
        BATTLE_RESULT.BR_WIN => DBC.text.victory,
        BATTLE_RESULT.BR_NONE => DBC.text.draw,
        _ => DBC.text.defeated,
    };

    static void showGuildResult(int error)
    {
        switch (error)
        {
            case 0: openResult(); break;
            case runtime.battle.Data.notInGuild: alertAndLeave(DBC.text.battle_not_in_guild); break;
            default: alertAndLeave(DBC.text.battle_expired); break;
        }
    }

    static void showSiegeResult(SiegeError error)
    {
        switch (error)
        {
            case SiegeError.OK: openResult(); break;
            case SiegeError.INVALID: alertAndLeave(DBC.text.battle_invalid); break;
            case SiegeError.NOT_IN_GUILD: alertAndLeave(DBC.text.battle_not_in_guild); break;
            default: alertAndLeave(DBC.text.battle_expired); break;
        }
    }

    /// <summary>Nobody stays in a battle that is over, not even if the window fails.</summary>
    static void openResult()
    {
        if (!battle.isWatch && View.isOpen(WINDOW_ID.DIALOG))
        {
            // Whoever still talks about the victory is not interrupted, however long the player listens.
            UIClock.invoke(talkPause, openResult);
            return;
        }
        View.openAtBottom(WINDOW_ID.RESULT);
        if (!View.isOpen(WINDOW_ID.RESULT)) leave();
    }

    /// <summary>On with the next floor, as long as battles are won and energy lasts. Then all results are shown.</summary>
    void checkTower(RepeatInfo climb, BattleResult result)
    {
        result.number = climb.currentFloor;
        climb.results.Add(result);
        bool goesOn = Runtime.user.decienergy >= BattleHelper.getDecienergyCost(BattleHelper.getCurFormation(), BATTLE_TYPE.BTL_TOWER) && !climb.stopReserved
            && result.result == BATTLE_RESULT.BR_WIN && climb.currentFloor < climb.targetFloor;
        if (!goesOn)
        {
            endClimb(climb);
            return;
        }
        climb.currentFloor++;
        View.masker.cover(pause, () => towerNextBattle(climb.difficulty, climb.currentFloor));
    }

    /// <summary>From here on its results are those of the last battle, whether the player sees them to their end or not.</summary>
    static void endClimb(RepeatInfo climb)
    {
        Runtime.tower.repeatInfo = null;
        battle.results = [.. climb.results];
        openResult();
    }

    void towerNextBattle(TOWER_DIFFICULTY difficulty, int floor)
    {
        // Somebody whom he has promised a duel comes first.
        if (Runtime.rta is { isInDuel: true })
        {
            Runtime.tower.repeatInfo = null;
            return;
        }
        LevelManager.unloadBattle();
        openMap();
        towerService.enter(difficulty, floor);
    }

    /// <summary>Where the next floor is refused the climb is over, and the floors before it are shown.</summary>
    void onEnterBattleFailed(object reason)
    {
        if (Runtime.tower?.repeatInfo is not { } climb) return;
        if (climb.results.Count == 0) Runtime.tower.repeatInfo = null;
        else
        {
            // The map is open since the floor before; the results would lie behind it.
            View.close(WINDOW_ID.WORLDUI);
            View.close(WINDOW_ID.WORLDMAP);
            endClimb(climb);
        }
    }

    static void alertAndLeave(string text)
    {
        AudioManager.addMusic(Config.audio.draw);
        AudioManager.setBattleMusic(Guid.Empty);
        View.open(WINDOW_ID.ALERT, new AlertData { content = text, onOK = Handler.make(leaveQuietly) });
    }

    static void leaveQuietly()
    {
        AudioManager.removeMusic(Config.audio.draw);
        leave();
    }

    /// <summary>Back to where the player came from, also if the battle broke off before it was there.</summary>
    static void leave()
    {
        LevelManager.leaveBattle();
        // As long as this one waits for the battle, the others have not been put away.
        if (View.isOpen(WINDOW_ID.BANPICK)) View.close(WINDOW_ID.BANPICK);
        else if (View.hasStack()) View.releaseStack();
        else openMap();
    }

    static void openMap()
    {
        View.open(WINDOW_ID.WORLDMAP);
        View.open(WINDOW_ID.WORLDUI);
    }

    void onDelayUnload(PreloadItem[] items) => UIClock.invoke(pause, doUnload, items);

    /// <summary>Frees what was loaded for a battle that is over, unless it shows somewhere else or the next battle needs it.</summary>
    static void doUnload(PreloadItem[] items)
    {
        var next = LevelManager.getBattleLevels().Count > 0 ? battle.preloadItems ?? [] : [];
        HashSet<string> files = [.. next.Select(fileOf)];
        foreach (var item in items.ExceptBy(next.Select(static other => (other.type, other.name)), static item => (item.type, item.name)))
            if (!item.isPackage && !PrefabHelper.isInuse(item.type, item.name)) PrefabHelper.destroy(item.type, item.name);
        foreach (var item in items)
            if (!files.Contains(fileOf(item)) && !isNeeded(item)) ResourceManager.unload("prefab/" + item.type, item.isPackage ? item.name + "/" : item.name);
    }

    /// <summary>Several things share a file.</summary>
    static string fileOf(PreloadItem item) => Path.Combine(item.type, item.isPackage ? item.name : Path.GetDirectoryName(item.name) ?? "");

    /// <summary>The models of a family share their files.</summary>
    static bool isNeeded(PreloadItem item) =>
        PrefabHelper.isInuse(item.type, item.name) || item.type == PREFAB_TYPE.CHARACTER && PrefabHelper.familyInUse(item.name.Split('/')[0]);
}
