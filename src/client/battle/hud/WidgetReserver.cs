using runtime.battle;

/// <summary>Who waits beside the field, for one side of a live match.</summary>
[Templated]
public sealed class WidgetReserver : Component
{
    [Part] Node content;
    [Part] Image avatarImage;
    [Part] Progresser hpBar;
    [Part] DataList buffs;

    public Unit? data;

    public void update()
    {
        content.active = data != null;
        if (data == null) return;
        avatarImage.sprite = Atlas.chara?.get(data.template.display);
        hpBar.update(data.hp.percentage);
        buffs.fill(data.buff.list);
    }
}
