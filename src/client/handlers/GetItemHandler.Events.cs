/*
 * Turns the ids of finished challenges, event quests and festival steps into notes. A handler
 * looks up the row of its id and passes the reward to show() or showAll(), and a missing row falls
 * through as null and shows nothing. Challenges are first checked for news, because an unlock is
 * told in an alert. Flash events add a note for points and hold back essences that are announced
 * elsewhere.
 */
using client.data;
using commdef;
using dbc;
using runtime.common;

namespace module.handler;

/// <summary>What challenges and events bring, some of which opens something new.</summary>
public sealed partial class GetItemHandler
{
    void listenToEvents()
    {
        sys.listen(GetItemNotification.EVENT_QUEST, onEventQuest);
        sys.listen(GetItemNotification.FLASH_QUEST, onFlashQuest);
        sys.listen(GetItemNotification.FLASH_BOUNTY, onFlashBounty);
        sys.listen(GetItemNotification.FLASH_PROGRESS, onFlashProgress);
        sys.listen(GetItemNotification.FESTIVAL_QUEST, onFestivalQuest);
        sys.listen(GetItemNotification.FESTIVAL_SURVIVAL, onFestivalSurvival);
        sys.listen(GetItemNotification.FESTIVAL_POINT_PROGRESS, onFestivalPointProgress);
        sys.listen(GetItemNotification.FESTIVAL_POINT_DAILY, onFestivalPointDaily);
    }

    /// <summary>
    /// The battle pass and the free track have separate rewards for the same challenge. News takes
    /// precedence, and only a reward without any gets the usual note.
    /// </summary>
    void onChallenge(int id, bool isBattlepass)
    {
        if (Runtime.quest?.getChallenge(id)?.template is not { } challenge) return;
        var reward = isBattlepass ? challenge.rewardBattlepass : challenge.rewardFree;
        if (getNews(reward) is { } news) View.alert(news);
        else show(reward);
    }

    /// <summary>Nothing for what can be owned.</summary>
    static string? getNews(ChallengeReward reward)
    {
        // What the parameters mean depends on the type. For scenario, raid and attrgeon the first
        // is the level. For dungeon, rift and religeon the first names the place and the second is
        // the level: a rift reward with 7 and 3 takes the name of monster 7 and level 3.
        var (first, second) = (reward.param1, reward.param2);
        return reward.type switch
        {
            CHALLENGE_REWARD.CHLGR_ACTIVE_EXP_BOTTLE => DBC.text.expbottle_unlocked,
            CHALLENGE_REWARD.CHLGR_DUNGEON_HEROIC_UNLOCK => strutil.param(DBC.text.heroic_unlock_dialog, DBC.dungeons.GetValueOrDefault((DUNGEON_TYPE)first)?.name),
            CHALLENGE_REWARD.CHLGR_SCENARIO_REPEAT_UPGRADE => more(nameOf(BATTLE_TYPE.BTL_SCENARIO), first),
            CHALLENGE_REWARD.CHLGR_RAID_REPEAT_UPGRADE => more(nameOf(BATTLE_TYPE.BTL_RAID), first),
            CHALLENGE_REWARD.CHLGR_ATTRGEON_REPEAT_UPGRADE => more(nameOf(BATTLE_TYPE.BTL_ATTRGEON), first),
            CHALLENGE_REWARD.CHLGR_DUNGEON_REPEAT_UPGRADE => more(DBC.dungeons.GetValueOrDefault((DUNGEON_TYPE)first)?.name, second),
            CHALLENGE_REWARD.CHLGR_RIFT_REPEAT_UPGRADE => more(DBC.monsters.GetValueOrDefault(first)?.name, second),
            CHALLENGE_REWARD.CHLGR_RELIGEON_REPEAT_UPGRADE => more(DBC.religeons.GetValueOrDefault(first)?.name, second),
            _ => null,
        };
    }

    static string nameOf(BATTLE_TYPE type) => DBC.getDefname(DEFNAMES.BATTLE_TYPE, type);
    /// <summary>
    /// The text gets the number of battles that MultiBattles.count() gives for the level, not the
    /// level itself. The place is null if its row is missing.
    /// </summary>
    static string more(string? place, int level) => strutil.param(DBC.text.repeat_level_upgrade, place, MultiBattles.count(level));

    void onEventQuest(int id) => show(DBC.loopeventQuests.GetValueOrDefault(id)?.reward);

    void onFlashQuest(int id)
    {
        // The event id goes along as the third argument, since the points belong to one flash
        // event.
        if (DBC.flasheventQuests.GetValueOrDefault(id) is { } quest) View.currencyPop(POPITEM_TYPE.FLASH_POINT, quest.rewardPoint, quest.eventId);
    }

    void onFlashBounty(int id)
    {
        if (DBC.flasheventBounties.GetValueOrDefault(id) is not { } bounty) return;
        // At the maximum the note about points is left out: with 90 of 100 it is shown, with 100
        // of 100 it is not. It is also left out if the event is unknown. The reward of the bounty
        // follows in each case.
        if (Runtime.flashevent?.getEvent(bounty.eventId) is { } flash && flash.accumulatePoint < flash.maxPoint)
            View.currencyPop(POPITEM_TYPE.FLASH_POINT, bounty.rewardPoint, bounty.eventId);
        showUnlessPrompted(bounty.reward);
    }

    /// <summary>
    /// Found in two steps, first by event and then by the point reached. The emoji packs are handed
    /// to rewardFor(), so the reward can depend on what the player has.
    /// </summary>
    void onFlashProgress(int eventId, int point) => showUnlessPrompted(DBC.flasheventProgressRewards.GetValueOrDefault(eventId)?.GetValueOrDefault(point)?.rewardFor(Runtime.chat.emojiPacks));

    /// <summary>Some essences are announced whenever there are more of them.</summary>
    static void showUnlessPrompted(object? row)
    {
        // Only an essence whose row has autoPrompt set is held back, since a note here would tell
        // it twice. An essence without a row, or a reward of another kind, goes on to show().
        if (Reward.of(row) is not { } reward || GoodsWord.of(reward.kind) != "ESSENCE" || DBC.essences.GetValueOrDefault(reward.param)?.autoPrompt != true) show(row);
    }

    void onFestivalQuest(int id) => showAll(DBC.festivalQuests.GetValueOrDefault(id)?.rewards);
    /// <summary>
    /// The outer key is the battle, and the row is found by its number and not by its position in
    /// the list. The point progress below does the same with the day.
    /// </summary>
    void onFestivalSurvival(int battleId, int number) => show(DBC.festivalSurvivalLoopRewards.GetValueOrDefault(battleId)?.Find(row => row.number == number)?.reward);
    void onFestivalPointProgress(int festivalId, int day) => show(DBC.festivalPointProgressRewards.GetValueOrDefault(festivalId)?.Find(row => row.day == day)?.reward);
    void onFestivalPointDaily(int id) => show(DBC.festivalPointDailyRewards.GetValueOrDefault(id)?.reward);
}
