/*
 * Fills the name plate from the monster given to setMonster and turns taps, holds and drags on it
 * into events for others to act on. The handlers read _data when they run, so one set of handlers
 * serves whichever monster was set last; without a monster, the drag events carry template 0.
 */
using runtime.monster;

/// <summary>The name of one of several monsters that a blessing offers. The monster itself stands behind it and turns as it is drawn.</summary>
[Templated]
public sealed class BlessingTitle : Component
{
    [Part] Text nameLabel;
    [Part] Image attrIcon, starIcon;
    [Part] Node newLabel;
    [Part] Button infoButton, selectButton;

    Monster? _data;

    protected override void onAwake()
    {
        infoButton.onClick = selectButton.onKeep = showMonsterInfo;
        selectButton.onClick = onSelectRole;
        selectButton.onPress = onModelDragStart;
        selectButton.addDrag(onModelDrag);
    }

    public void setMonster(Monster monster)
    {
        _data = monster;
        nameLabel.text = monster.name;
        attrIcon.sprite = Config.sprite.getSchoolIcon(monster.template.school);
        starIcon.sprite = Config.sprite.stars[monster.star];
        newLabel.active = monster.isNewTemplate;
    }

    public void delayAppear(double seconds)
    {
        // Hidden at once, so nothing shows during the wait; the UIClock call brings the node back.
        node.active = false;
        UIClock.invoke(seconds, appear);
    }

    void appear() => node.active = true;
    void onSelectRole() => sys.dispatch(HallEvent.TAP_MONSTER, _data);
    void onModelDragStart(Touch touch) => sys.dispatch(ModelEvent.DRAG_START, touch, _data?.templateId ?? 0);
    void onModelDrag(Touch touch) => sys.dispatch(ModelEvent.DRAG, touch, _data?.templateId ?? 0);
    void showMonsterInfo() => View.open(WINDOW_ID.MONSTER_BRIEF, _data);
}
