using System.Globalization;
using commdef;
using dbc;

/// <summary>A line of the console, in the colour of its kind.</summary>
public sealed class ConsoleLogRenderer : ListItem
{
    [Part] Text label;

    public override void refresh()
    {
        if (data is runtime.console.LogRecord record) label.text = strutil.warp(record.content, record.color);
    }
}

public sealed class CreditRenderer : ListItem
{
    [Part] Text titleLabel, nameLabel;

    public override void refresh()
    {
        var credit = (CreditsTemplate)data!;
        (titleLabel.text, nameLabel.text) = (strutil.format(credit.title), strutil.format(credit.name));
    }
}

/// <summary>What the player can answer in a dialog.</summary>
public sealed class DialogReplyRenderer : ListItem
{
    [Part] Text label;

    public override void refresh() => label.text = ((DialogContent)data!).content;
}

/// <summary>A language or a server to choose.</summary>
public sealed class MenuCheckRenderer : ChoiceItem
{
    [Part] Text nameLabel;

    public override void refresh() => nameLabel.text = data switch
    {
        string text => text,
        LANGUAGE_TYPE language => DBC.getDefname(DEFNAMES.LANG_TYPE, language),
        ServerConfig server => server.name,
        _ => nameLabel.text,
    };
}

public sealed class SublistRenderer : ChoiceItem
{
    [Part] Text nameLabel, nameLabelSelect;

    public override void refresh()
    {
        if (data is string text) nameLabel.text = nameLabelSelect.text = text;
    }
}

public sealed class ServerIpRenderer : ListItem
{
    [Part] Text label;

    public override void refresh() => label.text = Convert.ToString(data, CultureInfo.InvariantCulture) ?? "";
}

/// <summary>The number of a place for runes.</summary>
public sealed class SlotRenderer : ChoiceItem
{
    [Part] Text slotLabel;

    public override void refresh() => slotLabel.text = Convert.ToInt32(data, CultureInfo.InvariantCulture).ToString(CultureInfo.InvariantCulture);
}
