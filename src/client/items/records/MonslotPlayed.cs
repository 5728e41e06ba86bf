/*
 * Shows a monster with its number of battles and its win rate, rounded to a whole number.
 */
using System.Globalization;
using runtime.rta;

/// <summary>How often players have chosen a monster, and won with it.</summary>
public sealed class MonslotPlayed : ListItem
{
    [Part] MonsterFace face;
    [Part] Text countLabel;

    public override void refresh()
    {
        if (data is not RTAMonsterData played) return;
        face.show(DBC.monsters[played.monsterId]);
        countLabel.text = strutil.format(DBC.text.pick_and_winrate, played.battleCount, played.winRate.ToString("F0", CultureInfo.InvariantCulture));
    }

    protected override void onClicked()
    {
        // Tested again because refresh leaves other data undrawn, and a click on it should open
        // nothing.
        if (data is RTAMonsterData played) View.open(WINDOW_ID.MONSTER_BRIEF, played.monsterId);
    }
}
