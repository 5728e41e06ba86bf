using commdef;
using dbc;
using pb_common;
using runtime.monster;
using server.battle;

namespace server.modules.battles;

/// <summary>Makes fighters of monsters. Their strengths are those that the client shows.</summary>
static class Muster
{
    const int firstEnemy = 10;

    /// <param name="monsters">By position, from 1; the first one leads.</param>
    public static List<Fighter> own(IReadOnlyList<(int position, pb_common.Monster monster)> monsters)
    {
        var sets = new List<RuneTemplate>();
        var strengths = new List<(MonsterAttr basis, MonsterAttr gear)>();
        foreach (var (_, monster) in monsters)
        {
            var talents = monster.TalentLevelList.ToDictionary(static t => t.Key, static t => t.Value);
            var runes = monster.RuneList.Select(static data => read(new runtime.rune.Rune(), data)).ToDictionary(static rune => rune.slot, static rune => (runtime.rune.Rune?)rune);
            var relics = monster.RelicList.Select(static data => read(new runtime.relic.Relic(), data)).ToDictionary(static relic => relic.slot, static relic => (runtime.relic.Relic?)relic);
            var basis = MonsterHelper.calcBaseAttr(DBC.monsters[monster.Base.Template], new Physique(monster.Base), monster.Star, monster.Level, talents);
            strengths.Add((basis, MonsterHelper.calcAddonAttrByBase(basis, runes, relics, talents)));
            sets.AddRange(RuneHelper.getRuneSets(runes));
        }
        var leader = monsters.Where(static m => m.position == 1).Select(static m => m.monster).FirstOrDefault();
        int skill = leader == null ? 0 : MonsterHelper.getLeader(leader.Base.Template, leader.Star);
        return [.. monsters.Zip(strengths, (member, strength) =>
        {
            var (monster, total) = (member.monster, strength.basis + strength.gear + MonsterHelper.calcAuraAttr(strength.basis, sets));
            if (skill != 0 && DBC.skillLeaders[skill].scope == LEADER_SPELL_SCOPE.LSS_GLOBAL)
                total += MonsterHelper.calcLeaderAttr(strength.basis, DBC.skillLeaders[skill], DBC.monsters[leader!.Base.Template].defaultStar);
            return new Fighter(member.position, 1, member.position, DBC.monsters[monster.Base.Template], monster.Star, monster.Level, total,
                monster.SpellList.OrderBy(static spell => spell.Index).Select(static spell => spell.Level)) { monsterId = monster.Id };
        })];
    }

    static runtime.rune.Rune read(runtime.rune.Rune rune, RuneData data)
    {
        rune.updateData(data);
        return rune;
    }

    static runtime.relic.Relic read(runtime.relic.Relic relic, RelicData data)
    {
        relic.updateData(data);
        return relic;
    }

    /// <summary>Their numbers go on from wave to wave. Places without a monster are left out.</summary>
    public static List<List<Fighter>> enemies(IEnumerable<IEnumerable<Enemy>> waves) =>
        [.. waves.Select(static (wave, i) => wave.Where(static enemy => enemy.template != 0).Select((enemy, k) => make(enemy, firstEnemy * (i + 1) + k + 1, k + 1)).ToList())];

    static Fighter make(Enemy enemy, int id, int position)
    {
        var template = DBC.monsters[enemy.template];
        var strength = MonsterHelper.calcBaseAttr(template, new Physique(), enemy.star, enemy.level, noTalents);
        return new(id, 2, position, template, enemy.star, enemy.level, strength, [], enemy.bossExtraSpell) { type = enemy.type };
    }

    static readonly Dictionary<int, int> noTalents = [];
}
