/*
 * Resolves several types of data to one template, draws it and dispatches its id on a long press.
 * The handler is set once in onAwake but reads the template when pressed, so it follows the latest
 * refresh.
 */
using dbc;
using runtime.monster;

/// <summary>A kind of monster. A long press tells more about it.</summary>
public sealed class MonslotSimple : ChoiceItem
{
    [Part] MonsterFace face;

    MonsterTemplate? template;

    protected override void onAwake()
    {
        if (button != null) button.onKeep = checkTemplate;
    }

    public override void refresh()
    {
        if (data == null)
        {
            (template, face.shown) = (null, false);
            return;
        }
        // An id that the table lacks gives null, which also silences the long press; data of
        // another type keeps the former template.
        template = data switch
        {
            MonsterTemplate one => one,
            Monster monster => monster.template,
            int id => DBC.monsters.GetValueOrDefault(id),
            Enemy enemy => DBC.monsters.GetValueOrDefault(enemy.template),
            _ => template,
        };
        if (template != null) face.show(template);
    }

    void checkTemplate()
    {
        if (template != null) sys.dispatch(SummonEvent.CHECK_TEMPLATE, template.id);
    }
}
