/*
 * Chooses and switches the scene behind the windows, and starts the talks and training of new
 * players. start() calls listenToScenery() once, and from then on events drive everything.
 * LevelManager.HALL and the two sceneShow fields of Runtime.monster hold what should be seen.
 * Finished talks and guides are reported to newbieService, and a finished beginner talk leads on
 * to the first battle.
 */
using commdef;
using runtime.common;

namespace module.handler;

/// <summary>What stands behind the windows, and the talks and guides that come with them.</summary>
public sealed partial class GameHandler
{
    void listenToScenery()
    {
        sys.listen(GameEvent.CHECK_FESTIVAL, onCheckFestival);
        sys.listen(ViewEvent.ADDED, onViewAdded);
        sys.listen(ViewEvent.LOADING_REMOVED, onLoadingComplete);
        sys.listen(ViewEvent.OVERLAPED, onOverlaped);
        sys.listen(ViewEvent.SHOW_UI_SCENE, onShowUIScene);
        sys.listen(ViewEvent.SCENE_ACTIVE, onHallReady);
        sys.listen(HallEvent.SHOW_MONSTER, onShowMonster);
        sys.listen(HallEvent.SHOW_MONSTER_STANCE, onShowMonsterStance);
        sys.listen(HallEvent.HIDE_MONSTER, onHideMonster);
        sys.listen(HallEvent.RESET_SUMMON_AREA, onHideMonster);
        sys.listen(DialogEvent.DIALOG_COMPLETE, onDialogComplete);
        sys.listen(GuideEvent.SAVE_COMPLETE, onGuideComplete);
        sys.listen(TimelineEvent.TRIGGER, onTimelineEvent);
    }

    void onCheckFestival()
    {
        // The festive hall is taken only if its scene can be had from the bundle, otherwise the
        // plain one. This sets just the name; the hall becomes active when onShowUIScene() gets
        // UI_LEVEL.HALL.
        LevelManager.HALL = Runtime.festival?.getSeasonalHall() is { } festive && AssetBundleLoader.getScene("scene/" + festive, festive) != null
            ? festive : LevelManager.PLAIN_HALL;
    }

    void onViewAdded(object view)
    {
        if (view is WindowBase window) onWindowOpened(window.windowId);
    }

    /// <summary>Some windows are explained when they open for the first time.</summary>
    static void onWindowOpened(WINDOW_ID id)
    {
        // Without the newbie record there is no telling which talks are done, so none is opened.
        if (Runtime.newbie == null) return;
        // Takes the first unfinished talk for this window, so one opening starts at most one. If a
        // window has two, the second can follow at a later opening, once the first is complete.
        var talk = DBC.dialogs.Values.FirstOrDefault(dialog =>
            dialog.condition == DIALOG_TRIGGER_TYPE.DTT_WINDOW_OPEN && dialog.param1 == (int)id && !Runtime.newbie.isDialogComplete(dialog));
        if (talk != null) View.open(WINDOW_ID.DIALOG, new DialogSession { dialogId = talk.id });
    }

    void onLoadingComplete()
    {
        // A battle stays where it is. Elsewhere beginners go to the story and others to the hall,
        // which is also where a missing train record leads.
        if (LevelManager.curScene != SCENE.BATTLE) sys.dispatch(Runtime.train?.isBeginner() == true ? GameEvent.ENTER_STORY : GameEvent.ENTER_HALL);
    }

    void onOverlaped(bool isOverlap)
    {
        if (isOverlap) LevelManager.disbaleUILevels();
        else LevelManager.enableUILevels();
    }

    void onShowUIScene(UI_LEVEL level)
    {
        switch (level)
        {
            case UI_LEVEL.NONE: LevelManager.disbaleUILevels(); break;
            case UI_LEVEL.HALL: LevelManager.setActiveLevel(LevelManager.HALL); break;
            case UI_LEVEL.CHARA: LevelManager.setActiveLevel(LevelManager.CHARA); break;
            // A new UI_LEVEL needs a case of its own here, or showing it throws.
            default: throw new ArgumentOutOfRangeException(nameof(level));
        }
    }

    void onHallReady(SCENE scene)
    {
        if (scene == SCENE.UI) View.checkOverlap();
    }

    /// <summary>
    /// A monster shown without a stance gets stance 0.
    /// </summary>
    void onShowMonster(int id) => onShowMonsterStance(id, 0);
    void onShowMonsterStance(int id, int stance) => (Runtime.monster.sceneShowId, Runtime.monster.sceneShowStance) = (id, stance);
    /// <summary>
    /// An id of 0 stands for no monster. The stance is left as it was, since the next show sets
    /// both together.
    /// </summary>
    void onHideMonster() => Runtime.monster.sceneShowId = 0;

    /// <summary>After the first talk the first training begins, unless the player has it behind him.</summary>
    void onDialogComplete(int id)
    {
        // Every finished talk is recorded, whatever follows, because onWindowOpened() relies on it
        // to skip talks already held.
        newbieService.completeDialog(id);
        if (id != DBC.clientConstants.beginnerDialog || Runtime.train?.isBeginner() != true) return;
        View.masker.cover(1, onEnterBeginnerBattle);
    }

    void onEnterBeginnerBattle()
    {
        int train = DBC.clientConstants.beginnerTrain;
        // The allies are those listed for this training. Without an entry the list is empty, and
        // the training is started with no ally.
        trainService.start(train, [.. DBC.trainAllies.GetValueOrDefault(train, []).Select(static ally => ally.unitId)]);
    }

    void onGuideComplete(int id) => newbieService.completeGuide(id);

    void onTimelineEvent(TIMELINE_EVT_TYPE type)
    {
        if (type == TIMELINE_EVT_TYPE.PLAY_MAIN_BGM) AudioManager.setCityMusic(Config.audio.city);
    }
}
