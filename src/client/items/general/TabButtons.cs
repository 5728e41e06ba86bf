/// <summary>A tab whose text is named by its key. There are three levels of them.</summary>
public abstract class TabButtonRow : ChoiceItem
{
    [Part] Text label1;
    /// <summary>For the look of the chosen tab, if that has a text of its own.</summary>
    [Part] Text? label2 = null;

    public override void refresh()
    {
        label1.text = DBC.getLoc((string)data!);
        if (label2 != null) label2.text = label1.text;
    }

    public override void decorate(string decorater, int value)
    {
        if (decorater == "hint") button?.hint = value;
    }
}

public sealed class TabBtnLv1 : TabButtonRow
{
    /// <summary>There are tabs of the second level below.</summary>
    [Part] Image? subArrow = null;

    public override void decorate(string decorater, int value)
    {
        base.decorate(decorater, value);
        if (decorater == "has_arrow") subArrow?.node.active = value == 1;
    }
}

/// <summary>With a sign beside the text.</summary>
public sealed class TabBtnSign : TabButtonRow
{
    /// <summary>The key of each text, followed by the name of its sign.</summary>
    public string[] signs = [];

    [Part] Image signImage;

    public override void refresh()
    {
        base.refresh();
        signImage.sprite = Art.find(signs[Array.IndexOf(signs, (string)data!) + 1]);
    }
}

public sealed class TabBtnLv2 : TabButtonRow;
public sealed class TabBtnLv3 : TabButtonRow;
