/*
 * Turns notifications about received things into popups. Most handlers find a table row by id and
 * give it to show(), which reads a reward from it, translates its kind into a word and the word
 * into a popup type. If one of these steps finds nothing, no note appears. Energy, essences, guild
 * points and the account bonus know their type and call the popup directly, while loot boxes open
 * a window. start() also registers the shops and events, which use the same show().
 */
using client.data;
using commdef;
using dbc;
using runtime.common;
using runtime.mail;
using runtime.welfare;

namespace module.handler;

/// <summary>
/// Shows players what they were just given, whoever gave it. The records have changed before, since each note also says how much there
/// is now. Runes, monsters and other things that deserve more are shown elsewhere.
/// </summary>
public sealed partial class GetItemHandler : HandlerBase
{
    public override void start()
    {
        sys.listen(GetItemNotification.WELFARE, onWelfare);
        listenToShops();
        sys.listen(GetItemNotification.CHALLENGE, onChallenge);
        sys.listen(GetItemNotification.MAIL, onMail);
        sys.listen(GetItemNotification.BATTERY_USE, onBatteryUse);
        sys.listen(GetItemNotification.PICKING, onPicking);
        sys.listen(GetItemNotification.PICKING_LIST, onPickingList);
        sys.listen(GetItemNotification.BIND_ACCOUNT, onBindAccount);
        sys.listen(GetItemNotification.WEEKLY_QUEST, onWeeklyQuest);
        sys.listen(GetItemNotification.WEEKLY_POINT, onWeeklyPoint);
        sys.listen(GetItemNotification.AI_ARENA, onAiArena);
        sys.listen(GetItemNotification.MISSION, onMission);
        sys.listen(GetItemNotification.MISSION_GROUP, onMissionGroup);
        sys.listen(GetItemNotification.ESSENCE, onEssence);
        sys.listen(GetItemNotification.URL_REWARD, onUrlReward);
        sys.listen(GetItemNotification.INVITE, onInvite);
        sys.listen(GetItemNotification.CHECKIN, onCheckin);
        sys.listen(GetItemNotification.GUILD_QUEST, onGuildQuest);
        sys.listen(GetItemNotification.SOCIAL_QUEST, onSocialQuest);
        sys.listen(GetItemNotification.MENTORSHIP_ENERGY, onMentorshipEnergy);
        sys.listen(RuneNotification.SOLD, onSold);
        sys.listen(RelicNotification.SOLD, onSold);
        listenToEvents();
    }

    /// <summary>Nothing is shown for what has no note, or no row.</summary>
    static void show(object? row, int times = 1)
    {
        if (Reward.of(row) is not { } reward) return;
        string word = GoodsWord.of(reward.kind);
        if (find(word) is not { } type) return;
        // A count below 1 is treated as 1, so a note never shows a zero because of it. A reward of
        // 10 with times 3 is shown as 30. For RAINBOWMON and EVOLVEMON the last argument is the
        // star, which find() drops when it maps all such words to one type; for others it is the
        // parameter of the reward.
        View.currencyPop(type, reward.count * Math.Max(1, times), type is POPITEM_TYPE.RAINBOWMON or POPITEM_TYPE.EVOLVEMON ? GoodsWord.starOf(word) : reward.param);
    }

    static void showAll(IEnumerable<object>? rows)
    {
        // A missing list counts as an empty one. Each row gets a note of its own, and equal
        // rewards are not added up.
        foreach (object row in rows ?? []) show(row);
    }

    /// <summary>
    /// The order matters: words whose type has another name come first, then the two families
    /// recognised by their beginning, and last the words that equal a POPITEM_TYPE. A new kind with
    /// the same name in both needs no line here; one without a match gives null and stays silent.
    /// </summary>
    static POPITEM_TYPE? find(string word) => word switch
    {
        "EXP_BOTTLE" => POPITEM_TYPE.EXPBOTTLE,
        "DEVILMON4" => POPITEM_TYPE.DEVILMON_LESSER,
        "AIARENA_POINT" => POPITEM_TYPE.AIA_GLORY,
        "BLESSING_3SCHOOL" => POPITEM_TYPE.BLESSING_3S,
        "BLESSING_LIGHTDARK" => POPITEM_TYPE.BLESSING_LD,
        _ when word.StartsWith("RAINBOWMON", StringComparison.Ordinal) => POPITEM_TYPE.RAINBOWMON,
        _ when word.StartsWith("EVOLVEMON", StringComparison.Ordinal) => POPITEM_TYPE.EVOLVEMON,
        _ => Enum.TryParse<POPITEM_TYPE>(word, out var same) ? same : null,
    };

