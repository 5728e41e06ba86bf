/*
 * Runs the queue that prepare has filled: play takes a piece and tweens the bar, endPiece raises
 * the level and calls play again, and finish reports the end once the queue is empty.
 */
using commdef;

/// <summary>Plays the pieces of the way one after the other.</summary>
public sealed partial class MonslotExp
{
    /// <summary>For a full bar.</summary>
    const float PREV_TWEEN_SECOND = 0.5f, LAST_TWEEN_SECOND = 1;

    bool _isDirectly;
    int tweenId;

    public override void trigger(int trigger)
    {
        if (trigger == Trigger.Play) play();
        else if (trigger == Trigger.Complete) directlyComplete();
    }

    public void directlyComplete()
    {
        _isDirectly = true;
        int running = tweenId;
        tweenId = 0;
        if (running != 0) Tween.complete(running);
    }

    void play()
    {
        // Null before prepare and after finish, so a second trigger does not report the end twice.
        if (plays == null) return;
        if (plays.Count == 0)
        {
            finish();
            return;
        }
        bool isLast = plays.Count == 1;
        var piece = plays.Dequeue();
        if (!_isDirectly)
        {
            // Time follows length: a piece from 0.5 to 1 takes 0.25 seconds, or 0.5 if it is the
            // last.
            float seconds = (isLast ? LAST_TWEEN_SECOND : PREV_TWEEN_SECOND) * (piece.endPct - piece.startPct);
            expBar.set(piece.startPct);
            tweenId = Tween.run(piece.startPct, piece.endPct, seconds, Ease.easeOutQuad, expBar.set, endPiece);
            if (tweenId != 0) return;
        }
        expBar.set(piece.endPct);
        endPiece();
    }

    void endPiece()
    {
        tweenId = 0;
        // The closing piece at the highest level is full too, but levelMax is reached by then, so
        // it adds none.
        if (expBar.complete && _data.level < levelMax)
        {
            cardAnim.trigger(jump);
            _data.level++;
            showLevel();
        }
        if (plays?.Count == 1) popFloatLabel();
        play();
    }

    /// <summary>A monster that has grown may have something to say.</summary>
    void finish()
    {
        plays = null;
        sys.dispatch(BattleResultEvent.EXP_TWEEN_END);
        foreach (var dialog in DBC.dialogs.Values)
        {
            // Growing from level 10 to 12 matches dialogs for 11 and 12, not 10.
            if (dialog.condition != DIALOG_TRIGGER_TYPE.DTT_MONSTER_BATTLE_LEVEL_UP || dialog.param1 != _data.star || dialog.param2 <= levelBegin
                || dialog.param2 > levelEnd) continue;
            if (Runtime.newbie?.isDialogComplete(dialog) != false) continue;
            View.open(WINDOW_ID.DIALOG, dialog);
            return;
        }
    }

    protected override void onRemoved() => Tween.kill(tweenId);
}
