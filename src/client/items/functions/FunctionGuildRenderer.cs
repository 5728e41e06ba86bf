using commdef;
using dbc;

/// <summary>A way out of the guild's house: to a war, a siege or the bosses. It says how often the player can still go.</summary>
public sealed class FunctionGuildRenderer : ListItem
{
    [Part] Image? iconImage;
    [Part] Text nameLabel, descLabel, lockLabel, hintLabel;
    [Part] Box lockObj, hintObj;

    public override void refresh()
    {
        if (data is not WindowRef way) return;
        iconImage?.sprite = Art.find(way.display);
        nameLabel.text = way.name;
        descLabel.text = way.description;
        lockLabel.text = strutil.param(DBC.text.open_at_level_n, way.openLevel);
        bool isLocked = Runtime.user.level < way.openLevel;
        lockObj.active = isLocked;
        int chances = isLocked ? 0 : way.battleType switch
        {
            BATTLE_TYPE.BTL_GUILDBOSS => Runtime.gboss?.remainChance ?? 0,
            BATTLE_TYPE.BTL_SIEGE => Runtime.siege?.getRemainToken() ?? 0,
            BATTLE_TYPE.BTL_GUILDWAR => Runtime.gwar?.getRemainToken() ?? 0,
            _ => 0
        };
        (hintObj.active, hintLabel.text) = (chances > 0, $"{chances}");
    }
}
