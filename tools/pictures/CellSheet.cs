/*
 * Fills the lists of the template preview/cells with sample monsters, runes and things, so that
 * the cells show several of their states. show sets flags on the sample data, opens the page and
 * goes from list to list. fill finds a list by the name of its node and gives it data; decorate
 * then sets a named value for the whole list.
 */
using commdef;
using runtime.monster;
using runtime.user;

namespace pictures;

/// <summary>The cells that players look at all day, in their real lists and sizes.</summary>
static class CellSheet
{
    /// <summary>Each list as its row, its data and what its owner tells it.</summary>
    public static void show()
    {
        var monsters = SampleGame.monsters();
        var runes = SampleGame.runes(12);
        foreach (var monster in monsters.Take(6)) monster.getPrepareData().isChecked = monster.id % 2 == 0;
        monsters[4].getPrepareData().isNotavailable = true;
        (monsters[0].runes, monsters[0].extraDirty) = (runes.Take(6).ToDictionary(rune => rune.slot, rune => (runtime.rune.Rune?)rune), true);
        var page = open("cells");
        fill(page, "monsters", monsters.Take(12)).selectedIndex = 1;
        decorate(fill(page, "team", monsters.Take(8)), "status", (int)MONPLACE.PREPARE);
        fill(page, "runes", runes).selectedIndex = 2;
        ((RuneEquipslot)fill(page, "slots", [.. runes.Take(4), null, null]).getItemAt(4)!).setHasPlus(true);
        fill(page, "things", things());
        fill(page, "skills", monsters[1].getSkillAndLeader()).selectedIndex = 0;
        // Index 10 is the first that Skip(10) below hands out, so the mark falls on the first of
        // the three summoned ones.
        monsters[10].isNewTemplate = true;
        fill(page, "summoned", monsters.Skip(10).Take(3));
        var group = new StoredMonsterGroup(monsters[14].templateId);
        // The key holds only the template id, the same as the group's. This comes before the next
        // line, which needs an entry in the list.
        group.updateCount(new StoredMonster(pb_common.StorageKey.CreateBuilder().SetTemplateId(group.templateId).Build()).toKey(), 5);
        group.list[0].selectData = new() { isChecked = true };
        fill(page, "stored", [group]);
        fill(page, "wishes", [new MonsterWishVO { templateId = monsters[16].templateId }, new MonsterWishVO { school = SCHOOL.SCH_FIRE, star = 4 }]);
        decorate(fill(page, "siege", monsters.Take(2)), "major", 1);
        decorate(fill(page, "normal", monsters.Skip(20).Take(2)), "major", 1);
        fill(page, "tiny", monsters.Skip(5).Take(2));
    }

    /// <summary>
    /// The keys of the scroll and the fixed stone come from the tables, so they name rows that
    /// exist; First throws if such a table is empty.
    /// </summary>
    static IEnumerable<object> things() =>
    [
        new UserCurrency { type = CURRENCY_TYPE.GOLD, count = 4200 }, new UserCurrency { type = CURRENCY_TYPE.DIAMOND, count = 30 },
        new UserItem { type = USER_ITEM_TYPE.SCROLL, param = DBC.scrolls.Keys.First(), count = 2 }, new UserItem { type = USER_ITEM_TYPE.BATTERY, count = 5 },
        new UserItem { type = USER_ITEM_TYPE.EVOLVEMON, param = 4, count = 1 }, new UserItem { type = USER_ITEM_TYPE.MF_UP, percent = 25 },
        new dbc.MissionReward { type = MISSION_REWARD_TYPE.MRT_RAINBOWMON4, count = 3 }, new dbc.MissionReward { type = MISSION_REWARD_TYPE.MRT_MONSTER, param = 501 },
        new dbc.MissionReward { type = MISSION_REWARD_TYPE.MRT_STONE, param = DBC.fixedStones.Keys.First(), count = 2 },
    ];

    /// <summary>
    /// Each call makes a canvas of its own. The name must exist under preview/, as the ! checks
    /// nothing at run time.
    /// </summary>
    public static Node open(string name)
    {
        var canvas = new Box("canvas");
        canvas.add<Canvas>();
        return Templates.copy(Templates.find("preview/" + name)!, canvas)!;
    }

    /// <summary>
    /// Throws when no list below the page has a node of that name. Null is allowed among the data,
    /// as for the last two slots. The list is returned so that the caller can select or decorate.
    /// </summary>
    public static DataListVirtual fill(Node page, string list, IEnumerable<object?> datas)
    {
        var found = page.below<DataListVirtual>().First(one => one.node.name == list);
        found.datas = [.. datas];
        found.refresh();
        return found;
    }

    /// <summary>
    /// The name is registered before a value is set for it.
    /// </summary>
    static void decorate(DataListVirtual list, string name, int value)
    {
        list.registerDeco([name]);
        list.decorateAll(name, value);
    }
}
