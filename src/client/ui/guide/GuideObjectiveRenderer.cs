using System.Globalization;
using commdef;
using dbc;
using runtime.common;
using static commdef.TRAIN_CONDITION;

/// <summary>A task of the tutorial, or a condition of a training with how far the player has come.</summary>
public sealed class GuideObjectiveRenderer : ListItem
{
    [Part] Text descLabel;
    [Part] Box checkIcon;

    public override void refresh()
    {
        if (data is GuideQuestRequirement task) show($"{task.objective.number}. {task.objective.content}", task.isComplete);
        else if (data is TrainCondition condition) showTrain(condition);
    }

    void show(string text, bool done) => (descLabel.text, checkIcon.active) = (text, done);

    void showTrain(TrainCondition condition)
    {
        if (DBC.trainConditions.GetValueOrDefault(condition.condition) is not { } row) return;
        var (parameter, value, most) = getTrainValue(condition);
        value = Math.Min(value, most);
        string text = strutil.param(row.name, parameter);
        show(row.needProgress ? strutil.aside(text, $"{value}/{most}") : text, row.needProgress && value >= most);
    }

    static (string parameter, int value, int most) getTrainValue(TrainCondition condition)
    {
        var counts = Runtime.train;
        if (condition.condition is TRC_ALLY_GAIN_BUFF or TRC_ENEMY_GAIN_BUFF) return buff(counts.appliedBuffs);
        if (condition.condition is TRC_REMOVE_EMEMY_BUFF or TRC_REMOVE_ALLY_BUFF) return buff(counts.removedBuffs);
        return (condition.param.ToString(CultureInfo.InvariantCulture), condition.condition switch
        {
            TRC_ALLY_ONEHIT_DAMAGE_OVER => counts.maxDamage,
            TRC_TURNS_TOTAL => counts.turnsTotal,
            TRC_TURNS_ALLY => counts.turnsAlly,
            TRC_TURNS_ENEMY => counts.turnsEnemy,
            TRC_ALLY_GLANCING_HIT_TIMES => counts.glancingCount,
            TRC_ALLY_CRITICAL_HIT_TIMES => counts.criticalCount,
            TRC_ATTACK_ADVANTAGE => counts.attackAdvCount,
            TRC_KILL_ENEMY_COUNT => counts.killCount,
            TRC_DECREASE_ATB_COUNT => counts.decreaseATBCount,
            TRC_INCREASE_ATB_COUNT => counts.increaseATBCount,
            _ => 0,
        }, condition.param);

        (string, int, int) buff(HashSet<BUFF_TYPE> seen)
        {
            var type = (BUFF_TYPE)condition.param;
            return (DBC.buffs.GetValueOrDefault(type)?.name ?? "", seen.Contains(type) ? 1 : 0, 1);
        }
    }
}
