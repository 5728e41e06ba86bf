using dbc;

/// <summary>Which step of a guide fits the screen, and how it is shown.</summary>
public sealed partial class GuideManager
{
    static WindowBase? heldWindow;

    /// <summary>The window that the step belongs to; none as soon as it has closed.</summary>
    static WindowBase? curWindow => heldWindow is { alive: true, added: true } ? heldWindow : null;

    static void hold(WindowBase? window)
    {
        if (heldWindow is { alive: true }) heldWindow.lockUser(false);
        heldWindow = window;
    }

    static void checkAllSteps(GuideTemplate guide)
    {
        endQuest();
        foreach (var step in DBC.guideSteps.GetValueOrDefault(guide.id, []))
        {
            hold(null);
            if (finishedSteps.Contains(step) || !isOnScreen(step) || !isStepFit(step)) continue;
            curStep = step;
            // The step waits until the talk before it is over.
            if (playGuideDialog(guide)) break;
            showGuide(step);
            return;
        }
        closeGuider();
    }

    /// <summary>What the step is about can be seen. Its window is held from now on.</summary>
    static bool isOnScreen(GuideStep step)
    {
        if (step.windowId == WINDOW_ID.NONE)
            return step.canvasId switch
            {
                CANVAS_ID.HALL => LevelManager.curScene == SCENE.UI && isClear(canvasHall),
                CANVAS_ID.BATTLE => LevelManager.curScene == SCENE.BATTLE && isClear(canvasBattle),
                _ => true,
            };
        var window = step.linkObjective ? View.getOpenedWindow(step.windowId) : View.getFirstWindow();
        if (window == null || !step.linkObjective && !window.visiblity) return false;
        // The map lies behind the window with its buttons, so that both are in front.
        bool onMap = window.windowId == WINDOW_ID.WORLDUI && step.windowId == WINDOW_ID.WORLDMAP;
        if (!onMap && window.windowId != step.windowId) return false;
        hold(onMap ? View.getOpenedWindow(step.windowId) : window);
        return true;
    }

    /// <summary>The canvas lies open, and no battle or film is about to cover it.</summary>
    static bool isClear(CanvasBase? canvas) => canvas is { alive: true, visiblity: true, node.shown: true } && View.empty && !View.isCovered;

    static bool isStepFit(GuideStep step) => !step.linkObjective ? checkTrigger(step.triggers)
        : quests.GetValueOrDefault(step.guideId) is not { isComplete: true } && (enteredObjectives.Contains(step) || checkTrigger(step.triggers));

    /// <summary>Opens the talk that leads into the guide, if the player has not heard it.</summary>
    static bool playGuideDialog(GuideTemplate guide)
    {
        if (DBC.dialogs.GetValueOrDefault(guide.prevDialog) is not { } dialog || Runtime.newbie.isDialogComplete(dialog)) return false;
        View.open(WINDOW_ID.DIALOG, dialog);
        return View.isOpen(WINDOW_ID.DIALOG);
    }

    static void showGuide(GuideStep step)
    {
        closeGuider();
        if (step.linkObjective) showGuideObjective(step);
        else if (!step.clickable || canBeTapped(targetOf(step))) showGuideStep(step);
    }

    static Box? targetOf(GuideStep step)
    {
        ViewBase? view = curWindow != null ? curWindow : step.canvasId switch
        {
            CANVAS_ID.HALL => canvasHall,
            CANVAS_ID.BATTLE => canvasBattle,
            _ => null,
        };
        return view is { alive: true } && view.getGuideRect(step) is { alive: true, shown: true } target ? target : null;
    }

    /// <summary>Nothing lies over it that a finger would reach first: the mask would never let the player get at that.</summary>
    static bool canBeTapped(Box? target)
    {
        if (target == null) return false;
        var front = Input.hits(target.toScreen(target.rect.center)).FirstOrDefault(static hit => guider?.node.holds(hit.node) != true)?.node;
        return target.holds(front) || front?.above<EventTriggerListener>()?.node.holds(target) == true;
    }

    static void showGuideStep(GuideStep step)
    {
        if (step.element == GUIDE_ELEMENT.NONE || guider is not { alive: true }) return;
        var target = targetOf(step);
        if (step.clickable && target == null)
        {
            closeGuider();
            return;
        }
        isMasking = true;
        guider.node.active = true;
        guider.showGuide(step);
        guider.focusOn(target, step.clickable);
    }
}
