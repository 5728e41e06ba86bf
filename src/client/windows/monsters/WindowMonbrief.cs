using dbc;
using runtime.monster;

/// <summary>A short look at anybody: a kind of monster, somebody's monster, an enemy, or food for others.</summary>
public sealed class WindowMonbrief : WindowBase
{
    [Part] MonsterInfoRect infoRect;

    protected override void onOpen()
    {
        infoRect.hasMax = false;
        infoRect.hasPhysique = false;
        infoRect.hasAwake = true;
        closeBtn!.node.active = initParam is not (StoredMonster or Monster { physique.empty: false });
        var shown = who();
        infoRect.node.active = shown != null;
        if (shown != null) show(shown);
    }

    Monster? who() => initParam switch
    {
        int id when DBC.monsters.TryGetValue(id, out var template) => beginner(template),
        MonsterTemplate template => beginner(template),
        Monster monster => monster,
        Enemy enemy => new(enemy.template, enemy.level, enemy.star),
        StoredMonster stored => new(stored),
        Rainbowmon food => new(food.templateId, food.level, food.star),
        _ => null,
    };

    static Monster beginner(MonsterTemplate template) => new(template.id, 1, template.defaultStar);

    void show(Monster monster)
    {
        if (initParam is Rainbowmon || monster.template.familyId == DBC.monsterConstants.rainbowmonFamily)
        {
            infoRect.setRainbowmon(monster, (initParam as Rainbowmon)?.count ?? 1);
            return;
        }
        infoRect.setMonster(monster);
        infoRect.hasPhysique = !monster.physique.empty;
    }
}
