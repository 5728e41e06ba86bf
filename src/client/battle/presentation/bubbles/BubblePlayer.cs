/*
 * Takes one bubble from the server apart into words, events and meter entries for a single
 * fighter. play(Bubble) walks through its parts in a fixed order; say and remark wrap each into a
 * BubbleEntity and pass it to the other play, which starts the effect and queues the word. Damage
 * runs through playDamage and addDamage, which also feed the recount and the training counters,
 * and update sends out the new state near the end. init must have set the scene and Runtime.battle
 * must hold the fighters before the first call.
 */
using commdef;
using pb_battle;
using runtime.battle;
using static pb_battle.BUBBLE_EVENT_TYPE;
using Unit = runtime.battle.Unit;

/// <summary>
/// Plays what the server tells of a fighter at one moment: the battle's record hears of it, numbers and words rise over the
/// fighter, and it starts, shines or falls. The order of the steps counts: meters compare with the state before.
/// </summary>
public static partial class BubblePlayer
{
    /// <summary>By fighter, the skills whose names have been shown since the last blow.</summary>
    static readonly Dictionary<int, HashSet<int>> displayedPassives = [];

    static ISceneBattle? scene => BattleHelper.scene;
    static Data battle => Runtime.battle;

    public static void init(ISceneBattle battleScene)
    {
        // The records are only forgotten here; giving the nodes of words and hooks back is the
        // work of dispose.
        BattleHelper.scene = battleScene;
        beatQueue.Clear();
        unitHooks.Clear();
        fixedHooks.Clear();
        elements.Clear();
        resetPassive();
    }

    /// <summary>
    /// Until this is called, sayTrigger stays silent about a skill it has already named for the
    /// same fighter.
    /// </summary>
    public static void resetPassive() => displayedPassives.Clear();

    /// <summary>
    /// The enum value is the position of the bit, not a mask. With flag 10, binary 1010, a type of
    /// value 3 is set and one of value 2 is not.
    /// </summary>
    public static bool hasBubbleFlag(int flag, BUBBLE_EVENT_TYPE type) => (flag >> (int)type & 1) != 0;

    static void say(int unitId, BUBBLE_TYPE type, int value = 0, int value2 = 0) => play(new BubbleEntity(unitId, type) { value = value, value2 = value2 });

