using runtime.battle;

/// <summary>The damage to the boss of a rift counts up, past the best so far if it can.</summary>
[Templated]
public sealed class ResultInfoRift : Component
{
    const float DAMAGE_TIME = 2, DAMAGE_TIME_STANDARD_VALUE = 200000;

    static readonly int pin = Animator.id("pin");

    [Part] Text rankLabel, damageCurLabel, damageBestLabel, disconnectLabel, continueIndexLabel;
    [Part] Animator newAnim;
    [Part] Box rankObj;
    [Part] DataList dpsList;

    int tweenId;
    float curDmgValue, bestDmgValue;

    public void setResult(BattleResult result)
    {
        newAnim.node.active = false;
        rankLabel.text = DBC.getDefname(DEFNAMES.RIFT_RANK, result.rank);
        continueIndexLabel.node.active = result.number >= 1;
        continueIndexLabel.text = strutil.param(DBC.text.run_n, result.number);
        Runtime.rift.getBest(Runtime.battle.info.riftBossId, out int best, out _);
        showDamage(result.score, best);
        disconnectLabel.node.active = Runtime.recount?.isReconnect == true;
        dpsList.fill(Runtime.recount?.overall.getDamageList());
    }

    void showDamage(int score, int best)
    {
        rankObj.active = false;
        bestDmgValue = best;
        damageBestLabel.text = write(best);
        onDamageUpdate(0);
        bool isNew = score >= best && score != 0;
        tweenId = Tween.run(0, score, Math.Min(score / DAMAGE_TIME_STANDARD_VALUE, 1) * DAMAGE_TIME, Ease.easeOutQuad, onDamageUpdate,
            isNew ? onNewDmgComplete : onDamageComplete);
    }

    static string write(float value) => strutil.grouped((int)value);

    void onDamageUpdate(float value)
    {
        curDmgValue = value;
        damageCurLabel.text = write(value);
        if (curDmgValue <= bestDmgValue) return;
        bestDmgValue = curDmgValue;
        damageBestLabel.text = write(value);
    }

    void onDamageComplete()
    {
        tweenId = 0;
        rankObj.active = true;
    }

    void onNewDmgComplete()
    {
        onDamageComplete();
        newAnim.node.active = true;
        newAnim.trigger(pin);
    }

    public bool isTweening() => tweenId != 0;

    public void completeTween()
    {
        Tween.complete(tweenId);
        tweenId = 0;
    }
}
