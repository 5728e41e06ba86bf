using runtime.rune;

/// <summary>A school of runes, for whoever may choose one.</summary>
public sealed class AlmightyRenderer : ChoiceItem
{
    [Part] Image iconImage;

    public override void refresh()
    {
        if (data is AlmightyItem choice && DBC.runes.TryGetValue(choice.runeType, out var rune)) iconImage.sprite = Atlas.rune?.get($"icon_rune_{rune.display}_button");
        updateSelect(selected);
    }
}
