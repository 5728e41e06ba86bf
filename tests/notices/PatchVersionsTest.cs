using dbc;

namespace tests.notices;

public class PatchVersionsTest
{
    static PatchLog change(PATCH_TYPE type, int group) => new() { type = type, groupId = group };

    [Fact]
    public void parts_stand_below_what_they_belong_to_and_go_with_it()
    {
        PatchLog monster = change(PATCH_TYPE.MONSTER, 1), skill = change(PATCH_TYPE.SKILL, 1), feature = change(PATCH_TYPE.FEATURE, 1),
            part = change(PATCH_TYPE.SUB_FREATURE, 1), lost = change(PATCH_TYPE.SKILL, 2), alone = change(PATCH_TYPE.SKILL, 0);
        Assert.Equal([monster, feature, alone], PatchVersions.group([skill, monster, part, feature, lost, alone]));
        Assert.Equal([skill], monster.children);
        Assert.Equal([part], feature.children);
    }
}
