using runtime.dungeon;
using runtime.monster;

namespace samples;

/// <summary>Teams, attributes and stages, in their real lists.</summary>
[Place("")]
sealed class StageSamples : Samples
{
    public void rows()
    {
        var monsters = SampleGame.monsters();
        var runes = SampleGame.runes(12);
        (monsters[1].runes, monsters[1].extraDirty) = (runes.Take(6).ToDictionary(rune => rune.slot, rune => (runtime.rune.Rune?)rune), true);
        (Runtime.dungeon, Runtime.tower, Runtime.scenario, Runtime.rift) = (new(), new() { normalProgress = 9, normalProgressHistory = 9, normalThemes = [1, 1] }, new(), new());
        var page = SampleSheet.open("rows");
        var team = SampleSheet.fill(page, "team", [monsters[1], monsters[7], monsters[12], null]);
        ((PrepareSlot)team.getItemAt(0)!).setLeader(true);
        DisplayAttr[] attributes = [.. MonsterHelper.getMainAttrs(monsters[1], null, null), .. MonsterHelper.getUpgradeAttrs(monsters[20], 6, 10, 0).Take(2)];
        SampleSheet.fill(page, "attributes", attributes);
        attributes[0].changeValue = -120;
        SampleSheet.fill(page, "manage", attributes);
        SampleSheet.fill(page, "subs", [.. runes[0].subAttrs, null]);
        SampleSheet.fill(page, "tiny", runes[0].subAttrs);
        SampleSheet.fill(page, "dungeon", [new DungeonFloorInfo { dungeonType = DBC.dungeonFloors.Keys.First(), floor = 1, clearOffset = 0 },
            new DungeonFloorInfo { dungeonType = DBC.dungeonFloors.Keys.First(), floor = 3, clearOffset = 2 }]);
        SampleSheet.fill(page, "tower", [10, 11]);
        ScenarioFloorRenderer.maxUnlockFloor = 3;
        SampleSheet.fill(page, "scenario", [DBC.scenarios[1].battles[0], DBC.scenarios[1].battles[6]]);
    }
}
