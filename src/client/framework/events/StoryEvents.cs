/// <summary>
/// Names the messages for story playback, dialogs, guides and intros; skipping and completing a
/// story are separate, so code that must run at either end needs both.
/// </summary>
public static class StoryEvent { public const string SKIP = "StoryEvent.SKIP", COMPLETE = "StoryEvent.COMPLETE"; }

public static class DialogEvent
{
    public const string SHOW_DIALOG = "DialogEvent.SHOW_DIALOG", DIALOG_COMPLETE = "DialogEvent.DIALOG_COMPLETE";
}

public static class GuideEvent { public const string SAVE_COMPLETE = "GuideEvent.SAVE_COMPLETE"; }

public static class IntroEvent { public const string DISPLAY = "IntroEvent.DISPLAY", OCCUR = "IntroEvent.OCCUR"; }