    /// <param name="caster">Whose doing it is.</param>
    /// <param name="isFinalCast">It decides the battle.</param>
    public static void play(Bubble bubble, Unit? caster = null, bool isFinalCast = false, bool hitKnock = false)
    {
        // A bubble for a fighter the battle does not know is dropped whole, meters included.
        if (battle.getUnit(bubble.UnitId) is not { } unit) return;
        int id = unit.id, events = bubble.Events;
        // Serves the events that are a bare bit and need no number in their word.
        void remark(BUBBLE_EVENT_TYPE bit, BUBBLE_TYPE type)
        {
            if (hasBubbleFlag(events, bit)) say(id, type);
        }
        foreach (var dot in bubble.DotDamageList)
        {
            // Damage over time is charged to the caster named in each entry, which need not be the
            // caster of this bubble.
            say(id, BUBBLE_TYPE.DOT_DAMAGE, dot.Damage);
            countDamage(dot.CasterId, id, dot.Damage);
        }
        foreach (int heal in bubble.HotPointList) say(id, BUBBLE_TYPE.HOT_HEAL, heal);
        remark(BE_BUFF_REMOVE, BUBBLE_TYPE.BUFF_REMOVE);
        remark(BE_DEBUFF_REMOVE, BUBBLE_TYPE.DEBUFF_REMOVE);
        sayBuffs(unit, bubble.BuffList);
        foreach (int skill in bubble.TriggerSpellList) sayTrigger(id, skill);
        foreach (var trigger in bubble.TriggerEffectList)
        {
            // The effect plays on this fighter, but the name of the skill rises over the one who
            // triggered it.
            say(id, BUBBLE_TYPE.EFFECT_TRIGGER, trigger.SpellId, trigger.CasterId);
            sayTrigger(trigger.CasterId, trigger.SpellId);
        }
        remark(BE_SHIELD, BUBBLE_TYPE.SHIELD_ABSORB);
        remark(BE_INVINCIBLE, BUBBLE_TYPE.INVINCIBLE);
        remark(BE_EVADE, BUBBLE_TYPE.EVADE);
        playDamage(bubble, caster, isFinalCast, hitKnock);
        foreach (int heal in bubble.HealPointList) say(id, BUBBLE_TYPE.HEAL, heal);
        // Leeched points are added up into one word, 30 and 20 giving 50, whereas each heal above
        // gets its own.
        if (bubble.LeechPointCount > 0) say(id, BUBBLE_TYPE.LEECH, bubble.LeechPointList.Sum());
        foreach (var resist in bubble.BuffResistList)
            say(id, resist == BUFF_RESIST.BR_BUFF_PREVENTED ? BUBBLE_TYPE.RESIST_BUFF : BUBBLE_TYPE.RESIST_DEBUFF, (int)resist);
        playGauge(unit, bubble.AtbList, caster);
        remark(BE_GAIN_TURN, BUBBLE_TYPE.GAIN_TURN);
        remark(BE_COUNTER, BUBBLE_TYPE.COUNTER);
        if (hasBubbleFlag(events, BE_SUICIDE)) sys.dispatch(BattleEvent.SUICIDE_UNIT, id);
        remark(BE_HEAL_PREVENTED, BUBBLE_TYPE.HEAL_PREVENTED);
        remark(BE_ENDURE, BUBBLE_TYPE.ENDURE);
        playCooldowns(unit, events, caster);
        remark(BE_BUFF_DURATION_ADD, BUBBLE_TYPE.DURATION_INCREASE);
        remark(BE_BUFF_DURATION_REMOVE, BUBBLE_TYPE.DURATION_DECREASE);
        // A death is announced in here, so the words for the damage that caused it are already
        // queued by then.
        update(bubble, unit, caster);
        remark(BE_CANT_REVIVE, BUBBLE_TYPE.CANT_REVIVE);
        remark(BE_ESCORT, BUBBLE_TYPE.ESCORT);
        remark(BE_KILLED, BUBBLE_TYPE.INSTANT_KILLED);
        remark(BE_ENSNARED, BUBBLE_TYPE.ENSNARED);
        sayRunes(id, events);
    }

    static void sayBuffs(Unit unit, IReadOnlyList<BUFF_TYPE> buffs)
    {
        foreach (var type in buffs)
        {
            // Ids without a template are skipped, and a category outside these three gives NONE
            // and thus no word.
            if (!DBC.buffs.TryGetValue(type, out var template)) continue;
            var kind = template.category switch
            {
                BUFF_CATEGORY.BFC_SPECIAL => BUBBLE_TYPE.SPECIAL_BUFF,
                BUFF_CATEGORY.BFC_BUFF => BUBBLE_TYPE.BUFF,
                BUFF_CATEGORY.BFC_DEBUFF => BUBBLE_TYPE.DEBUFF,
                _ => BUBBLE_TYPE.NONE,
            };
            if (kind != BUBBLE_TYPE.NONE) say(unit.id, kind, template.id);
        }
        // Training gets the whole list, including types that had no word, and does its own
        // filtering.
        if (buffs.Count > 0) checkBuffAdd(unit, buffs);
    }

