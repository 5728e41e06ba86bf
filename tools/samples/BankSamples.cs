/*
 * Shows the monster bank, the reserve and the windows that pick monsters. fill stocks the bank and
 * leave thins out the bag; a view calls one of them, if it needs to, before it opens its window,
 * and taps on rows follow 0.4 later. Whoever changes the bag or a reserve flag here marks the main
 * list dirty afterwards, so that it isn't shown in its old state.
 */
using runtime.common;
using runtime.monster;

namespace samples;

/// <summary>Monsters that rest, and windows that pick some.</summary>
sealed class BankSamples : Samples
{
    public void bank()
    {
        fill();
        open(WINDOW_ID.BANK);
    }

    public void bankKind()
    {
        bank();
        later(0.4, static () =>
        {
            // The kind is tapped first, then one of its physiques is selected, as the second list
            // depends on the first.
            part<DataListVirtual>(WINDOW_ID.BANK, "storageList").onClick!(1);
            part<DataListVirtual>(WINDOW_ID.BANK, "physiqueList").selectedIndex = 1;
        });
    }

    public void bankEmpty()
    {
        leave(2);
        open(WINDOW_ID.BANK);
    }

    public void arrange()
    {
        // Puts the seventh to fourteenth monster in reserve, fewer if the list is shorter.
        foreach (var monster in Runtime.monster.getMainList().Skip(6).Take(8)) monster.isReserve = true;
        Runtime.monster.setListDirty();
        open(WINDOW_ID.ARRANGE);
    }

    public void monsterContainer()
    {
        fill();
        open(WINDOW_ID.MONSTER_CONTAINER, new MontainerData { count = 3, isCountStrict = true, checkConsume = true });
        later(0.4, static () =>
        {
            // Two taps for a strict count of three, so the choice is still one short.
            foreach (int row in (int[])[4, 7]) part<DataListVirtual>(WINDOW_ID.MONSTER_CONTAINER, "bagList").onClick!(row);
        });
    }

    public void monsterContainerBank()
    {
        fill();
        open(WINDOW_ID.MONSTER_CONTAINER, new MontainerData { type = MONTAINER_TYPE.BANK, count = 3 });
    }

    public void monselect() => open(WINDOW_ID.MONSELECT, new MonsterSelectData { defaultMonsterId = 202 });

    static void fill()
    {
        // Stores one monster for each of 1 to 7 physiques per template: 101 % 7 + 1 = 4, 202 % 7 +
        // 1 = 7. The HP value i * 3 - 8 differs with every i, from -8 up to 10, so no two keys of
        // a template are the same.
        foreach (var template in DBC.monsters.Values.Where(static monster => monster.canObtain && monster.defaultStar < 5
            && monster.familyId != DBC.monsterConstants.rainbowmonFamily).Take(30))
            for (int i = 0; i < template.id % 7 + 1; i++)
                Runtime.monster.updateStorage(new StoredMonster(pb_common.StorageKey.CreateBuilder().SetTemplateId(template.id).SetPhsiqueHp(i * 3 - 8)
                    .SetPhsiqueAtk(9 - i * 2).SetPhsiqueDef(i % 3).Build()).toKey(), 1);
    }

    /// <summary>Somebody who has just begun.</summary>
    static void leave(int count)
    {
        // ToList takes a copy, because the bag is changed while the loop runs.
        foreach (var monster in Runtime.monster.getMainList().Skip(count).ToList()) Runtime.monster.bag.remove(monster.id);
        Runtime.monster.setListDirty();
    }
}
