/*
 * Paces the floating words of each fighter. play runs the effect of an entity at once and then
 * puts it into a queue; processQueue shows the head and sets a BattleClock timer, whose
 * onProcessEnd drops the head and turns to the next. The entity being shown stays at the head
 * until its time is over, so an empty queue means that no timer is running for it.
 */
using pb_battle;
using runtime.battle;

/// <summary>Words follow each other; what the fighter feels comes at once.</summary>
public static partial class BubblePlayer
{
    const float BEAT_INTERVAL = 0.2f;
    /// <summary>So many may wait before the pace rises.</summary>
    const int patience = 5;

    static readonly Dictionary<(int unitId, BUBBLE_ANIM_TYPE animation), Queue<BubbleEntity>> beatQueue = [];

    public static void play(BubbleEntity entity)
    {
        // Words of one fighter that move alike wait for each other, while those with different
        // animations run side by side.
        var key = (entity.unitId, entity.template.animation);
        if (!beatQueue.TryGetValue(key, out var queue)) beatQueue[key] = queue = new();
        playBubbleEffect(entity);
        queue.Enqueue(entity);
        // A count of 1 means the queue was idle. With more, a timer is already pending and will
        // reach the new entity; starting here again would set two chains of timers on one queue.
        if (queue.Count == 1) processQueue(queue);
    }

    static void processQueue(Queue<BubbleEntity> queue)
    {
        playBubbleText(queue.Peek());
        // The count includes the word just shown. Up to 6 entries the wait is 0.2 seconds, with 7
        // it is 0.1 and with 10 it is 0.04.
        BattleClock.invoke(true, queue.Count <= patience ? BEAT_INTERVAL : BEAT_INTERVAL / (queue.Count - patience), onProcessEnd, queue);
    }

    static void onProcessEnd(Queue<BubbleEntity> queue)
    {
        if (queue.Count > 0) queue.Dequeue();
        if (queue.Count > 0) processQueue(queue);
    }

    static void playBubbleEffect(BubbleEntity entity)
    {
        if (scene?.getRole(entity.unitId) is not { } role) return;
        var config = Config.battle;
        switch (entity.type)
        {
            // A blow of 0 matches no case, so the role does not react, though its word is still
            // queued.
            case BUBBLE_TYPE.DAMAGE or BUBBLE_TYPE.CRITICAL or BUBBLE_TYPE.GLANCING when entity.value != 0: strike(entity, role); break;
            case BUBBLE_TYPE.HEAL: role.playEffect(config.healEffect, ROLE_ANCHOR.FOOT, true, false); break;
            case BUBBLE_TYPE.HOT_HEAL: role.playEffect(config.hotEffect, ROLE_ANCHOR.FOOT, true, false); break;
            case BUBBLE_TYPE.DOT_DAMAGE or BUBBLE_TYPE.DEBUFF_BURN_DAMAGE: AudioManager.playBattleSound(config.burnSound); break;
            case BUBBLE_TYPE.DEBUFF_POISON_DAMAGE: AudioManager.playBattleSound(config.poisonSound); break;
            case BUBBLE_TYPE.GAIN_ATB: role.playEffect(config.atbUpEffect, ROLE_ANCHOR.BODY, true, true); break;
            case BUBBLE_TYPE.LOSE_ATB: role.playEffect(config.atbDownEffect, ROLE_ANCHOR.BODY, true, true); break;
            case BUBBLE_TYPE.GAIN_TURN: role.playEffect(config.procTurnEffect, ROLE_ANCHOR.FOOT, true, false); break;
            case BUBBLE_TYPE.SHIELD_ABSORB or BUBBLE_TYPE.INVINCIBLE:
                AudioManager.playBattleSound(config.shieldProcSound);
                role.playEffect(config.shieldEffect, ROLE_ANCHOR.FOOT, true, false);
                break;
            // The entity carries the skill in value and the caster in value2, as play packs them
            // for this type.
            case BUBBLE_TYPE.EFFECT_TRIGGER: new TriggerPlayer(scene).play(entity.value2, entity.unitId, entity.value); break;
            case BUBBLE_TYPE.BUFF or BUBBLE_TYPE.DEBUFF or BUBBLE_TYPE.SPECIAL_BUFF:
                if (DBC.buffs.GetValueOrDefault((commdef.BUFF_TYPE)entity.value)?.appearEffect is { Length: > 0 } effect)
                    role.playEffect(PrefabHelper.getPrefab(PREFAB_TYPE.EFFECT, $"common/{effect}"), ROLE_ANCHOR.FOOT, true, true);
                break;
        }
    }

    static void strike(BubbleEntity entity, BattleRole role)
    {
        // addDamage stores the damage type in value2. DMG_BUBBLE marks spell damage that came
        // without a blow, so the role neither flinches nor is pushed back.
        var type = (DAMAGE_TYPE)entity.value2;
        if (type != DAMAGE_TYPE.DMG_BUBBLE)
        {
            role.hitted();
            if (entity.knock && role.unit.type == commdef.UNIT_TYPE.UNIT_NORMAL) role.knocked();
            if (type == DAMAGE_TYPE.DMG_CRITICAL) scene!.vibrate(1);
        }
        if (entity.freeze != null) TimeFreezer.add(entity.freeze);
    }
}
