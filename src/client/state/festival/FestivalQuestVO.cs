/*
 * Joins a festival quest's table row with the player's progress. The server's message sets
 * progress and collection, while updateExactTime sets the wait, so a complete quest may still have
 * to wait.
 */
using commdef;
using dbc;

namespace runtime.festival;

public sealed class FestivalQuestVO(FestivalQuestTemplate row)
{
    public int id = row.id;
    public FestivalQuestTemplate template = row;
    public int curValue;
    public bool isCollected;
    /// <summary>Until the reward can be collected.</summary>
    public readonly Countdown openTime = new(0);
    string? _condition;

    public bool isComplete => curValue >= template.conditionCount;

    public void update(pb_festival.FestivalQuest message) => (isCollected, curValue) = (message.IsCollected, message.CurValue);

    /// <param name="exactTime">Seconds until the festival's midnight.</param>
    public void updateExactTime(float exactTime)
    {
        // With a delay of 2 hours and 1800 seconds to midnight the countdown gets 9000 seconds;
        // other collect types keep their 0.
        if (template.collectType == FESTIVAL_QUEST_COLLECT_TYPE.FQCT_AFTER_FESTIVAL_MIDNIGHT)
            openTime.reset(template.collectDelayHour * timeutil.HOUR_SECOND + exactTime);
    }

    /// <summary>
    /// Built on first read and then kept, as it rests on the row and tables alone. Two condition
    /// types also name a battle.
    /// </summary>
    public string condition => _condition ??= strutil.param(
        DBC.getDefname(DEFNAMES.FESTIVAL_CONDITION_NAME, template.conditionType), strutil.grouped(template.conditionCount),
        template.conditionType is FESTIVAL_QUEST_CONDITION.FQC_WIN_X_FESTIVAL_BATTLE_N_TIMES or FESTIVAL_QUEST_CONDITION.FQC_X_FESTIVAL_BATTLE_ACCUMULATE_N_WAVES
            ? DBC.festivalBattles.GetValueOrDefault(template.conditionParam1)?.name : null);
}
