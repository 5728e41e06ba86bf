/*
 * Compares one monster's win, pick and ban rates with the highest of each. The labels give the
 * monster's own rate, while the bars are scaled to the static maxima on RTAMonsterData, which must
 * therefore be set before the rows refresh.
 */
using System.Globalization;
using runtime.rta;

/// <summary>How a monster does in live duels, beside the best of the list.</summary>
public sealed class RtaWinrateRenderer : ListItem
{
    [Part] Image avatarImage;
    [Part] Text nameLabel, winRateLabel, pickRateLabel, banRateLabel, countLabel;
    [Part] Progresser winRateBar, pickRateBar, banRateBar;

    public override void refresh()
    {
        if (data is not RTAMonsterData monster) return;
        if (DBC.monsters.TryGetValue(monster.monsterId, out var template))
        {
            avatarImage.sprite = Atlas.chara?.get(template.display);
            (nameLabel.text, nameLabel.color) = (template.name, Config.color.getSchoolTextColor(template.school));
        }
        countLabel.text = monster.battleCount.ToString(CultureInfo.InvariantCulture);
        show(monster.winRate, RTAMonsterData.maxWinRate, winRateLabel, winRateBar);
        show(monster.pickRate, RTAMonsterData.maxPickRate, pickRateLabel, pickRateBar);
        show(monster.banRate, RTAMonsterData.maxBanRate, banRateLabel, banRateBar);
    }

    static void show(float rate, float best, Text label, Progresser bar)
    {
        label.text = strutil.percentize(strutil.precision(rate, 1), true, false);
        // The bar is relative: a rate of 45 beside a best of 60 fills 0.75, though the label says
        // 45. A best of 0 gives an empty bar instead of a division by zero.
        bar.percentage = best > 0 ? rate / best : 0;
    }
}
