/*
 * Shows a player's best in one of three kinds of dungeon. refresh looks up boss and name in the
 * table that belongs to the kind of data, and show fills the same labels for all three, leaving
 * the floor empty and the time a line where there is no progress.
 */
using pb_user;

/// <summary>The deepest floor that a player has cleared in a dungeon, a grotto or a shrine, and how fast.</summary>
public sealed class DungeonRecordRenderer : ListItem
{
    [Part] Image bossIcon;
    [Part] Text nameLabel, floorLabel, timeLabel;

    public override void refresh()
    {
        switch (data)
        {
            case DungeonProgress dungeon:
                var place = DBC.dungeons[dungeon.Type];
                show(place.bossId, place.name, dungeon.HasProgress, dungeon.Progress, dungeon.ClearMs);
                // Has to follow show, which writes the floor number into the same label; from
                // heroicFloor on the word replaces the number.
                if (dungeon.Progress >= DBC.dungeonConstants.heroicFloor) floorLabel.text = DBC.text.heroic;
                break;
            case AttrgeonProgress grotto:
                show(DBC.attrgeons[grotto.School].bossId, DBC.attrgeons[grotto.School].name, grotto.HasProgress, grotto.Progress, grotto.ClearMs);
                break;
            case ReligeonProgress shrine:
                show(DBC.religeons[shrine.Id].bossId, DBC.religeons[shrine.Id].name, shrine.HasProgress, shrine.Progress, shrine.ClearMs);
                break;
        }
    }

    void show(int boss, string name, bool known, int floor, int clearMs)
    {
        bossIcon.sprite = Atlas.chara?.get(DBC.monsters[boss].display);
        (nameLabel.text, floorLabel.text) = (name, known ? strutil.param(DBC.text.n_floor, floor) : "");
        RecordTexts.showTime(timeLabel, known, clearMs);
    }
}
