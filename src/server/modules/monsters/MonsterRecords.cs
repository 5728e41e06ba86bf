using System.Runtime.CompilerServices;
using commdef;
using dbc;
using pb_common;
using pb_monster;
using server.game;
using server.modules.gear;
using Monster = pb_common.Monster;

namespace server.modules.monsters;

/// <summary>Makes and reads the records of monsters.</summary>
static class MonsterRecords
{
    const int levelForRunes = 15, levelForSixStars = 40;

    static readonly RUNE_ATTR[] attackAttrs =
        [RUNE_ATTR.RA_ATTACK_RATE100, RUNE_ATTR.RA_SPEED_VALUE, RUNE_ATTR.RA_CRIT_RATE100, RUNE_ATTR.RA_CRIT_DAMAGE_RATE100];

    /// <summary>A monster as it comes into the world, with all skills at their first level.</summary>
    public static RawMonster create(int id, MonsterBase born, int star, int level = 1) =>
        RawMonster.CreateBuilder().SetId(id).SetBase(born).SetStar(star).SetLevel(level).SetExp(0).SetSoulLevel(0).SetReserve(false).SetMark(0)
            .AddRangeSpell(spells(born.Template)).Build();

    public static IEnumerable<MonsterSpell> spells(int template) =>
        DBC.monsters[template].skills.Where(static skill => skill != 0).Select(static (_, i) => MonsterSpell.CreateBuilder().SetIndex(i).SetLevel(1).Build());

    public static MonsterBase body(int template, int hp = 0, int defense = 0, int attack = 0) =>
        MonsterBase.CreateBuilder().SetTemplate(template).SetPhysiqueHp(hp).SetPhysiqueDefense(defense).SetPhysiqueAttack(attack).Build();

    /// <summary>A monster with all that it wears, as others see it.</summary>
    public static Monster complete(Player player, RawMonster monster) =>
        Monster.CreateBuilder().SetId(monster.Id).SetBase(monster.Base).SetStar(monster.Star).SetLevel(monster.Level).SetExp(monster.Exp)
            .SetSoulLevel(monster.SoulLevel).AddRangeSpell(monster.SpellList).SetTalentStar(monster.TalentStar)
            .AddRangeTalentLevel(monster.TalentLevelList.Select(t => Monster.Types.TalentLevelEntry.CreateBuilder().SetKey(t.Key).SetValue(t.Value).Build()))
            .AddRangeRune(monster.RuneList.Select(player.all<Rune>().find).OfType<Rune>().Select(rune => rune.Data))
            .AddRangeRelic(monster.RelicList.Select(player.all<Relic>().find).OfType<Relic>().Select(relic => relic.Data)).Build();

    /// <summary>All monsters of a resident, as others see them. The first three and the others are teams.</summary>
    public static List<Monster> of(Resident resident) => known.GetValue(resident, static resident => [.. resident.monsters.Select((template, i) =>
    {
        int star = Math.Max(DBC.monsters[template].defaultStar, 1 + (resident.level + 9) / 10);
        return Monster.CreateBuilder().SetId(i + 1).SetBase(body(template)).SetStar(star).SetLevel(strength(resident))
            .AddRangeSpell(spells(template)).AddRangeRune(runes(resident, i)).Build();
    })]);

    /// <summary>The level of his monsters. Those with six stars grow faster, so that players who have them too find rivals.</summary>
    static int strength(Resident resident) =>
        Math.Min(DBC.monsterStars[MonsterHelper.topStar].maxLevel, resident.level + 2 * Math.Max(0, resident.level - levelForSixStars));

    /// <summary>They never change, and many ask.</summary>
    static readonly ConditionalWeakTable<Resident, List<Monster>> known = [];

    /// <summary>
    /// What a player of that level wears too. Beginners have nothing yet. All of it is for the attack: a team that only stands and heals can't be
    /// beaten and doesn't win.
    /// </summary>
    static IEnumerable<RuneData> runes(Resident resident, int monster)
    {
        if (resident.level < levelForRunes) yield break;
        var random = Residents.chance("runes", 0, resident, monster);
        int kind = DBC.scenarios.Values.ElementAt(random.Next(DBC.scenarios.Count)).lootRune, strength = MonsterRecords.strength(resident);
        var (star, quality) = (Math.Min(MonsterHelper.topStar, 1 + strength / 9), RUNE_QUALITY.RQ_MAGIC + strength / 15);
        foreach (var (slot, row) in DBC.runeMainAttrs)
        {
            RUNE_ATTR[] liked = [.. row.attrs.Where(attackAttrs.Contains)];
            var rune = RuneRules.create(random, kind, star, quality, slot, liked.Length > 0 ? liked[random.Next(liked.Length)] : RUNE_ATTR.RA_NONE);
            while (rune.Level < strength / 4) RuneRules.raise(random, ref rune);
            yield return rune;
        }
    }
}
