using System.Globalization;
using pb_user;
using runtime.reward;

/// <summary>What a player has done to a boss of the guilds; after a week also how much of it is left.</summary>
public sealed class GbossRecordRenderer : ListItem
{
    [Part] Image headImage;
    [Part] Text nameLabel, damageLabel, hpLabel;

    public override void refresh()
    {
        switch (data)
        {
            case GuildbossProgress record: show(record.BossTemplate, record.Damage, RecordTexts.none, ""); break;
            case GuildbossTallyData week: show(week.bossId, week.myDamage, "0", left(DBC.monsters[week.bossId].baseAttr.hp, week.guildDamage)); break;
        }
    }

    void show(int boss, int damage, string nothing, string health)
    {
        (headImage.sprite, nameLabel.text) = (Atlas.chara?.get(DBC.monsters[boss].display), DBC.monsters[boss].name);
        (damageLabel.text, hpLabel.text) = (damage < 1 ? nothing : strutil.grouped(damage), health);
    }

    static string left(int whole, int damage) => whole - damage < 1 ? DBC.text.killed
        : $"({strutil.precision((whole - damage) * 100f / whole, 1).ToString(CultureInfo.InvariantCulture)}%)";
}
