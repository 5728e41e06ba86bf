/*
 * Builds the fighters and rounds of a battle from players' teams and from table enemies. A team
 * takes two passes: the first works out what each monster has by itself and gathers the rune sets,
 * the second adds what sets and leader give and creates the fighters. Enemies take a shorter way,
 * with strength from template, star and level alone. Against waves, one list of own fighters is
 * shared by all rounds; team against team builds new fighters for each pair, and a team without a
 * counterpart is dropped.
 */
using commdef;
using dbc;
using pb_common;
using pb_kept;
using runtime.monster;
using runtime.tech;
using server.battle;

namespace server.modules.battles;

/// <summary>Makes fighters of monsters. Their strengths are those that the client shows.</summary>
static class Muster
{
    /// <summary>
    /// The span of numbers that id sets aside for one camp of one group, and also the count of
    /// levels in masterly. Camp 2 of group 1 at position 3 gets (0 + 1) * 10 + 3 = 13, and camp 1
    /// of group 2 begins at 21. A position above 10 would run into the next span.
    /// </summary>
    const int mostInGroup = 10;

    /// <summary>No two fighters of a battle have the same number.</summary>
    static int id(int camp, int group, int position) => (2 * (group - 1) + camp - 1) * mostInGroup + position;

    /// <param name="scene">Some leaders help only in some kinds of battles.</param>
    /// <param name="group">Which of its camp's teams it is, from 1.</param>
    public static List<Fighter> team(Team team, BATTLE_SCENE scene, int camp = 1, int group = 1, int stage = 1)
    {
        // Built once, since the techs belong to the team and not to a monster. If an Id comes
        // twice, the later level counts.
        var techs = new TechData();
        foreach (var tech in team.ArenatechList) techs.techLevels[tech.Id] = tech.Level;
        foreach (var tech in team.GuildtechList) techs.gtechLevels[tech.Id] = tech.Level;
        var sets = new List<RuneTemplate>();
        // The basis stays apart from the rest because auras and the leader's bonus are reckoned
        // from it alone, not from a sum that is already raised. The entries follow MemberList,
        // which the Zip below relies on.
        var strengths = new List<(MonsterAttr basis, MonsterAttr more, GearEffects gear)>();
        foreach (var monster in team.MemberList.Select(static member => member.Monster))
        {
            var talents = monster.TalentLevelList.ToDictionary(static t => t.Key, static t => t.Value);
            // Keyed by slot, so two runes in the same slot make ToDictionary throw; the relics
            // below follow the same rule.
            var runes = monster.RuneList.Select(static data => read(new runtime.rune.Rune(), data))
                .ToDictionary(static rune => rune.slot, static rune => (runtime.rune.Rune?)rune);
            var relics = monster.RelicList.Select(static data => read(new runtime.relic.Relic(), data))
                .ToDictionary(static relic => relic.slot, static relic => (runtime.relic.Relic?)relic);
            var template = DBC.monsters[monster.Base.Template];
            var basis = MonsterHelper.calcBaseAttr(template, new Physique(monster.Base), monster.Star, monster.Level, talents);
            // What others lend knows nothing of the player's techs.
            var learned = MonsterHelper.calcTechAttr(basis, template.school, monster.Id == 0 ? null : techs);
            var own = RuneHelper.getRuneSets(runes);
            strengths.Add((basis, MonsterHelper.calcAddonAttrByBase(basis, runes, relics, talents) + learned, gear(own, relics.Values, MonsterHelper.getTalents(talents, TALENT_EFFECT_TYPE.TET_ADD_PASSIVE))));
            // Auras are reckoned from the sets of the whole team, so no total can be made before
            // this loop has ended.
            sets.AddRange(own);
        }
        var leader = leaderOf(team, scene);
        return [.. team.MemberList.Zip(strengths, (member, strength) =>
        {
            var (monster, template) = (member.Monster, DBC.monsters[member.Monster.Base.Template]);
            var total = strength.basis + strength.more + MonsterHelper.calcAuraAttr(strength.basis, sets);
            // A leader whose scope is LSS_SCHOOL helps only members of his own school, any other
            // scope helps the whole team, himself included.
            if (leader != null && (leader.scope != LEADER_SPELL_SCOPE.LSS_SCHOOL || leader.school == template.school))
                total += MonsterHelper.calcLeaderAttr(strength.basis, leader.skill, leader.star);
            // The skill levels go in as a bare list without their Index, so the sorting alone ties
            // each level to its skill.
            var fighter = new Fighter(id(camp, group, member.Position), camp, member.Position, template, monster.Star, monster.Level, total,
                monster.SpellList.OrderBy(static spell => spell.Index).Select(static spell => spell.Level))
            {
                monsterId = monster.Id, stage = stage, settings = member.SpellList, isReserve = member.Position == team.Reserve,
                gear = strength.gear
            };
            fighter.lend(fighter.gear.skills);
            return fighter;
        })];
    }

