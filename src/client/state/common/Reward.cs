using commdef;
using dbc;
using runtime.loot;
using runtime.mail;

namespace runtime.common;

/// <summary>What a row of any list gives, be it won, bought or a present. The kind belongs to the list, but <see cref="client.data.GoodsWord"/> tells what it is.</summary>
/// <param name="param">Which one, where there are several: of which a second number may tell more.</param>
public readonly record struct Reward(Enum kind, int param, int count, int param2 = 0)
{
    /// <summary>Null if it is no reward.</summary>
    public static Reward? of(object? row) => row switch
    {
        ChallengeReward r => new(r.type, r.param1, r.count, r.param2),
        PaymentPackItem r => new(r.type, r.param, r.count),
        MailAttachment r => new(r.type, r.param, r.count),
        PunchinTemplate r => new(r.rewardType, r.rewardParam, r.rewardCount),
        CheckinReward r => new(r.rewardType, r.rewardParam, r.rewardCount),
        WelfareTemplate r => new(r.rewardType, r.rewardParam, r.rewardCount),
        UrlReward r => new(r.rewardType, r.rewardParam, r.rewardCount),
        TrainTemplate r => new(r.rewardType, r.rewardParam, r.rewardCount),
        LoopeventQuestReward r => new(r.type, r.param, r.count),
        LoopeventPlayReward r => new(r.type, r.param, r.count),
        TowerReward r => new(r.type, r.param, r.count),
        SubscribeItem r => new(r.type, r.param, r.count),
        PaymentPointItem r => new(r.type, r.param, r.count),
        WeeklyQuestReward r => new(r.type, r.param, r.count),
        WeeklyPointReward r => new(r.type, r.param, r.count),
        InviteRewardItem r => new(r.type, r.param, r.count),
        AiarenaReward r => new(r.type, r.param, r.count),
        MissionReward r => new(r.type, r.param, r.count),
        FlashQuestReward r => new(r.type, r.param, r.count),
        FlashProgressReward r => new(r.type, r.param, r.count),
        FestivalReward r => new(r.type, r.param, r.count),
        GuildQuestReward r => new(r.type, r.param, r.count),
        SocialQuestReward r => new(r.type, r.param, r.count),
        DiamondGoods r => new(r.type, r.param, r.count),
        TokenGoods r => new(r.type, r.param, r.count),
        PointGoods r => new(r.type, r.param, r.count),
        FestivalGoods r => new(r.type, r.param, r.count),
        EventGoods r => new(r.type, r.param, r.count),
        FlasheventGoods r => new(r.type, r.param, r.count),
        EssenceGoods r => new(r.type, r.param, r.count),
        GloryGoods r => new(r.type, r.param, r.count),
        GuildGoods r => new(r.type, r.param, r.count),
        RtaGoods r => new(r.type, r.param, r.count),
        FestivalChestItem r => new(r.type, r.param, r.count),
        GuildChestItem r => new(r.type, r.param, r.count),
        ChestItem { type: CHEST_TYPE.CHEST_FESTIVAL } r => of(DBC.festivalChests.GetValueOrDefault(r.chestId)?.items.ElementAtOrDefault(r.itemIndex)),
        ChestItem { type: CHEST_TYPE.CHEST_GUILD } r => of(DBC.guildChests.GetValueOrDefault(r.chestId)?.items.ElementAtOrDefault(r.itemIndex)),
        _ => null,
    };
}
