/*
 * Lets the player pick either a kind of rune or a school, depending on which list the
 * RuneSelectData brings. A row click stores the choice, updates the title and enables the button.
 * The button leads through onCompleteSelect and, if asked for, a confirmation to doCallback, which
 * closes the window and hands over the result.
 */
using commdef;
using dbc;
using runtime.common;

/// <summary>Asks for a kind of rune, or for a school, from which some kind will come.</summary>
public sealed class WindowRunetype : WindowBase
{
    [Part] Text titleLabel;
    [Part] DataListVirtual runeGrid, schoolGrid;
    [Part] Button selectBtn;

    RuneSelectData? _data;
    int _curType;
    SCHOOL _curSchool;

    protected override void onAwake()
    {
        base.onAwake();
        runeGrid.registerDeco([ITEM_DECORATER.FORM]);
        runeGrid.onSelect = onTypeSelect;
        schoolGrid.onSelect = onSchoolSelect;
        selectBtn.onClick = onCompleteSelect;
    }

    protected override void onOpen()
    {
        _data = initParam as RuneSelectData;
        // Zero means nothing chosen, and both onCompleteSelect and doCallback test for it. Without
        // this reset a choice from the last opening could be handed over.
        _curType = 0;
        _curSchool = 0;
        selectBtn.disabled = true;
        titleLabel.text = DBC.text.select_rune_type;
        // A missing or empty list of kinds, or no data at all, leads to the schools.
        bool byType = _data?.runeTypes?.Count > 0;
        (runeGrid.node.active, schoolGrid.node.active) = (byType, !byType);
        // The kinds are taken from the game data and not from the request, so an id that is not
        // known there simply gives no row.
        if (byType) runeGrid.fill([.. DBC.runes.Values.Where(kind => _data!.runeTypes!.Contains(kind.type)).OrderBy(static kind => kind.sortingIndex)]);
        else schoolGrid.fill([.. _data?.runeSchools ?? []]);
        runeGrid.setSelectIndexMute(-1);
        schoolGrid.setSelectIndexMute(-1);
    }

    void onTypeSelect(int row)
    {
        var kind = (RuneTemplate)runeGrid.datas![row]!;
        _curType = kind.type;
        // The description is a pattern that takes the two values of the set attribute.
        titleLabel.text = strutil.param(DBC.text.labelled, kind.name, strutil.param(kind.description, kind.setAttr.value1, kind.setAttr.value2));
        selectBtn.disabled = false;
    }

    void onSchoolSelect(int row)
    {
        // Must be set before the title is made, because schoolName reads it.
        _curSchool = (SCHOOL)schoolGrid.datas![row]!;
        titleLabel.text = strutil.param(DBC.text.select_rune_school_tips, schoolName, kindsOf(_curSchool));
        selectBtn.disabled = false;
    }

    string schoolName => DBC.getDefname(DEFNAMES.SCHOOL_TYPE, _curSchool);

    /// <summary>
    /// Puts each name in brackets with a space after it, as in "[A] [B] ", so the text ends with a
    /// space.
    /// </summary>
    public static string kindsOf(SCHOOL school) => string.Concat(DBC.runeSchools[school].types.Select(static type => $"[{DBC.runes[type].name}] "));

    void onCompleteSelect()
    {
        // Only one of the two grids is active per opening, so at most one of the choices is set; a
        // kind would win.
        if (_curType != 0) ask(DBC.runes[_curType].name);
        else if (_curSchool != 0) ask(strutil.param(DBC.text.n_school, schoolName));
        else View.prompt(DBC.text.select_rune_type_first);
    }

    void ask(string choice)
    {
        if (_data?.additionalAsk != true) doCallback();
        else View.confirm(strutil.param(DBC.text.select_n_type_rune_confirm, choice), Handler.make(doCallback));
    }

    /// <summary>What follows may open other windows, so this one goes first.</summary>
    void doCallback()
    {
        // Copied first because the callback may open this same window again, and onOpen overwrites
        // the fields.
        var (data, type, school) = (_data, _curType, _curSchool);
        close();
        if (type != 0) data?.onSelect?.Invoke(type);
        else if (school != 0) data?.onSelectSchool?.Invoke(school);
    }
}