    /// <summary>Once a blow is enough.</summary>
    static void sayTrigger(int unitId, int skillId)
    {
        if (!displayedPassives.TryGetValue(unitId, out var known)) displayedPassives[unitId] = known = [];
        // Add comes first, so it also remembers a skill that has no template; it returns false for
        // a skill already named since the last reset.
        if (!known.Add(skillId) || !DBC.skills.TryGetValue(skillId, out var skill)) return;
        // Origin from a relic outweighs being passive: a passive relic skill is shown as a relic
        // trigger.
        say(unitId, skill.fromRelic ? BUBBLE_TYPE.RELIC_TRIGGER : skill.isPassive ? BUBBLE_TYPE.PASSIVE_TRIGGER : BUBBLE_TYPE.ACTIVE_TRIGGER, skillId);
    }

    static void sayRunes(int unitId, int events)
    {
        var runes = DBC.clientConstants;
        // Each set whose bit is on gets its own word. The value is the id of the set, from which
        // textOf and iconOf take name and picture.
        if (hasBubbleFlag(events, BE_RUNE_TRIGGER_STUN)) say(unitId, BUBBLE_TYPE.RUNE_SET, runes.runeSetBash);
        if (hasBubbleFlag(events, BE_RUNE_TRIGGER_COUNTER)) say(unitId, BUBBLE_TYPE.RUNE_SET, runes.runeSetCounter);
        if (hasBubbleFlag(events, BE_RUNE_TRIGGER_EXTRA_HIT)) say(unitId, BUBBLE_TYPE.RUNE_SET, runes.runeSetEcho);
        if (hasBubbleFlag(events, BE_RUNE_TRIGGER_REFRESH)) say(unitId, BUBBLE_TYPE.RUNE_SET, runes.runeSetRefresh);
    }

    static void playDamage(Bubble bubble, Unit? caster, bool isFinalCast, bool hitKnock)
    {
        int id = bubble.UnitId, spell = bubble.SpellDamageList.Sum();
        // Spell damage is merged into the blow: spells of 40 and 60 with a blow of 200 show one
        // 300. Without a blow the 100 is shown alone as DMG_BUBBLE, and a sum of 0 shows nothing.
        if (bubble.HasDamage) addDamage(caster, id, spell + bubble.Damage.Damage, bubble.Damage.Type, bubble.Damage.IgnoreDefense, isFinalCast, hitKnock);
        else if (spell > 0) addDamage(caster, id, spell, DAMAGE_TYPE.DMG_BUBBLE, false, false, false);
        // Guarded and shared damage never passes on the final cast or the knock, so one bubble
        // freezes time or pushes back at most once.
        foreach (var guard in bubble.GuardDamageList) addDamage(caster, id, guard.Damage, guard.Type, guard.IgnoreDefense, false, false);
        foreach (int shared in bubble.ShareAttackDamageList) addDamage(caster, id, shared, DAMAGE_TYPE.DMG_NORMAL, false, false, false);
    }

    public static BubbleEntity addDamage(Unit? caster, int unitId, int damageValue, DAMAGE_TYPE damageType, bool ignoreDef, bool isFinalCast, bool isKnocked)
    {
        // Only a critical hit has a type of its own here. A glancing one is shown as ordinary
        // damage and gets a second word further down.
        var entity = new BubbleEntity(unitId, damageType == DAMAGE_TYPE.DMG_CRITICAL ? BUBBLE_TYPE.CRITICAL : BUBBLE_TYPE.DAMAGE)
        {
            value = damageValue,
            value2 = (int)damageType,
            knock = isKnocked,
            freeze = isFinalCast ? "final" : null,
        };
        // The effect has run by the time this returns, so changes a caller makes to the returned
        // entity come too late for it.
        play(entity);
        if (ignoreDef) say(unitId, BUBBLE_TYPE.IGNORE_DEF);
        // Without a caster the blow is shown but enters no meter.
        if (caster != null) countDamage(caster.id, unitId, damageValue);
        if (damageType == DAMAGE_TYPE.DMG_GLANCING) say(unitId, BUBBLE_TYPE.GLANCING, damageValue);
        if (battle.isTrain && caster?.camp == BATTLE_CAMP.ALLY) countForTraining(damageValue, damageType);
        return entity;
    }
}
