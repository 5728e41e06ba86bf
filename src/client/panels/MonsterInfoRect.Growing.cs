/*
 * Plays a growth as a chain in which each step books the next: play puts the card back to its
 * values before, then come the stars if any were gained, the experience bars, the attributes and
 * the skills. A delayed call or the tween in tweenId carries the chain on, so stopPlaying has to
 * end both before the card gets another monster or is removed. isPlayEnd turns true only when the
 * queue of skills is found empty.
 */
using pb_monster;
using runtime.common;
using runtime.monster;
using Monster = runtime.monster.Monster;

/// <summary>Plays a growth: experience level by level, new stars, better attributes, then one skill after the other.</summary>
public partial class MonsterInfoRect
{
    /// <summary>Seconds for a whole bar.</summary>
    const float EXP_TWEEN_SECOND = 0.5f, EXP_TWEEN_SECOND_QUICK = 0.2f;
    const double soon = 0.1, pause = 1, skillPause = 0.5, nextSkill = 0.7;

    readonly Queue<ExpPlayData> playList = [];
    readonly Queue<SpellUpgrade> _spellUpgradeList = [];
    Growth? growth;
    ExpPlayData? curExpPlayData;
    /// <summary>
    /// The bar that is running; 0 means none, and then there is nothing to complete or kill.
    /// </summary>
    int tweenId;
    /// <summary>The player does not want to wait for the bars.</summary>
    bool directly;

    /// <summary>There is nothing left to play.</summary>
    public bool isPlayEnd { get; private set; } = true;

    public void setPowerup(S_POWERUP message) => play(message.MonsterId, monster => Growth.of(monster, message));
    public void setEvolve(S_EVOLVE message) => play(message.MonsterId, monster => Growth.of(monster, message));
    public void setTalentEvolve(S_TALENT_EVOLVE message) => play(message.MonsterId, monster => Growth.of(monster, message));
    public void setTransfer(S_TRANSFER message) => play(message.MonsterId, monster => Growth.of(monster, message));

    /// <summary>
    /// The attributes first appear with the body the monster has; after the pause they are compared
    /// with the pending one.
    /// </summary>
    public void setPhysique(PendingPhysique pending)
    {
        play(pending.monsterId, monster => Growth.of(monster, monster.physique, pending.physique));
        physiqueRect.setPhysique(pending.physique);
    }

    void play(int monsterId, Func<Monster, Growth> read)
    {
        // An unknown monster leaves the card and whatever it is playing untouched.
        if (Runtime.monster.get(monsterId) is not { } monster) return;
        var growth = read(monster);
        begin(monster, growth);
        stanceBtn.node.active = false;
        avatarBtn.disabled = true;
        (newLabel.enabled, levelLabel.text) = (false, "");
        // With experience the name starts at the old level and onExpTweenEnd counts it up; without
        // it no bar would do so, and the new level stands there at once.
        showName(growth.withExp ? growth.before.level : growth.after.level);
        (starBar.count, talentBar.count) = (growth.before.star, growth.before.talentStar);
        defaltStar.node.active = growth.withExp;
        defaltStar.setStar(monster.star, monster.talentStar);
        attrList.fill(growth.attributes(changed: false));
        // begin has filled the list from the monster as it is now, so the old levels are written
        // over it and showLevelup can raise them later.
        foreach (var spell in growth.spells) (skillList.getItemAt(spell.Index) as SkillCellMini)?.setLevel(spell.Level);
        _spellUpgradeList.Clear();
        foreach (var upgrade in growth.upgrades) _spellUpgradeList.Enqueue(upgrade);
        playList.Clear();
        if (growth.withExp) createExpData(growth);
        // Without experience playList is empty, and playExpList goes straight on to the
        // attributes; so it serves all kinds of growth.
        later(growth.withExp || growth.withStars ? soon : pause, growth.withStars ? playGainStar : playExpList);
    }

    void showName(int level) => nameLabel.text = $"{strutil.param(DBC.text.lv_n, level)} {getMonster!.template.name}";

