using pb_battle;

namespace runtime.battle;

/// <summary>Casts that play at the same time, so no two of one caster.</summary>
public sealed class CastGroup
{
    /// <summary>Only the first group of a message opens it, and only the last one closes it.</summary>
    public IReadOnlyList<Bubble> beginBubbles = [], endBubbles = [];
    public Cast[] casts = [];

    /// <summary>A second cast of somebody has to wait for the next group.</summary>
    public static List<CastGroup> divide(pb_battle.Cast message)
    {
        var groups = new List<List<Cast>>();
        foreach (var info in message.CastInfoList)
        {
            var cast = new Cast(info);
            var group = groups.Find(group => group.TrueForAll(other => other.casterId != cast.casterId));
            if (group == null) groups.Add(group = []);
            group.Add(cast);
        }
        var made = groups.ConvertAll(static casts => new CastGroup { casts = [.. casts] });
        if (made.Count == 0) return made;
        made[0].beginBubbles = message.BeginBubbleList;
        made[^1].endBubbles = message.EndBubbleList;
        return made;
    }
}

/// <summary>Somebody uses a skill.</summary>
public sealed class Cast
{
    /// <summary>The one that plays it.</summary>
    public int playerId;
    public int casterId, skillId, targetId;
    /// <summary>How it looks, chosen when it is played: the copy of its template, and the attacks that are used of it.</summary>
    public Node? look;
    public List<SkillConfig> configs = [];
    /// <summary>For each shot all whom it reaches, and the number that the dice showed.</summary>
    public Hit[][] hits;
    public int[] dices;
    /// <summary>Shots that belong to the skill itself, and the place of the one that a rune added; the first shot is never one.</summary>
    public int spellHitCount, runeExtraHitIndex;

    public Cast(CastInfo message)
    {
        casterId = message.CasterId;
        skillId = message.SpellId;
        targetId = message.ManualTarget;
        (hits, dices) = (new Hit[message.ShootCount][], new int[message.ShootCount]);
        int dice = 0;
        for (int i = 0; i < hits.Length; i++)
        {
            var shot = message.GetShoot(i);
            dices[i] = dice = shot.HasDice ? shot.Dice : dice;
            hits[i] = [.. shot.AffectList.Select(static (affect, index) => new Hit { unitId = affect.TargetId, index = index, bubbles = affect.BubbleList })];
            if (shot.Flag == SHOOT_FLAG.SF_RUNE_ADDITIONAL) runeExtraHitIndex = i;
            else spellHitCount++;
        }
    }
}

/// <summary>What a shot does to one of those it reaches.</summary>
public sealed class Hit
{
    public int unitId;
    /// <summary>Its place among those whom the shot reaches.</summary>
    public int index;
    public IReadOnlyList<Bubble> bubbles = [];

    (bool attack, bool damage, bool critical)? kind;

    public bool isAttackHit => read().attack;
    public bool isDamageHit => read().damage;
    public bool isCritHit => read().critical;

    (bool attack, bool damage, bool critical) read()
    {
        if (kind is { } known) return known;
        var attacks = bubbles.Where(static bubble => bubble.HasDamage && bubble.Damage.Type != DAMAGE_TYPE.DMG_BUBBLE).Select(static bubble => bubble.Damage).ToList();
        var found = (attacks.Count > 0, attacks.Exists(static hit => hit.Damage > 0),
            attacks.Exists(static hit => hit.Damage > 0 && hit.Type == DAMAGE_TYPE.DMG_CRITICAL));
        kind = found;
        return found;
    }
}
