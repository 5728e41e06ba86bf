/*
 * Offers skill effects and attack modifiers in two lists; each list reports its own checked values
 * through its own DexEvent, so a change in one does not resend the other.
 */
using commdef;
using static ATTACK_MODIFIER;
using static commdef.SPELL_EFFECT;

/// <summary>What the skills of monsters must do, and how they must hit.</summary>
public sealed class PanelFilterSkill : FilterPanel
{
    /// <summary>
    /// The rows appear in this order, so moving an entry moves its row.
    /// </summary>
    internal static readonly SPELL_EFFECT[] spellEffectArray =
    [
        SE_REMOVE_BUFF, SE_REMOVE_DEBUFF, SE_ADD_STEP, SE_REMOVE_STEP, SE_ADD_COOLDOWN, SE_REMOVE_COOLDOWN, SE_INCREASE_BUFF_DURATION, SE_DECREASE_BUFF_DURATION,
        SE_INCREASE_DEBUFF_DURATION, SE_DECREASE_DEBUFF_DURATION, SE_HEAL, SE_RESURRECT, SE_COUNTER, SE_COMBINE_ATTACK, SE_GAIN_TURN, SE_REMOVE_HP,
        SE_CHANGE_BAR, SE_ACTIVE_BUFF,
        SE_REFLECT_DAMAGE,
    ];
    internal static readonly ATTACK_MODIFIER[] attackModifierArray =
    [
        SCALE_BY_TARGET_MAXHP, SCALE_BY_DEFENSE, SCALE_BY_MAXHP, SCALE_BY_SPEED, TARGET_HP_WORSE_DMG, TARGET_HP_BETTER_DMG, TARGET_DEBUFF_COUNT_DMG, IGNORE_DEF,
        ADDITIONAL_DMG,
        INCREASE_DMG_VALUE, INCREASE_CRIT, NO_GLANCING, CANNOT_RESIST, IGNORE_BUFF, IGNORE_IMMUNITY, IGNORE_PASSIVE, PREVENT_REVIVE,
    ];

    [Part] DataListVirtual effectsList, attacksList;

    protected override void onAwake()
    {
        // The type given to chosen must be that of the values which onOpen puts into the list, or
        // the cast fails.
        bind(effectsList, () => sys.dispatch(DexEvent.FILTER_EFFECT, chosen<SPELL_EFFECT>(effectsList)));
        bind(attacksList, () => sys.dispatch(DexEvent.FILTER_ATTACK, chosen<ATTACK_MODIFIER>(attacksList)));
    }

    protected override void onOpen()
    {
        base.onOpen();
        // Both lists are filled together, so testing one is enough. Later openings keep the rows
        // and their checks.
        if (effectsList.datas != null) return;
        effectsList.fill([.. spellEffectArray]);
        attacksList.fill([.. attackModifierArray]);
    }

    /// <summary>Nobody hears of it.</summary>
    public void clearSelections()
    {
        // bind's callbacks do not run here, so the caller must drop its own filter itself.
        effectsList.setSelectIndexMute(-1);
        attacksList.setSelectIndexMute(-1);
    }
}
