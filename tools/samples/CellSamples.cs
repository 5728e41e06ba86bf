using commdef;
using runtime.monster;
using runtime.user;

namespace samples;

/// <summary>The cells that players look at all day, in their real lists and sizes.</summary>
[Place("")]
sealed class CellSamples : Samples
{
    /// <summary>Each list as its row, its data and what its owner tells it.</summary>
    public void cells()
    {
        var monsters = SampleGame.monsters();
        var runes = SampleGame.runes(12);
        foreach (var monster in monsters.Take(6)) monster.getPrepareData().isChecked = monster.id % 2 == 0;
        monsters[4].getPrepareData().isNotavailable = true;
        (monsters[0].runes, monsters[0].extraDirty) = (runes.Take(6).ToDictionary(rune => rune.slot, rune => (runtime.rune.Rune?)rune), true);
        var page = SampleSheet.open("cells");
        SampleSheet.fill(page, "monsters", monsters.Take(12)).selectedIndex = 1;
        decorate(SampleSheet.fill(page, "team", monsters.Take(8)), "status", (int)MONPLACE.PREPARE);
        SampleSheet.fill(page, "runes", runes).selectedIndex = 2;
        ((RuneEquipslot)SampleSheet.fill(page, "slots", [.. runes.Take(4), null, null]).getItemAt(4)!).setHasPlus(true);
        SampleSheet.fill(page, "things", things());
        SampleSheet.fill(page, "skills", monsters[1].getSkillAndLeader()).selectedIndex = 0;
        monsters[10].isNewTemplate = true;
        SampleSheet.fill(page, "summoned", monsters.Skip(10).Take(3));
        var group = new StoredMonsterGroup(monsters[14].templateId);
        group.updateCount(new StoredMonster(pb_common.StorageKey.CreateBuilder().SetTemplateId(group.templateId).Build()).toKey(), 5);
        group.list[0].selectData = new() { isChecked = true };
        SampleSheet.fill(page, "stored", [group]);
        SampleSheet.fill(page, "wishes", [new MonsterWishVO { templateId = monsters[16].templateId }, new MonsterWishVO { school = SCHOOL.SCH_FIRE, star = 4 }]);
        decorate(SampleSheet.fill(page, "siege", monsters.Take(2)), "major", 1);
        decorate(SampleSheet.fill(page, "normal", monsters.Skip(20).Take(2)), "major", 1);
        SampleSheet.fill(page, "tiny", monsters.Skip(5).Take(2));
    }

    static IEnumerable<object> things() =>
    [
        new UserCurrency { type = CURRENCY_TYPE.GOLD, count = 4200 }, new UserCurrency { type = CURRENCY_TYPE.DIAMOND, count = 30 },
        new UserItem { type = USER_ITEM_TYPE.SCROLL, param = DBC.scrolls.Keys.First(), count = 2 }, new UserItem { type = USER_ITEM_TYPE.BATTERY, count = 5 },
        new UserItem { type = USER_ITEM_TYPE.EVOLVEMON, param = 4, count = 1 }, new UserItem { type = USER_ITEM_TYPE.MF_UP, percent = 25 },
        new dbc.MissionReward { type = MISSION_REWARD_TYPE.MRT_RAINBOWMON4, count = 3 }, new dbc.MissionReward { type = MISSION_REWARD_TYPE.MRT_MONSTER, param = 501 },
        new dbc.MissionReward { type = MISSION_REWARD_TYPE.MRT_STONE, param = DBC.fixedStones.Keys.First(), count = 2 },
    ];

    static void decorate(DataListVirtual list, string name, int value)
    {
        list.registerDeco([name]);
        list.decorateAll(name, value);
    }
}
