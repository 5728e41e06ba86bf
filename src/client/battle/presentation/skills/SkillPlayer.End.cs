public sealed partial class SkillPlayer
{
    void onAttackComplete()
    {
        attackActionEnd = true;
        checkNext();
    }

    void onBackswingComplete()
    {
        backswingEnd = true;
        checkNext();
    }

    void checkNext()
    {
        if (ended || !attackActionEnd) return;
        int all = cast.hits.Length;
        if (attackCompleteCount < Math.Min(all, curConfigAttackEndCount)) return;
        if (curConfigAttackEndCount < all) playNext();
        else checkEnd();
    }

    void checkEnd()
    {
        if (attackCompleteCount < cast.hits.Length || config is not { } now) return;
        if (now.hasBackswing && !backswingEnd)
        {
            if (backswingBegin) return;
            backswingBegin = true;
            // Without a clip of its own nobody would say when it is over.
            if (caster.hasClip(CHARACTER_ANIM.BACKSWING)) caster.play(CHARACTER_ANIM.BACKSWING);
            else onBackswingComplete();
            return;
        }
        onEnd(now);
    }

    void onEnd(SkillConfig last)
    {
        ended = true;
        if (caster.alive)
        {
            caster.resetPosition();
            if (last.keepDirectionOnEnd) caster.keepDirectionUntilNextSkill = true;
            else caster.resetDirection();
        }
        BubblePlayer.resetPassive();
        dispose();
        sys.dispatch(BattleEvent.SKILL_COMPLETE, cast);
    }

    public void dispose()
    {
        setNormalSpeed(false);
        if (caster is not { alive: true }) return;
        caster.setIsCasting(false);
        caster.registerAction(null, null, null);
    }
}

/// <summary>The casts that play at the same time on a stage. Its owner hears when the last one is over.</summary>
public sealed class SkillPlayerBatch(Handler callback)
{
    readonly List<SkillPlayer> players = [];

    public void insert(SkillPlayer player) => players.Add(player);

    public void remove(int skillPlayerId)
    {
        int at = players.FindIndex(player => player.id == skillPlayerId);
        if (at >= 0) players.RemoveAt(at);
        checkComplete();
    }

    public void checkComplete()
    {
        if (players.Count == 0) callback.invoke();
    }

    /// <summary>The battle goes on without them; they still play to their end.</summary>
    public void forceComplete()
    {
        players.Clear();
        callback.invoke();
    }
}
