using runtime.common;
using runtime.monster;

/// <summary>A page of the window of monsters. Whom it is about is chosen there.</summary>
[Templated]
public abstract class MonsterPage : WindowPart<WindowMonster>
{
    protected Monster? curMonster => window.curMonster;

    /// <summary>Shows the monster as it is now. Only called while the page is open.</summary>
    public abstract void refresh();

    /// <summary>Puts away what has been opened beside the page: it belongs to this monster.</summary>
    public virtual void close() { }

    /// <summary>Details of what is pressed on the page; hidden until then.</summary>
    protected static T createCard<T>(string name, Node anchor) where T : PanelBase
    {
        PrefabUtil.register<T>(PREFAB_TYPE.PANEL, name);
        var card = PrefabUtil.get<T>()!;
        card.setAnchor(anchor);
        card.visible = false;
        return card;
    }

    protected static TooltipData leftOf(string title, string text) => new() { position = TOOLTIP_POSITION.LEFT, title = title, text = text };
}
