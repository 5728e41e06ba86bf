using commdef;
using runtime.battle;

namespace tests.battle;

public sealed class SkillEditorTest
{
    readonly TestClient t = new();
    readonly SceneSkillEditor editor;

    public SkillEditorTest()
    {
        GameTables.load();
        ContentFolder.load(Path.Combine(Project.folder, "content"));
        InterfaceClasses.register();
        sys.init();
        PrefabHelper.init();
        editor = Templates.copy(Templates.find("canvas/skill_editor")!)!.get<SceneSkillEditor>()!;
        t.run();
    }

    [Fact]
    public void effects_stay_on_a_fighter_as_long_as_they_last()
    {
        var role = editor.getRole(0)!;
        int lights() => role.node.parent!.below<CodeEffect_SphereRotate>().Sum(static orbit => orbit.children.Count(static light => light.active));
        role.unit.buff.addBuff(Buff.fromProto(pb_battle.BuffInfo.CreateBuilder().SetId(1).SetType(BUFF_TYPE.BUFF_SHIELD).SetDuration(2).Build()));
        role.refreshBuff();
        Assert.Equal(2, lights());
        role.unit.buff.list[0].decreaseDuration();
        role.refreshBuff();
        Assert.Equal(1, lights());
        role.unit.buff.removeBuff(1);
        role.refreshBuff();
        Assert.Equal(0, lights());
    }

    [Theory]
    [InlineData("1", true)]
    [InlineData("0", false)]
    [InlineData("some", false)]
    public void a_cast_strikes_who_is_meant(string attacks, bool strikes)
    {
        (editor.attackCount.text, editor.hitCounts[1].text) = (attacks, "2");
        var (caster, start) = (editor.getRole(0)!, editor.getRole(0)!.node.position);
        editor.onAttackClick();
        t.run(0.6);
        Assert.Equal(strikes, Vector3.Distance(caster.node.position, start) > 1);
        Assert.Null(editor.getRole(1));
        Assert.Null(editor.getRole(9));
    }

    [Fact]
    public void who_comes_into_the_battle_grows_from_nothing()
    {
        var role = Templates.copy(editor.enemy!, editor.node)!.add<BattleRole>();
        role.init(editor.getRole(2)!.unit);
        role.procedureVisible = false;
        float size() => role.node.localScale.Y / role.config.scale;
        BattleClock.invoke(false, 0.1f, role.born);
        do t.run();
        while (!role.node.shown);
        Assert.InRange(size(), 0, 0.2f);
        t.run(1);
        Assert.Equal(1, size());
    }

    /// <summary>What rises over a fighter: the number or the name that it is about, or a word of its own.</summary>
    [Fact]
    public void words_over_a_fighter_say_what_has_happened()
    {
        BubblePlayer.init(editor);
        var told = pb_battle.Bubble.CreateBuilder().SetUnitId(editor.getRole(0)!.unit.id)
            .SetDamage(pb_battle.AttackDamage.CreateBuilder().SetDamage(1234).SetIgnoreDefense(true));
        var reasons = Enum.GetValues<pb_battle.BUFF_RESIST>().Where(static reason => reason != pb_battle.BUFF_RESIST.BR_NONE).ToArray();
        BubblePlayer.play(told.AddRangeBuffResist(reasons).Build());
        t.run(1);
        var words = BattleHelper.floatingLayer!.below<BeatElement>().Select(static element => element.label.text).ToList();
        string[] expected = ["1,234", DBC.bubbles[(int)BUBBLE_TYPE.IGNORE_DEF].text, .. reasons.Select(static reason => DBC.getDefname(DEFNAMES.RESIST_TYPE, reason))];
        Assert.Equal(expected.Order(), words.Order());
        Assert.Equal(words.Distinct(), words);
    }
}
