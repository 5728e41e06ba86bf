/// <summary>What animations report to the views. The packer makes sure that each is reported: who waits for one waits for ever.</summary>
public static class KEY_FRAME
{
    public const string canvas_show = "canvas_show", effectEnd = "effectEnd", powerupComplete = "powerupComplete", grindComplete = "grindComplete",
        strengthenBegin = "strengthenBegin", strengthenShine = "strengthenShine", strengthenEnd = "strengthenEnd",
        showBattleResult = "showBattleResult", resultShowEnd = "resultShowEnd", chestAppeared = "chestAppeared", chestOpened = "chestOpened";

    /// <summary>Something that the tutorial may point at has come; nobody waits for it.</summary>
    public const string guide_refresh = "guide_refresh";
}
