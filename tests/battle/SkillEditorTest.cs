using commdef;
using runtime.battle;

namespace tests.battle;

public sealed class SkillEditorTest : IDisposable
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

    public void Dispose() => t.Dispose();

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
}
