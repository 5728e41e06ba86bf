using commdef;
using dbc;
using pb_common;
using runtime.battle;
using Monster = runtime.monster.Monster;

namespace tests.items;

public sealed class MonstersTest : ItemsClient
{
    static Monster one(int level = 60, int star = 6) => new(DBC.monsters.Values.First(template => template.canObtain).id, level, star) { id = 1 };

    [Theory]
    [InlineData(0, "5")]
    [InlineData(5, "5")]
    [InlineData(2, "2/5")]
    public void players_who_cannot_tell_the_colours_read_the_stars(int talentStar, string stars)
    {
        Setting.gameplay.isColorBlind = true;
        var monster = one(1, 5);
        monster.talentStar = talentStar;
        Assert.Equal($"{stars} 1", words(show<MonsterCell>("monster_cell", monster)));
    }

    [Fact]
    public void a_look_at_a_new_monster_is_enough()
    {
        var monster = one();
        monster.isNew = true;
        var cell = show<MonsterCell>("monster_cell", monster);
        Assert.True(sees(cell, "newIcon"));
        cell.selected = true;
        Assert.Equal((false, false), (sees(cell, "newIcon"), monster.isNew));
    }

    [Fact]
    public void lists_show_what_their_window_does_with_a_monster()
    {
        var monster = one();
        (monster.isRep, monster.inArena, monster.mark) = (true, true, 1);
        var slot = show<MonslotMedium>("monslot_medium", monster);
        string seen(MONPLACE place)
        {
            slot.decorate("status", (int)place);
            return string.Join(" ", ((string[])["checkIcon", "alertImage", "statusIcon"]).Where(part => sees(slot, part)));
        }
        // A full-grown monster without runes is a warning for teams, but not as material.
        Assert.Equal(["", "alertImage", "checkIcon", "statusIcon"], [seen(MONPLACE.NONE), seen(MONPLACE.PREPARE), seen(MONPLACE.POWERUP), seen(MONPLACE.SELECT)]);
    }

    [Fact]
    public void a_place_in_a_team_reports_taps_and_holds_its_boss_larger()
    {
        var told = new List<object>();
        void hear(object what) => told.Add(what);
        sys.listen(PrepareEvent.UNSELECT_ALLY, (Callback<Monster>)hear);
        sys.listen(PrepareEvent.CHECK_ENEMY, (Callback<Enemy>)hear);
        var slot = show<PrepareSlot>("prepare_slot", null);
        t.tap("canvas/button");
        slot.ally = one();
        slot.refresh();
        t.tap("canvas/button");
        var boss = new Enemy { template = DBC.monsters.Keys.First(), star = 3, level = 9, type = UNIT_TYPE.UNIT_BOSS };
        slot.data = boss;
        slot.refresh();
        // Nobody means somebody whom he has not seen yet.
        t.run(0.3);
        t.tap("canvas/button");
        Assert.Equal(1.4f, slot.node.localScale.X);
        Assert.Equal([told[0], boss], told);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void experience_runs_in_level_by_level(bool inHaste)
    {
        int ended = 0;
        void hear() => ended++;
        sys.listen(BattleResultEvent.EXP_TWEEN_END, hear);
        int needed = DBC.monsterExps[10].expToNext + DBC.monsterExps[11].expToNext;
        var used = new UsingMonster(ResultMonster.CreateBuilder().SetTemplateId(one().templateId).SetStar(6).SetLevel(10).SetExpGain(needed + 1).Build());
        var slot = show<MonslotExp>("monslot_exp", used);
        Assert.Equal((10, 0), (used.level, ended));
        slot.trigger(Trigger.Play);
        t.run(0.1);
        if (inHaste) slot.trigger(Trigger.Complete);
        else t.run(2);
        t.run(0.1);
        Assert.Equal((12, 1), (used.level, ended));
    }
}
