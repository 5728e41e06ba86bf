/*
 * Shows one boss's face without level or stars; an empty cell hides the face and cannot be
 * selected.
 */
using dbc;

/// <summary>A boss to choose.</summary>
public sealed class BossCell : ChoiceItem
{
    [Part] MonsterFace face;

    public override void refresh()
    {
        face.shown = data is Enemy;
        if (data is not Enemy enemy) return;
        face.show(enemy);
        face.levelShown = face.starShown = false;
    }

    public override bool canSelect() => data != null;
}
