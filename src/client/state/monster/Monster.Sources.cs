/*
 * Builds monsters from the many messages and table rows that describe them. Each constructor
 * stores what only its source knows and passes the rest to start, which sets the template and the
 * stat record and creates the skills and the leader effect. Skill levels, gear and settings for
 * automatic play come after start, because they are applied to the skills that it creates. Sources
 * without runes set serverFullyRuned instead, so that fullyRuned does not judge by empty slots.
 */
using dbc;

namespace runtime.monster;

/// <summary>Each source tells something else about a monster. What it does not tell keeps its first value.</summary>
public sealed partial class Monster
{
    /// <summary>
    /// Everything below the template lookup depends on it. The defaults for star and level must be
    /// filled in before the skills, since both the skill list and the leader skill are chosen by
    /// star.
    /// </summary>
    void start(int templateId, MonsterStat stat)
    {
        this.templateId = templateId;
        template = DBC.monsters[templateId];
        this.stat = stat;
        // 0 means that the source did not say. A template born with 3 stars, started with star 0
        // and level 0, becomes a three-star monster of level 1. The values are written into the
        // record that was passed in.
        if (stat.star == 0) stat.star = template.defaultStar;
        if (stat.level == 0) stat.level = 1;
        initTemplateSkill();
        initLeaderSkill();
    }

    void start(pb_common.MonsterBase born, int star, int level, int soulLevel = 0, int exp = 0) =>
        start(born.Template, new() { star = star, level = level, soulLevel = soulLevel, exp = exp, physique = new(born) });

    /// <summary>
    /// A new object on each read, so no two monsters share one.
    /// </summary>
    static Physique unknown => new() { empty = true };

    /// <summary>A copy for another formation. It shares level, physique and gear with the original.</summary>
    public Monster(Monster other)
    {
        userId = other.userId;
        id = other.id;
        mark = other.mark;
        // The same dictionaries, not copies: a rune put on either monster shows on both. The
        // talent map below is copied and can differ afterwards.
        runes = other.runes;
        relics = other.relics;
        talentStar = other.talentStar;
        talentForgetTimes = other.talentForgetTimes;
        talentLevelMap = new(other.talentLevelMap);
        start(other.templateId, other.stat);
        // Only the levels are taken over, by place; the skill objects are this monster's own.
        updateSkill(other.skills);
        // The cached attributes are not taken over, so the additions have to be computed for this
        // object.
        extraDirty = true;
    }

    /// <summary>One of the player's own. Its runes and relics are put on once the player's are known.</summary>
    public Monster(pb_monster.RawMonster message)
    {
        id = message.Id;
        mark = message.Mark;
        isReserve = message.Reserve;
        (talentStar, talentForgetTimes) = (message.TalentStar, message.TalentForgetTimes);
        foreach (var talent in message.TalentLevelList) talentLevelMap[talent.Key] = talent.Value;
        start(message.Base, message.Star, message.Level, message.SoulLevel, message.Exp);
        // Has to follow start, which makes all skills at level 1. Levels above a skill's maximum
        // are cut, and places that the monster lacks are passed over.
        updateSkill(message.SpellList);
    }

    /// <summary>Another player's.</summary>
    public Monster(pb_common.Monster message)
    {
        (id, talentStar) = (message.Id, message.TalentStar);
        foreach (var talent in message.TalentLevelList) talentLevelMap[talent.Key] = talent.Value;
        start(message.Base, message.Star, message.Level, message.SoulLevel, message.Exp);
        dress(message.SpellList, message.RuneList, message.RelicList);
    }

    /// <summary>
    /// Star and level stay 0 in the new record, so start gives the born star and level 1.
    /// </summary>
    public Monster(StoredMonster stored) =>
        start(stored.templateId, new() { physique = new(stored.physique.hp, stored.physique.defense, stored.physique.attack) });

    /// <summary>What the template looks like, as it is born or at its best. Template 0 stays empty.</summary>
    public Monster(int templateId, bool isMax)
    {
        // With template 0 neither template nor stat is set, so users of such a monster must check
        // template for null, as beRival does.
        if (templateId != 0) start(templateId, new() { star = isMax ? 6 : 0, level = isMax ? 60 : 0, physique = unknown });
    }

    /// <summary>An enemy or a preview. Level 0 and star 0 are those it is born with; template 0 stays empty.</summary>
    public Monster(int templateId, int level, int star)
    {
        if (templateId != 0) start(templateId, new() { star = star, level = level, physique = unknown });
    }

    public Monster(pb_walkthr.MonsterSimple message)
    {
        (talentStar, serverFullyRuned) = (message.TalentStar, 1);
        start(message.MonsterBase, message.Star, message.Level);
    }

    /// <summary>
    /// Creating and completing take the same path, so completing replaces the stat record and makes
    /// the skills anew.
    /// </summary>
    public Monster(pb_walkthr.Monster message) => updateWalkthr(message);

    /// <summary>Completes the monster of a stored clear with its details.</summary>
    public void updateWalkthr(pb_walkthr.Monster message)
    {
        id = 0;
        aiActive = message.AiActive;
        talentStar = message.TalentStar;
        foreach (var talent in message.TalentLevelList) talentLevelMap[talent.Key] = talent.Value;
        start(message.MonsterBase, message.Star, message.Level, message.SoulLevel);
        // The new record begins to count anew.
        statVersion = 0;
        // Skills are back at level 1 after start, so their levels must be set again here.
        dress(message.SpellList, message.RuneList, message.RelicList);
    }

    public Monster(pb_quest.RewardMonster message) =>
        start(message.Base, message.Star, message.Level);

