/*
 * Keeps a fighter's buffs in three collections and derives its condition from them, such as
 * isStunned or bombCount. addBuff lets a new buff act on the present flags through feel, while a
 * removal or a changed invalidation switch rebuilds them all through refreshAll.
 * Unit.checkSkillDisable copies silence and oblivion into the skills, so it has to run again
 * before a change here reaches them.
 */
using commdef;

namespace runtime.battle;

/// <summary>The buffs of a fighter, and what follows from them. The linked bodies of one boss share them.</summary>
public sealed class UnitBuff
{
    /// <summary>
    /// Settings, not results: refreshAll leaves them as they are and feel reads them.
    /// </summary>
    public bool debuffInvalidation, sleepInvalidation;
    public bool isNormalSilenced, isSpSilenced, isStunned, isDizzy, isFreeze, isPertified, isSlimed, isSleep, isThreat, isStealth, isRooted, isOblivion;
    public int bombCount;

    public readonly List<Buff> list = [], durativeEffectList = [];
    public readonly Dictionary<int, Buff> dict = [];

    /// <summary>
    /// Both invalidations are still false here, so debuffs count as working until Unit.fromProto
    /// calls the two setters.
    /// </summary>
    public UnitBuff(IReadOnlyList<pb_battle.BuffInfo> buffs)
    {
        foreach (var buff in Received.read(buffs, Buff.fromProto)) addBuff(buff);
        sort();
    }

    public bool isBombed => bombCount > 0;
    public bool isSilenced => isNormalSilenced || isSpSilenced;
    /// <summary>It cannot act.</summary>
    public bool isInactive => isStunned || isSleep || isFreeze || isPertified || isDizzy || isSlimed;

    /// <summary>
    /// The earliest added of those still held; sort orders only the main list.
    /// </summary>
    public Buff? durativeEffectBuff => durativeEffectList.Count > 0 ? durativeEffectList[0] : null;
    public string? durativeEffect => durativeEffectBuff?.template.durativeEffect;

    public void setDebuffInvalidation(bool value)
    {
        debuffInvalidation = value;
        refreshAll();
    }

    public void setSleepInvalidation(bool value)
    {
        sleepInvalidation = value;
        refreshAll();
    }

    /// <summary>Sort after a batch of changes.</summary>
    public void addBuff(Buff buff)
    {
        list.Add(buff);
        dict[buff.id] = buff;
        if (!string.IsNullOrEmpty(buff.template.durativeEffect)) durativeEffectList.Add(buff);
        feel(buff.type);
    }

    /// <summary>
    /// An unknown id gives null and changes nothing.
    /// </summary>
    public Buff? removeBuff(int buffId)
    {
        var buff = list.Find(buff => buff.id == buffId);
        if (buff == null) return null;
        list.Remove(buff);
        dict.Remove(buffId);
        durativeEffectList.Remove(buff);
        // Another buff of the same kind may still hold.
        refreshAll();
        return buff;
    }

    public void sort() => list.Sort(Buff.compare);

    /// <summary>
    /// The reset must come first, because feel can only raise bombCount: with one of three bombs
    /// removed it goes to 0 and then 2, where without the reset it would reach 5.
    /// </summary>
    public void refreshAll()
    {
        isNormalSilenced = isSpSilenced = isStunned = isDizzy = isFreeze = isPertified = isSlimed = isSleep = isThreat = isStealth = isRooted = isOblivion = false;
        bombCount = 0;
        foreach (var buff in list) feel(buff.type);
    }

    /// <summary>
    /// Only the DEBUFF kinds obey debuffInvalidation: with it set, a stun leaves isStunned false,
    /// yet SPBUFF_PETRIFIED still sets isPertified. Sleep needs both switches off. Kinds not listed
    /// change no flag.
    /// </summary>
    void feel(BUFF_TYPE type)
    {
        bool works = !debuffInvalidation;
        switch (type)
        {
            case BUFF_TYPE.BUFF_THREAT: isThreat = true; break;
            case BUFF_TYPE.BUFF_STEALTH: isStealth = true; break;
            case BUFF_TYPE.DEBUFF_STUN: isStunned = works; break;
            case BUFF_TYPE.DEBUFF_SLEEP: isSleep = works && !sleepInvalidation; break;
            case BUFF_TYPE.DEBUFF_BOMB: bombCount += works ? 1 : 0; break;
            case BUFF_TYPE.DEBUFF_FORGET: isOblivion = works; break;
            case BUFF_TYPE.DEBUFF_SILENCE: isNormalSilenced = works; break;
            case BUFF_TYPE.DEBUFF_ENSNARE: isRooted = works; break;
            case BUFF_TYPE.DEBUFF_FREEZE: isFreeze = works; break;
            case BUFF_TYPE.DEBUFF_DIZZY: isDizzy = works; break;
            case BUFF_TYPE.SPBUFF_PETRIFIED: isPertified = true; break;
            case BUFF_TYPE.SPBUFF_SILENCE: isSpSilenced = true; break;
            case BUFF_TYPE.SPBUFF_SLIMED: isSlimed = true; break;
        }
    }
}
