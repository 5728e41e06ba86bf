using dbc;
using runtime.guildboss;

/// <summary>What was left of a boss when the last week ended. Without one it is still whole.</summary>
public sealed class GbossKillRenderer : ListItem
{
    [Part] Image iconImage;
    [Part] Text hpLabel;

    public override void refresh()
    {
        var record = data as GuildbossRecord;
        if (DBC.monsters.GetValueOrDefault(record?.id ?? (data as GuildbossTemplate)?.id ?? 0) is not { } boss) return;
        iconImage.sprite = Atlas.chara?.get(boss.display);
        int whole = boss.baseAttr.hp, left = whole - (record?.damage ?? 0);
        hpLabel.text = record != null && left < 1 ? DBC.text.killed : GbossArt.percent(record == null ? 1 : GbossArt.part(left, whole));
    }
}
