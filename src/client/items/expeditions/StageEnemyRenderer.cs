/*
 * Shows a numbered wave from a tower or a tagteam festival. refresh sends data to the matching
 * update method, and both meet in show, which sets the number and fills the enemy list.
 */
using System.Globalization;
using dbc;

/// <summary>A wave of enemies; a tap on one tells more about it.</summary>
public sealed class StageEnemyRenderer : ListItem
{
    [Part] Box oddImage, evenImage;
    [Part] Text numberLabel;
    [Part] DataListVirtual enemyList;

    protected override void onAwake() => enemyList.onClick = onCheckEnemy;

    public override void refresh()
    {
        if (data is TowerEnemy tower) updateTower(tower);
        else if (data is FestivalTagteamEnemy tagteam) updateTagteam(tagteam);
    }

    public void updateTower(TowerEnemy tower) => show(tower.index, tower.getList());
    public void updateTagteam(FestivalTagteamEnemy tagteam) => show(tagteam.index, tagteam.getList());

    void show(int index, Enemy[] enemies)
    {
        // The index starts at 0 and the label at 1, so the first wave reads 1 and gets the odd
        // background.
        setNumber(index + 1);
        enemyList.fill(enemies);
    }

    public void setNumber(int number)
    {
        numberLabel.text = number.ToString(CultureInfo.InvariantCulture);
        (oddImage.active, evenImage.active) = (number % 2 == 1, number % 2 == 0);
    }

    /// <summary>
    /// The index is that of the tapped enemy within the list's own data.
    /// </summary>
    void onCheckEnemy(int index) => View.open(WINDOW_ID.MONSTER_ENEMY, enemyList.datas?[index] as Enemy);
}
