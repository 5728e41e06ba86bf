/*
 * Fills the lists of a single page with sample rows, each list found by its name and given the
 * kind of data it shows in the game. Most go through SampleSheet.fill, the others through
 * fillShort, which finds the list itself. Rows are picked to cover unlike cases, such as sold,
 * open, empty and missing ones.
 */
using commdef;
using runtime.battle;
using runtime.common;
using runtime.loot;

namespace samples;

/// <summary>Loot, results, skills and simple lines, in their real lists.</summary>
[Place("")]
sealed class LineSamples : Samples
{
    public void lines()
    {
        // The scene reads as far as index 9, so at least ten monsters are needed.
        var monsters = SampleGame.monsters();
        var runes = SampleGame.runes(12);
        (Runtime.rift, Runtime.quest) = (new(), new());
        var page = SampleSheet.open("lines");
        LootItem[] loot = [.. runes.Take(4).Select(rune => new LootItem(rune) { isSold = rune.id == 2 }),
            new(new runtime.stone.Stone(DBC.fixedStones.Values.First())), new(new LootBox(3) { status = PICK_STATUS.OPEN })];
        foreach (var rune in runes) SampleGame.own(rune);
        SampleSheet.fill(page, "loot", loot);
        // The first monster is level 60 and the rest 20; the fourth gains no experience.
        SampleSheet.fill(page, "results", monsters.Skip(1).Take(4).Select((monster, i) => new UsingMonster(pb_common.ResultMonster.CreateBuilder()
            .SetTemplateId(monster.templateId).SetStar(monster.star).SetLevel(i == 0 ? 60 : 20).SetExpBefore(100).SetExpGain(i == 3 ? 0 : 4000).Build())));
        // Monsters, a bare template id, -1, 0 and null share one list, so its rows must cope with
        // each of them.
        SampleSheet.fill(page, "records", [monsters[3], monsters[9], DBC.monsters.Keys.First(), -1, 0, null]);
        SampleSheet.fill(page, "relics", SampleGame.relics(6));
        SampleSheet.fill(page, "wave", DBC.towerEnemies.Values.Take(1));
        // Runs before the order list below reads aiSkills.
        foreach (var monster in monsters) monster.applySkillAI();
        SampleSheet.fill(page, "skills", monsters[1].getSkillAndLeader());
        // Shared by the whole renderer class and not put back, so it has to be set before the
        // order list is filled.
        SkillorderRenderer.SKILL_COUNT = 3;
        SampleSheet.fill(page, "order", monsters[1].aiSkills.Take(2));
        fillShort(page, "boss", monsters[1].skills.Take(1));
        SampleSheet.fill(page, "tabs", ["sell", "reforge", "max"]).selectedIndex = 1;
        SampleSheet.fill(page, "choices", [SCHOOL.SCH_ALONE, SCHOOL.SCH_FIRE, RUNE_SLOT.RS_2]).selectedIndex = 1;
        fillShort(page, "items", DBC.buffs.Values.Take(2)
            .Select(buff => new TooltipItemData { icon = Atlas.symbol?.get(buff.icon), name = buff.name, description = buff.description }));
        fillShort(page, "lines", runes[0].subAttrs);
        fillShort(page, "help", DBC.helpContents.Values.Where(content => content.showRuneSchool != 0).Take(1));
    }

    static void fillShort(Node page, string list, IEnumerable<object?> datas)
    {
        // Searches at any depth below the page and throws when no list has that name.
        var found = page.below<DataList>().First(one => one.node.name == list);
        found.fill([.. datas]);
    }
}
