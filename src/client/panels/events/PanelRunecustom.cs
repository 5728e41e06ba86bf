/*
 * Lets the player put together a rune setting from three lists and sends it once it is complete.
 * update takes a copy of the current setting as _set, refills the lists and marks the chosen rows;
 * the handlers of the lists then write each choice into _set. The slot decides which main
 * attributes are on offer, so a change of slot rebuilds that list through updateMainAttrs.
 */
using commdef;
using dbc;
using runtime.loopevent;

/// <summary>Asks which rune to make: its kind, its slot and its main attribute.</summary>
public sealed class PanelRunecustom : PanelBase
{
    [Part] Button runetypeBtn, mainAttrBtn, okBtn;
    [Part] DataListVirtual runetypeList, runeslotList, mainAttrList;
    [Part] Box runetypeMenu, mainAttrMenu;

    RunecustomSet _set = new();

    protected override void onAwake()
    {
        runeslotList.onSelect = onSlotChange;
        mainAttrList.onSelect = onMainAttrChange;
        runetypeList.onSelect = onTypeChange;
        runetypeBtn.onClick = () => toggle(runetypeMenu, runetypeBtn);
        mainAttrBtn.onClick = () => toggle(mainAttrMenu, mainAttrBtn);
        runetypeList.onClick = mainAttrList.onClick = static _ => View.hidePopui();
        okBtn.onClick = onOk;
    }

    protected override void onOpen() => runetypeMenu.active = mainAttrMenu.active = false;

    static void toggle(Box menu, Button from)
    {
        if (menu.active) View.hidePopui();
        else menu.popup(from);
    }

    public void update(RunecustomSet? curSet)
    {
        // A copy, so that choosing here does not alter the caller's setting.
        _set = curSet?.clone() ?? new();
        var school = Runtime.loopevent.runecustom?.themeSchool ?? SCHOOL.SCH_ALONE;
        // With a theme school its own types are offered, less the zeros; without one, typeAlmighty
        // of each school.
        runetypeList.fill([.. (school != SCHOOL.SCH_ALONE ? DBC.runeSchools[school].types.Where(static type => type != 0)
            : DBC.runeSchools.Values.Select(static row => row.typeAlmighty)).Select(static type => DBC.runes[type])]);
        runeslotList.fill([.. Enum.GetValues<RUNE_SLOT>().Where(static slot => slot is >= RUNE_SLOT.RS_1 and <= RUNE_SLOT.RS_6).Cast<object>()]);
        runetypeBtn.label = _set.type != 0 ? DBC.runes[_set.type].name : DBC.text.runemng_rune_type;
        runetypeList.setSelectIndexMute(_set.type == 0 ? -1 : runetypeList.datas!.ToList().FindIndex(row => ((RuneTemplate)row!).type == _set.type));
        // Slot n is row n - 1; onSlotChange adds the 1 again.
        runeslotList.setSelectIndexMute((int)_set.position - 1);
        updateMainAttrs();
    }

    void updateMainAttrs()
    {
        if (_set.position == RUNE_SLOT.RS_NONE) mainAttrList.fill([DBC.text.select_rune_slot_first]);
        else mainAttrList.fill([.. RunecustomSet.attrsOf(_set.position).Cast<object>()]);
        // A lone attribute is taken without asking; otherwise the earlier choice is looked for
        // among those of the present slot.
        int chosen = _set.position == RUNE_SLOT.RS_NONE ? -1 : mainAttrList.length == 1 ? 0 : mainAttrList.datas.placeOf(_set.mainAttr);
        mainAttrList.setSelectIndexMute(chosen);
        // Called by hand after the mute selection, so that _set and the button agree with the
        // marked row.
        onMainAttrChange(chosen);
    }

    void onMainAttrChange(int index)
    {
        // Without a slot the one row is a prompt text, and casting it to RUNE_ATTR would fail.
        if (_set.position == RUNE_SLOT.RS_NONE) index = -1;
        _set.mainAttr = index < 0 ? RUNE_ATTR.RA_NONE : (RUNE_ATTR)mainAttrList.datas![index]!;
        mainAttrBtn.label = index < 0 ? DBC.text.runemng_main_attr : RuneHelper.getAttrName(_set.mainAttr);
    }

    void onSlotChange(int index)
    {
        _set.position = (RUNE_SLOT)(index + 1);
        updateMainAttrs();
    }

    void onTypeChange(int index)
    {
        var row = (RuneTemplate)runetypeList.datas![index]!;
        (_set.type, runetypeBtn.label) = (row.type, row.name);
    }

    void onOk()
    {
        // An incomplete setting is not sent, and the panel stays open.
        if (!_set.isComplete) return;
        sys.dispatch(LoopeventEvent.RC_SELECT_SETTING, _set);
        hide();
    }
}
