using commdef;

namespace server.battle;

/// <summary>How fighters lose HP, get them back, fall and get up.</summary>
static class Lives
{
    const int hundred = 100, heaps = 3, lootShare = 10;

    /// <summary>
    /// Takes HP, and gives what was really lost: whatever takes them comes this way, so that nothing gets past what protects them. Some giants
    /// hold at a mark on their way to the end: the next blow brings what is missing.
    /// </summary>
    public static int lose(this Ground ground, Fighter target, int points)
    {
        if (target.has(BUFF_TYPE.BUFF_INVINCIBLE)) return 0;
        var body = target.body;
        points += body.held;
        body.held = 0;
        int least = target.type == UNIT_TYPE.UNIT_BOSS && body.phase < ground.rules.phases.Count ? (int)(body.maxHp * (long)ground.rules.phases[body.phase] / hundred) : 0;
        if (least > 0 && body.hp - points <= least)
        {
            int open = Math.Max(0, body.hp - least);
            body.held = points - open;
            body.phase++;
            points = open;
        }
        int lost = endures(target, points) ? body.hp - 1 : Math.Min(points, body.hp);
        body.hp -= lost;
        target.nature.suffer(target, lost);
        return lost;
    }

    /// <summary>It would fall, if it could.</summary>
    public static bool endures(Fighter target, int points) => target.alive && points >= target.hp && target.has(BUFF_TYPE.BUFF_IMMUNE_DEATH);

    /// <summary>Something else than a blow takes HP. Whether it was the end is asked afterwards.</summary>
    /// <param name="by">To whom the client credits it; null for nobody.</param>
    /// <param name="source">Whom the client names for it, if anybody.</param>
    public static void hurt(this Ground ground, Fighter target, int points, MarkKind kind, Fighter? by = null, int source = 0)
    {
        if (target.has(BUFF_TYPE.BUFF_INVINCIBLE))
        {
            ground.say(target, MarkKind.untouchable);
            return;
        }
        bool holdsOn = endures(target, points);
        ground.lose(target, points);
        credit(by, target, points);
        ground.say(target, new PointsMark(kind, points, source));
        if (holdsOn) ground.say(target, MarkKind.endured);
    }

    /// <summary>As the client counts it: what hits the own side never does.</summary>
    public static void credit(Fighter? caster, Fighter target, int points)
    {
        if (caster != null && caster.camp != target.camp) caster.damage += points;
    }

    public static void heal(this Ground ground, Fighter target, double points, MarkKind kind = MarkKind.healed)
    {
        if (target.has(BUFF_TYPE.DEBUFF_PREVENT_HEAL))
        {
            ground.say(target, MarkKind.healPrevented);
            return;
        }
        int whole = (int)(points * (hundred + target.gear[RELIC_AFFIX_TYPE.RAT_RECEIVE_HEAL_INCREASE]) / hundred);
        target.hp = Math.Max(target.hp, Math.Min(target.mostHp, target.hp + whole));
        ground.say(target, new PointsMark(kind, whole));
        // Somebody was kind.
        if (target.find(BUFF_TYPE.DEBUFF_DIZZY) is { } dizzy) ground.remove(target, dizzy);
    }

    /// <summary>A part of a blow hurts whoever has struck it, as soon as the skill is over.</summary>
    public static void giveBack(this Ground ground, Fighter owner, Fighter attacker, int points)
    {
        if (points < 1 || owner.camp == attacker.camp) return;
        ground.follow(() =>
        {
            if (!attacker.alive) return;
            ground.hurt(attacker, points, MarkKind.reflected, owner, owner.id);
            ground.checkFall(attacker, owner);
        });
    }

    /// <summary>Whoever has no HP left falls, and some get up at once.</summary>
    /// <param name="forGood">The blow was one of those after which nobody does.</param>
    public static void checkFall(this Ground ground, Fighter target, Fighter? by, bool forGood = false)
    {
        if (target.alive || target.isDown) return;
        target.isDown = true;
        target.gauge = 0;
        target.extraTurns = 0;
        target.staysDown = forGood || target.has(BUFF_TYPE.DEBUFF_PREVENT_REVIVE);
        var waker = target.staysDown ? null : target.find(BUFF_TYPE.BUFF_REVIVE) ?? target.find(BUFF_TYPE.SPBUFF_REVIVE);
        ground.say(target, MarkKind.died);
        if (waker == null && loot(ground.rules.gold, target) is > 0 and var gold) ground.say(target, new GoldMark(gold, heaps));
        if (waker == null && target is { camp: 2, type: UNIT_TYPE.UNIT_NORMAL } && ground.rateOf(ground.rules.scrollRate))
        {
            ground.scrolls++;
            ground.say(target, new ScrollMark(1));
        }
        foreach (var effect in target.effects.ToArray()) ground.remove(target, effect);
        if (target.staysDown) ground.say(target, MarkKind.staysDown);
        if (waker != null)
        {
            ground.wake(target, waker.row.value1, waker.caster ?? target, waker.skill);
            return;
        }
        ground.free(target);
        ground.happens(SPELL_OCCASION.SPO_DEAD, target, by);
        if (by is { alive: true } && by.camp != target.camp) ground.happens(SPELL_OCCASION.SPO_KILL, by, target);
    }

    static int loot(int gold, Fighter fallen) => fallen is { camp: 2, type: UNIT_TYPE.UNIT_ELITE or UNIT_TYPE.UNIT_WARD or UNIT_TYPE.UNIT_BOSS } ? gold / lootShare : 0;

    public static bool canReturn(this Fighter fighter) => fighter is { isDown: true, staysDown: false, isReserve: false };

    public static void wake(this Ground ground, Fighter fallen, int percent, Fighter by, int skill)
    {
        (fallen.isDown, fallen.hp) = (false, Math.Max(1, (int)(fallen.mostHp * (long)percent / hundred)));
        ground.say(fallen, new SkillMark(MarkKind.revived, skill, by.id));
    }

    /// <summary>Whom it has swallowed comes out again, and so does everybody whose side has nobody else.</summary>
    static void free(this Ground ground, Fighter fallen)
    {
        foreach (var away in ground.standing.Where(static fighter => fighter.isAway).ToArray())
            if (away.find(BUFF_TYPE.SPBUFF_TRANSFORM_DEVOURED) is { } dark
                && (dark.caster == fallen || !ground.hasCompany(away)))
                ground.remove(away, dark);
    }
}
