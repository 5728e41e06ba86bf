/*
 * Writes an essence or a currency as icon, name and count, with both kinds ending in show.
 */
using dbc;
using runtime.user;

/// <summary>A line of what something costs or brings.</summary>
public sealed class RuneConfirmRenderer : ListItem
{
    [Part] Image icon;
    [Part] Text label;

    public override void refresh()
    {
        // An entry whose name is not found fails its condition, so the row keeps what it showed.
        if (data is EssenceEntity essence && DBC.essences.TryGetValue(essence.id, out var row)) show(ThingIcons.essence(essence.id), row.name, essence.count);
        else if (data is UserCurrency money && CurrencyTexts.name(money.type, money.id) is { } name) show(ThingIcons.of(money), name, money.count);
    }

    void show(Sprite? sprite, string name, int count) => (icon.sprite, label.text) = (sprite, $"{name} {strutil.x}{strutil.grouped(count)}");
}