    /// <summary>
    /// Skills come from two sources: relic affixes of type RAT_SPELL and the passives that talents
    /// teach. Such an affix has a value that counts from 1 into its template's spells, so 2 takes
    /// the second entry; a value outside the list yields 0 and is filtered out.
    /// </summary>
    static GearEffects gear(RuneTemplate[] sets, IEnumerable<runtime.relic.Relic?> relics, IEnumerable<TalentLevel> teaching)
    {
        // OfType drops empty relic slots. The lookup parts the affixes into skills (true) and
        // plain effects (false), and gives an empty sequence where a kind is missing.
        var affixes = relics.OfType<runtime.relic.Relic>().SelectMany(static relic => relic.affixes).ToLookup(static affix => affix.type == RELIC_AFFIX_TYPE.RAT_SPELL);
        return new(affixes[false].Select(static affix => (affix.type, affix.value)), sets.Select(static set => (set.setAttr.type, set.setAttr.value1)))
        {
            // Only the first shield set found sets the turns; further ones do not prolong them.
            shieldTurns = Array.Find(sets, static set => set.setAttr.type == RUNE_SET_ATTR.RSA_SHIELD)?.setAttr.value2 ?? 0,
            skills = [.. affixes[true].Select(static affix => affix.template.spells.ElementAtOrDefault(affix.value - 1)).Where(static skill => skill != 0),
                .. teaching.Select(static talent => talent.effectParam1)]
        };
    }

    /// <summary>Null if nobody leads, or in vain.</summary>
    static LeaderEffect? leaderOf(Team team, BATTLE_SCENE scene)
    {
        // Also ends here if no member stands at the leader's position.
        if (team.MemberList.FirstOrDefault(member => member.Position == team.Leader)?.Monster is not { } monster) return null;
        int skill = MonsterHelper.getLeader(monster.Base.Template, monster.Star);
        var template = DBC.monsters[monster.Base.Template];
        // Which skill the leader has goes by the monster's present star, but the effect is built
        // with the template's defaultStar.
        var effect = skill == 0 ? null : new LeaderEffect(skill, template.defaultStar, template.school);
        return effect != null && MonsterHelper.checkLeaderAffect(scene, effect.scope) ? effect : null;
    }

    /// <summary>
    /// Hands the filled rune back so that it can be read within a Select; the relic version below
    /// does the same.
    /// </summary>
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

    /// <summary>Places without a monster are left out.</summary>
    /// <param name="group">Which wave it is, or which of several that come together; from 1.</param>
    /// <param name="whole">Of giants, effects take their share of so many HP only.</param>
    public static List<Fighter> enemies(IEnumerable<Enemy> wave, int group = 1, int stage = 1, int whole = int.MaxValue) =>
        [.. wave.Where(static enemy => enemy.template != 0).Select((enemy, i) =>
        {
            // Empty places are gone before i counts, so positions close up: templates 0, 5, 0, 7
            // in group 1 become positions 1 and 2, with the numbers 11 and 12.
            var template = DBC.monsters[enemy.template];
            var strength = MonsterHelper.calcBaseAttr(template, new Physique(), enemy.star, enemy.level, noTalents);
            var fighter = new Fighter(id(2, group, i + 1), 2, i + 1, template, enemy.star, enemy.level, strength, enemy.type == UNIT_TYPE.UNIT_BOSS ? masterly : [], enemy.bossExtraSpell, whole) { type = enemy.type, stage = stage };
            // Has to follow the constructor, which knows nothing of usesPassives.
            if (!enemy.usesPassives) fighter.unlearnPassives();
            return fighter;
        })];

    /// <summary>One team against one wave after the other.</summary>
    public static List<Round> rounds(List<Fighter> own, IEnumerable<IEnumerable<Enemy>> waves) => [.. waves.Select((wave, i) => new Round(own, enemies(wave, i + 1)))];

    /// <summary>Team against team, and the next ones after them.</summary>
    public static List<Round> rounds(IEnumerable<Team> own, IEnumerable<Team> rivals, BATTLE_SCENE scene) =>
        [.. own.Zip(rivals).Select((teams, i) => new Round(team(teams.First, scene, 1, i + 1), team(teams.Second, scene, 2, i + 1)))];

    /// <summary>
    /// Shared by all enemies, so nothing may ever be added to it.
    /// </summary>
    static readonly Dictionary<int, int> noTalents = [];
    /// <summary>Bosses have learned all that there is to each of their skills.</summary>
    static readonly int[] masterly = [.. Enumerable.Repeat(int.MaxValue, mostInGroup)];
}
