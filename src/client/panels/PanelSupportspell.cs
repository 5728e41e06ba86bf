/*
 * Shows one lent skill with a toggle to take or refuse it. showSpell keeps the given object and
 * fills the labels from it; toggle writes the choice back into that same object, stores it in the
 * festival settings and announces it.
 */
using runtime.festival;

/// <summary>A skill that somebody lends for a battle of a festival. The player says whether he wants it.</summary>
public sealed class PanelSupportspell : PanelBase
{
    [Part] Text titleLabel, descLabel, valueLabel, errorLabel;
    [Part] Image iconImage;
    [Part] ToggleButton selectBtn;
    [Part] ScrollView descScroll;

    FestivalLinearSpell? _data;

    protected override void onAwake() => selectBtn.onClick = toggle;

    public void showSpell(FestivalLinearSpell spell)
    {
        _data = spell;
        var skill = spell.template;
        (titleLabel.text, iconImage.sprite) = (skill.name, Atlas.skill?.get(skill.icon));
        tint();
        valueLabel.text = skill.isPassive ? DBC.text.passive_skill : DBC.text.active_skill;
        selectBtn.selected = spell.selected;
        descLabel.text = strutil.format(skill.description);
        errorLabel.text = skill.cooldown >= 1 ? strutil.param(DBC.text.cooldown_n_turn, skill.cooldown) : "";
        descScroll.position = Vector2.One;
    }

    /// <summary>
    /// Reads _data without a check, so it must be set before the call.
    /// </summary>
    void tint() => iconImage.color = _data!.selected ? Config.color.white : Config.color.grey;

    void toggle()
    {
        if (_data == null) return;
        // Set before tint, which reads the flag; saved before the event, so that listeners find
        // the new choice in the settings.
        _data.selected = selectBtn.selected;
        tint();
        Setting.festival.setSupport(_data.battleId, _data.number, _data.selected);
        Setting.festival.save();
        sys.dispatch(FestivalEvent.TOGGLE_SUPPORT_SKILL);
    }
}
