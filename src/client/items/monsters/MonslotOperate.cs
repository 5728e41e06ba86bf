/*
 * Shows a monster or a template, whichever its owner hands over last through setMonster or
 * setTemplate. Each setter stores only its own property and leaves the other's as it was.
 */
using runtime.monster;

/// <summary>A monster as a button of its own, outside of lists.</summary>
public sealed class MonslotOperate : Button
{
    [Part] MonsterFace face;
    [Part] Box reflectObj;

    public Monster? data { get; private set; }
    public int templateId { get; private set; }

    public void setMonster(Monster? monster)
    {
        data = monster;
        face.shown = reflectObj.active = monster != null;
        if (monster != null) face.show(monster.template.display, monster.template, monster.star, 0, monster.level);
    }

    public void setTemplate(int templateId)
    {
        this.templateId = templateId;
        reflectObj.active = true;
        // Needs an id that the table has, as there is no fallback here.
        face.show(DBC.monsters[templateId]);
    }
}
