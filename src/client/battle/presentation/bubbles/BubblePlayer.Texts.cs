/*
 * Turns queued entities into words on the floating layer and takes them away again. playBubbleText
 * gets an element from PrefabHelper, fills it, hangs it below the fighter's hook at the place
 * found by roomFor, and sets a timer for its removal. Words of one fighter share a hook in
 * unitHooks, which goes when it has no children left; displayFixedBubble gives each word a hook of
 * its own in fixedHooks. The list elements holds what is on show, and setSpeed, roomFor and the
 * searches all read it.
 */
using runtime.battle;
using runtime.monster;
using static BUBBLE_TYPE;

/// <summary>The words and numbers on the screen.</summary>
public static partial class BubblePlayer
{
    const float REMOVE_DELAY = 2;

    /// <summary>
    /// The first is keyed by unit id, the second by the running number from fixedDropId.
    /// </summary>
    static readonly Dictionary<int, FloatingUI> unitHooks = [], fixedHooks = [];
    static readonly List<BeatElement> elements = [];
    /// <summary>
    /// The same pace twice, in percent and as a factor for animators: 150 goes with 1.5. setSpeed
    /// must change both together.
    /// </summary>
    static int fixedDropId, speed = 100;
    static float fspd = 1;

    public static void setSpeed(int value)
    {
        if (value == speed) return;
        (speed, fspd) = (value, value / 100f);
        // Words already on the screen take the new pace here; later ones get it through show.
        foreach (var element in elements) element.anim.speed = fspd;
    }

    static void playBubbleText(BubbleEntity bubble)
    {
        // Without a role or a text nothing appears, but the queue still waits its interval before
        // the next word.
        if (scene?.getRole(bubble.unitId) is not { } role || string.IsNullOrEmpty(bubble.template.text)) return;
        if (PrefabHelper.get(PREFAB_TYPE.NUMBEAT, bubble.template.prefab, BattleHelper.floatingLayer)?.get<BeatElement>() is not { } element) return;
        if (battle.isTrain) teach(bubble);
        element.show(bubble, textOf(bubble, role), iconOf(bubble, role), fspd);
        elements.Add(element);
        if (!unitHooks.TryGetValue(bubble.unitId, out var hook))
        {
            if (makeHook() is not { } made) return;
            unitHooks[bubble.unitId] = hook = made;
        }
        // The hook must be attached and brought up to date first, because the placing below reads
        // its position and scale.
        role.attachBubble(hook);
        hook.follow();
        // roomFor answers in units of the layer, while the element needs a place relative to its
        // hook. Room at (300, 200) with a hook at (100, 100) of scale 2 gives (100, 50).
        put(element, hook, (roomFor(element, role, hook) - hook.node.localPosition.AsVector2()) / hook.node.localScale.X);
        BattleClock.invoke(true, REMOVE_DELAY, () => destroyBeat(role, bubble.unitId, element));
    }

    static FloatingUI? makeHook()
    {
        if (PrefabHelper.get(PREFAB_TYPE.NUMBEAT, "beat_hook", BattleHelper.floatingLayer)?.get<FloatingUI>() is not { } hook) return null;
        hook.node.localScale = Vector3.One;
        return hook;
    }

    static void put(BeatElement element, FloatingUI hook, Vector2 place)
    {
        element.node.setParent(hook.node);
        // The place is also kept on the element, since its area is worked out from it when later
        // words look for room.
        element.node.localPosition = new(element.place = place, 0);
    }

    static string textOf(BubbleEntity bubble, BattleRole role)
    {
        var (text, value) = (bubble.template.text, bubble.value);
        // A local function, so that the skill is built only for the types whose value is a skill
        // id.
        string skill() => new MonsterSkill(value, role.unit.templateId).template.name;
        // What value means depends on the type: an amount, a buff, a skill with its stacks in
        // value2, a kind of resistance or a rune set. The lookup of buffs throws on an unknown id,
        // so callers must check it first, as sayBuffs does.
        return bubble.type switch
        {
            DAMAGE or IGNORE_DEF or DOT_DAMAGE or BOMB_DAMAGE or REFLECT_DAMAGE or CRITICAL or HEAL or LEECH or BARRIER or PREFIX_DAMAGE or GAMEPLAY_DAMAGE
                or HOT_HEAL or DEBUFF_FROSTBIT_DAMAGE or DEBUFF_BURN_DAMAGE or DEBUFF_POISON_DAMAGE =>
                    strutil.param(text, strutil.grouped(value)),
            GLANCING => strutil.param(text, DBC.getDefname(DEFNAMES.DAMAGE_TYPE, pb_battle.DAMAGE_TYPE.DMG_GLANCING)),
            BUFF or DEBUFF or SPECIAL_BUFF => strutil.param(text, DBC.buffs[(commdef.BUFF_TYPE)value].name),
            SKILL or SKILL_STACK or PASSIVE_TRIGGER or ACTIVE_TRIGGER or RELIC_TRIGGER => strutil.param(text, skill(), bubble.value2),
            RESIST_BUFF or RESIST_DEBUFF => strutil.param(text, DBC.getDefname(DEFNAMES.RESIST_TYPE, value)),
            RUNE_SET => strutil.param(text, DBC.runes.GetValueOrDefault(value)?.name ?? ""),
            _ => text,
        };
    }

