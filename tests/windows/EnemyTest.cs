using commdef;
using dbc;
using server.modules.battles;

namespace tests.windows;

public sealed class EnemyTest : WindowClient
{
    /// <summary>The small ones leave it at home, and all others among beginners.</summary>
    [Fact]
    public void a_page_tells_whether_an_enemy_uses_its_passive_skill()
    {
        (Runtime.rift, Runtime.quest) = (new(), new());
        var kind = DBC.monsters.Values.First(static row => row.skills.Any(static skill => skill != 0 && DBC.skills[skill].isPassive));
        int passive = kind.skills.First(static skill => skill != 0 && DBC.skills[skill].isPassive);
        string note = strutil.param(DBC.text.passive_at_home, Enemy.levelForPassives);
        foreach (var type in new[] { UNIT_TYPE.UNIT_NORMAL, UNIT_TYPE.UNIT_ELITE, UNIT_TYPE.UNIT_WARD, UNIT_TYPE.UNIT_BOSS })
            foreach (int level in new[] { Enemy.levelForPassives - 1, Enemy.levelForPassives })
            {
                var enemy = new Enemy { template = kind.id, star = 3, level = level, type = type };
                bool isUsed = Muster.enemies([enemy])[0].moves.Any(move => move.template == passive);
                Assert.Equal((type, level, !isUsed), (type, level, read(enemy).Contains(note)));
                // What a heroic floor lends is used by everybody.
                Assert.DoesNotContain(note, read(new HeroicEnemy(enemy) { newSkills = [passive] }));
            }

        string read(object enemy)
        {
            View.open(WINDOW_ID.MONSTER_ENEMY, enemy);
            t.run(0.6);
            var page = View.getOpenedWindow(WINDOW_ID.MONSTER_ENEMY)!.node;
            var skills = page.below<DataListVirtual>().First(static list => list.node.name == "skillList");
            skills.selectedIndex = skills.datas!.ToList().FindIndex(skill => skill is runtime.monster.Skill known && known.templateId == passive);
            string text = page.below<Text>().First(static label => label.node.name == "skillDescLabel").text;
            View.close(WINDOW_ID.MONSTER_ENEMY);
            t.run(0.6);
            return text;
        }
    }

    [Fact]
    public void plans_show_the_skills_of_a_boss_as_he_has_learned_them()
    {
        (Runtime.user, Runtime.religeon, Runtime.quest) = (new(), new(), new());
        var shrine = DBC.religeons.Values.First();
        View.open(WINDOW_ID.STRATEGY, shrine);
        t.run(0.6);
        var shown = View.getOpenedWindow(WINDOW_ID.STRATEGY)!.node.below<DataList>().First(static list => list.node.name == "skillList").datas!.Cast<runtime.monster.Skill>();
        var boss = Muster.enemies([new Enemy
        {
            template = shrine.bossId, star = 3, level = Enemy.levelForPassives, type = UNIT_TYPE.UNIT_BOSS, bossExtraSpell = DBC.religeonConstants.bossExtraSpell,
        }])[0];
        Assert.Equal(boss.moves.Select(static move => (move.template, move.level)), shown.Select(static skill => (skill.templateId, skill.level)));
    }
}
