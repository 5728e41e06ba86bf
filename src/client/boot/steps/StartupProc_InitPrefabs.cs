using System.Collections;
using commdef;

/// <summary>Gets looks, texts and sounds ready for the player's language, and makes the windows that must open quickly.</summary>
public sealed class StartupProc_InitPrefabs : StartupProc
{
    public override void start()
    {
        screen.setProgress(0.5f);
        Looks.renew();
        Atlas.init();
        Atlas.initEmoji();
        Config.loadPresentation();
        setStringCurture(Setting.device.lang);
        startCoroutine(initializePrefabs());
    }

    /// <summary>How numbers are written in a language.</summary>
    public static void setStringCurture(LANGUAGE_TYPE lang)
    {
        strutil.isPrepositionPercent = lang == LANGUAGE_TYPE.LANG_TR;
        strutil.setIsArabic(lang == LANGUAGE_TYPE.LANG_AR);
        // Arabic has words for them, and words do not touch the number.
        string gap = lang == LANGUAGE_TYPE.LANG_AR ? strutil.space : "";
        strutil.thousand = gap + DBC.text.k;
        strutil.million = gap + DBC.text.m;
        strutil.wan = DBC.text.wan;
        strutil.yi = DBC.text.yi;
    }

    IEnumerator initializePrefabs()
    {
        screen.show(LOADING_SCREEN_TYPE.TEXT_AND_BAR, false);
        screen.setText(DBC.getBootText("initializing"));
        WINDOW_ID[] windowIds = [.. DBC.windows.Values.Where(static row => row.preload).Select(static row => row.id)];
        for (int i = 0; i < windowIds.Length; i++)
        {
            View.prepare(windowIds[i]);
            screen.setText(strutil.param(DBC.getBootText("initializing_progress"), i + 1, windowIds.Length));
            screen.setProgress(0.5f + 0.5f * (i + 1) / windowIds.Length);
            yield return null;
        }
        setComplete(new StartupProc_Complete());
    }
}