    public Monster(FixedMonster row) =>
        start(row.templateId, new() { star = row.star, level = row.level, physique = new(row.physiqueHp, row.physiqueDef, row.physiqueAtk) });

    public Monster(pb_arena.RivalMonster message) : this(message.Template, message.Level, message.Star) => beRival(message.TalentStar);
    public Monster(pb_aiarena.RivalMonster message) : this(message.Template, message.Level, message.Star) => beRival(message.TalentStar);

    /// <summary>
    /// Runs after the chained constructor, which has made the skills. No skill levels are passed
    /// in, so each skill gets its maximum; these levels are kept by place and outlast a change of
    /// stance.
    /// </summary>
    void beRival(int talentStar)
    {
        if (template == null) return;
        (this.talentStar, serverFullyRuned) = (talentStar, 1);
        maximunSkill();
    }

    /// <summary>
    /// Loot brings its own star but starts at level 1.
    /// </summary>
    public Monster(pb_common.LootMonster message) =>
        start(message.Monster, message.Star, 1);

    public Monster(pb_summon.MonsterSummoned message) : this(message.Base) => isNewTemplate = message.IsNew;

    /// <summary>
    /// Star 0 lets start use the star that the template is born with.
    /// </summary>
    public Monster(pb_common.MonsterBase message) => start(message, 0, 1);

    public Monster(pb_common.MonsterEnemy message)
    {
        (talentStar, serverFullyRuned) = (message.TalentStar, 1);
        start(message.Template, new() { star = message.Star, level = message.Level, physique = unknown });
    }

    /// <summary>
    /// Never 0 here: that would make fullyRuned look at the slots, which this source leaves empty,
    /// and answer false for everyone.
    /// </summary>
    public Monster(pb_siege.MonsterBrief message)
    {
        (talentStar, serverFullyRuned) = (message.TalentStar, message.HasEmptyRune ? -1 : 1);
        start(message.Template, new() { star = message.Star, level = message.Level, physique = unknown });
    }

    /// <summary>
    /// The owner comes from the caller. Physique arrives as three separate numbers, passed on as
    /// hp, defence, attack.
    /// </summary>
    public Monster(pb_guildwar.WarriorMonster message, long userId)
    {
        (this.userId, talentStar) = (userId, message.TalentStar);
        foreach (var talent in message.TalentLevelList) talentLevelMap[talent.Key] = talent.Value;
        start(message.MonsterTemplate, new()
        {
            star = message.Star,
            level = message.Level,
            soulLevel = message.SoulLevel,
            physique = new(message.PhysiqueHp, message.PhysiqueDefense, message.PhysiqueAttack)
        });
        dress(message.SpellList, message.RuneList, message.RelicList);
    }

    public Monster(pb_common.MonsterAlly message, long userId)
    {
        (this.userId, talentStar) = (userId, message.TalentStar);
        foreach (var talent in message.TalentLevelList) talentLevelMap[talent.Key] = talent.Value;
        start(message.Base, message.Star, message.Level, message.SoulLevel);
        dress(message.SpellList, message.RuneList, message.RelicList);
    }

    /// <summary>Lent by the game.</summary>
    public Monster(pb_monster.AidMonsterNpc message)
    {
        aidData = new(AID_TYPE.NPC, message.AidId) { npcId = message.NpcId, available = message.Available };
        start(message.Base, message.Star, message.Level, message.SoulLevel);
        // The empty list leaves both relic slots empty.
        dress(message.SpellList, message.RuneList, []);
    }

    /// <summary>Lent by another player, with the settings for automatic play.</summary>
    public Monster(pb_monster.AidMonsterPlayer message, AID_TYPE type)
    {
        aidData = new(type, message.AidId) { userName = message.UserName, userId = message.UserId, available = true };
        talentStar = message.TalentStar;
        foreach (var talent in message.TalentLevelList) talentLevelMap[talent.Key] = talent.Value;
        start(message.Base, message.Star, message.Level, message.SoulLevel);
        dress(message.SpellList, message.RuneList, message.RelicList);
        // Must follow dress, which applies the default priorities. The list counts only with 3
        // entries, or 6 for a template with a stance; otherwise the defaults stay and aiActive
        // remains false.
        updateAI(message.SpellAiCount > 0, message.SpellAiList);
    }

    /// <summary>Stands beside the player in a training, with attributes that are given.</summary>
    public Monster(TrainAlly row)
    {
        (trainData, trainPreset) = (row, DBC.trainMonsters[row.monsterPresetId]);
        start(trainPreset.templateId, new() { star = trainPreset.star, level = trainPreset.level, physique = unknown });
        // Needs the skills from start. It raises them directly and remembers the old levels.
        if (trainPreset.isMaxSkill) setSkillMaxed();
        // No updateSkill runs on this path, so the priorities have to be handed to the skills
        // here.
        applySkillAI();
        // Computes the base at once, from the preset's attributes if their hp is above 0,
        // otherwise by the usual calculation.
        refreshBaseAttr();
    }

    /// <summary>
    /// Call it after start. Empty lists are fine: they clear the slots and still mark the additions
    /// as stale.
    /// </summary>
    void dress(IReadOnlyList<pb_common.MonsterSpell> spells, IReadOnlyList<pb_common.RuneData> runes, IReadOnlyList<pb_common.RelicData> relics)
    {
        updateSkill(spells);
        initRunes(runes);
        initRelics(relics);
    }
}

/// <summary>What a link in the chat tells of a monster.</summary>
public sealed class MonsterBase(pb_common.MonsterBase message)
{
    /// <summary>
    /// Only kind and physique are read; star and level are not part of it.
    /// </summary>
    public int templateId = message.Template;
    public MonsterTemplate template = DBC.monsters[message.Template];
    public Physique physique = new(message);
}
