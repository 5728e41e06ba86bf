/*
 * Shows a monster or a bottle after a battle and prepares its growth. refresh draws the state
 * before the gain; if there is experience to run in, prepare cuts it into pieces that wait in
 * plays until the Play trigger. Otherwise refresh reports the end itself.
 */
using System.Globalization;
using runtime.battle;
using runtime.common;

/// <summary>A monster after a battle: its experience runs in, level by level.</summary>
public sealed partial class MonslotExp : ListItem
{
    static readonly int jump = Animator.id("jump");

    [Part] MonsterFace face;
    [Part] Animator cardAnim, floatAnim;
    [Part] Text statusLabel, expLabel, levelLabel;
    [Part] Progresser expBar;
    [Part] Box expObj, aidIcon;

    Queue<ExpPlayData>? plays;
    UsingMonster _data;
    int levelBegin, levelEnd, levelMax;

    public override void refresh()
    {
        _data = (UsingMonster)data!;
        (plays, _isDirectly) = (null, false);
        string gain = strutil.param(DBC.text.n_exp, "+" + _data.gainExp.ToString(CultureInfo.InvariantCulture));
        // Bottles have no highest level, so their count can go on growing.
        levelMax = _data.isBottle ? int.MaxValue : DBC.monsterStars[_data.star].maxLevel;
        expLabel.text = _data.level >= levelMax ? "" : gain;
        aidIcon.active = _data.isAid;
        if (_data.isBottle)
        {
            face.show(Config.sprite.iconExpBottle);
        }
        else
        {
            var template = DBC.monsters[_data.templateId];
            face.show(template.display, template, _data.star, _data.talentStar, 0);
        }
        showLevel();
        expObj.active = _data.gainExp > 0;
        showStatus("", Config.color.white);
        if (_data.gainExp > 0 && _data.level < levelMax)
        {
            prepare();
            return;
        }
        if (_data.gainExp > 0)
        {
            expBar.set(0);
            showStatus(DBC.text.maxlevel, Config.color.golden);
            popFloatLabel();
        }
        // Nothing is queued here, so play would return at once and finish would never report the
        // end.
        sys.dispatch(BattleResultEvent.EXP_TWEEN_END);
    }

    void showStatus(string text, Color color) => (statusLabel.text, statusLabel.color) = (text, color);
    void showLevel() => levelLabel.text = (_data.isBottle ? "x" : "") + _data.level.ToString(CultureInfo.InvariantCulture);

    public int getLevelExp(int level) => _data.isBottle ? DBC.constants.expBottleCapacity : DBC.monsterExps[level].expToNext;

    /// <summary>Cuts the way into one piece for each level.</summary>
    void prepare()
    {
        plays = new();
        int level = levelBegin = _data.level;
        float need = getLevelExp(level), held = _data.exp, rest = _data.gainExp;
        // With 80 of 100 held and 60 gained, the first piece runs from 0.8 to 1 and 40 is left; if
        // the next level needs 160, the last piece runs from 0 to 0.25.
        while (level < levelMax && held + rest >= need)
        {
            plays.Enqueue(new() { startPct = held / need, endPct = 1 });
            level++;
            showStatus(DBC.text.level_up, Config.color.grass);
            rest += held - need;
            held = 0;
            // At the highest level no further need is read, and the closing piece does without
            // one.
            if (level < levelMax) need = getLevelExp(level);
        }
        levelEnd = level;
        if (level == levelMax) showStatus(DBC.text.maxlevel, Config.color.golden);
        // One closing piece is queued in every case, so Peek below finds something. At the highest
        // level it has no length and keeps the bar full.
        plays.Enqueue(level == levelMax ? new() { startPct = 1, endPct = 1 } : new() { startPct = held / need, endPct = (held + rest) / need });
        expBar.set(plays.Peek().startPct);
    }

    public void popFloatLabel() => floatAnim.trigger(Trigger.Pop);
}
