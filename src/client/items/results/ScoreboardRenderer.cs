/*
 * Compares a monster's four deeds in a raid, with a bar and a label for each. refresh passes every
 * pair through show, and onDisable empties the bars so that they start from zero when the row is
 * next filled.
 */
using System.Globalization;
using runtime.raid;

/// <summary>What a monster has done in a raid, beside the others.</summary>
public sealed class ScoreboardRenderer : ListItem
{
    [Part] Image iconImage;
    [Part] Progresser damageBar, healingBar, supportBar, disruptBar;
    [Part] Text damageLabel, healingLabel, supportLabel, disruptLabel;

    public override void refresh()
    {
        if (data is not RaidScoreboard board) return;
        // A template that is not in the table clears the icon instead of failing.
        iconImage.sprite = DBC.monsters.TryGetValue(board.templateId, out var template) ? Atlas.chara?.get(template.display) : null;
        show(damageBar, damageLabel, board.damage);
        show(healingBar, healingLabel, board.healing);
        show(supportBar, supportLabel, board.support);
        show(disruptBar, disruptLabel, board.disrupt);
    }

    static void show(Progresser bar, Text label, ScoreboardData deed)
    {
        // Bar and text use different measures, percentOfMax and percent100OfTotal, so a full bar
        // need not read 100.
        bar.update(deed.percentOfMax);
        label.enabled = deed.value > 0;
        label.text = strutil.param(DBC.text.value_with_percent, strutil.grouped(deed.value),
            deed.percent100OfTotal.ToString("F1", CultureInfo.InvariantCulture));
    }

    /// <summary>The next time the bars grow again.</summary>
    protected override void onDisable()
    {
        foreach (var bar in (Progresser[])[damageBar, healingBar, supportBar, disruptBar]) bar.set(0);
    }
}
