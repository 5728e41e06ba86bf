/*
 * Shows name, school, stars and talent stars of the chosen monster and turns touches on the stage
 * into events for the model. The model is not drawn here: showModel dispatches the template and
 * stance to show. join has to run first, as it stores the window from which the monster is read;
 * the window then calls refresh with the monster to show.
 */
using runtime.monster;

/// <summary>The monster on the stage behind the window, its name and its stars. It can be turned and touched, and some stand in two ways.</summary>
[Templated]
public sealed class MonsterStage : Component
{
    [Part] Button touchArea, stanceBtn;
    [Part] Image schoolIcon, stanceIcon;
    [Part] Text nameLabel;
    [Part] CountBar starBar, talentBar;

    WindowMonster window = null!;

    public void join(WindowMonster window)
    {
        this.window = window;
        touchArea.useMoveLimit = true;
        touchArea.soundEvt = Guid.Empty;
        touchArea.onClick = greet;
        touchArea.onKeep = walk;
        touchArea.onPress = onDragStart;
        touchArea.addDrag(onDrag);
        stanceBtn.onClick = switchStance;
    }

    static void greet() => sys.dispatch(ModelEvent.PLAY_VICTORY);
    static void walk() => sys.dispatch(ModelEvent.PLAY_WALK);
    static void onDragStart(Touch touch) => sys.dispatch(ModelEvent.DRAG_START, touch, 0);
    static void onDrag(Touch touch) => sys.dispatch(ModelEvent.DRAG, touch, 0);

    /// <summary>
    /// The window turns this off while the grid covers the stage.
    /// </summary>
    public bool canTouch { set => touchArea.node.active = value; }

    public void showModel()
    {
        if (window.curMonster is { } monster) sys.dispatch(HallEvent.SHOW_MONSTER_STANCE, monster.templateId, monster.stance);
    }

    public void refresh(Monster monster)
    {
        schoolIcon.sprite = Config.sprite.getSchoolIcon(monster.template.school);
        nameLabel.text = monster.name;
        starBar.count = monster.star;
        talentBar.count = monster.talentStar;
        stanceBtn.node.active = monster.template.stance != null;
        // Monsters with a single form end here, with the stance button already hidden.
        if (monster.template.stance is not { } forms) return;
        // The button shows the form that it leads to.
        stanceBtn.selected = monster.stance > 0;
        stanceIcon.sprite = Atlas.chara?.get(stanceBtn.selected ? forms.btnNormal : forms.btnStance);
    }

    void switchStance()
    {
        if (window.curMonster is not { } monster) return;
        monster.setStance(stanceBtn.selected ? 1 : 0);
        window.updateMonster(monster);
        // updateMonster redraws the cells, the texts and the open pages but not the model, so the
        // new stance is sent to the stage separately.
        showModel();
    }
}
