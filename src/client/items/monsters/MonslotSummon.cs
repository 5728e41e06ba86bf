/*
 * Shows the template and name of a monster, with a sign if its kind is new. A click and a long
 * press do the same: they dispatch the monster that data holds at that moment.
 */
using runtime.monster;

/// <summary>A monster that has just come.</summary>
public sealed class MonslotSummon : ListItem
{
    [Part] MonsterFace face;
    [Part] Text nameLabel;
    [Part] Box newLabel;

    protected override void onAwake()
    {
        if (button != null) (button.onClick, button.onKeep) = (showMonster, showMonster);
    }

    public override void refresh()
    {
        // data must hold a monster by now; there is no empty state.
        var monster = (Monster)data!;
        face.show(monster.template);
        nameLabel.text = monster.template.name;
        newLabel.active = monster.isNewTemplate;
    }

    void showMonster()
    {
        if (data is Monster monster) sys.dispatch(ChatEvent.SHOW_REAL_MONSTER, monster);
    }

    public override void decorate(string decorater, int value)
    {
        if (decorater == "highlight" && button != null) button.highlighted = value == 1;
    }

    public override void trigger(int trigger) => button?.setTrigger(trigger);
}
