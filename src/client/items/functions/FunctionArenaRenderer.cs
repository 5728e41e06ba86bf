/*
 * Shows one way to duel, its level lock and a hint with the chances left. The chances come from a
 * different place for each battle type.
 */
using commdef;
using dbc;
using pb_aiarena;

/// <summary>A way to duel. It says how often the player can still go.</summary>
public sealed class FunctionArenaRenderer : ListItem
{
    [Part] Image iconImage;
    [Part] Text nameLabel, descLabel, lockLabel, hintLabel;
    [Part] Box lockObj, hintObj;

    public override void refresh()
    {
        if (data is not WindowRef way) return;
        iconImage.sprite = Art.find(way.display);
        nameLabel.text = way.name;
        descLabel.text = way.description;
        lockLabel.text = strutil.param(DBC.text.open_at_level_n, way.openLevel);
        lockObj.active = Runtime.user.level < way.openLevel;
        // Reads the lock set just above, so the order matters. A locked way counts as 0, as does
        // the AI arena outside its war phase, and 0 hides the hint.
        int chances = lockObj.active ? 0 : way.battleType switch
        {
            BATTLE_TYPE.BTL_ARENA_CHALLENGE => Runtime.user.invitation,
            BATTLE_TYPE.BTL_AIARENA when Runtime.aiarena is { phase: GLOBAL_PHASE.GP_WAR } duels => duels.invitation,
            _ => 0,
        };
        (hintObj.active, hintLabel.text) = (chances > 0, $"{chances}");
    }
}
