using dbc;
using runtime.common;

/// <summary>Steps that give the player tasks instead of pointing at something.</summary>
public sealed partial class GuideManager
{
    static readonly Dictionary<int, GuideQuest> quests = [];
    /// <summary>Once begun they go on, whatever their triggers say.</summary>
    static readonly HashSet<GuideStep> enteredObjectives = [];

    static void showGuideObjective(GuideStep step)
    {
        if (!quests.TryGetValue(step.guideId, out var quest)) quests[step.guideId] = quest = new(step.guideId);
        if (quest.isComplete) return;
        enteredObjectives.Add(step);
        updateGuidePrevention(step.guideId);
        updateQuestComplete(quest);
        guideBoard?.showQuest(quest);
        isQuesting = true;
        if (quest.isComplete) endQuest();
        else curWindow?.lockUser(true);
    }

    static void updateQuestComplete(GuideQuest quest)
    {
        foreach (var requirement in quest.requirements) requirement.isComplete = checkTrigger(requirement.objective.completion);
        quest.isComplete = quest.requirements.TrueForAll(static requirement => requirement.isComplete);
    }

    /// <summary>Done, given up, or its window has gone: the player is free again.</summary>
    static void endQuest()
    {
        if (!isQuesting) return;
        isQuesting = false;
        curWindow?.lockUser(false);
        if (guideBoard is { alive: true }) guideBoard.hide();
        Runtime.newbie?.clearPrevent();
    }

    static void updateGuidePrevention(int guideId)
    {
        Runtime.newbie.clearPrevent();
        foreach (var prevention in DBC.guidePreventions.GetValueOrDefault(guideId, [])) Runtime.newbie.addPrevent(prevention.type);
    }
}
