/*
 * Shows an enemy's face, enlarged and marked for elites and bosses; without an enemy the face is
 * hidden.
 */
using commdef;
using dbc;

/// <summary>An enemy of a stage; the great ones are larger.</summary>
public sealed class MonslotEnemy : ListItem
{
    const float bossScale = 1.1f;

    [Part] MonsterFace face;
    [Part] Box body, bossObj;

    public override void refresh()
    {
        var enemy = data as Enemy;
        bool isGreat = enemy?.type is UNIT_TYPE.UNIT_ELITE or UNIT_TYPE.UNIT_BOSS;
        (face.shown, bossObj.active) = (enemy != null, isGreat);
        // Set in both cases, so an item reused for a common enemy shrinks back.
        body.localScale = new(isGreat ? bossScale : 1);
        if (enemy != null) face.show(enemy);
    }

    public override void decorate(string decorater, int value)
    {
        if (decorater != "size") return;
        rectTransform.sizeDelta = new(value);
        // The face is fitted after the new size is set.
        face.fit();
    }
}