    /// <summary>
    /// Null makes show hide the icon, except on a critical hit.
    /// </summary>
    static Sprite? iconOf(BubbleEntity bubble, BattleRole role) => bubble.type switch
    {
        SKILL or SKILL_STACK or PASSIVE_TRIGGER or ACTIVE_TRIGGER or RELIC_TRIGGER => Atlas.getSkill(new MonsterSkill(bubble.value, role.unit.templateId)),
        RUNE_SET when DBC.runes.TryGetValue(bubble.value, out var rune) => Atlas.rune?.get(rune.icon),
        _ => null,
    };

    /// <summary>Lessons point at what they speak of.</summary>
    static void teach(BubbleEntity bubble)
    {
        void occur(INTRO_ELEMENT what, int value) => sys.dispatch(IntroEvent.OCCUR, what, value, 0);
        switch (bubble.type)
        {
            // A critical hit is reported twice, so that a lesson waiting for damage also takes
            // notice of it.
            case CRITICAL:
                occur(INTRO_ELEMENT.CRITICAL, 0);
                occur(INTRO_ELEMENT.DAMAGE, bubble.value);
                break;
            case DAMAGE: occur(INTRO_ELEMENT.DAMAGE, bubble.value); break;
            case GLANCING: occur(INTRO_ELEMENT.GLANCING, 0); break;
            case BUFF or DEBUFF or SPECIAL_BUFF: occur(INTRO_ELEMENT.BUFF, bubble.value); break;
        }
    }

    /// <summary>
    /// Gives the label of the earliest matching word still listed, or null when there is none.
    /// </summary>
    static Box? find(Predicate<BubbleEntity> wanted) => elements.Find(element => element.bubble is { } bubble && wanted(bubble))?.label.node as Box;

    public static Box? getDamageOver(int damage) => find(bubble => bubble.type is DAMAGE or CRITICAL && bubble.value >= damage);
    public static Box? getSkillTrigger(int skillId) => find(bubble => bubble.type is PASSIVE_TRIGGER or ACTIVE_TRIGGER && bubble.value == skillId);
    public static Box? getGlancing() => find(static bubble => bubble.type == GLANCING);
    public static Box? getCritical() => find(static bubble => bubble.type == CRITICAL);

    /// <summary>Over a place, not over a fighter.</summary>
    public static void displayFixedBubble(BubbleEntity bubble)
    {
        if (PrefabHelper.get(PREFAB_TYPE.NUMBEAT, bubble.template.prefab, BattleHelper.floatingLayer)?.get<BeatElement>() is not { } element) return;
        // For drops value holds the kind and value2 the number that goes into the text.
        if (bubble.type == DROP) element.node.get<DropFloat>()?.setDrop((BATTLE_DROP_TYPE)bubble.value);
        // The element's own sprite is handed back to it, because show would hide the icon if it
        // were given none.
        element.show(bubble, strutil.param(bubble.template.text, bubble.value2), element.icon?.sprite, fspd);
        elements.Add(element);
        int id = ++fixedDropId;
        if (makeHook() is not { } hook) return;
        (hook.anchor, hook.fixedAnchor) = (null, bubble.anchor);
        fixedHooks[id] = hook;
        put(element, hook, default);
        BattleClock.invoke(true, REMOVE_DELAY, () => destroyFixedBeat(id, element));
    }

    static void free(BeatElement element)
    {
        // Being in the list decides: an element that has already been taken out is not given back
        // a second time.
        if (elements.Remove(element) && element.alive) PrefabHelper.free(element.node);
    }

    static void destroyBeat(BattleRole role, int unitId, BeatElement element)
    {
        free(element);
        // The hook stays while it lives and still carries other words. A dead hook is dropped from
        // the dictionary, so that the next word makes a new one.
        if (!unitHooks.TryGetValue(unitId, out var hook) || hook.alive && hook.node.children.Count > 0) return;
        unitHooks.Remove(unitId);
        freeHook(hook);
        role.attachedBubble = null;
    }

    static void destroyFixedBeat(int id, BeatElement element)
    {
        free(element);
        if (fixedHooks.Remove(id, out var hook)) freeHook(hook);
    }

    static void freeHook(FloatingUI hook)
    {
        // The anchors are cleared before the hook is given back, so that it does not hold on to
        // its old fighter or place.
        if (!hook.alive) return;
        (hook.anchor, hook.fixedAnchor) = (null, default);
        PrefabHelper.free(hook.node);
    }

    public static void dispose()
    {
        // The loop runs over a copy because free removes from elements, which would break the
        // enumeration.
        foreach (var element in elements.ToArray()) free(element);
        foreach (var hook in unitHooks.Values.Concat(fixedHooks.Values)) freeHook(hook);
        unitHooks.Clear();
        fixedHooks.Clear();
    }
}
