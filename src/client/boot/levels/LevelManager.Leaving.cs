/// <summary>The ways back to the hall.</summary>
public sealed partial class LevelManager
{
    public static void unloadBattle()
    {
        if (curScene == SCENE.BATTLE) forceUnloadBattle();
    }

    /// <summary>Also while another level is in front.</summary>
    public static void forceUnloadBattle()
    {
        doUnloadBattle();
        setActiveLevel(HALL);
    }

    /// <summary>Also one that is still on its way.</summary>
    public static void leaveBattle()
    {
        if (getBattleLevels().Count == 0) return;
        if (phase != SWITCH_PHASE.NONE)
        {
            stopLoading();
            View.loadingScreen.hide(0);
        }
        forceUnloadBattle();
    }

    public static void unloadStory()
    {
        if (curScene != SCENE.STORY) return;
        remove(SCENE.STORY);
        setActiveLevel(HALL);
    }

    static void doUnloadBattle()
    {
        if (!remove(SCENE.BATTLE)) return;
        BattleClock.shutdown();
        foreach (string type in (string[])[PREFAB_TYPE.SKILL, PREFAB_TYPE.CHARACTER, PREFAB_TYPE.EFFECT]) PrefabHelper.destroyByType(type);
    }

    /// <summary>False if no such level was loaded.</summary>
    static bool remove(SCENE kind)
    {
        bool any = false;
        foreach (var level in levelStack.FindAll(level => level.scene == kind && isLoaded(level.name)))
        {
            if (Scenes.remove(level.name) is { } leaving) _unloadProgresses.Add(leaving);
            levelStack.Remove(level);
            any = true;
        }
        return any;
    }
}
