using commdef;
using runtime.monster;

namespace server.battle;

/// <summary>Who climbs out where somebody has fallen. It is as strong as any other of its kind with those stars.</summary>
static class Saplings
{
    static readonly Dictionary<int, int> noTalents = [];

    public static Fighter grow(int id, Fighter fallen, int template)
    {
        var row = DBC.monsters[template];
        var strength = MonsterHelper.calcBaseAttr(row, new Physique(), fallen.star, fallen.level, noTalents);
        var fighter = new Fighter(id, fallen.camp, fallen.position, row, fallen.star, fallen.level, strength, [])
        {
            type = UNIT_TYPE.UNIT_SUMMON, stage = fallen.stage
        };
        fighter.unlearnPassives();
        return fighter;
    }
}
