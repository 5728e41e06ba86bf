/*
 * Shows the player's best rank and damage against a rift boss, with the rank in its own colour.
 */
using commdef;
using pb_user;

/// <summary>How well a player has done against a foe of the rifts.</summary>
public sealed class RiftRecordRenderer : ListItem
{
    [Part] Image headImage;
    [Part] Text nameLabel, scoreLabel, rankLabel;

    public override void refresh()
    {
        if (data is not RiftProgress record) return;
        var boss = DBC.monsters[record.BossTemplate];
        (headImage.sprite, nameLabel.text) = (Atlas.chara?.get(boss.display), boss.name);
        // HasRank decides all three values: without it the rank is a white line and the score
        // empty, whatever Damage holds.
        rankLabel.text = record.HasRank ? DBC.getDefname(DEFNAMES.RIFT_RANK, record.Rank) : RecordTexts.none;
        rankLabel.color = record.HasRank ? colorOf(record.Rank) : Config.color.white;
        scoreLabel.text = record.HasRank ? strutil.grouped(record.Damage) : "";
    }

    /// <summary>
    /// The three S ranks share one colour; a rank not listed is white.
    /// </summary>
    static Color colorOf(RIFT_RANK rank) => rank switch
    {
        RIFT_RANK.RR_D => Config.color.rank_D,
        RIFT_RANK.RR_C => Config.color.rank_C,
        RIFT_RANK.RR_B => Config.color.rank_B,
        RIFT_RANK.RR_A => Config.color.rank_A,
        RIFT_RANK.RR_S or RIFT_RANK.RR_SS or RIFT_RANK.RR_SSS => Config.color.rank_S,
        _ => Config.color.white,
    };
}
