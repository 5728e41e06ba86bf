using commdef;
using runtime.battle;
using runtime.monster;
using runtime.quest;
using static commdef.CHALLENGE_TARGET;

namespace module.handler;

/// <summary>Challenges open their passes. The server never hears of those that the client judges, until their reward is collected.</summary>
public sealed partial class QuestHandler
{
    void recheckBattlepassAllHandler()
    {
        foreach (int id in Runtime.quest.battlepasses.Keys) recheckBattlepassHandler(id);
        foreach (var pass in Runtime.quest.battlepasses.Values)
            pass.isUnlock = pass.template.requireId == 0 || Runtime.quest.getChallenge(pass.template.requireId)?.isComplete == true;
    }

    void recheckBattlepassHandler(int id)
    {
        if (Runtime.quest.getBattlepass(id) is not { template.challenges: { } groups } pass) return;
        List<ChallengeVO> challenges = [.. groups.Values.SelectMany(static group => group).Where(static id => id != 0).Select(Runtime.quest.getChallenge)
            .OfType<ChallengeVO>()];
        foreach (var challenge in challenges)
            if (challenge.template.isClientCondition && !challenge.isComplete) checkClientChallenge(challenge);
        var complete = challenges.FindAll(static challenge => challenge.isComplete);
        (pass.totalCount, pass.completeCount) = (challenges.Count, complete.Count);
        pass.freeRewardCount = complete.Count(static challenge => !challenge.freeReward.claimed);
        pass.paymentRewardCount = complete.Count(static challenge => !challenge.payReward.claimed);
    }

    void recheckChallengeClientHandler()
    {
        foreach (var challenge in Runtime.quest.challenges.Values)
            if (challenge.template.isClientCondition && !challenge.isComplete) checkClientChallenge(challenge);
    }

    void checkClientChallenge(ChallengeVO challenge)
    {
        var (first, second, third) = (challenge.template.condition.param1, challenge.template.condition.param2, challenge.template.condition.param3);
        challenge.isClientComplete = challenge.template.condition.type switch
        {
            CT_CLIENT_VIEW_RIFT_INFO => Runtime.rift.infoChecked.Contains(first),
            CT_CLIENT_VIEW_DUNGEON_INFO => Runtime.dungeon.infoChecked.Contains((DUNGEON_TYPE)first),
            CT_CLIENT_VIEW_ATTRGEON_INFO => Runtime.attrgeon.infoChecked,
            CT_CLIENT_VIEW_RELIGEON_INFO => Runtime.religeon.infoChecked.Contains(first),
            CT_CLIENT_SET_DUNGEON_FOCUS => isFocus(Runtime.dungeon.getTactic((DUNGEON_TYPE)first), second),
            CT_CLIENT_SET_RELIGEON_FOCUS => isFocus(Runtime.religeon.getTactic(first), second),
            CT_CLIENT_SET_MONSTER_AI_SITUATION => hasSkill(first, second, priority => priority.conditionId == third),
            CT_CLIENT_SET_MONSTER_AI_PRIORITY => hasSkill(first, second, priority => (int)priority.level == third),
            _ => false,
        };
        if (challenge.isClientComplete) challengeCompleteHandler(challenge);
    }

    static bool isFocus(AutoTactic tactic, int target) => tactic.final is [var first, ..] && (int)first == target;

    /// <summary>Any monster of its kind that plays as the player has told it.</summary>
    static bool hasSkill(int templateId, int number, Func<SkillPriority, bool> isSet) =>
        Runtime.monster.getByTemplate(templateId)
            .Exists(monster => monster.aiActive && monster.skills.ElementAtOrDefault(number - 1)?.priority is { } priority && isSet(priority));

    void challengeCompleteHandler(ChallengeVO challenge)
    {
        unlockBattlepass(challenge.id);
        // Those that the client judges complete anew with each login until they are collected.
        if (Runtime.dataInited) tell(DBC.text.challenge, challenge.template.name);
        sys.dispatch(QuestNotification.RECHECK_BATTLEPASS, challenge.battlepassId);
        sys.dispatch(QuestNotification.CHALLENGE_UPDATE, challenge);
        sys.dispatch(QuestNotification.RECHECK_MISSION_BY_CATEGORY, MISSION_CATEGORY.COMMON);
    }

    static void unlockBattlepass(int challengeId)
    {
        foreach (var pass in Runtime.quest.battlepasses.Values)
            if (pass.template.requireId == challengeId) pass.isUnlock = true;
    }
}
