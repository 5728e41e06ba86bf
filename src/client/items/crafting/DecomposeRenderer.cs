using commdef;
using dbc;

/// <summary>Which monsters may be let go together, by the star they were born with and by their schools.</summary>
public sealed class DecomposeRenderer : ChoiceItem
{
    [Part] Text nameLabel, starLabel;
    [Part] Image iconImage;
    /// <summary>In the order of the schools, without the first, which is none.</summary>
    [Part] Node[] schools;

    public override void refresh()
    {
        if (data is not MonsterDecompose row) return;
        nameLabel.text = row.name;
        starLabel.text = strutil.param(DBC.text.n_star, row.star);
        iconImage.sprite = Atlas.symbol?.get(row.icon);
        for (int i = 0; i < schools.Length; i++) schools[i].active = row.schools.Contains((SCHOOL)(i + 1));
        updateSelect(selected);
    }
}
