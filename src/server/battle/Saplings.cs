using commdef;
using dbc;
using runtime.monster;

namespace server.battle;

/// <summary>Who climbs out where somebody has fallen. It has the same stars, but is still young.</summary>
static class Saplings
{
    static readonly Dictionary<int, int> noTalents = [];

    /// <summary>Only the places of wards are taken anew.</summary>
    public static bool hasRoom(SkillEffect row, Fighter fallen) =>
        fallen.type == UNIT_TYPE.UNIT_WARD || !Array.Exists(row.extraEffects, static extra => extra.effect == SPELL_EFFECT.SE_APPOINTED_SUMMON);

    public static Fighter grow(int id, Fighter fallen, int template)
    {
        var row = DBC.monsters[template];
        int level = Math.Max(1, fallen.level / 2);
        var strength = MonsterHelper.calcBaseAttr(row, new Physique(), fallen.star, level, noTalents);
        var fighter = new Fighter(id, fallen.camp, fallen.position, row, fallen.star, level, strength, [])
        {
            type = UNIT_TYPE.UNIT_SUMMON, stage = fallen.stage
        };
        fighter.unlearnPassives();
        return fighter;
    }
}
