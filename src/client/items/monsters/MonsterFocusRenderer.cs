/// <summary>One of the player's monsters by its name, as somebody whom others look after in battle.</summary>
public sealed class MonsterFocusRenderer : ChoiceItem
{
    [Part] Text nameLabel;

    /// <summary>0 for nobody, also when it has left the player.</summary>
    int _monsterId;

    public override void refresh()
    {
        var monster = data is int id and >= 1 ? Runtime.monster.get(id) : null;
        _monsterId = monster?.id ?? 0;
        nameLabel.text = monster == null ? "" : strutil.aside(monster.name, DBC.getDefname(DEFNAMES.SCHOOL_TYPE, monster.template.school));
    }

    public override bool canSelect() => _monsterId > 0;
}