    /// <summary>
    /// Selling gives only the sound of coins and no note, for runes and relics alike.
    /// </summary>
    static void onSold() => AudioManager.playUISound("event:/ui/coins");
    void onWelfare(WelfareItem item) => show(item.template);
    void onMail(MailLetter letter) => showAll(letter.attachments);
    /// <summary>
    /// Batteries are shown as the energy they gave: if one holds 60, two give a note of 120.
    /// </summary>
    void onBatteryUse(int count) => View.currencyPop(POPITEM_TYPE.ENERGY, count * DBC.constants.batteryEnergy);
    void onMentorshipEnergy(int energy) => View.currencyPop(POPITEM_TYPE.ENERGY, energy);
    void onBindAccount() => View.currencyPop(POPITEM_TYPE.SCROLL, DBC.constants.accountBindRewardCount, DBC.constants.accountBindRewardScroll);
    void onWeeklyQuest(int id) => show(DBC.weeklyQuests.GetValueOrDefault(id)?.reward);
    void onWeeklyPoint(int id) => show(DBC.weeklyPoints.GetValueOrDefault(id)?.reward);
    void onMission(int id) => showAll(DBC.missions.GetValueOrDefault(id)?.rewards);
    void onMissionGroup(int id) => show(DBC.missionGroupRewards.GetValueOrDefault(id)?.reward);
    void onUrlReward(int id) => show(DBC.urlRewards.GetValueOrDefault(id));
    void onInvite(int id) => showAll(DBC.inviteRewards.GetValueOrDefault(id)?.rewards);
    /// <summary>
    /// The row is found by its day and not by its position, so the list may have gaps.
    /// </summary>
    void onCheckin(int id, int day) => show(DBC.checkins.GetValueOrDefault(id)?.rewards?.Find(reward => reward.day == day));
    void onSocialQuest(int id) => show(DBC.socialQuests.GetValueOrDefault(id)?.reward);

    void onEssence(EssenceEntity? essence)
    {
        // Neither null nor an entity with id 0 is an essence to show.
        if (essence is { id: not 0 }) View.currencyPop(POPITEM_TYPE.ESSENCE, essence.count, essence.id);
    }

    void onPicking(int boxId)
    {
        if (Runtime.loot.getBox(boxId) is { } box) View.open(WINDOW_ID.LOOT, box);
    }

    /// <summary>
    /// Boxes that cannot be found are dropped by OfType, and the window opens even if none is left.
    /// It gets a list here but a single box from onPicking(), so it has to accept both.
    /// </summary>
    void onPickingList(IEnumerable<int> boxIds) => View.open(WINDOW_ID.LOOT, boxIds.Select(Runtime.loot.getBox).OfType<runtime.loot.LootBox>().ToList());

    void onAiArena(int number)
    {
        var reward = DBC.aiarenaRewards.GetValueOrDefault(number);
        // Rows without a kind bring diamonds.
        if (reward?.type == AIARENA_REWARD.AAR_NONE) View.currencyPop(POPITEM_TYPE.DIAMOND, reward.count, reward.param);
        else show(reward);
    }

    /// <summary>The points of the guild end at a maximum, and the thing comes only a few times.</summary>
    void onGuildQuest(int id, bool isRare)
    {
        // Guild data, the quest and its template must all be there, otherwise neither note is
        // shown.
        if (Runtime.gquest is not { } guild || guild.getQuest(id) is not { template: { } row } quest) return;
        if (guild.point < DBC.guildQuestPointMax) View.currencyPop(POPITEM_TYPE.GUILDQUEST_POINT, row.point);
        // The limit is included: with a maximum of 3 the reward is shown at a count of 3 and no
        // longer at 4. The points above are judged on their own, so either note can appear without
        // the other.
        if (quest.collectTimes <= quest.rewardMaxTimes) show(quest.isRare ? row.rareReward : row.normalReward);
    }
}