    void createExpData(Growth growth)
    {
        // A level without a row, or one that needs no experience, counts as a full bar; this also
        // avoids dividing by zero.
        float part(int exp, int level) => DBC.monsterExps.TryGetValue(level, out var row) && row.expToNext > 0 ? exp / (float)row.expToNext : 1;
        int cap = DBC.monsterStars[growth.after.star].maxLevel, exp = growth.expBefore;
        // Going from level 3 with 50 points to level 5 with 20 gives three bars: level 3 from 50
        // points to full, level 4 from empty to full, level 5 from empty to 20 points. Only the
        // first starts with the old experience.
        for (int level = growth.before.level; level < growth.after.level; level++, exp = 0) playList.Enqueue(new() { level = level, startPct = part(exp, level), endPct = 1 });
        int last = growth.after.level;
        playList.Enqueue(last == cap ? new() { level = last, startPct = 1, endPct = 1 }
            : new() { level = last, startPct = part(exp, last), endPct = part(growth.expAfter, last) });
    }

    void playExpList()
    {
        if (!playList.TryDequeue(out curExpPlayData))
        {
            playAttrChange();
            return;
        }
        var (bar, full) = (curExpPlayData, curExpPlayData.level == getMonster!.maxLevel);
        // Such a bar is set without a tween, and onExpTweenEnd calls back here for the next one;
        // after a skip all bars left are thus done in one go.
        if (full || directly)
        {
            updateExpPercent(bar.endPct);
            if (full) expLabel.text = DBC.text.max;
            onExpTweenEnd();
            return;
        }
        updateExpPercent(bar.startPct);
        // The bar in hand has left the queue already: of four bars the first two run at the quick
        // pace, the last two at the slow one. The time shrinks with the distance, so half a bar at
        // the slow pace takes 0.25 seconds.
        float second = (playList.Count > 1 ? EXP_TWEEN_SECOND_QUICK : EXP_TWEEN_SECOND) * (bar.endPct - bar.startPct);
        tweenId = Tween.run(bar.startPct, bar.endPct, second, Ease.easeOutQuad, updateExpPercent, onExpTweenEnd);
    }

    void updateExpPercent(float part)
    {
        expBar.set(part);
        // Rounded down, so that 99.6 reads as 99 and 100 appears only on a full bar.
        expLabel.text = strutil.percentize(MathF.Floor(part * 100), true, false);
    }

    void onExpTweenEnd()
    {
        tweenId = 0;
        // A full bar of level 7 makes the name say 8, but never more than the monster's highest
        // level.
        if (expBar.percentage >= 1) showName(Math.Min(getMonster!.maxLevel, curExpPlayData!.level + 1));
        playExpList();
    }

    public void directlyComplete()
    {
        // The flag covers the bars still to come, the tween only the running one. The waits around
        // stars, attributes and skills stay as they are.
        directly = true;
        if (tweenId != 0) Tween.complete(tweenId);
    }

    void playGainStar()
    {
        var (before, after) = (growth!.before, growth.after);
        (starBar.count, talentBar.count) = (after.star, after.talentStar);
        // From 3 to 5 stars the animators 3 and 4 play, counted from 0; the smaller bound keeps
        // the index inside the array.
        for (int i = before.star; i < Math.Min(after.star, starAnimators.Length); i++) starAnimators[i].trigger(Trigger.Appear);
        for (int i = before.talentStar; i < Math.Min(after.talentStar, talentAnimators.Length); i++) talentAnimators[i].trigger(Trigger.Appear);
        later(pause, playExpList);
    }

    void playAttrChange()
    {
        attrList.fill(growth!.attributes(changed: true));
        later(skillPause, playSkillUpgrade);
    }

    void playSkillUpgrade()
    {
        // One upgrade per call. The end is told by the call after the last one, so its animation
        // has had its time.
        if (!_spellUpgradeList.TryDequeue(out var upgrade))
        {
            isPlayEnd = true;
            return;
        }
        (skillList.getItemAt(upgrade.Index) as SkillCellMini)?.showLevelup(upgrade.Level);
        later(nextSkill, playSkillUpgrade);
    }

    /// <summary>The card may be given to another monster before all is told.</summary>
    void stopPlaying()
    {
        cancelAll();
        if (tweenId != 0) Tween.kill(tweenId);
        tweenId = 0;
    }

    protected override void onRemoved() => stopPlaying();
}
