/// <summary>A kind of monster that an event offers.</summary>
public sealed class MonslotLoopevent : ChoiceItem
{
    [Part] MonsterFace face;
    [Part] Image checkIcon;

    int _templateId;

    public override void refresh()
    {
        if (data is not int id) return;
        _templateId = id;
        // With an id of 0 or less that the table lacks, the face stays hidden.
        face.shown = id > 0;
        // An id above 0 that the table lacks leaves the face visible with its former picture.
        if (DBC.monsters.TryGetValue(_templateId, out var template)) face.show(template);
    }

    public override void decorate(string decorater, int value)
    {
        if (decorater == "checked") checkIcon.node.active = value == 1;
    }
}
