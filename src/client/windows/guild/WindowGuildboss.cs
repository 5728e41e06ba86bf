using pb_guildboss;
using runtime.common;

/// <summary>The three that keep a guild busy for a week.</summary>
public sealed class WindowGuildboss : WindowBase
{
    [Part] Button helpBtn;
    [Part] DataListVirtual floorList;
    [Part] AreaCurrency currencyArea;
    [Part] Text phaseLabel;

    protected override void onAwake()
    {
        base.onAwake();
        currencyArea.setStyle(CURRENCY_TYPE.ENERGY_GUILDBOSS, CURRENCY_TYPE.DIAMOND, CURRENCY_TYPE.NONE, CURRENCY_TYPE.NONE);
        helpBtn.onClick = static () => View.open(WINDOW_ID.HELP, new GameHelpData { title = DBC.text.gboss_help_title, list = [.. DBC.gbossHelps.Values] });
    }

    protected override void onOpen()
    {
        updateCurrency();
        if (!Runtime.guild.inGuild)
        {
            View.open(WINDOW_ID.ALERT, new AlertData { content = DBC.text.battle_not_in_guild, onOK = Handler.make(Close) });
            return;
        }
        updateBoss();
        updatePhase();
        every(1, 1, updatePhase);
    }

    protected override void onClose() => cancel(updatePhase);

    public void updateCurrency() => currencyArea.update();

    public void updateBoss()
    {
        floorList.fill([.. Runtime.gboss?.bosses.Values ?? Enumerable.Empty<object>()]);
    }

    public void updatePhase()
    {
        if (Runtime.gboss is not { } week) return;
        string? text = week.phase switch
        {
            GLOBAL_PHASE.GP_NONE => "",
            GLOBAL_PHASE.GP_PREPARATION => DBC.text.guildboss_phase_prepare,
            GLOBAL_PHASE.GP_WAR => DBC.text.guildboss_phase_war,
            GLOBAL_PHASE.GP_WEEK_TALLY => DBC.text.guildboss_phase_tally,
            _ => null
        };
        if (text != null) phaseLabel.text = strutil.param(text, timeutil.D_H_M(Math.Max(1, week.phaseEnd?.remainSecond ?? 0)));
    }

    public void showSummary(int bossId) => View.open(WINDOW_ID.GBOSS_DETAIL, Runtime.gboss?.records.GetValueOrDefault(bossId));
    public override void onReleased() => showTallyResult();

    /// <summary>Never over a battle: then it waits until that is over.</summary>
    public void showTallyResult()
    {
        if (!saved && Runtime.reward is { guildboss: not null }) delayCall(static () => View.open(WINDOW_ID.TALLYGUILDBOSS));
    }
}
