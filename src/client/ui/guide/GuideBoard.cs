using commdef;
using dbc;
using runtime.common;

/// <summary>The board on which the tasks of the tutorial and of trainings stand.</summary>
[Templated]
public sealed class GuideBoard : Component
{
    static readonly int showId = Animator.id("show"), hideId = Animator.id("hide");
    /// <summary>Who is refused so often wants to be left alone.</summary>
    const int patience = 5;
    const double praisePause = 0.3;

    [Part] Text titleLabel;
    [Part] DataList list;

    GuideQuest? _quest;
    bool _visible, visibleSaved, isInAnimation, begun;
    int refused;

    Animator anim => node.get<Animator>()!;

    protected override void onStart()
    {
        if (!_visible) node.active = false;
    }

    public void show() => turn(true);
    public void hide() => turn(false);

    void turn(bool visible)
    {
        _visible = visible;
        if (isInAnimation) visibleSaved = true;
        else play();
    }

    void play()
    {
        if (!_visible && !node.active) return;
        isInAnimation = true;
        node.active = true;
        anim.trigger(_visible ? showId : hideId);
        talk();
    }

    /// <summary>Somebody explains the tasks once, and praises the player if they are done. Who has given up hears nothing.</summary>
    void talk()
    {
        if (_visible && !begun) openDialog(DIALOG_TRIGGER_TYPE.DTT_GUIDE_OBJECTIVE_BEGIN);
        else if (!_visible && _quest is { isComplete: true }) praise();
        begun |= _visible;
    }

    /// <summary>Whoever has just grown keeps the stage until the player has seen enough.</summary>
    void praise()
    {
        if (View.isOpen(WINDOW_ID.FISSION)) UIClock.invoke(praisePause, praise);
        else openDialog(DIALOG_TRIGGER_TYPE.DTT_GUIDE_OBJECTIVE_COMPLETE);
    }

    void openDialog(DIALOG_TRIGGER_TYPE when)
    {
        if (_quest != null && DBC.dialogs.Values.FirstOrDefault(dialog => dialog.condition == when && dialog.param1 == _quest.guideId) is { } talk)
            View.open(WINDOW_ID.DIALOG, talk);
    }

    [KeyFrame]
    void onAnimEnd()
    {
        isInAnimation = false;
        if (visibleSaved)
        {
            visibleSaved = false;
            play();
            return;
        }
        node.active = _visible;
        GuideManager.delayRefresh();
    }

    /// <summary>Reminds the player of the tasks, because something else was refused.</summary>
    public void shake()
    {
        anim.trigger(Trigger.Shake);
        if (++refused >= patience) GuideManager.dismiss();
    }

    public void showQuest(GuideQuest quest)
    {
        if (quest != _quest)
        {
            _quest = quest;
            refused = 0;
            begun = false;
        }
        if (!begun || !_visible) show();
        fill(DBC.guides.GetValueOrDefault(quest.guideId)?.name, quest.requirements);
    }

    /// <summary>What a wave of a training asks for; 0 for none.</summary>
    public void showTrain(int trainId, int wave)
    {
        var target = DBC.trainTargets.GetValueOrDefault(trainId)?.GetValueOrDefault(wave);
        TrainCondition[] conditions = target == null ? [] : [target.lose, .. target.extras, target.win];
        conditions = Array.FindAll(conditions, static condition => condition.condition != TRAIN_CONDITION.TRC_NONE);
        node.active = _visible = conditions.Length > 0;
        if (_visible) fill(DBC.trains[trainId].name, conditions);
    }

    void fill(string? title, IReadOnlyList<object> tasks)
    {
        titleLabel.text = title ?? "";
        list.fill(tasks);
    }
}
