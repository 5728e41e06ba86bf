/*
 * Describes kinds of runes with the names and icons shown for them. The three joined texts are
 * built on first read and then kept by the row, so the string tables and school must be filled
 * before that; icon names are built from display on each call.
 */
using client.data;
using commdef;

namespace dbc;

/// <summary>A kind of rune; enough of one kind make a set.</summary>
public class RuneTemplate
{
    public int type;
    [Localized] public string name, description, instruction;
    public string display;
    public int setCount, priceFactor;
    public RuneSetAttr setAttr = new();
    public int sortingIndex;
    [Derived] public SCHOOL school;
    public bool isAlmighty;
    string? _setName, _fullName, _schoolName;

    /// <summary>
    /// With a setCount below 1 there is no set to speak of: this is empty, and the two texts below
    /// fall back to the plain name.
    /// </summary>
    public string setName => _setName ??= setCount < 1 ? "" : strutil.param(DBC.text.n_set, setCount);
    public string fullName => _fullName ??= setCount < 1 ? name : strutil.aside(name, setName);
    public string schoolName => _schoolName ??= setCount < 1 ? name
        : strutil.aside(name, strutil.param(DBC.text.n_school_set, setCount, DBC.getDefname(DEFNAMES.SCHOOL_TYPE, school)));

    public string icon => $"icon_rune_{display}_button";
    public string white => $"icon_rune_{display}_white";
    public string getQualityIcon(RUNE_QUALITY quality) => $"icon_rune_{display}_{QUALITY_NAME.ARRAY[(int)quality]}";
    public static int compare(RuneTemplate a, RuneTemplate b) => a.sortingIndex - b.sortingIndex;
}

public class RuneSetAttr
{
    public int value1, value2;
    public RUNE_SET_ATTR type;
}
