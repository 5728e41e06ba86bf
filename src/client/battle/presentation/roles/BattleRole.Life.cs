/// <summary>Death and return, birth and transformation. While one of them runs the next waits; each ends with a word to the scene.</summary>
public sealed partial class BattleRole
{
    const float shortPause = 0.2f, longPause = 0.5f;

    int dieLiveTimerId, scaleTimerId, reviveSkillId;
    bool needDie, needRevive, roleIsDie;
    /// <summary>Grows and shrinks a creature that has no clip for it.</summary>
    Node? scaleAnim;

    public void die()
    {
        Log.printBattle("尝试单位死亡");
        if (dieLiveTimerId != 0)
        {
            needDie = true;
            Log.printBattle("单位正在死亡/复活动画中，等待结束");
            return;
        }
        needDie = false;
        if (roleIsDie)
        {
            complete();
            return;
        }
        leave();
        if (hasClip(CHARACTER_ANIM.DIE)) dieLiveTimerId = BattleClock.invoke(false, playDeath(), died);
        else if (config.dieNoAnimation)
        {
            _lifeVisible = false;
            updateVisible();
            dieLiveTimerId = BattleClock.invoke(true, longPause, died);
        }
        else
        {
            shrink();
            dieLiveTimerId = BattleClock.invoke(true, shortPause, died);
        }
    }

    void leave()
    {
        if (bar != null) bar.visible = false;
        if (shadow != null) shadow.node.active = false;
        pinBubble(forget: true);
        removeEffects();
        onAttackEnd?.Invoke();
    }

    float playDeath()
    {
        if (unit.template.family.dieEffect is { Length: > 0 } effect)
            playEffect(PrefabHelper.getPrefab(PREFAB_TYPE.EFFECT, $"{unit.template.modalName}/{effect}"), ROLE_ANCHOR.FOOT, false, false);
        // Others fall to their end while the battle goes on, but that of a great one is worth a look.
        return play(CHARACTER_ANIM.DIE) + (unit.type == commdef.UNIT_TYPE.UNIT_BOSS ? lengthOf(CHARACTER_ANIM.DEFEATED) : 0);
    }

    void shrink()
    {
        growOrShrink("die", fspd);
        scaleTimerId = BattleClock.invoke(true, shortPause, vanish);
        playEffect(ofSchool(Config.battle.dieEffects), ROLE_ANCHOR.FOOT, true, false);
    }

    void vanish()
    {
        if (!alive) return;
        _lifeVisible = false;
        updateVisible();
        endScale();
    }

    /// <summary>A living one is taken from the field.</summary>
    public void disappear()
    {
        leave();
        shrink();
    }

    void died()
    {
        roleIsDie = true;
        ended();
    }

    void ended()
    {
        Log.printBattle("单位死亡/复活动画结束");
        dieLiveTimerId = 0;
        if (!alive) return;
        if (roleIsDie && !hasClip(CHARACTER_ANIM.DIE)) node.active = false;
        if (needDie) die();
        else if (needRevive) revive(reviveSkillId);
        else complete();
    }

    void complete() => sys.dispatch(BattleEvent.DYING_LIVING_COMPLETE, unit.id);

    public void revive(int skillId)
    {
        Log.printBattle("尝试单位复活");
        if (dieLiveTimerId != 0)
        {
            (needRevive, reviveSkillId) = (true, skillId);
            Log.printBattle("单位正在死亡/复活动画中，等待结束");
            return;
        }
        endScale();
        needRevive = false;
        if (!roleIsDie)
        {
            complete();
            return;
        }
        _lifeVisible = true;
        config.revertMat();
        updateVisible();
        setSpeed(_speed);
        dieLiveTimerId = BattleClock.invoke(false, play(CHARACTER_ANIM.REVIVE), () =>
        {
            roleIsDie = false;
            if (bar != null) bar.visible = true;
            ended();
        });
    }

    /// <summary>It comes into the battle.</summary>
    public void born()
    {
        procedureVisible = true;
        if (hasClip(CHARACTER_ANIM.SPAWN)) play(CHARACTER_ANIM.SPAWN);
        else
        {
            growOrShrink("spawn", 1);
            playEffect(ofSchool(Config.battle.bornEffects), ROLE_ANCHOR.FOOT, true, false);
        }
        scaleTimerId = BattleClock.invoke(false, longPause, endScale);
    }

    /// <summary>It has become another one.</summary>
    public void spawn()
    {
        procedureVisible = true;
        float length = hasClip(CHARACTER_ANIM.SPAWN) ? play(CHARACTER_ANIM.SPAWN) : 0;
        playEffect(ofSchool(Config.battle.spawnEffects), ROLE_ANCHOR.FOOT, true, false);
        scaleTimerId = BattleClock.invoke(false, Math.Max(length, longPause), endScale);
    }

    Template? ofSchool(Template[] effects) => (int)unit.template.school < effects.Length ? effects[(int)unit.template.school] : null;

    void growOrShrink(string trigger, float speed)
    {
        endScale();
        scaleAnim = PrefabHelper.inst(PREFAB_TYPE.BATTLE, "role_container", node.parent);
        if (scaleAnim?.get<Animator>() is not { } scaler) return;
        scaler.speed = speed;
        scaler.play(trigger);
        followScale();
    }

    /// <summary>Also before the first frame: whoever grows must never be seen at full size.</summary>
    void followScale()
    {
        if (scaleAnim is { alive: true }) node.localScale = scaleAnim.localScale * config.scale;
    }

    void endScale()
    {
        if (scaleTimerId != 0) BattleClock.clear(scaleTimerId);
        scaleTimerId = 0;
        scaleAnim?.destroy();
        scaleAnim = null;
        if (alive) resetScale();
    }

    /// <summary>The player chooses whom to bring back.</summary>
    public void revivePreview()
    {
        resetScale();
        node.active = true;
        setSpeed(_speed);
        config.replaceMat(unit.cantRevive ? Config.battle.reviveBlockMat : Config.battle.reviveMat, true);
    }

    public void reviveUnpreview()
    {
        config.setLightness(1);
        config.revertMat();
        updateVisible();
    }
}
