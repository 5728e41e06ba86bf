using dbc;

/// <summary>A kind of monster in the collection; grey until the player has had one.</summary>
public sealed class MonslotCollection : ListItem
{
    [Part] MonsterFace face;

    public override void refresh()
    {
        face.shown = data is MonsterTemplate;
        if (data is not MonsterTemplate template) return;
        face.show(template);
        if (running) setObtained();
    }

    protected override void onEnable()
    {
        if (data is MonsterTemplate) setObtained();
    }

    void setObtained()
    {
        bool obtained = Runtime.monster?.collection.Contains(((MonsterTemplate)data!).id) == true;
        face.color = obtained ? Config.color.white : Config.color.grey;
        if (button != null) button.highlighted = obtained;
    }
}
